import { GameConfig } from "@com/config/GameConfig.ts";
import { BattleBodyRender } from "@com/modules/controls/battle/BattleBodyRender.ts";
import type { Point } from "@com/modules/controls/battle/motions.ts";
import type { Node } from "@engine";
import type { BattleHeroValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { Direction } from "../BattleConst.ts";
import { FIELD_CENTRE, sideCentre } from "./Field.ts";
import { Fighter } from "./Fighter.ts";

const SCALE = 1.7;
/** How far in front of its target a striker stops. */
const REACH = 120;

const rowOf = (upPos: number): number => Math.max(0, upPos - 1) % 3;

/** The first three positions face the enemy, the others stand behind them. */
function placeOf(upPos: number, direction: Direction): Point {
  const row = rowOf(upPos);
  const out = 82 + (upPos > 3 ? 156 : 0);
  return { x: FIELD_CENTRE.x + (direction === Direction.Owner ? -out : out), y: FIELD_CENTRE.y + (row - 1) * 214 };
}

/** A hero with a body of its own: the fighter of per-hero mode. */
export class SoloFighter extends Fighter {
  readonly body = new BattleBodyRender();
  readonly unit = this.body;
  readonly place: Point;

  /** A boss is a giant; one who stands alone has the middle of its side. */
  constructor(scene: Node, hero: BattleHeroValue, direction: Direction, isBoss: boolean, isOnly: boolean) {
    super(hero, direction);
    const { body } = this;
    const { feet } = BattleBodyRender;
    this.place = isBoss && isOnly ? sideCentre(direction) : placeOf(hero.upPos, direction);
    body.direction = direction;
    body.scale = SCALE;
    // Only plumes and weapons reach into the row above, and they must not cover its name plates.
    body.zOrder = 3 - rowOf(hero.upPos);
    body.setHero(hero, isBoss);
    const skin = GameConfig.getImagePath("Battle", direction === Direction.Owner ? "atk_bg" : "def_bg");
    Object.assign(body.Ground, { skin, width: 88, height: 30, alpha: 1 });
    body.setMaxHp(this.maxHp);
    scene.addChild(body).pos(this.place.x - feet.x * SCALE, this.place.y - feet.y * SCALE);
  }

  wayTo({ place }: Fighter): Point {
    return { x: place.x - REACH * this.body.forward - this.place.x, y: place.y - this.place.y };
  }

  protected showHp(): void {
    this.body.setHp(this.hp);
  }
  protected showDeath(timeScale: number | null): void {
    if (timeScale === null) this.body.setStatus(true);
    else this.body.dead(timeScale);
  }
  protected showRebirth(): void {
    this.body.setStatus(false);
  }
}
