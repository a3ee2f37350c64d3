import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import type { Price } from "@com/modules/controls/items/Price.ts";
import { mine } from "@com/server/operations/index.ts";
import { OreHoleRankRequest } from "@generated/proto/com/modules/mine/data/vo.ts";
import type * as battle from "@practice/areas/battle.ts";
import type * as mines from "@practice/areas/mines.ts";
import type * as teams from "@practice/areas/teams.ts";
import { game } from "@test/game.ts";
import type { OtherPlayer } from "@test/OtherPlayer.ts";
import { beforeAll, expect, test } from "vitest";

// Two players contest one hole: one step builds on the other.

const { userValue } = DataManager;
const [STONE, PROTECTION_CARD] = [12061, 12177];
/** Both are free at the start. */
const contested = { regionId: 1, pageId: 2, pagePos: 3 };
const single = { regionId: 1, pageId: 1, pagePos: 1 };
const rig = (who: typeof game.player, outcome: "win" | "loss") => who.area<typeof battle>("battle").rig({ outcome });
const shown = async (name: string) => Number(await game.read(`MineSeePopup/${name}`));
let rival: OtherPlayer;

const rivalTeam = () => rival.player.area<typeof teams>("teams").currentTeam();

/** Takes a free hole. */
async function rivalMovesIn(hole: typeof single) {
  await rival.ask(mine.getOccupyMine, { ...hole, pid: 0, cpid: "", teamPid: (await rivalTeam()).pid });
}

async function rivalAttacks() {
  const { pid: teamPid, upHerosPid } = await rivalTeam();
  const cpid = `${upHerosPid?.split(",")[0]},1`;
  await rival.ask(mine.getOccupyMine, { ...contested, pid: userValue.id, cpid, teamPid });
}

/** By how much the silver counter grows at its next change. */
async function silverStep() {
  const before = await shown("SilverNum");
  return game.until(() => Number(game.texts("MineSeePopup/SilverNum")) - before, "for the counter");
}

async function buyCard(button: string) {
  await game.tap(button);
  await game.tap("BuyGoodsView/Buy");
  await game.dismiss("RewardPopup");
}

beforeAll(async () => {
  await game.enter({ veteran: true });
  rival = await game.join({ veteran: true });
  for (const { player } of [game, rival]) await player.area<typeof mines>("mines").spare();
  for (const card of [12169, 12174, 12175, 12176, PROTECTION_CARD]) {
    await game.player.take(`6,${card},${await game.player.countOf(6, card)}`);
  }
  await game.tap("征战");
  await game.tap("TabList/Tab1");
  await game.reads("Mine2/MineName", "王者铜矿");
  await game.tap("铁矿区");
});

test("a page shows only the holes that it has, and never a late reply for another page", async () => {
  const slots = () => [0, 1, 2, 3, 4].filter((i) => game.shows(`Mine${i}`));
  await game.reads("Mine2/Name", "无人占领");
  expect([slots(), game.shows("LeftMove")]).toEqual([[2], false]);
  for (let page = 2; page <= 5; page++) await game.tap("RightMove");
  expect([slots(), game.shows("RightMove")]).toEqual([[0, 1, 2], false]);

  await game.disturb({ kind: "delay", on: "26-1", ms: 300 });
  const view = await game.screen("Mine");
  view.reload();
  view.TabBar.selectedIndex = 1;
  await game.answered();
  expect([await game.read("Mine2/MineName"), slots()]).toEqual(["王者铜矿", [2]]);
  await game.tap("铁矿区");
});

test("empty records and rankings say so", async () => {
  await game.tap("Record");
  await game.sees(text("mine_nonemail"));
  await game.dismiss("MineSeeMailPopup");
  await game.tap("Ranking");
  await game.sees("RankList/Own");
  (await game.screen("Mine")).model.dispatchEvent(
    "getMineRankSuccessEvent",
    new OreHoleRankRequest({ type: 1, regionId: 1 }),
    [],
  );
  await game.sees(text("mine_none"));
  await game.dismiss("MineRankPopup");
});

test("a hole that somebody has taken meanwhile is not occupied, and shows its new holder", async () => {
  game.allowRefusal(mine.getOccupyMine);
  await game.tap("Mine2");
  await game.sees("MineSeePopup/Free");
  await rivalMovesIn(single);
  await game.tap("Occupy");
  await game.sees("矿洞已易主，请重新查看");
  await game.reads("HolderName", rival.nickname);
  await game.dismiss("MineSeePopup");
});

test("a free hole costs no attempt and produces; its popup offers nothing before its own reply", async () => {
  await game.tap("RightMove");
  expect(userValue.ext_icon[RedSlot.Mine]).toBe(1);
  const view = await game.screen("Mine");
  view.Mine2.dispatchEvent("click", undefined as never);
  expect([game.shows("MineSeePopup/Occupy"), view.model.pageValue]).toEqual([false, null]);
  await game.tap("Occupy", { times: 2 });
  await game.reads("Mine2/Name", userValue.nickname!);
  expect([await game.read("ResidualTimes"), userValue.ext_icon[RedSlot.Mine]]).toEqual(["5", 0]);

  await game.later({ hours: 1 });
  await game.tap("MyMine");
  expect(await shown("SilverNum")).toBeGreaterThanOrEqual(14_400);
  expect(await silverStep()).toBe(4);
});

test("the hole is lost under the open popup, which sells no more cards for it; the mail replays the fight", async () => {
  await rig(rival.player, "win");
  await game.tap("AddProtect");
  await game.tap("ToBuy");
  await game.sees("BuyGoodsView");
  await rivalAttacks();
  await game.gone("BuyGoodsView");
  await game.gone("MineGainPopup");
  await game.reads("HolderName", rival.nickname);
  expect([game.shows("Retreat"), game.shows("AddProtect"), game.shows("AddGain")]).toEqual([false, false, false]);
  await game.dismiss("MineSeePopup");
  await game.tap("MyMine");
  await game.sees("您还没有占领矿洞");

  await game.tap("Record");
  await game.reads("MineMaliList/0/Title", "防守失败");
  await game.tap("MineMaliList/0/SeeReport");
  await game.fight();
  await game.dismiss("MineSeeMailPopup");
  await game.reads("Mine2/Name", rival.nickname);
});

test("a lost fight changes nothing, a won one brings the hole back, and each costs an attempt", async () => {
  for (const [outcome, holder, attempts] of [
    ["loss", rival.nickname, "4"],
    ["win", userValue.nickname!, "3"],
  ] as const) {
    await rig(game.player, outcome);
    await game.tap("Mine2");
    await game.tap("Occupy");
    await game.fight();
    await game.reads("ResidualTimes", attempts);
    await game.reads("Mine2/Name", holder);
    await game.until(() => !GlobalModel.instance.isBattle, "for the end of the battle");
    await game.pass(400);
    expect(game.shows("占领成功")).toBe(outcome === "win");
  }
});

test("a card counts as used only when the server took it; a protected hole can't be attacked", async () => {
  await game.tap("MyMine");
  await game.tap("AddProtect");
  await buyCard("ToBuy");
  await game.disturb({ kind: "refuse", on: "26-8" });
  await game.tap("MineGainPopup/Confirm");
  await game.reads("ProtectionTime", "00:00:00");
  expect(game.shows("矿洞已受保护")).toBe(false);

  await game.tap("AddProtect");
  await game.tap("MineGainPopup/Confirm");
  await game.sees("矿洞已受保护");
  await game.reads("ProtectionTime", /^0(2:00|1:59)/);
  await expect(rivalAttacks()).rejects.toThrow("26_3_2");
});

test("each gain card brings its own gain and speeds up the counter, and giving up brings the yield that was shown", async () => {
  await game.tap("AddGain");
  await game.tap("MineDirectSelectPopup/BtnConfirm");
  await game.sees("请先选择一个物品");
  for (const [card, gain] of [20, 50, 100].entries()) {
    if (card > 0) await game.tap("AddGain");
    await game.tap(`SelectList/${card}`);
    await buyCard("BtnToBuy");
    await game.tap("MineDirectSelectPopup/BtnConfirm");
    await game.reads("Gain", `（收益 + ${gain}%）`);
  }
  expect(await silverStep()).toBe(8);
  await game.dismiss("MineSeePopup");

  await game.later({ hours: 25 });
  await game.sees("MyMineFull");
  expect(userValue.ext_icon[RedSlot.Mine]).toBe(1);
  await game.tap("MyMine");
  const owned = () => [userValue.silver, DataManager.getDirectByIdNum(STONE)];
  const [[silver, stones], yields] = [owned(), [await shown("SilverNum"), await shown("ItemNum")]];
  expect(yields[0] / 14_400).toBeCloseTo(24 + 8);
  await game.tap("Retreat");
  await game.dismiss("RewardPopup");
  expect(owned()).toEqual([silver + yields[0], stones + yields[1]]);
  await game.reads("Mine2/Name", "无人占领");
});

test("a holder is asked before moving, and is kept from a protected hole", async () => {
  await rivalMovesIn(contested);
  await rival.player.give(`6,${PROTECTION_CARD},1`);
  await rival.ask(mine.getMineGainOrProtect, { type: 2, itemId: 0 });
  await game.tap("LeftMove");
  await game.tap("Mine2");
  await game.tap("Occupy");
  await game.tap("RightMove");
  const asked = game.sent(mine.getOccupyMine);
  await game.tap("Mine2");
  await game.tap("Occupy");
  await game.sees("该矿洞正受保护，无法抢占");
  expect(game.sent(mine.getOccupyMine)).toBe(asked);
  await game.dismiss("MineSeePopup");

  await game.tap("RightMove");
  await game.tap("Mine1");
  await game.tap("Occupy");
  await game.tap("CustomAlert/BtnConfirm");
  await game.reads("Mine1/Name", userValue.nickname!);
  await game.player.area<typeof mines>("mines").raid();
  await game.tap("Record");
  await game.reads("MineMaliList/0/Title", /^防守/);
  await game.dismiss("MineSeeMailPopup");
});

test("attempts get dearer, praise is raised by a card, and another ranking starts at the first region", async () => {
  const { gold } = userValue;
  for (const attempts of ["6", "7"]) {
    await game.tap("AddOccupyTimes");
    await game.tap("BuyAttemptsPopup/Buy");
    await game.reads("ResidualTimes", attempts);
  }
  expect(gold - userValue.gold).toBe(300);

  await game.tap("PublicPraise");
  await buyCard("ToBuy");
  await game.reads("TipsNum", "50");
  await game.tap("MinePromotePublicPraisePopup/Confirm");
  await game.reads("TipsNum", "60");
  await game.tap("MinePromotePublicPraisePopup/Cancel");

  await game.tap("Ranking");
  await game.tap("80级区域");
  await game.reads("Own/Rank", "未上榜");
  await game.tap("抢占榜");
  await game.reads("Own/Value", "1");
  await game.dismiss("MineRankPopup");
});

test("an offer that was opened while the last one was being paid closes with the answer, since its price has risen", async () => {
  const price = async () => (await game.sees<Price>("BuyAttemptsPopup/Price")).amount;
  await game.tap("AddOccupyTimes");
  const before = await price();
  await game.disturb({ kind: "delay", on: "26-5", ms: 600 });
  await game.tapMeanwhile("BuyAttemptsPopup/Buy", 400);
  await game.tapMeanwhile("AddOccupyTimes", 400);
  expect(await price()).toBe(before);
  await game.sees(text("quotes_renewed"));
  await game.gone("BuyAttemptsPopup");
  await game.tap("AddOccupyTimes");
  expect(await price()).toBeGreaterThan(before);
  await game.dismiss("BuyAttemptsPopup");
});

test("praise ends at 100, and no card is spent beyond", async () => {
  await game.player.give("6,12176,5");
  await game.tap("PublicPraise");
  for (const praise of ["70", "80", "90", "100"]) {
    // A double tap uses one.
    await game.tapTwice("MinePromotePublicPraisePopup/Confirm", 50);
    await game.reads("TipsNum", praise);
  }
  const asked = game.sent(mine.getMinePromotePublicPraise);
  await game.tap("MinePromotePublicPraisePopup/Confirm");
  await game.sees(text("mine_publicpraiseoverflow"));
  expect([game.sent(mine.getMinePromotePublicPraise), await game.read("Card/Num")]).toEqual([asked, "1"]);
  await game.tap("MinePromotePublicPraisePopup/Cancel");
});

test("without attempts an attack offers one, and what happened while the line broke is shown", async () => {
  // The raid may have left the player a hole or not.
  const { model } = await game.screen("Mine");
  const occupy = async () => {
    const isAsked = Boolean(model.ownInfo);
    await game.tap("Occupy");
    if (isAsked) await game.tap("CustomAlert/BtnConfirm");
  };
  await game.player.area<typeof mines>("mines").useUpAttempts();
  await game.tap("LeftMove");
  await game.reads("ResidualTimes", "0");
  await game.later({ hours: 2 });
  await game.tap("Mine2");
  await game.sees("MineSeePopup/Occupy");
  const asked = () => [game.sent(mine.getOccupyMine), game.sent(mine.getSeeMine)];
  const before = asked();
  await occupy();
  // The attempt serves for any hole, so this one isn't asked for again.
  await game.tap("BuyAttemptsPopup/Buy");
  await game.reads("ResidualTimes", "1");
  expect(asked()).toEqual(before);

  await game.tap("LeftMove");
  await game.tap("Mine2");
  await game.disturb({ kind: "cut", on: "26-3" });
  await occupy();
  await game.reads("Mine2/Name", userValue.nickname!);
  await game.gone("MineSeePopup");

  await game.later({ hours: 1 });
  await game.tap("MyMine");
  await game.disturb({ kind: "cut", on: "26-4" });
  await game.tap("Retreat");
  await game.reads("Mine2/Name", "无人占领");
  await game.gone("MineSeePopup");
});

test("with a table that has no rates, the yield still counts up", async () => {
  for (const row of DataManager.getRows("JsonOreholeCreate")) {
    for (const field of ["output", "stones"]) Reflect.deleteProperty(row, field);
  }
  await game.tap("Mine2");
  await game.reads("MineSeePopup/Num1", "?/小时");
  await game.tap("Occupy");
  await game.gone("MineSeePopup");
  await game.later({ hours: 1 });
  await game.tap("MyMine");
  await game.reads("MineSeePopup/Num1", "18000/小时");
  expect(await silverStep()).toBe(5);
  await game.dismiss("MineSeePopup");
});

test("the page is reloaded every five seconds, and only while it is shown", async () => {
  const askedIn = async (ms: number) => {
    const before = game.sent(mine.getMine);
    await game.pass(ms);
    return game.sent(mine.getMine) - before;
  };
  // It counts from the answer.
  expect(await askedIn(11_000)).toBe(2);
  await game.tap("TabList/Tab3");
  expect(await askedIn(6000)).toBe(0);
  await game.tap("TabList/Tab1");
  await game.reads("Mine2/MineName", "王者铜矿");
  expect([await askedIn(11_000), await game.differences()]).toEqual([2, []]);
});
