import { DataManager } from "@com/data/DataManager.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { openRequests } from "@com/server/OpenRequests.ts";
import { HOUR_SECONDS } from "@com/utils/durations.ts";
import { serverTime } from "@com/utils/time.ts";
import { area } from "./area.ts";

/**
 * What prices may depend on: the player's level, the trading pass, and the day. That begins at an hour which depends on the
 * feature and on the server's zone, so every hour counts.
 */
function currentTerms(): string {
  const { level, hasPass } = DataManager.userValue;
  return [level, hasPass, Math.floor(serverTime() / HOUR_SECONDS)].join();
}

/** Tells the screens and dialogs when what they show may no longer be so. */
export const freshnessArea = area({
  /** Only the server knows what a payment or a battle has changed. */
  hasLostAnswer: false,
  /** A payment has opened something, or allows more of it. */
  hasPaid: false,
  lastTerms: "",

  serveFreshness(): void {
    this.listen(openRequests, "answerLost", () => (this.hasLostAnswer = true));
    this.listen(openRequests, ["refused", "unanswered"], () => {
      if (this.mayAsk) openRequests.retry(() => this.askAgain());
    });
    this.listen(this, "reconnected", this.outdate);
    this.listen(this, "playerLevelUp", this.checkFreshness);
    this.listen(this, "monthlyBuyCard", () => {
      this.hasPaid = true;
      this.checkFreshness();
    });
    this.listen(this, "EnterGameRequestCompleteEvent", () => {
      this.lastTerms = currentTerms();
      this.every(1000, this.checkFreshness);
    });
  },

  /** After a battle the screens ask by themselves, and so they do after a reconnection. */
  get mayAsk(): boolean {
    return !this.isBattle && connectionState.now === "playing";
  },

  checkFreshness(): void {
    if (!this.mayAsk) return;
    if (this.hasLostAnswer) this.fetchHeroes();
    if (this.hasLostAnswer || currentTerms() !== this.lastTerms) this.outdate();
    else if (this.hasPaid) this.askAgain();
  },

  outdate(): void {
    this.hasLostAnswer = false;
    this.lastTerms = currentTerms();
    this.dispatchEvent("pricesOutdated");
    this.askAgain();
  },

  askAgain(): void {
    this.hasPaid = false;
    this.dispatchEvent("outdated");
  },
});
