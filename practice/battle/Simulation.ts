import { BattleAction } from "@com/modules/battle/BattleConst.ts";
import type { BattleCourseValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import type { Tables } from "@generated/tables.ts";
import { seeded } from "../chance.ts";
import { Field } from "./Field.ts";
import type { Side } from "./sides.ts";
import { Affect, Unit } from "./Unit.ts";

/** The values of `win`. */
export const Winner = { Nobody: 0, Attackers: 1, Defenders: 2 } as const;
export type Winner = (typeof Winner)[keyof typeof Winner];

const ROUNDS = 15;
/** After this round all damage grows, so that teams of healers come to an end too. */
const FURY_AFTER = 5;
const FURY_A_ROUND = 0.2;

export interface Rules {
  seed: number;
  /** After so many rounds the fight is over. */
  rounds?: number;
  /** Who has won if both sides are then still standing; by default it is a draw. */
  timeUp?: Winner;
  /** Fixes the outcome: this side's blows are lethal, and those against it never are. */
  winner?: Winner;
  /** No course tells of the end. */
  endsUnmarked?: boolean;
}

export interface Choice {
  skill: Tables["JsonSkill"];
  target: Unit;
}

/** Runs a battle round by round. It can stop before each turn of an attacking hero, for the player to choose. */
export class Simulation {
  readonly attackers: Unit[];
  readonly defenders: Unit[];
  round = 0;
  /** The hero whose turn it is; null once the battle is decided. */
  waiting: Unit | null = null;
  win: Winner = Winner.Nobody;
  readonly #field: Field;
  readonly #rules: Rules;
  readonly #turns: Generator<Unit, void, Choice | undefined>;

  constructor(attack: Side, defence: Side, rules: Rules) {
    const unitsOf = ({ user, fighters }: Side) => fighters.map((it) => new Unit(user, it)).filter((it) => it.isAlive);
    this.attackers = unitsOf(attack);
    this.defenders = unitsOf(defence);
    this.#rules = rules;
    this.#field = new Field([...this.attackers, ...this.defenders], seeded(rules.seed));
    this.#field.adjust = (source, target, damage) => this.#adjust(source, target, damage);
    this.#turns = this.#battle();
  }

  get courses(): readonly BattleCourseValue[] {
    return this.#field.courses;
  }

  get units(): readonly Unit[] {
    return this.#field.units;
  }

  /** Plays on to the next choice or the end. Without a choice the waiting hero uses the best skill they can. */
  advance(choice?: Choice): void {
    this.waiting = this.#turns.next(choice).value ?? null;
  }

  playOut(): void {
    do this.advance();
    while (this.waiting);
  }

  /** The attackers leave the field. */
  giveUp(): void {
    this.#turns.return();
    this.waiting = null;
    this.#end(Winner.Defenders);
  }

  *#battle(): Generator<Unit, void, Choice | undefined> {
    const field = this.#field;
    const { rounds = ROUNDS, winner, timeUp = Winner.Nobody } = this.#rules;
    field.write(BattleAction.EnterStart);
    for (const unit of field.units) field.trigger(unit, "be_fight_id");
    field.write(BattleAction.EnterOver);
    while (field.isContested && this.round < rounds) {
      this.round++;
      const order = field.units.filter((it) => it.isAlive).sort((a, b) => b.hero.speed - a.hero.speed);
      const killerUpdate = order.map((it) => it.record(BattleAction.Nothing));
      field.write(BattleAction.NextRound, undefined, {
        operCharacterId: this.round,
        operServerId: rounds,
        killerUpdate,
      });
      field.write(BattleAction.RoundStart);
      for (const unit of order) {
        if (!field.isContested) break;
        if (unit.isAlive) yield* this.#turn(unit);
        field.write(BattleAction.TimeLineOver, unit);
      }
      for (const unit of order) field.trigger(unit, "af_round_id");
      field.write(BattleAction.RoundOver);
    }
    const standing = this.attackers.some((it) => it.isAlive) ? Winner.Attackers : Winner.Defenders;
    this.#end(field.isContested ? (winner ?? timeUp) : standing);
  }

  *#turn(unit: Unit): Generator<Unit, void, Choice | undefined> {
    const field = this.#field;
    // What a hero gains during the turn only starts to run out with the next one.
    const running = [...unit.buffs];
    field.applyLasting(unit);
    if (!unit.isAlive) return;
    // Written last before a choice: a recovered battle plays its last course again, and this one changes nothing.
    field.write(BattleAction.Nothing, unit);
    if (!unit.has(Affect.Stun)) {
      if (unit.has(Affect.Confuse)) field.attackBlindly(unit);
      else {
        const choice = this.attackers.includes(unit) ? yield unit : undefined;
        field.useSkill(unit, choice?.skill ?? unit.usableSkills.at(-1)!, choice?.target);
      }
    }
    for (const buff of running) buff.turns--;
    const ended = unit.buffs.filter((it) => it.turns <= 0);
    field.removeBuffs(unit, ended);
  }

  #adjust(source: Unit, target: Unit, damage: number): number {
    const amount = Math.round(damage * (1 + FURY_A_ROUND * Math.max(0, this.round - FURY_AFTER)));
    const { winner } = this.#rules;
    if (!winner) return amount;
    const favoured = winner === Winner.Attackers ? this.attackers : this.defenders;
    if (favoured.includes(target)) return Math.min(amount, target.hp - 1);
    return favoured.includes(source) ? target.hp : amount;
  }

  #end(win: Winner): void {
    this.win = win;
    if (!this.#rules.endsUnmarked) this.#field.write(BattleAction.Exit);
  }
}
