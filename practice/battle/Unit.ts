import { BattleAction } from "@com/modules/battle/BattleConst.ts";
import type { Init } from "@com/server/wire/index.ts";
import { readNumbers, sumOf } from "@com/utils/lists.ts";
import { clamp } from "@com/utils/Mathf.ts";
import { type Attribute, attributes } from "@content/tables/attributes.ts";
import { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import {
  BattleActionValue,
  BattleHeroAttributeValue,
  BattleHeroValue,
  type BattleUserValue,
} from "@generated/proto/com/modules/battle/data/vo.ts";
import type { Tables } from "@generated/tables.ts";
import { heroPower, talentsOf } from "../heroes.ts";
import { row } from "../tables.ts";
import type { Fighter } from "./sides.ts";

const FIRST_RAGE = 2;
const FULL_RAGE = 4;

/** The `affect_type` of buffs. */
export const Affect = {
  Attack: "1,1",
  Defence: "1,2",
  Drain: "2,1",
  Mend: "2,2",
  Stun: "3,1",
  Confuse: "3,3",
  Taunt: "3,5",
} as const;
type Affect = (typeof Affect)[keyof typeof Affect];

export interface Buff {
  kind: Tables["JsonSkillBuff"];
  /** How many more of its bearer's turns it lasts. */
  turns: number;
  source: Unit;
}

/** How a hero looks in a battle; enough for partners and guards. */
export function heroRecord(
  { serverId, characterId }: BattleUserValue,
  hero: HeroValue,
  upPos: number,
): BattleHeroValue {
  const { id: heroId, level, reliveLevel, qualifications, quality, fashionId, heroName } = hero;
  const looks = { heroId, level, reliveLevel, qualifications, quality, fashionId, heroName };
  return new BattleHeroValue({ serverId, characterId, upPos, ...looks, maxHp: hero.hp, remainHp: hero.hp });
}

/** A hero during one battle. */
export class Unit {
  readonly user: BattleUserValue;
  /** A copy, so that training during the battle does not change it. */
  readonly hero: HeroValue;
  readonly place: number;
  readonly maxHp: number;
  readonly talents: Tables["JsonSkillAwake"][];
  hp: number;
  rage = FIRST_RAGE;
  buffs: Buff[] = [];
  wasRevived = false;
  dealt = 0;
  taken = 0;
  healed = 0;

  readonly #extras: number[][];

  constructor(user: BattleUserValue, { hero, place, hp, extras }: Fighter) {
    this.user = user;
    this.hero = new HeroValue().$assign(hero.heroValue!);
    this.place = place;
    this.maxHp = Number(this.hero.hp);
    this.hp = Math.min(hp ?? this.maxHp, this.maxHp);
    this.talents = talentsOf(this.hero);
    // Those of a player's hero include what the talents give.
    this.#extras = (extras ?? this.talents.map((it) => it.attr).join("|")).split("|").map(readNumbers);
  }

  get tid(): string {
    return [this.user.serverId, this.user.characterId, this.hero.id, this.place].join("-");
  }

  get isAlive(): boolean {
    return this.hp > 0;
  }

  get race(): number {
    return row("JsonHero", this.hero.id)!.race_new;
  }

  /** A hero fights with the stronger of the two kinds of attack. */
  get isMagic(): boolean {
    return Number(this.hero.mattack) > Number(this.hero.pattack);
  }

  get attack(): number {
    return Number(this.isMagic ? this.hero.mattack : this.hero.pattack) * (1 + this.buffShare(Affect.Attack));
  }

  /** The normal skills, then the rage skills for which there is enough rage. */
  get usableSkills(): Tables["JsonSkill"][] {
    const ids = [...readNumbers(this.hero.normalskillId), ...readNumbers(this.hero.rageskillId)];
    return ids.flatMap((id) => row("JsonSkill", id) ?? []).filter((it) => it.comsume_rage <= this.rage);
  }

  has(affect: Affect): boolean {
    return this.buffs.some((it) => it.kind.affect_type === affect);
  }

  /** What the buffs of one kind add up to; 0.25 is a quarter more. */
  buffShare(affect: Affect): number {
    return sumOf(this.buffs.map(({ kind }) => (kind.affect_type === affect ? kind.value / 100 : 0)));
  }

  /** The same for a rate that only counts in battle. */
  share(attribute: Attribute): number {
    return sumOf(this.#extras.map(([id, amount]) => (id === attributes[attribute] ? amount / 1000 : 0)));
  }

  /** Tells what has just happened to the hero. */
  record(action: number, fields: Init<BattleActionValue> = {}): BattleActionValue {
    const { serverId, characterId } = this.user;
    const now = { curHp: BigInt(this.hp), curRage: this.rage };
    const who = { serverId, characterId, heroId: this.hero.id, heroPos: this.place };
    return new BattleActionValue({ ...who, action, ...now, ...fields });
  }

  /** Returns by how much the rage really changed. */
  changeRage(amount: number): number {
    const before = this.rage;
    this.rage = clamp(before + amount, 0, FULL_RAGE);
    return this.rage - before;
  }

  hurt(source: Unit, amount: number, action: number, fields: Init<BattleActionValue> = {}): BattleActionValue {
    const lost = Math.min(this.hp, Math.round(amount));
    this.hp -= lost;
    this.taken += lost;
    if (source.user !== this.user) source.dealt += lost;
    return this.record(action, { ...fields, hpChange: BigInt(lost), isDie: this.isAlive ? null : "Y" });
  }

  /** Health gained travels as a negative loss. */
  heal(source: Unit, amount: number): BattleActionValue {
    const gained = Math.min(this.maxHp - this.hp, Math.round(amount));
    this.hp += gained;
    source.healed += gained;
    return this.record(BattleAction.IncreaseHp, { hpChange: BigInt(-gained) });
  }

  /** The hero as they are at this moment. */
  snapshot(): BattleHeroValue {
    const { normalskillId, rageskillId, pattack, mattack, pdef, mdef, speed, sex } = this.hero;
    const { hitRate, dodgeRate, critRate, resistcritRate, blockRate, resistblockRate } = this.hero;
    const attr = new BattleHeroAttributeValue({
      ...{ normalskillId, rageskillId, pattack, mattack, pdef, mdef, speed, sex },
      ...{ hitRate, dodgeRate, critRate, resistcritRate, blockRate, resistblockRate },
      awakeSkillId: this.talents.map((it) => it.id).join(","),
      rage: this.rage,
      hp: BigInt(this.hp),
      buff: this.buffs.map(({ turns, kind }) => `${turns},${kind.id}`).join("|"),
      status: this.isAlive ? 1 : 0,
      battleNum: BigInt(heroPower(this.hero)),
      race: this.race,
    });
    const state = { attr, remainHp: attr.hp, defaultRage: FIRST_RAGE };
    return Object.assign(heroRecord(this.user, this.hero, this.place), state);
  }
}
