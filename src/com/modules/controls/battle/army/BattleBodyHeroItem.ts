import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { BattleHeroValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { BuffMarks } from "../BuffMarks.ts";
import { lookOf } from "../FightFigure.ts";
import { FULL_RAGE, type Mark, showActing, showMark } from "../marks.ts";
import { ArmyPlate } from "./ArmyPlate.ts";

/** A hero in an army: a fielded one, who has attributes and fights, or a partner, who only marches along. */
export class BattleBodyHeroItem extends ArmyPlate {
  readonly hero: BattleHeroValue;
  readonly buffs = new BuffMarks(this.AnimBox, this.Fighter);

  constructor(direction: number, hero: BattleHeroValue) {
    super(direction);
    this.hero = hero;
    this.Name.text = DataManager.getJsonItem("JsonHero", hero.heroId)?.name;
    this.Name.color = ColorHelper.GetColorStr(hero.quality);
    // `Body` is mirrored for the other side.
    if (hero.attr) this.Fighter.show(hero, 1);
    else this.showFigure(lookOf(hero));
    this.Rage.visible = Boolean(hero.attr);
  }

  /** The outer rows step further than the middle ones. */
  protected override get step(): readonly [number, number] {
    const { attr, upPos } = this.hero;
    const row = (upPos - 1) % (attr ? 3 : 5);
    return row === 0 ? [20, 40] : row === 1 || row === 2 ? [40, 50] : [50, 60];
  }

  setRage(rage: number): void {
    this.Rage.value = rage / FULL_RAGE;
  }

  setBgStatus(mark: Mark): void {
    showMark(this.SelectBg, mark);
  }

  setActing(isActing: boolean): void {
    showActing(this.TurnRing, this.TurnArrow, isActing);
  }

  rageSkill(): void {
    this.Fighter.act("cast");
    Object.assign(this.RageLight, { visible: true, alpha: 1, scale: 1 });
    this.tween(this.RageLight, { scale: 2, alpha: 0 }, 2000, { ease: "strongOut" });
  }

  hitAttack(): void {
    this.Fighter.act("hit");
  }

  override startAttack(ms: number): void {
    this.Fighter.act("move");
    super.startAttack(ms);
  }
  override endAttack(ms: number): void {
    this.Fighter.act("stand");
    super.endAttack(ms);
  }

  override dead(): void {
    this.Fighter.act("dead");
    this.setRage(0);
    super.dead();
  }
  override rebirth(): void {
    this.Fighter.revive();
    super.rebirth();
  }

  override destroy(): void {
    if (!this.destroyed) this.buffs.show([]);
    super.destroy();
  }
}
