import type { IncomingMessage } from "node:http";
import { core, crossServiceArena, puList, union, unionJoin } from "@com/server/operations/index.ts";
import { HOUR_MS } from "@com/utils/durations.ts";
import { TaskNormalGetRequest } from "@generated/proto/com/data/vo/mission.ts";
import { CrossArenaFightRequest } from "@generated/proto/com/modules/crossServiceArena/data/vo.ts";
import { AccDayChargeGetRequest, AccSignGetRequest } from "@generated/proto/com/modules/puList/data/vo.ts";
import { FamilyCreateRequest } from "@generated/proto/com/modules/union/data/vo.ts";
import { FamilyDonateRequest } from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import { expect, test } from "vitest";
import { lineupOf } from "./areas/rankMatch.ts";
import { tick } from "./clock.ts";
import { mailbox } from "./mails.ts";
import { goodsOf } from "./player.ts";
import { callService } from "./services.ts";
import { row } from "./tables.ts";
import { type TestPlayer, testPlayer } from "./testPlayer.ts";
import { TEST_START } from "./testTime.ts";
import { makeVeteran } from "./veteran.ts";
import { World } from "./world.ts";

const MONTH_CARD = "com.ubo.12";
const SIX_YUAN = "com.ubo.1";

function payer() {
  const world = new World(() => TEST_START);
  const it = testPlayer(world);
  makeVeteran(it.player);
  /** A store's payment arrives, whether or not the player is in the game. */
  async function pay(charge: string, orderedAt = world.now, gift = "0_0"): Promise<object> {
    const url = `/charge?game_orderid=${it.player.id}_1_${orderedAt}_${charge}_${gift}`;
    return callService({ url, method: "GET", headers: {} } as IncomingMessage, world, { game: 0, chat: 0 });
  }
  /** Goes on to the last moment of one of the world's days, or to a later one. */
  function lastMoment(day: number, later = 0): void {
    world.ahead = world.midnightAfter(day) - 1 - TEST_START + later;
  }
  return { ...it, world, pay, lastMoment };
}

/** Earns a chest of the daily tasks, of the guild, of the cross-server arena and of checking in. */
function earnChests({ player, ask }: TestPlayer): void {
  const { pid, activityId, isTotal } = ask(core.doGetPuList).values.find((it) => it.activityId === 1023)!;
  ask(puList.accSignGet, new AccSignGetRequest({ pid, activityId, isTotal, day: 1, isPro: 0 }));
  for (const deed of ["winFloor", "strengthen", "levelHero"] as const) player.deeds.report(deed, 5);
  ask(core.doAchievementGet, new TaskNormalGetRequest({ id: 0 }));
  ask(union.unionCreateReq, new FamilyCreateRequest({ name: "兄弟会", desc: "同生共死" }));
  const { familyId } = player.record;
  ask(unionJoin.unionDonateReq, new FamilyDonateRequest({ familyId, value: 1, type: 3, num: 3 }));
  const [{ arenaId: playerArenaId, heroPids: ppid }] = ask(crossServiceArena.getCrossServiceArena).fightList;
  const cpid = lineupOf(player);
  const challenge = new CrossArenaFightRequest({ type: 1, playerArenaId, ppid: ppid ?? "", cpid });
  ask(crossServiceArena.getCrossServiceArenaChallenge, challenge);
}

const chests = ["活跃度宝箱", "军团捐献宝箱", "每日宝箱"];
const daily = [...chests, "每日充值奖励", "每日消费奖励", "豪华签到奖励", "七日续充奖励", "月卡福利奖励"];
const weekly = ["累计充值奖励", "充值返利奖励", "消费返利奖励", "周充有礼奖励", "单笔五倍奖励"];

test.each([
  [1, [...daily, "日充有礼奖励"]],
  [2, daily],
  [7, [...daily, ...weekly, "七日狂欢奖励"]],
  [14, [...daily, ...weekly, "庆典累充奖励", "七日签到奖励"]],
  [30, [...daily, "月充有礼奖励", "通行证奖励"]],
])("what is earned and unclaimed when day %i ends comes by mail, once, also to who is away", async (last, expected) => {
  const game = payer();
  const { player, world, pay, lastMoment } = game;
  for (let day = 1; day <= last; day++) {
    lastMoment(day);
    if (day === last) earnChests(game);
    player.game = null;
    await pay(day === 1 ? MONTH_CARD : SIX_YUAN);
    mailbox(player).length = 0;
  }
  // The clock may be set back over midnight.
  for (const later of [1, 0, 1000]) {
    lastMoment(last, later);
    tick(world);
  }
  const unclaimed = mailbox(player).filter((it) => it.text?.startsWith("这是您未领取的"));
  expect(unclaimed.map((it) => it.text!.slice(7, -1)).toSorted()).toEqual(expected.toSorted());
  // The seventh day in a row brings the great gift, too.
  const great = unclaimed.find((it) => it.text!.includes("七日续充"))!.info!.includes("7,10235,1");
  expect(great).toBe(last % 7 === 0);
});

test("a card's gift is mailed also to who has no tab for it yet", async () => {
  const { player, world, pay, lastMoment } = payer();
  player.record.level = 7;
  await pay(MONTH_CARD);
  lastMoment(1, 1);
  tick(world);
  expect(mailbox(player).map((it) => it.text)).toContain("这是您未领取的月卡福利奖励。");
});

test("what is claimed in a day's last moment isn't mailed", async () => {
  const { player, ask, pay, lastMoment } = payer();
  lastMoment(1);
  await pay(SIX_YUAN);
  const { pid, activityId, isTotal } = ask(core.doGetPuList).values.find((it) => it.activityId === 1034)!;
  const request = () => new AccDayChargeGetRequest({ pid, activityId, isTotal, day: 1, needNum: 6 });
  expect(ask(puList.accDayChargeGet, request()).values).not.toEqual([]);
  lastMoment(1, 1);
  expect(ask(puList.accDayChargeGet, request()).actionResult?.result).toBe(false);
  expect(mailbox(player).map((it) => it.text)).not.toContain("这是您未领取的每日充值奖励。");
  expect(mailbox(player).map((it) => it.text)).toContain("这是您未领取的豪华签到奖励。");
});

test.each([3, 7])("day %i's payment earns the same if it arrives when the next week has begun", async (late) => {
  /** All that is mailed to who pays every day. That payment arrives in time, or after those of the later days. */
  async function mailed(isLate: boolean): Promise<string[]> {
    const { player, world, pay, lastMoment } = payer();
    for (let day = 1; day <= 7; day++) {
      lastMoment(day);
      if (day !== late) await pay(SIX_YUAN);
      else if (!isLate) await pay(MONTH_CARD);
    }
    lastMoment(7, HOUR_MS);
    await pay(SIX_YUAN);
    if (isLate) await pay(MONTH_CARD, world.midnightAfter(late) - 1);
    lastMoment(8, 1);
    tick(world);
    const goods = goodsOf(
      mailbox(player)
        .flatMap((it) => (it.text?.startsWith("这是您未领取的") ? it.info! : []))
        .join("|"),
    );
    const counts = new Map<string, number>();
    for (const { bid, id, num } of goods) counts.set(`${bid},${id}`, (counts.get(`${bid},${id}`) ?? 0) + num);
    return [...counts].map((it) => it.join()).toSorted();
  }
  const inTime = await mailed(false);
  expect(inTime).toContain("7,10235,1");
  expect(await mailed(true)).toEqual(inTime);
});

test("a daily package that arrives after midnight doesn't take the place of the new day's", async () => {
  const { world, ask, pay, lastMoment } = payer();
  const { pid } = ask(core.doGetPuList).values.find((it) => it.activityId === 1067)!;
  const yesterday = world.now;
  lastMoment(1, 1);
  const buy = (orderedAt: number) => pay(SIX_YUAN, orderedAt, `6_${pid}`);
  expect(await buy(world.now)).toMatchObject({ result: 1 });
  expect(await buy(yesterday)).toMatchObject({ result: 1 });
  expect(await buy(world.now + 1)).toMatchObject({ result: false });
});

test("a day on which nobody came isn't mailed", () => {
  const { player, world, lastMoment } = payer();
  player.left(player.game!);
  lastMoment(14, 1);
  tick(world);
  expect(mailbox(player).map((it) => it.text)).not.toContain("这是您未领取的七日签到奖励。");
  const { info } = mailbox(player).find((it) => it.text === "这是您未领取的七日狂欢奖励。")!;
  const featured = (day: number) => row("JsonSevenCarnival", 10 + day)!.id6;
  expect([1, 2, 7].map((day) => info!.includes(featured(day)))).toEqual([true, false, false]);
});
