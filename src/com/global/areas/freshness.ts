import { hooks } from "@com/config/hooks.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { HOUR_SECONDS } from "@com/utils/durations.ts";
import { unixTime } from "@com/utils/time.ts";
import { area } from "./area.ts";

/** Seconds by which the server's clock may be behind the device's. */
const CLOCK_DIFFERENCE = 5;

const currentHour = (): number => Math.floor((unixTime() - CLOCK_DIFFERENCE) / HOUR_SECONDS);

/** Fires "outdated" when prices, limits and attempts may no longer be those that the screens show. */
export const freshnessArea = area({
  /** An answer was lost, and with it what the request has changed. */
  hasLostAnswer: false,
  /** One of them was about a payment, and the player hasn't been told yet. */
  hasLostPayment: false,
  /** Days begin at an hour that depends on the feature and on the server's zone, so every hour counts. */
  lastHour: 0,

  serveFreshness(): void {
    hooks.answerLost = (pays) => {
      this.hasLostAnswer = true;
      this.hasLostPayment ||= pays;
    };
    this.listen(this, "reconnected", this.outdate);
    this.listen(this, "EnterGameRequestCompleteEvent", () => {
      this.lastHour = currentHour();
      this.every(1000, this.checkFreshness);
    });
  },

  checkFreshness(): void {
    if (!this.hasLostAnswer && this.lastHour === currentHour()) return;
    // After a battle the screens ask by themselves, but the home screen stays below it. A reconnection fires the event.
    if (!this.isBattle && connectionState.now === "playing") this.outdate();
  },

  outdate(): void {
    this.hasLostAnswer = false;
    this.lastHour = currentHour();
    this.dispatchEvent("outdated");
  },
});
