import { ticker, ViewPart } from "@engine";
import type { BattleView } from "../BattleView.ts";
import type { Fighter } from "../playback/Fighter.ts";
import { HeroHead } from "./HeroHead.ts";

/** Where a head has reached its hero's turn. */
const GOAL = 450;

/** The line along which the heroes' heads race to their turns. */
export class TimeLine extends ViewPart<BattleView> {
  #heads = new Map<Fighter, HeroHead>();
  #arrived: HeroHead | null = null;
  #done: (() => void) | null = null;

  /** Moves the heads until one has arrived. A hero's `speed` is the milliseconds that it needs for the whole line. */
  run(fighters: readonly Fighter[], done: () => void): void {
    const { TimeLine, TimeLineHeads } = this.view;
    TimeLine.visible = true;
    for (const fighter of fighters) {
      const head = this.#heads.get(fighter) ?? new HeroHead().show(fighter.hero).onSide(fighter.direction);
      Object.assign(TimeLineHeads.addChild(head), { scale: 0.5, grey: !fighter.isAlive });
      this.#heads.set(fighter, head);
    }
    if (this.#arrived) this.#arrived.x = 0;
    this.#done = done;
    this.every(0, this.#onTimeLineFrameLoop);
  }

  stop(): void {
    this.off(this.#onTimeLineFrameLoop);
    this.#done = null;
  }

  clear(): void {
    this.stop();
    this.#heads.clear();
    this.#arrived = null;
    this.view.TimeLineHeads.destroyChildren();
    this.view.TimeLine.visible = false;
  }

  #onTimeLineFrameLoop(): void {
    const running = [...this.#heads].filter(([fighter]) => fighter.isAlive);
    const time = ticker.delta * this.view.model.timeScale;
    for (const [{ attr }, head] of running) head.x += (GOAL / Math.max(1, attr.speed)) * time;
    this.#arrived = running.map(([, head]) => head).sort((a, b) => b.x - a.x)[0] ?? null;
    if (this.#arrived && this.#arrived.x < GOAL) return;
    for (const [, head] of running) head.x = Math.min(head.x, GOAL);
    this.#done?.();
    this.stop();
  }
}
