import { Owner } from "@engine";
import { speeds, type TimeStep } from "../BattleConst.ts";

/** No motion takes this long; one that never calls back is not waited for any longer. */
const LONGEST_MOTION = 3000;

/**
 * The time of one battle, at the player's speed. Everything that the playback waits for goes through here, so once it is
 * stopped nothing of that battle goes on, wherever it stood.
 */
export class Pace extends Owner {
  readonly #speed: { readonly timeStep: TimeStep };
  #isStopped = false;

  constructor(speed: { readonly timeStep: TimeStep }) {
    super();
    this.#speed = speed;
  }

  get timeScale(): number {
    return speeds[this.#speed.timeStep].timeScale;
  }

  /** Milliseconds at the present speed. */
  scaled(ms: number): number {
    return Math.floor(ms / this.timeScale);
  }

  /** Milliseconds of so many frames of a skill's table. Both the shorter frame and the time scale apply. */
  frames(count: number): number {
    return (count * speeds[this.#speed.timeStep].interval) / this.timeScale;
  }

  wait(ms: number): Promise<void> {
    return this.until((done) => (ms > 0 ? this.after(ms, () => done()) : done()), null);
  }

  /** Starts something and waits for its callback. */
  until(start: (done: () => void) => void, limit: number | null = LONGEST_MOTION): Promise<void> {
    return new Promise((resolve) => {
      if (this.#isStopped) return;
      const done = (): void => {
        this.off(done);
        if (!this.#isStopped) resolve();
      };
      if (limit !== null) this.after(limit, done);
      start(done);
    });
  }

  stop(): void {
    this.#isStopped = true;
    this.releaseOwned();
  }
}
