import { BattleAction } from "@com/modules/battle/BattleConst.ts";
import type { Init } from "@com/server/wire/index.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { buffs } from "@content/tables/buffs.ts";
import { talentCellId } from "@content/tables/skills.ts";
import { type BattleActionValue, BattleCourseValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import type { Tables } from "@generated/tables.ts";
import { row } from "../tables.ts";
import { rollBlow } from "./blows.ts";
import { targetsOf } from "./targets.ts";
import { Affect, type Buff, type Unit } from "./Unit.ts";

const Rage = { Attack: 1, Struck: 1, Kill: 1 } as const;
/** Share of a blocked strike that returns to the attacker. */
const REBOUND = 0.3;
const CONFUSED_POWER = 80;

type Cell = Tables["JsonSkillCell"];
type Moment = keyof Tables["JsonSkillAwake"] & `${string}_id`;

const flag = (isSet?: boolean) => (isSet ? "Y" : null);

/** The heroes of a battle and what they do to each other. Everything that happens is written down as a course. */
export class Field {
  readonly units: readonly Unit[];
  readonly courses: BattleCourseValue[] = [];
  /** Lets the rules of the battle change what a strike or a lasting effect would do. */
  adjust = (_source: Unit, _target: Unit, damage: number): number => damage;
  readonly #random: () => number;

  constructor(units: Unit[], random: () => number) {
    this.units = units;
    this.#random = random;
  }

  /** Whether both sides have somebody standing. */
  get isContested(): boolean {
    return new Set(this.units.filter((it) => it.isAlive).map((it) => it.user)).size > 1;
  }

  write(action: number, actor?: Unit, fields: Init<BattleCourseValue> = {}, target?: Unit): void {
    const course = new BattleCourseValue({ index: this.courses.length + 1, action, ...fields });
    if (actor) {
      const { serverId: operServerId, characterId: operCharacterId } = actor.user;
      Object.assign(course, { operServerId, operCharacterId, atkHeroId: actor.hero.id, atkHeroPos: actor.place });
    }
    if (target) {
      const { serverId: targetServerId, characterId: targetCharacterId } = target.user;
      const hero = { targetHeroId: target.hero.id, targetHeroPos: target.place };
      Object.assign(course, { targetServerId, targetCharacterId, ...hero });
    }
    this.courses.push(course);
  }

  useSkill(actor: Unit, skill: Tables["JsonSkill"], chosen?: Unit): void {
    const isRage = skill.comsume_rage > 0;
    if (isRage) {
      this.trigger(actor, "before_rage_id");
      // The crit flag keeps the "rage down" mark away from rage that was spent on purpose.
      const spent = { rageChange: actor.changeRage(-skill.comsume_rage), isCrit: "Y" };
      const killerUpdate = [actor.record(BattleAction.ReduceRage, spent)];
      this.write(BattleAction.SplashInk, actor, { atkHeroRageSkill: skill.id, killerUpdate });
    }
    for (const id of readNumbers(skill.skill_cell_group)) {
      const struck = this.#cast(actor, row("JsonSkillCell", id)!, chosen, isRage ? 0 : Rage.Attack);
      if (actor.isAlive && struck.some((it) => !it.isAlive)) this.#rewardKill(actor);
      for (const target of struck) {
        if (isRage) this.trigger(target, "after_ed_rage_id");
        else this.#strikeBack(target, actor);
      }
    }
  }

  /** Plays what a hero's talents do at a moment. */
  trigger(unit: Unit, moment: Moment): void {
    for (const cell of this.#talentCells(unit, moment)) {
      const isIdle =
        cell.power < 0 && targetsOf(cell.select_target, unit, this.units).every((it) => it.hp === it.maxHp);
      if (!isIdle) this.#cast(unit, cell);
    }
  }

  /** A confused hero strikes a companion, or an enemy if none is left. */
  attackBlindly(actor: Unit): void {
    const others = this.units.filter((it) => it.isAlive && it !== actor);
    const allies = others.filter((it) => it.user === actor.user);
    const choice = allies.length > 0 ? allies : others;
    const target = choice[Math.floor(this.#random() * choice.length)];
    const beKillerUpdate = [this.#strike(actor, target, CONFUSED_POWER, BattleAction.Strike)];
    this.write(BattleAction.Confusion, actor, { beKillerUpdate }, target);
    this.#clearFallen();
  }

  /** Poison, fire and lasting healing act at the start of their bearer's turn. */
  applyLasting(unit: Unit): void {
    for (const { kind, source } of unit.buffs) {
      if (!unit.isAlive) break;
      // A share of a boss's health would outdo every skill, so the source's attack is the limit.
      const amount = Math.max(1, Math.min((unit.maxHp * Math.abs(kind.value)) / 100, source.attack));
      if (kind.affect_type === Affect.Drain) {
        const action = kind.id === buffs.burning.id ? BattleAction.Burn : BattleAction.Poison;
        this.write(action, unit, { killerUpdate: [unit.hurt(source, this.adjust(source, unit, amount), action)] });
      } else if (kind.affect_type === Affect.Mend && unit.hp < unit.maxHp) {
        const fields = { atkHeroNormalSkill: talentCellId("recover"), killerUpdate: [unit.heal(source, amount)] };
        this.write(BattleAction.IncreaseHp, unit, fields, unit);
      }
    }
    this.#clearFallen();
  }

  removeBuffs(unit: Unit, ended: Buff[]): void {
    if (ended.length === 0) return;
    unit.buffs = unit.buffs.filter((it) => !ended.includes(it));
    const buff = ended.map((it) => it.kind.id).join(",");
    this.write(BattleAction.RemoveBuff, unit, { killerUpdate: [unit.record(BattleAction.RemoveBuff, { buff })] });
  }

  /** Plays one step of a skill and returns the enemies that it hit. */
  #cast(actor: Unit, cell: Cell, chosen?: Unit, rageGain = 0): Unit[] {
    const targets = targetsOf(cell.select_target, actor, this.units, chosen);
    if (targets.length === 0 || !actor.isAlive) return [];
    const isAttack = cell.power > 0;
    const records = isAttack ? this.#attack(actor, targets, cell.power, rageGain) : this.#help(actor, targets, cell);
    const action = isAttack ? BattleAction.ReduceHp : BattleAction.IncreaseHp;
    this.write(action, actor, { atkHeroNormalSkill: cell.id, ...records }, targets[0]);
    this.#clearFallen();
    const reached = targets.filter((_, i) => !records.beKillerUpdate[i]?.isDodge);
    if (cell.buff) {
      const isSame = cell.buff_target === cell.select_target;
      this.#addBuffs(actor, cell.buff, isSame ? reached : targetsOf(cell.buff_target, actor, this.units));
    }
    if (cell.revive > 0) this.#revive(actor, cell.revive);
    return isAttack ? reached : [];
  }

  #attack(actor: Unit, targets: Unit[], power: number, rageGain: number) {
    const beKillerUpdate = targets.map((it) => this.#strike(actor, it, power, BattleAction.ReduceHp));
    const killerUpdate: BattleActionValue[] = [];
    const rageChange = actor.changeRage(rageGain);
    if (rageChange > 0) killerUpdate.push(actor.record(BattleAction.IncreaseRage, { rageChange, isCrit: "Y" }));
    const [{ isBlock, hpChange }] = beKillerUpdate;
    if (targets.length === 1 && isBlock && targets[0].isAlive) {
      // Never lethal: a hero should not fall in the middle of their own attack.
      const returned = Math.min(actor.hp - 1, Math.ceil(Number(hpChange) * REBOUND));
      if (returned > 0) killerUpdate.push(actor.hurt(targets[0], returned, BattleAction.ReboundHurt));
    }
    return { killerUpdate, beKillerUpdate };
  }

  /** Without healing, the records only say where the skill lands; its buffs follow in a course of their own. */
  #help(actor: Unit, targets: Unit[], { power }: Cell) {
    const amount = ((actor.attack * -power) / 100) * (1 + actor.share("cure"));
    const killerUpdate = targets.map((it) =>
      power < 0 && it.hp < it.maxHp ? it.heal(actor, amount) : it.record(BattleAction.AddBuff),
    );
    return { killerUpdate, beKillerUpdate: [] as BattleActionValue[] };
  }

  #strike(actor: Unit, target: Unit, power: number, action: number): BattleActionValue {
    const { damage, isDodge, isCrit, isBlock } = rollBlow(actor, target, power, this.#random);
    const amount = isDodge ? 0 : this.adjust(actor, target, damage);
    const rageChange =
      isDodge || amount >= target.hp || action !== BattleAction.ReduceHp ? 0 : target.changeRage(Rage.Struck);
    const flags = { isDodge: flag(isDodge), isCrit: flag(isCrit), isBlock: flag(isBlock) };
    return target.hurt(actor, amount, action, { ...flags, rageChange });
  }

  #strikeBack(unit: Unit, attacker: Unit): void {
    if (!attacker.isAlive || unit.has(Affect.Stun)) return;
    const rate = unit.share("counter");
    const byGear = rate > 0 && this.#random() < rate ? row("JsonSkillCell", talentCellId("counter")) : null;
    const cell = this.#talentCells(unit, "beatback_skill_id")[0] ?? byGear;
    if (!cell) return;
    const beKillerUpdate = [this.#strike(unit, attacker, cell.power, BattleAction.Strike)];
    this.write(BattleAction.StrikeBack, unit, { atkHeroAwakeSkill: cell.id, beKillerUpdate }, attacker);
    this.#clearFallen();
  }

  #rewardKill(actor: Unit): void {
    if (!this.isContested) return;
    const rageChange = actor.changeRage(Rage.Kill);
    const killerUpdate = [actor.record(BattleAction.IncreaseRage, { rageChange })];
    if (rageChange > 0) this.write(BattleAction.IncreaseRage, actor, { killerUpdate });
    this.trigger(actor, "kill_id");
  }

  /** `entry` is "buff,percent". A buff that is already there starts anew, and is not announced again. */
  #addBuffs(actor: Unit, entry: string, targets: Unit[]): void {
    const [id, percent] = readNumbers(entry);
    const kind = row("JsonSkillBuff", id)!;
    const isControl = kind.affect_type === Affect.Stun || kind.affect_type === Affect.Confuse;
    const chance = percent / 100 + (isControl ? actor.share("control") : 0);
    const added: BattleActionValue[] = [];
    for (const target of targets.filter(
      (it) => it.isAlive && this.#random() < chance - (isControl ? it.share("resistControl") : 0),
    )) {
      const isNew = target.buffs.every((it) => it.kind !== kind);
      target.buffs = [...target.buffs.filter((it) => it.kind !== kind), { kind, turns: kind.rounds, source: actor }];
      if (isNew) added.push(target.record(BattleAction.AddBuff, { buff: `${kind.rounds},${id}` }));
    }
    if (added.length > 0) this.write(BattleAction.AddBuff, actor, { beKillerUpdate: added });
  }

  /** Nobody returns twice. */
  #revive(actor: Unit, percent: number): void {
    const fallen = this.units.find((it) => it.user === actor.user && !it.isAlive && !it.wasRevived);
    if (!fallen) return;
    Object.assign(fallen, { wasRevived: true, rage: 0, hp: Math.ceil((fallen.maxHp * percent) / 100) });
    this.write(BattleAction.Rebirth, actor, { killerUpdate: [fallen.record(BattleAction.Rebirth)] }, fallen);
  }

  #clearFallen(): void {
    for (const unit of this.units) if (!unit.isAlive) this.removeBuffs(unit, unit.buffs);
  }

  /** A talent's entry for a moment is "percent,cell". */
  #talentCells(unit: Unit, moment: Moment): Cell[] {
    if (!unit.isAlive || !this.isContested) return [];
    const entries = unit.talents.map((it) => readNumbers(it[moment])).filter((it) => it.length > 0);
    return entries.filter(([percent]) => this.#random() * 100 < percent).map(([, id]) => row("JsonSkillCell", id)!);
  }
}
