/*
 * Redraws both sides' health bars ten times a second while a field is set, from the summed hp of
 * its fighters. Without a field it hides them and stops the timer.
 */
import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { sumOf } from "@com/utils/lists.ts";
import { ViewPart } from "@engine";
import { Direction } from "../BattleConst.ts";
import type { BattleView } from "../BattleView.ts";
import type { Field } from "../playback/Field.ts";

/** What each side has left of its hp, below the captains. */
export class TeamHp extends ViewPart<BattleView> {
  #field: Field | null = null;

  show(field: Field | null): void {
    this.#field = field;
    this.view.TeamHp.visible = field !== null;
    if (field) this.every(100, this.#redraw);
    else this.stopTimers();
  }

  #redraw(): void {
    const { view } = this;
    for (const [side, bar, label] of [
      [Direction.Owner, view.AtkHp, view.AtkHpText],
      [Direction.Enemy, view.DefHp, view.DefHpText],
    ] as const) {
      const team = this.#field!.side(side);
      const left = sumOf(team.map((it) => it.hp));
      // A side whose maximum adds up to 0 is divided by 1, so its bar gets a number instead of
      // NaN.
      bar.value = left / Math.max(1, sumOf(team.map((it) => it.maxHp)));
      label.text = StringHelper.formatNumber(left);
    }
  }
}
