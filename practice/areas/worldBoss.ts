// The world boss: he comes every half hour, and stays until his time is up or somebody kills him.
import { RedSlot } from "@com/data/RedSlot.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { boss, core } from "@com/server/operations/index.ts";
import { MINUTE_MS } from "@com/utils/durations.ts";
import { anyOf } from "@com/utils/lists.ts";
import { people } from "@content/tables/heroes.ts";
import { gold, list, silver } from "@content/tables/rows.ts";
import { BossHurtPushResponse, BossPushResponse, BossRankValue } from "@generated/proto/com/modules/boss/data/vo.ts";
import { archive, fight, fightersOf } from "../battles.ts";
import { inWorldEach, phaseOf } from "../clock.ts";
import { sendMail } from "../mails.ts";
import { isSimulated, neighbours, roleOf } from "../neighbours.ts";
import { handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { followRedDots } from "../redDots.ts";
import { hasOpened } from "../tables.ts";
import { perWorld, type World } from "../world.ts";

const OPENING = 42;
/** Minutes of a visit, and of the pause after it. */
const CYCLE = [25, 5];
const CYCLE_MS = (CYCLE[0] + CYCLE[1]) * MINUTE_MS;
const LEVEL = 70;
const HP = 30_000_000;
const ROUNDS = 5;
const REVIVAL = { seconds: 60, gold: 10 };
const INSPIRE_SECONDS = 10;
const MOST_BONUS = 100;
const PRIZE_MAIL = 16;
/** The gold of the first places, and of all further ones. */
const PRIZES = [200, 150, 100, 50];
const inspirations: Record<number, { price: string; bonus: number }> = {
  1: { price: silver(5000), bonus: 5 },
  2: { price: gold(20), bonus: 20 },
};
const bosses = ["吕布", "董卓", "曹操"].map((name) => people.find((it) => it.name === name)!.id);

const newEffort = () => ({ attacks: 0, damage: 0, bonus: 0, revivesAt: 0, inspiresAt: 0 });
const newVisit = (round: number) => ({
  round,
  hp: HP,
  isPaid: false,
  /** Those who have looked at him. */
  visitors: new Set<Player>(),
  efforts: new Map<Player, ReturnType<typeof newEffort>>(),
});
type Visit = ReturnType<typeof newVisit>;

const ranked = ({ efforts }: Visit) =>
  [...efforts].filter(([, it]) => it.damage > 0).sort(([, a], [, b]) => b.damage - a.damage);

/** Mails the prizes of a visit that is over, once. */
function payOut(visit: Visit): void {
  if (visit.isPaid) return;
  visit.isPaid = true;
  for (const [i, [player]] of ranked(visit).entries()) {
    const prize = list(gold(PRIZES[Math.min(i, PRIZES.length - 1)]), silver(50_000));
    if (!isSimulated(player)) sendMail(player, PRIZE_MAIL, `您对世界首领的伤害排名第${i + 1}。`, prize);
  }
}

/** `watchers` have asked for the boss, and get his pushes. */
const lair = perWorld(() => ({
  visit: newVisit(0),
  killer: null as Player | null,
  wasOpen: true,
  watchers: new Set<Player>(),
}));

function visitOf(world: World) {
  const { round } = phaseOf(world, CYCLE);
  if (lair(world).visit.round !== round) {
    // The pause may have passed unnoticed.
    payOut(lair(world).visit);
    Object.assign(lair(world), { visit: newVisit(round), killer: null });
  }
  return lair(world).visit;
}

function effortOf(player: Player) {
  const { efforts } = visitOf(player.world);
  if (!efforts.has(player)) efforts.set(player, newEffort());
  return efforts.get(player)!;
}

const isOpen = (world: World): boolean => phaseOf(world, CYCLE).phase === 0 && visitOf(world).hp > 0;
const bossIdOf = (world: World): number => (isOpen(world) ? bosses[visitOf(world).round % bosses.length] : 0);

/** The player's part in the visit that is under way. */
function takePart(player: Player) {
  if (!hasOpened(player, OPENING)) refuse("23_1_1");
  return isOpen(player.world) ? effortOf(player) : refuse("23_3_1");
}

/** Leaves the boss so many hit points. */
export function woundBoss({ world }: Player, left: number): void {
  visitOf(world).hp = left;
}

/** Returns the damage that counts. */
function strike(player: Player, blow: number): number {
  const { world } = player;
  const visit = visitOf(world);
  const hurt = Math.min(visit.hp, Math.round(blow));
  visit.hp -= hurt;
  effortOf(player).attacks++;
  effortOf(player).damage += hurt;
  if (visit.hp === 0) lair(world).killer = player;
  for (const it of lair(world).watchers) {
    it.push(boss.bossHurtPush, new BossHurtPushResponse({ hurt, nickname: player.id }));
  }
  return hurt;
}

function simulatedAttack(world: World): void {
  const attacker = anyOf(neighbours(world).filter((it) => hasOpened(it, OPENING)));
  strike(attacker, HP * 0.014 * (attacker.record.level / LEVEL) ** 2 * (0.8 + Math.random() * 0.4));
}

handle(boss.getBossInfo, (player) => {
  if (!hasOpened(player, OPENING)) refuse("23_1_1");
  const { world } = player;
  // Others have been quicker than the first visitor, so that there is a ranking.
  if (isOpen(world) && visitOf(world).efforts.size === 0) for (let i = 0; i < 8; i++) simulatedAttack(world);
  const { round, hp, visitors } = visitOf(world);
  if (isOpen(world)) visitors.add(player);
  const { killer, watchers } = lair(world);
  const { attacks, damage, bonus, revivesAt, inspiresAt } = effortOf(player);
  const comings = [1, 2, 3].map((ahead) => world.startedAt + (round + ahead) * CYCLE_MS);
  watchers.add(player);
  return {
    open: Number(isOpen(world)),
    nextTime: isOpen(world) ? phaseOf(world, CYCLE).secondsLeft : world.secondsUntil(comings[0]),
    openTimes: comings.map((time) => new Date(time).toTimeString().slice(0, 5)),
    bossHeroId: bossIdOf(world),
    bossLevel: LEVEL,
    bossHp: hp,
    bossHpMax: HP,
    ctimeResu: world.secondsUntil(revivesAt),
    ctimeResuGold: REVIVAL.gold,
    hurtAddRate: bonus,
    ctimeInspire: world.secondsUntil(inspiresAt),
    attackNum: attacks,
    totalHurt: damage,
    lastKillRole: killer && roleOf(killer),
  };
});

handle(boss.bossInspireProc, (player, { type }) => {
  const effort = takePart(player);
  const { price, bonus } = inspirations[type] ?? refuse("23_2_2");
  if (effort.inspiresAt > player.world.now) refuse("23_2_1");
  if (effort.bonus >= MOST_BONUS) refuse("23_2_2");
  player.pay(price);
  effort.bonus = Math.min(MOST_BONUS, effort.bonus + bonus);
  effort.inspiresAt = player.world.now + INSPIRE_SECONDS * 1000;
  return { hurtAddRate: effort.bonus, ctimeInspire: INSPIRE_SECONDS };
});

handle(
  boss.bossFight,
  (player, { cpid }) => {
    const { world } = player;
    const effort = takePart(player);
    if (effort.revivesAt > world.now) refuse("23_3_2");
    const foe = { heroId: bossIdOf(world), level: LEVEL, relive: 20, star: 8, maxHp: HP, hp: visitOf(world).hp };
    const key = fight(player, BattleType.Boss, fightersOf(player, cpid), [foe], { rounds: ROUNDS });
    // The reply tells the damage, so the fight is decided before it is shown.
    const battle = archive(world).battles.get(key)!;
    battle.simulation.playOut();
    const { damage, defenders } = battle.outcome;
    const hurt = strike(player, defenders[0].hp === 0 ? foe.hp : damage * (1 + effort.bonus / 100));
    effort.revivesAt = world.now + REVIVAL.seconds * 1000;
    return { ctimeResu: REVIVAL.seconds, hurt, battleKey: archive(world).count };
  },
  ({ world }) => [bossIdOf(world)],
);

handle(boss.bossFightResu, (player) => {
  const effort = takePart(player);
  if (effort.revivesAt <= player.world.now) refuse("23_5_1");
  player.pay(gold(REVIVAL.gold));
  effort.revivesAt = 0;
});

handle(boss.bossRank, ({ world }) => {
  const values = ranked(visitOf(world)).map(
    ([it, { damage }], i) => new BossRankValue({ role: roleOf(it), hurtHp: `${damage}`, rank: i + 1 }),
  );
  return { values };
});

handle(boss.bossHp, ({ world }) => ({ hp: BigInt(visitOf(world).hp) }));

inWorldEach(0.25, (world) => {
  if (lair(world).watchers.size > 0 && isOpen(world)) simulatedAttack(world);
});

inWorldEach(0, (world) => {
  const state = lair(world);
  if (!isOpen(world)) payOut(visitOf(world));
  if (state.wasOpen === isOpen(world)) return;
  state.wasOpen = !state.wasOpen;
  for (const it of world.players.values()) {
    it.push(core.pushBossState, new BossPushResponse({ state: Number(state.wasOpen) }));
  }
});

followRedDots((player) => {
  const { world } = player;
  const isNew = hasOpened(player, OPENING) && isOpen(world) && !visitOf(world).visitors.has(player);
  return [[RedSlot.WorldBoss, Number(isNew)]];
});
