import { type Army, BattleBodyArmyRender } from "@com/modules/controls/battle/army/BattleBodyArmyRender.ts";
import type { BattleBodyHeroItem } from "@com/modules/controls/battle/army/BattleBodyHeroItem.ts";
import type { Point } from "@com/modules/controls/battle/motions.ts";
import { sumOf } from "@com/utils/lists.ts";
import type { Node } from "@engine";
import type { Direction } from "../BattleConst.ts";
import { FIELD_CENTRE } from "./Field.ts";
import { attributesOf, Fighter } from "./Fighter.ts";

/** How far an army charges. */
const CHARGE = 60;

/** A hero in the ranks of an army, which acts for it and shares its hp: the fighter of army mode. */
export class ArmyFighter extends Fighter {
  readonly body: BattleBodyArmyRender;
  readonly unit: BattleBodyHeroItem;
  readonly place: Point;

  /** Puts a side's army on the scene, and gives its fielded heroes. */
  static field(scene: Node, army: Army, direction: Direction, battleVisual: number): ArmyFighter[] {
    if (army.heros.length === 0) return [];
    army.heros.forEach(attributesOf);
    const body = scene.addChild(new BattleBodyArmyRender()).pos(FIELD_CENTRE.x, FIELD_CENTRE.y);
    body.direction = direction;
    body.zOrder = 1;
    body.setData(army, battleVisual);
    const fighters = [...body.heroPlates.values()].map((unit) => new ArmyFighter(body, unit, direction));
    body.setMaxHp(sumOf(fighters.map((it) => it.maxHp)));
    return fighters;
  }

  private constructor(body: BattleBodyArmyRender, unit: BattleBodyHeroItem, direction: Direction) {
    super(unit.hero, direction);
    this.body = body;
    this.unit = unit;
    this.place = body.getPositionByHeroItem(unit);
  }

  wayTo(target: Fighter): Point {
    return { x: target.direction === this.direction ? 0 : CHARGE * this.body.forward, y: 0 };
  }

  protected showHp(): void {
    this.body.setHp(sumOf([...this.body.heroPlates.keys()].map(({ attr }) => Number(attr?.hp ?? 0))));
  }
  protected showDeath(): void {
    this.unit.dead();
  }
  protected showRebirth(): void {
    this.unit.rebirth();
  }
}
