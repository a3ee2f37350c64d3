// The mines: holes that produce by the clock for whoever holds them, and change hands by battle.
import { HtmlTranslator } from "@com/component/helper/HtmlTranslator.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { mine } from "@com/server/operations/index.ts";
import { HOUR_SECONDS } from "@com/utils/durations.ts";
import { gold, item, list, silver } from "@content/tables/rows.ts";
import { MailValue } from "@generated/proto/com/data/vo/mail.ts";
import {
  OreHolePageInfoValue,
  OreHoleRankValue,
  OreHoleUserInfoValue,
} from "@generated/proto/com/modules/mine/data/vo.ts";
import { fight, fightersOf, type Outcome, settleFight } from "../battles.ts";
import { inWorldEach } from "../clock.ts";
import { sendMail } from "../mails.ts";
import { everybody, neighbours, roleOf } from "../neighbours.ts";
import { expects, handle, refuse, whenAccepted } from "../operations.ts";
import type { Player } from "../player.ts";
import { followRedDots } from "../redDots.ts";
import { hasOpened, table, vipOf } from "../tables.ts";
import { perDay, perPlayer, perWorld, type World } from "../world.ts";
import { formation, powerOf } from "./formation.ts";

const OPENING = 52;
const YIELD_MAIL = 12;
const [STONE, PRAISE_CARD, PROTECTION_CARD] = [12061, 12176, 12177];
const [SILVER_TIME, STONE_TIME, PROTECTION_TIME] = [24 * HOUR_SECONDS, 12 * HOUR_SECONDS, 2 * HOUR_SECONDS];
const [GAIN, PROTECT] = [1, 2];
/** By grade. */
const gainCards: Record<number, { id: number; percent: number; hours: number }> = {
  1: { id: 12169, percent: 20, hours: 1 },
  2: { id: 12174, percent: 50, hours: 4 },
  3: { id: 12175, percent: 100, hours: 8 },
};
const [PRAISE_STEP, MOST_PRAISE] = [10, 100];
const [RESOURCES, SEIZED, WITHSTOOD] = [1, 2, 3];
const KEPT_MAILS = 20;
const LISTED_RANKS = 50;

/** Times are the world's, in seconds. The amounts are what was produced until `countedAt`. */
interface Holding {
  player: Player;
  since: number;
  countedAt: number;
  silver: number;
  stones: number;
  bonus: number;
  bonusEnd: number;
  protectionEnd: number;
}

interface Hole {
  site: { r_id: number; page: number; pos: number; name: string; type: number; output: number; stones: number };
  holding: Holding | null;
}

const left = (world: World, end = 0): number => Math.max(0, end - world.seconds);

function holdingFor(player: Player, since = player.world.seconds): Holding {
  return { player, since, countedAt: since, silver: 0, stones: 0, bonus: 0, bonusEnd: 0, protectionEnd: 0 };
}

const standing = perPlayer(() => ({
  praise: 60,
  mails: [] as MailValue[],
  /** By "kind,region". */
  scores: new Map<string, number>(),
  isSpared: false,
}));
const today = perDay(() => ({ attempts: 5, bought: 0 }));

function score(player: Player, kind: number, { site }: Hole, amount = 1): void {
  const { scores } = standing(player);
  const key = `${kind},${site.r_id}`;
  scores.set(key, (scores.get(key) ?? 0) + amount);
}

/** The stronger a simulated player, the better the hole. Every third is free, as is the one that the tutorial takes. */
const holes = perWorld((world): Hole[] => {
  const all: Hole[] = Object.values(table("JsonOreholeCreate")).map((site) => ({ site, holding: null }));
  const held = all.filter(({ site }) => (site.page === 1 ? site.r_id > 1 : (site.page + site.pos) % 3 !== 2));
  held.sort((a, b) => b.site.r_id - a.site.r_id || a.site.page - b.site.page);
  const holders = [...neighbours(world)].sort((a, b) => powerOf(b) - powerOf(a));
  held.slice(0, holders.length).forEach((hole, i) => {
    hole.holding = holdingFor(holders[i], world.seconds - 1234 * (1 + ((i * 7) % 30)));
    if (i % 6 === 2) hole.holding.protectionEnd = world.seconds + PROTECTION_TIME;
    // A holder has come up through the regions below, and is still in their rankings.
    const { level } = holders[i].record;
    for (let region = 1; region <= hole.site.r_id; region++) {
      const best = all.find(({ site }) => site.r_id === region)!;
      score(holders[i], RESOURCES, best, best.site.output * (level + ((i * 5) % 17)));
      score(holders[i], SEIZED, best, Math.ceil(level / 8) + ((i * 3) % 4));
      score(holders[i], WITHSTOOD, best, Math.ceil(level / 10) + ((i * 5) % 4));
    }
  });
  return all;
});

const holeOf = (player: Player): Hole | undefined => holes(player.world).find((it) => it.holding?.player === player);

function pageOf(player: Player, regionId: number, pageId: number): Hole[] {
  if (!hasOpened(player, OPENING)) refuse("26_1_1");
  const page = holes(player.world).filter(({ site }) => site.r_id === regionId && site.page === pageId);
  return page.length > 0 ? page : refuse("26_1_2");
}

const holeAt = (player: Player, at: { regionId: number; pageId: number; pagePos: number }): Hole =>
  pageOf(player, at.regionId, at.pageId).find(({ site }) => site.pos === at.pagePos) ?? refuse("26_1_2");

/** Brings the amounts up to now. */
function produce({ site }: Hole, holding: Holding): void {
  const { player, since, countedAt, bonus, bonusEnd } = holding;
  const now = player.world.seconds;
  const until = (...ends: number[]) => Math.max(0, Math.min(now, ...ends) - countedAt);
  const work = (limit: number) => until(since + limit) + (until(since + limit, bonusEnd) * bonus) / 100;
  holding.silver += (site.output * work(SILVER_TIME)) / HOUR_SECONDS;
  holding.stones += (site.stones * work(STONE_TIME)) / HOUR_SECONDS;
  holding.countedAt = now;
  if (now >= bonusEnd) holding.bonus = 0;
}

/** Frees a hole. Returns the share of its yield that the holder keeps, and the rest. */
function vacate(hole: Hole, share = 1): [kept: string, rest: string] {
  const { holding } = hole;
  if (!holding) return ["", ""];
  produce(hole, holding);
  hole.holding = null;
  const whole = [holding.silver, holding.stones].map(Math.floor);
  const kept = whole.map((it) => Math.ceil(it * share));
  const goods = ([coins, stones]: number[]) => list(coins ? silver(coins) : "", stones ? item(STONE, stones) : "");
  score(holding.player, RESOURCES, hole, kept[0]);
  return [goods(kept), goods(whole.map((it, i) => it - kept[i]))];
}

/** Gives the player a hole in place of their own. Yields go by mail; what the former holder loses is returned. */
function take(player: Player, hole: Hole): string {
  const mail = (to: Player, text: string, goods: string) => goods && sendMail(to, YIELD_MAIL, text, goods);
  const former = holeOf(player);
  if (former) mail(player, `您已撤离${former.site.name}，这是它的矿产。`, vacate(former)[0]);
  const loser = hole.holding?.player;
  const [kept, loot] = vacate(hole, loser && 0.5 + standing(loser).praise / MOST_PRAISE / 2);
  if (loser) mail(loser, `您的${hole.site.name}已失守，这是保住的矿产。`, kept);
  hole.holding = holdingFor(player);
  return loot;
}

/** Books a fight for both sides, and returns the attacker's loot. */
function book(attacker: Player, defender: Player, hole: Hole, { battleKey, isWin }: Outcome): string {
  const report = (to: Player, won: boolean, ctitle: string, text: string): void => {
    const { mails } = standing(to);
    const time = to.world.seconds;
    mails.unshift(new MailValue({ id: YIELD_MAIL, ctitle, text, state: won ? 1 : 2, info: battleKey, time }));
    mails.splice(KEPT_MAILS);
  };
  const [a, d] = [attacker, defender].map(
    ({ record }) => `<font color="#ffd84a">${HtmlTranslator.escape(record.nickname ?? "")}</font>`,
  );
  const { name } = hole.site;
  if (!isWin) {
    report(attacker, false, "抢占失败", `您进攻${d}的${name}，未能得手。`);
    report(defender, true, "防守成功", `${a}进攻您的${name}，已被击退。`);
    score(defender, WITHSTOOD, hole);
    return "";
  }
  report(attacker, true, "抢占成功", `您击败${d}，占领了${name}。`);
  report(defender, false, "防守失败", `${a}击败守军，抢占了您的${name}。`);
  score(attacker, SEIZED, hole);
  standing(attacker).praise = Math.max(0, standing(attacker).praise - PRAISE_STEP);
  return take(attacker, hole);
}

function describe(hole: Hole): OreHolePageInfoValue {
  const { site, holding } = hole;
  const position = { regionId: site.r_id, pageId: site.page, pagePos: site.pos, type: site.type };
  if (!holding) return new OreHolePageInfoValue(position);
  produce(hole, holding);
  const { player } = holding;
  return new OreHolePageInfoValue({
    ...position,
    hasTime: player.world.seconds - holding.since,
    focuNum: standing(player).praise,
    silverNum: Math.floor(holding.silver),
    itemNum: Math.floor(holding.stones),
    addNum: holding.bonus,
    pretactNum: left(player.world, holding.protectionEnd),
    roleValue: roleOf(player),
  });
}

function attemptsOf(player: Player) {
  const { attempts, bought } = today(player);
  return { fightNum: attempts, buyNum: bought, buyGold: 100 * (bought + 1) };
}

function cardsOf({ world }: Player, holding?: Holding | null) {
  const [addNumTime, protectTime] = [left(world, holding?.bonusEnd), left(world, holding?.protectionEnd)];
  return { addNum: addNumTime > 0 ? holding!.bonus : 0, addNumTime, protectTime };
}

handle(mine.getMine, (player, request) => {
  const pageInfo = pageOf(player, request.regionId, request.pageId).map(describe);
  const region = holes(player.world).filter(({ site }) => site.r_id === request.regionId);
  const own = holeOf(player);
  const { regionId, pageId, pagePos, hasTime, type, focuNum } = own ? describe(own) : new OreHolePageInfoValue();
  return {
    ...attemptsOf(player),
    ...cardsOf(player, own?.holding),
    totalPage: Math.max(...region.map(({ site }) => site.page)),
    focuNum: standing(player).praise,
    ownInfo: new OreHoleUserInfoValue({ regionId, pageId, pagePos, hasTime, type, focuNum }),
    pageInfo,
  };
});

handle(mine.getSeeMine, (player, request) => ({ pageValue: describe(holeAt(player, request)) }));

handle(mine.getOccupyMine, (player, request) => {
  const hole = holeAt(player, request);
  const holder = hole.holding?.player;
  if (!formation(player).teams.some((it) => it.pid === request.teamPid)) refuse("2_12_1");
  if (holder === player || (holder?.id ?? 0) !== request.pid) refuse("26_3_1");
  if (!holder) return void take(player, hole);
  if (left(player.world, hole.holding?.protectionEnd) > 0) refuse("26_3_2");
  if (today(player).attempts < 1) refuse("26_3_3");
  const fighters = fightersOf(player, request.cpid);
  today(player).attempts--;
  fight(player, BattleType.OreHole, fighters, holder, {
    ended: (outcome) => player.give(book(player, holder, hole, outcome)),
  });
});

handle(mine.getRetreatMine, (player, request) => {
  const hole = holeAt(player, request);
  if (hole.holding?.player !== player) refuse("26_4_1");
  return { values: player.give(vacate(hole)[0]) };
});

handle(mine.getBuyMineOccupyTimes, (player) => {
  if (today(player).bought >= vipOf(player).factory_fighttime) refuse("26_5_1");
  player.pay(gold(attemptsOf(player).buyGold));
  today(player).bought++;
  today(player).attempts++;
  return attemptsOf(player);
});

handle(mine.getSeeMineMail, (player) => ({ mails: standing(player).mails }));

handle(mine.getMinePromotePublicPraise, (player) => {
  const own = standing(player);
  if (own.praise >= MOST_PRAISE) refuse("26_7_1");
  player.pay(item(PRAISE_CARD, 1));
  own.praise = Math.min(MOST_PRAISE, own.praise + PRAISE_STEP);
  return { focuNum: own.praise };
});

// A card prolongs what is running. A better gain card replaces a lesser one, which can't end the better one's time.
handle(mine.getMineGainOrProtect, (player, request) => {
  const { type, itemId } = request;
  const hole = holeOf(player) ?? refuse("26_4_1");
  const holding = hole.holding!;
  const now = player.world.seconds;
  if (type === PROTECT) {
    expects(request, { itemId: 0 });
    player.pay(item(PROTECTION_CARD, 1));
    holding.protectionEnd = Math.max(now, holding.protectionEnd) + PROTECTION_TIME;
  } else {
    const { id, percent, hours } = (type === GAIN && gainCards[itemId]) || refuse("26_8_1");
    produce(hole, holding);
    if (holding.bonus > percent) refuse("26_8_2");
    player.pay(item(id, 1));
    holding.bonusEnd = (holding.bonus === percent ? holding.bonusEnd : now) + hours * HOUR_SECONDS;
    holding.bonus = percent;
  }
  return cardsOf(player, holding);
});

handle(mine.getMineRank, (player, { type, regionId }) => {
  pageOf(player, regionId, 1);
  const scoreOf = (it: Player) => standing(it).scores.get(`${type},${regionId}`) ?? 0;
  const best = everybody(player.world)
    .filter((it) => scoreOf(it) > 0)
    .sort((a, b) => scoreOf(b) - scoreOf(a));
  const entry = (it: Player, i: number) =>
    new OreHoleRankValue({ rank: i + 1, role: roleOf(it), battleNum: BigInt(powerOf(it)), value: scoreOf(it) });
  return { ranks: best.slice(0, LISTED_RANKS).map(entry) };
});

const realHolders = perWorld(() => new Set<Player>());
whenAccepted(mine.getOccupyMine, (player) => void realHolders(player.world).add(player));

followRedDots((player) => {
  const holding = realHolders(player.world).has(player) && holeOf(player)?.holding;
  const isWorking = holding && player.world.seconds < holding.since + SILVER_TIME;
  return [[RedSlot.Mine, Number(hasOpened(player, OPENING) && !isWorking)]];
});

/** The simulated player who is closest in power attacks the player's hole, unless it is protected. */
export function raid(player: Player): void {
  const { world } = player;
  const hole = holeOf(player);
  if (!hole || left(world, hole.holding?.protectionEnd) > 0) return;
  const distance = (it: Player) => Math.abs(powerOf(it) - powerOf(player));
  const [raider] = [...neighbours(world)].sort((a, b) => distance(a) - distance(b));
  book(raider, player, hole, settleFight(world, BattleType.OreHole, raider, player));
}

/** For tests: no simulated player attacks this one. */
export function spare(player: Player): void {
  standing(player).isSpared = true;
}

/** For tests. */
export function useUpAttempts(player: Player): void {
  today(player).attempts = 0;
}

inWorldEach(15, (world) => {
  for (const player of realHolders(world)) if (!standing(player).isSpared) raid(player);
});
