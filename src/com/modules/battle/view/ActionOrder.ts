import { text } from "@com/component/helper/StringHelper.ts";
import { ViewPart } from "@engine";
import type { BattleActionValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { updatedTid } from "../BattleConst.ts";
import type { BattleView } from "../BattleView.ts";
import type { Field } from "../playback/Field.ts";
import type { Fighter } from "../playback/Fighter.ts";
import { HeroHead } from "./HeroHead.ts";

/** The head of who acts next is larger than those of the others. */
const first = { scale: 0.8, width: 76 };
const others = { scale: 0.56, width: 50, y: 8 };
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
      Object.assign(head.onSide(fighter.direction), { scale: others.scale, x: this.view.width });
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
    for (const [i, { head }] of this.#heads.entries()) {
      const place =
        i === 0
          ? { x: 0, y: 0, scale: first.scale }
          : { x: first.width + (i - 1) * others.width, y: others.y, scale: others.scale };
      head.tween(head, place, SLIDE_TIME, { ease: "quadOut" });
    }
  }
}
