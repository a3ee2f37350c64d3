// The ranked match: a queue that pairs real players, or after a while a real one with a simulated one.
import { RedSlot } from "@com/data/RedSlot.ts";
import { LINEUP_PLACES } from "@com/data/stores/heroes.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { rankMatch } from "@com/server/operations/index.ts";
import { MINUTE_MS } from "@com/utils/durations.ts";
import { RankMatchingRecordValue } from "@generated/proto/com/modules/rankMatch/data/vo.ts";
import { Winner } from "../battle/Simulation.ts";
import { type Duellist, duel, fightersOf, fights } from "../battles.ts";
import { inWorldEach, seasonOf, seasonsOver } from "../clock.ts";
import { sendMail } from "../mails.ts";
import { isSimulated, neighbours, roleOf } from "../neighbours.ts";
import { expects, handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { followRedDots } from "../redDots.ts";
import type { Session } from "../session.ts";
import { hasOpened, row } from "../tables.ts";
import { forVeterans } from "../veteran.ts";
import { perPlayer, perWorld, type World } from "../world.ts";
import { formation, powerOf } from "./formation.ts";

const OPENING = 17;
const RANKED = 2;
const TOP_LEVEL = 82;
const MOST_ATTEMPTS = 10;
const SEASON_MAIL = 7;
const KEPT_RECORDS = 20;
const [WON, LOST, DRAWN] = [1, 2, 3];
/** Milliseconds until an attempt comes back, and until a simulated player steps in. */
const RECOVERY = 5 * MINUTE_MS;
const PATIENCE = 8000;
const standing = perPlayer((player) => ({
  level: isSimulated(player) ? player.record.level : 1,
  /** When all attempts are back. */
  fullAt: 0,
  /** The last season in which the player has fought, until it is rewarded. */
  season: null as number | null,
  records: [] as { time: number; win: number; battleKey: string; rankLevel: number; opponent: Player }[],
}));

/** A place in the queue ends with the connection on which it was taken. */
const queue = perWorld(() => new Map<Player, Duellist & { since: number; session: Session | null }>());

forVeterans((player) => setLevel(player, 34));

export const levelOf = (player: Player): number => standing(player).level;
export function setLevel(player: Player, level: number): void {
  standing(player).level = level;
  // Profiles show the tier from the player's record.
  player.record.godjade = level;
}
export const isQueued = (player: Player): boolean => queue(player.world).get(player)?.session === player.game;
/** For tests: the player is no longer queued, and isn't told. */
export const dropFromQueue = (player: Player): void => void queue(player.world).delete(player);
/** For tests: the current team, as a request names it. */
export const lineupOf = (player: Player): string =>
  formation(player)
    .lineup()
    .map((it) => `${it.heroValue!.pid},${it.teamPos}`)
    .join("|");

const untilFull = (player: Player): number => Math.max(0, standing(player).fullAt - player.world.now);
const attemptsOf = (player: Player): number => MOST_ATTEMPTS - Math.ceil(untilFull(player) / RECOVERY);

function secondsOfSeason(world: World): number {
  const { phase, secondsLeft } = seasonOf(world);
  return phase === 0 ? secondsLeft : 0;
}

handle(rankMatch.rankMatchInfo, (player) => {
  setLevel(player, levelOf(player));
  return {
    rankNum: attemptsOf(player),
    rankTime: untilFull(player) > 0 ? Math.ceil((untilFull(player) % RECOVERY || RECOVERY) / 1000) : 0,
    rankEndTime: secondsOfSeason(player.world),
    rankLevel: levelOf(player),
  };
});

handle(rankMatch.rankMatch, (player, request) => {
  const { world } = player;
  const { cpid } = request;
  expects(request, { type: RANKED });
  if (!hasOpened(player, OPENING)) refuse("5_1_1");
  if (isQueued(player)) refuse("5_1_2");
  if (secondsOfSeason(world) === 0) refuse("rankmatch_end");
  if (attemptsOf(player) <= 0) refuse("rankmatch_notimes");
  const fighters = fightersOf(player, cpid);
  if (fighters.length !== LINEUP_PLACES) refuse("rankmatch_must");
  queue(world).set(player, { player, fighters, since: world.now, session: player.game });
});

handle(rankMatch.rankMatchCancel, (player, request) => {
  expects(request, { type: RANKED });
  const wasQueued = queue(player.world).delete(player);
  const isFighting = fights(player).live?.battle.type === BattleType.RankMatch;
  if (!wasQueued && (isFighting || player.world.takes("endedQueues"))) refuse("5_3_1");
});

handle(rankMatch.rankMatchRecord, (player) => ({
  values: standing(player).records.map(({ time, opponent, ...record }) => {
    const fightTime = Math.floor((player.world.now - time) / 1000);
    return new RankMatchingRecordValue({ ...record, fightTime, role: roleOf(opponent) });
  }),
}));

followRedDots((player) => {
  const canFight = hasOpened(player, OPENING) && attemptsOf(player) > 0;
  const isFull = formation(player).lineup().length === LINEUP_PLACES;
  return [
    [RedSlot.RankMatch, Number(canFight && isFull && secondsOfSeason(player.world) > 0)],
    [RedSlot.RankMatchAttempts, Number(canFight)],
  ];
});

function book(player: Player, opponent: Player, battleKey: string, win: number): void {
  const { world } = player;
  const state = standing(player);
  queue(world).delete(player);
  setLevel(player, Math.max(1, state.level + (win === WON ? 1 : win === LOST ? -1 : 0)));
  state.fullAt = world.now + untilFull(player) + RECOVERY;
  state.season = seasonOf(world).round;
  state.records.unshift({ time: world.now, win, battleKey, rankLevel: state.level, opponent });
  state.records.splice(KEPT_RECORDS);
}

function match(attacker: Duellist, defender: Duellist): void {
  const { battleKey, win } = duel(BattleType.RankMatch, attacker, defender);
  const [first, second] =
    win === Winner.Attackers ? [WON, LOST] : win === Winner.Defenders ? [LOST, WON] : [DRAWN, DRAWN];
  book(attacker.player, defender.player, battleKey, first);
  book(defender.player, attacker.player, battleKey, second);
}

function closestInPower(player: Player): Player {
  const distance = (other: Player) => Math.abs(powerOf(other) - powerOf(player));
  return neighbours(player.world).reduce((a, b) => (distance(b) < distance(a) ? b : a));
}

inWorldEach(0, (world) => {
  if (secondsOfSeason(world) === 0) {
    if (world.takes("endedQueues")) queue(world).clear();
    return;
  }
  const waiting = [...queue(world).values()].filter((it) => isQueued(it.player));
  while (waiting.length >= 2) match(waiting.shift()!, waiting.shift()!);
  const [alone] = waiting;
  if (alone && world.now - alone.since >= PATIENCE) match(alone, { player: closestInPower(alone.player) });
});

inWorldEach(0, (world) => {
  for (const player of world.players.values()) {
    const state = standing(player);
    if (state.season === null || state.season >= seasonsOver(world)) continue;
    const { name, rewards } = row("JsonRankMatchLevel", Math.min(state.level, TOP_LEVEL))!;
    sendMail(player, SEASON_MAIL, `本赛季您的段位为${name}。`, rewards);
    state.season = null;
  }
});
