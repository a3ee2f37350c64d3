import { text } from "@com/component/helper/StringHelper.ts";
import { ViewPart } from "@engine";
import type { BattleActionValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { updatedTid } from "../BattleConst.ts";
import type { BattleView } from "../BattleView.ts";
import type { Field } from "../playback/Field.ts";
import type { Fighter } from "../playback/Fighter.ts";
import { HeroHead } from "./HeroHead.ts";

const GAP = 52;
const SLIDE_TIME = 200;

/** The row of heads in the order in which their heroes act in this round. */
export class ActionOrder extends ViewPart<BattleView> {
  #heads: { fighter: Fighter; head: HeroHead }[] = [];

  show(order: readonly BattleActionValue[], field: Field): void {
    this.clear();
    for (const entry of order) {
      const fighter = field.find(updatedTid(entry));
      if (!fighter) continue;
      const head = new HeroHead().show(fighter.hero, `${text("battle_speedlabel")}${fighter.attr.speed}`);
      Object.assign(head.onSide(fighter.direction), { scale: 0.58, x: this.view.width });
      this.#heads.push({ fighter, head: this.view.ActionHeads.addChild(head) });
    }
    this.#lineUp();
  }

  /** The head of a hero who has acted leaves, as do those of the fallen. */
  actionOver(tid: string): void {
    const leaving = this.#heads.filter(({ fighter }) => fighter.tid === tid || !fighter.isAlive);
    this.#heads = this.#heads.filter((it) => !leaving.includes(it));
    for (const { head } of leaving) {
      head.tween(head, { x: head.x - 60, alpha: 0 }, SLIDE_TIME, { complete: () => head.destroy() });
    }
    this.#lineUp();
  }

  clear(): void {
    this.#heads = [];
    this.view.ActionHeads.destroyChildren();
  }

  #lineUp(): void {
    for (const [i, { head }] of this.#heads.entries())
      head.tween(head, { x: i * GAP }, SLIDE_TIME, { ease: "quadOut" });
  }
}
