import { ArmyPlate } from "./ArmyPlate.ts";

/** A guard: a soldier in the last ranks of an army. */
export class BattleBodyDefHeroItem extends ArmyPlate {
  readonly #upPos: number;

  constructor(direction: number, upPos: number) {
    super(direction);
    this.#upPos = upPos;
    this.showFigure(0);
  }

  /** The outer rows step further than the middle ones. */
  protected override get step(): readonly [number, number] {
    const pair = Math.floor(((this.#upPos - 1) % 8) / 2);
    return pair === 0 ? [20, 40] : [30 + 10 * pair, 40 + 10 * pair];
  }
}
