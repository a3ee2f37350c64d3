/*
 * Keeps a running tally for each fighter, keyed by tid, and draws it as rows in two columns, one
 * per side. showViewPanel has to run before a battle's first hit, because showBattleNum drops
 * amounts for a tid that the map doesn't hold. Counting goes on while the panel is closed, and
 * drawing waits until a tap opens it.
 */
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { sumOf } from "@com/utils/lists.ts";
import { ViewPart } from "@engine";
import { Direction } from "../BattleConst.ts";
import type { BattleView } from "../BattleView.ts";
import type { Fighter } from "../playback/Fighter.ts";
import { StatisticsRow, type Tally } from "./StatisticsRow.ts";

const ROWS = 6;
const ROW_HEIGHT = 100;

/** What each hero has dealt, healed and taken in this battle, and the panel that shows it. */
export class Statistics extends ViewPart<BattleView> {
  #records = new Map<string, Tally & { fighter: Fighter }>();

  constructor(view: BattleView) {
    super(view);
    this.onTap([view.BtnViewBattle, view.BattleNumBox], () => {
      view.BattleNumBox.visible = !view.BattleNumBox.visible;
      this.#redraw();
    });
  }

  /** Begins anew, with the panel closed. */
  showViewPanel(fighters: readonly Fighter[]): void {
    const { view } = this;
    this.#records = new Map(fighters.map((fighter) => [fighter.tid, { fighter, dealt: 0, healed: 0, taken: 0 }]));
    view.BattleNumBox.visible = false;
    // A redraw reuses rows by index and removes none, so a smaller team would otherwise leave the
    // last battle's heroes below its own.
    view.AtkRows.destroyChildren();
    view.DefRows.destroyChildren();
  }

  /** Counts damage, or healing when `loss` is below 0. Nobody is credited with what has no known source. */
  showBattleNum(loss: number, atkTid: string, defTid: string): void {
    const source = this.#records.get(atkTid);
    const target = this.#records.get(defTid);
    // Subtracting a negative loss adds it: -30 raises healed from 0 to 30.
    if (source && loss < 0) source.healed -= loss;
    if (source && loss > 0) source.dealt += loss;
    if (target && loss > 0) target.taken += loss;
    this.#redraw();
  }

  #redraw(): void {
    const { view } = this;
    // The tap flips visibility before it calls this, so opening draws the current numbers.
    if (!view.BattleNumBox.visible) return;
    const of = (side: Direction) => [...this.#records.values()].filter((it) => it.fighter.direction === side);
    const sum = (side: Direction, what: keyof Tally): number => sumOf(of(side).map((it) => it[what]));
    for (const [side, box, name, damage] of [
      [Direction.Owner, view.AtkRows, view.AtkNumName, view.JfBattNum],
      [Direction.Enemy, view.DefRows, view.DefNumName, view.DfBattNum],
    ] as const) {
      // Totals cover the whole side, including fighters beyond the last row shown.
      const totals = { dealt: sum(side, "dealt"), healed: sum(side, "healed"), taken: sum(side, "taken") };
      name.text = view.model.sides[side].users[0]?.nickname;
      damage.text = text("battle_totaldamagelabel", StringHelper.formatNumber(totals.dealt));
      // The map keeps insertion order, so a fighter stays in the same row from one redraw to the
      // next.
      for (const [i, record] of of(side).slice(0, ROWS).entries()) {
        const row = (box.getChildAt(i) as StatisticsRow) ?? box.addChild(new StatisticsRow()).pos(0, i * ROW_HEIGHT);
        row.show(record.fighter.hero, record, totals);
      }
    }
  }
}
