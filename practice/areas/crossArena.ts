// The cross-server arena: a ladder by points, with three opponents on offer at a time.
import { ClaimState } from "@com/data/ClaimState.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { crossServiceArena } from "@com/server/operations/index.ts";
import { anyOf } from "@com/utils/lists.ts";
import { duelSoul, item, medals, silver } from "@content/tables/rows.ts";
import { CrossArenaRecord, CrossArenaValue, DailyBox } from "@generated/proto/com/modules/crossServiceArena/data/vo.ts";
import { fight, fightersOf, type Outcome } from "../battles.ts";
import { inWorldEach, seasonOf, seasonsOver } from "../clock.ts";
import { mailUnclaimed, sendMail } from "../mails.ts";
import { strangers } from "../neighbours.ts";
import { expects, handle, refuse } from "../operations.ts";
import { goodsOf, type Player } from "../player.ts";
import { hasOpened, row, table } from "../tables.ts";
import { perDay, perPlayer, perWorld } from "../world.ts";
import { covers, sellTickets, TICKET } from "./arena.ts";
import { formation, powerOf } from "./formation.ts";

const OPENING = 79;
const MAIL = 8;
const RIVALS = 150;
const LISTED = 50;
const KEPT_RECORDS = 20;
const [WIN_POINTS, LOSS_POINTS] = [30, 5];
/** The type of every entry. */
const PLAYER = 1;
const [CHALLENGEABLE, CHALLENGED] = [1, 2];
/** The challenges that chests 1, 2 and 3 take. */
const CHESTS = [1, 3, 5];

/** Real players join when they first look at it. */
const ladder = perWorld((world) => strangers(world).slice(0, RIVALS));
const members = perWorld(() => new Set<Player>());
const standing = perPlayer((player) => ({
  points: 1000 + Math.floor(Math.sqrt(powerOf(player)) / 2),
  bestRank: 0,
  likes: player.world.players.has(player.id) ? 0 : player.id % 90,
  /** The opponents on offer, and whether each has been challenged. */
  board: new Map<Player, boolean>(),
  records: [] as CrossArenaRecord[],
}));
const today = perDay(() => ({ free: 3, fights: 0, chests: new Set<number>(), liked: new Set<Player>() }));

/** Seasons end on Saturday at 23:00. Unlike real servers, this one is open on every day, as its notice says. */
const HOURS_EARLY = 25;
const isOpen = (player: Player): boolean => seasonOf(player.world, HOURS_EARLY).phase === 0;
/** For tests. */
export const secondsUntilClosing = ({ world }: Player): number => seasonOf(world, HOURS_EARLY).secondsLeft;

/** The ladder in its order, with the player on it. */
function ranking(player: Player): Player[] {
  const { world } = player;
  if (!members(world).has(player)) {
    if (!hasOpened(player, OPENING)) refuse("32_1_1");
    members(world).add(player);
    ladder(world).push(player);
  }
  const players = ladder(world).sort((a, b) => standing(b).points - standing(a).points);
  const own = standing(player);
  own.bestRank = Math.min(own.bestRank || players.length, players.indexOf(player) + 1);
  return players;
}

/** Offers three of those whose rank is near the player's. */
function drawOpponents(player: Player): void {
  const players = ranking(player);
  const place = players.indexOf(player);
  const near = players.slice(Math.max(0, place - 8), place + 9).filter((it) => it !== player);
  const { board } = standing(player);
  board.clear();
  while (board.size < 3) board.set(anyOf(near), false);
}

/** For tests: all opponents are others now. */
export function replaceOpponents(player: Player): void {
  const { board } = standing(player);
  const former = new Set(board.keys());
  do drawOpponents(player);
  while ([...board.keys()].some((it) => former.has(it)));
}

const heroPidsOf = (player: Player): string =>
  formation(player)
    .lineup()
    .map((it) => it.heroValue!.pid)
    .join();

function entryOf(player: Player, viewer: Player): CrossArenaValue {
  const { id, nickname, level, fashionId, sex, familyName } = player.record;
  const { points, bestRank, likes } = standing(player);
  return new CrossArenaValue({
    ...{ arenaId: id, characterId: id, type: PLAYER, nickname, level, fashionId, sex, familyName, points },
    rank: ladder(player.world).indexOf(player) + 1,
    rankTop: bestRank,
    heroPids: heroPidsOf(player),
    battleNum: BigInt(powerOf(player)),
    serverId: player.serverId,
    state: standing(viewer).board.get(player) ? CHALLENGED : CHALLENGEABLE,
    isWors: today(viewer).liked.has(player) ? 1 : 0,
    worsNum: likes,
  });
}

function chestState(player: Player, boxId: number): ClaimState {
  if (today(player).chests.has(boxId)) return ClaimState.Claimed;
  return today(player).fights >= CHESTS[boxId - 1] ? ClaimState.Ready : ClaimState.NotYet;
}

const chestsOf = (player: Player) =>
  CHESTS.map((_, i) => ({ state: chestState(player, i + 1), rewards: row("JsonCrossArenaDailyBox", i + 1)!.reward }));

mailUnclaimed("每日宝箱", chestsOf, { template: MAIL });

handle(crossServiceArena.getCrossServiceArena, (player) => {
  ranking(player);
  const { board } = standing(player);
  if ([...board.values()].every(Boolean)) drawOpponents(player);
  return {
    openState: isOpen(player) ? 1 : 0,
    boxPro: today(player).fights,
    fightNumFree: today(player).free,
    dailyBox: CHESTS.map((_, i) => new DailyBox({ boxId: i + 1, boxState: chestState(player, i + 1) })),
    fightList: [...board.keys()].map((it) => entryOf(it, player)),
    mineInfo: entryOf(player, player),
  };
});

handle(crossServiceArena.getCrossServiceArenaBoxReward, (player, { boxId }) => {
  if (chestState(player, boxId) !== ClaimState.Ready) refuse("32_2_1");
  today(player).chests.add(boxId);
  return { values: player.give(row("JsonCrossArenaDailyBox", boxId)!.reward) };
});

function book(player: Player, opponent: Player, { battleKey, isWin, win }: Outcome): void {
  const { id, nickname: nickName, level, fashionId } = opponent.record;
  const own = standing(player);
  const charge = isWin ? WIN_POINTS : LOSS_POINTS;
  const fightTime = player.world.seconds;
  const other = { arenaId: id, characterId: id, nickName, level, fashionId, serverId: opponent.serverId };
  own.points += charge;
  own.records.unshift(new CrossArenaRecord({ ...other, fightTime, battleKey, charge, win: win || 3 }));
  own.records.splice(KEPT_RECORDS);
}

/** Three cards, of which the winner gets the one with `tid` 1. */
function luckyCards(player: Player) {
  const cards = goodsOf([duelSoul(30), silver(20000), item(TICKET, 1)].join("|"));
  const won = anyOf(cards);
  player.give([won]);
  return cards.map((it) => Object.assign(it, { tid: it === won ? 1 : 0 }));
}

handle(crossServiceArena.getCrossServiceArenaChallenge, (player, request) => {
  const { playerArenaId, ppid, cpid } = request;
  if (!isOpen(player)) refuse("crossservicearena_nottime");
  const { board } = standing(player);
  const isMeant = (it: Player) => it.id === playerArenaId && heroPidsOf(it) === ppid && !board.get(it);
  const opponent = [...board.keys()].find(isMeant) ?? refuse("32_3_1");
  expects(request, { type: PLAYER });
  const fighters = fightersOf(player, cpid);
  if (today(player).free > 0) today(player).free--;
  else player.pay(item(TICKET, 1));
  today(player).fights++;
  board.set(opponent, true);
  fight(player, BattleType.CrossServiceArena, fighters, opponent, {
    won: () => player.give(medals(50)),
    lucky: ({ isWin }) => (isWin ? luckyCards(player) : []),
    ended: (outcome) => book(player, opponent, outcome),
  });
  return {};
});

handle(crossServiceArena.getCrossServiceArenaRank, (player) => ({
  rankInfo: ranking(player)
    .slice(0, LISTED)
    .map((it) => entryOf(it, player)),
  mineInfo: entryOf(player, player),
}));

handle(crossServiceArena.getCrossServiceArenaRefersh, (player) => {
  if (!isOpen(player)) refuse("crossservicearena_nottime");
  drawOpponents(player);
});

handle(crossServiceArena.getCrossServiceArenaRecord, (player) => ({ record: standing(player).records }));

handle(crossServiceArena.getCrossServiceArenaWors, (player, { arenaPid }) => {
  const best = ranking(player).slice(0, 3);
  const liked = best.find((it) => it.id === arenaPid && it !== player) ?? refuse("32_8_1");
  if (today(player).liked.has(liked)) refuse("已经点赞过了");
  today(player).liked.add(liked);
  standing(liked).likes++;
  return { values: player.give(medals(10)) };
});

handle(crossServiceArena.getCrossServiceArenaBuy, (player, { buyNum }) => {
  if (buyNum < 1) refuse("32_9_1");
  return { values: sellTickets(player, buyNum) };
});

const rewarded = perWorld((world) => ({ seasons: seasonsOver(world, HOURS_EARLY) }));

inWorldEach(0, (world) => {
  if (rewarded(world).seasons === seasonsOver(world, HOURS_EARLY)) return;
  rewarded(world).seasons = seasonsOver(world, HOURS_EARLY);
  for (const player of members(world)) {
    const rank = ranking(player).indexOf(player) + 1;
    const band = Object.values(table("JsonCrossArenaRankReward")).find((it) => covers(it.ranking, rank));
    sendMail(player, MAIL, `您的跨服竞技场排名为第${rank}名。`, band?.rewards_item);
  }
});
