import type { BattleBodyArmyRender } from "@com/modules/controls/battle/army/BattleBodyArmyRender.ts";
import type { BattleBodyHeroItem } from "@com/modules/controls/battle/army/BattleBodyHeroItem.ts";
import type { BattleBodyRender } from "@com/modules/controls/battle/BattleBodyRender.ts";
import type { Point } from "@com/modules/controls/battle/motions.ts";
import { BattleHeroAttributeValue, type BattleHeroValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { type Direction, secondsIn, tidOf } from "../BattleConst.ts";

/** What moves when a hero acts or is hit: the hero alone, or its whole army. */
export type Body = BattleBodyRender | BattleBodyArmyRender;
/** What stands for the hero itself. */
export type Unit = BattleBodyRender | BattleBodyHeroItem;

/** Gives a fielded hero that came without attributes the least that the playback needs. */
export function attributesOf(hero: BattleHeroValue): BattleHeroAttributeValue {
  hero.attr ??= new BattleHeroAttributeValue({ hp: hero.remainHp || hero.maxHp || 0n, status: 1 });
  return hero.attr;
}

/** A fielded hero during a battle. Its state is kept in the model's record, and every change of it is shown. */
export abstract class Fighter {
  readonly tid: string;
  readonly attr: BattleHeroAttributeValue;
  readonly hero: BattleHeroValue;
  readonly direction: Direction;
  abstract readonly body: Body;
  abstract readonly unit: Unit;
  /** Where its feet are on the field while it is at rest. */
  abstract readonly place: Point;

  constructor(hero: BattleHeroValue, direction: Direction) {
    this.hero = hero;
    this.direction = direction;
    this.tid = tidOf(hero);
    this.attr = attributesOf(hero);
  }

  /** How far its body goes from its place to strike at this fighter. */
  abstract wayTo(target: Fighter): Point;
  protected abstract showHp(): void;
  /** `timeScale` is null for one who had fallen before the battle was entered. */
  protected abstract showDeath(timeScale: number | null): void;
  protected abstract showRebirth(): void;

  /** Where its feet are now. */
  get position(): Point {
    const { Root, rest, scale } = this.body;
    return { x: this.place.x + (Root.x - rest.x) * scale, y: this.place.y + (Root.y - rest.y) * scale };
  }

  /** False in an army, whose body it shares with the others. */
  get isAlone(): boolean {
    return this.body === this.unit;
  }
  get isAlive(): boolean {
    return this.attr.status === 1;
  }
  get hp(): number {
    return Number(this.attr.hp ?? 0);
  }
  get maxHp(): number {
    return Number(this.hero.maxHp ?? 0);
  }
  /** The ids of its buffs, the oldest first. */
  get buffs(): string[] {
    return secondsIn(this.attr.buff);
  }

  /** Shows the state in which it enters the battle. */
  showState(): void {
    this.showHp();
    this.unit.setRage(this.attr.rage);
    this.unit.buffs.show(this.buffs);
    if (this.hp <= 0) this.showDeath(null);
  }

  setHp(hp: number): void {
    this.attr.hp = BigInt(Math.round(Math.max(0, Math.min(hp, this.maxHp || hp))));
    this.showHp();
  }

  setRage(rage: number): void {
    this.attr.rage = rage;
    this.unit.setRage(rage);
  }

  /** Entries such as "1,101", joined by "|". */
  addBuff(entries: string): void {
    this.#setBuffs([...this.buffs, ...secondsIn(entries)]);
  }
  removeBuff(ids: readonly string[]): void {
    this.#setBuffs(this.buffs.filter((id) => !ids.includes(id)));
  }

  die(timeScale: number): void {
    const wasAlive = this.isAlive;
    this.attr.status = 0;
    this.setHp(0);
    this.#setBuffs([]);
    if (wasAlive) this.showDeath(timeScale);
  }

  revive(hp: number, rage: number): void {
    this.attr.status = 1;
    this.showRebirth();
    this.setHp(hp);
    this.setRage(rage);
  }

  #setBuffs(ids: readonly string[]): void {
    this.attr.buff = [...new Set(ids)].map((id) => `0,${id}`).join("|");
    this.unit.buffs.show(this.buffs);
  }
}
