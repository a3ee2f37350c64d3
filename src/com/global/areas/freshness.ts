import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { HOUR_SECONDS } from "@com/utils/durations.ts";
import { serverTime } from "@com/utils/time.ts";
import { stage, ticker } from "@engine";
import { area } from "./area.ts";

/** What the server refuses each time isn't asked for at each touch. */
const RETRY_PAUSE = 10_000;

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
  /** An answer was lost, and with it what the request has changed. */
  hasLostAnswer: false,
  /** One of them was about a payment, and the player hasn't been told yet. */
  hasLostPayment: false,
  /** A payment has opened something, or allows more of it. */
  hasPaid: false,
  /** The touch that was refused last. What the screens ask for after it may be refused, too, but not for ever. */
  refusedTouch: 0,
  /** Since when the screens miss something that they have asked for in vain; 0 if nothing. They stop asking by themselves. */
  missesSince: 0,
  /** When they last asked for such a thing because the player had touched the game. */
  retriedAt: Number.NEGATIVE_INFINITY,
  lastTerms: "",

  serveFreshness(): void {
    hooks.answerLost = (pays) => {
      this.hasLostAnswer = true;
      this.hasLostPayment ||= pays;
    };
    hooks.refused = (pays) => {
      // The dialog that has led to it offers what can't be had.
      if (pays) this.dispatchEvent("paymentRefused");
      if (!this.mayAsk || stage.actedAt === this.refusedTouch) return;
      this.refusedTouch = stage.actedAt;
      this.askAgain();
    };
    hooks.missing = () => (this.missesSince = ticker.now);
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

  /** A new day may begin between two looks at the clock. */
  hasNewTerms(): boolean {
    return this.mayAsk && currentTerms() !== this.lastTerms;
  },

  /** Whoever touches the game wants what is missing. */
  retry(): void {
    const isWanted = this.missesSince > 0 && stage.actedAt > this.missesSince;
    if (!isWanted || ticker.now - this.retriedAt < RETRY_PAUSE) return;
    this.retriedAt = ticker.now;
    this.askAgain();
  },

  checkFreshness(): void {
    if (!this.mayAsk) return;
    if (this.hasLostAnswer) this.fetchHeroes();
    if (this.hasLostAnswer || currentTerms() !== this.lastTerms) this.outdate();
    else if (this.hasPaid) this.askAgain();
    else this.retry();
  },

  outdate(): void {
    this.hasLostAnswer = false;
    this.lastTerms = currentTerms();
    this.dispatchEvent("pricesOutdated");
    this.askAgain();
  },

  askAgain(): void {
    this.hasPaid = false;
    this.missesSince = 0;
    this.dispatchEvent("outdated");
  },
});
