/*
 * Plays through the arena in a running game, by tapping nodes of the interface and reading their
 * labels, against a practice server whose fights and opponents can be steered. The player, the
 * open screen and the counts carry over from test to test, so the order is fixed and a test does
 * not run by itself. The points show it: one fight in the first test, two more free ones and one
 * for a ticket later make 4/5.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { gotoModule } from "@com/modules/controls/jumps.ts";
import { crossServiceArena } from "@com/server/operations/index.ts";
import type * as battle from "@practice/areas/battle.ts";
import type * as arena from "@practice/areas/crossArena.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";

// A day in the cross-server arena: one step builds on the other.

const rig = (outcome: "win" | "loss") => game.player.area<typeof battle>("battle").rig({ outcome });

beforeAll(async () => {
  await game.enter({ veteran: true });
  await game.tap("征战");
  await game.tap("TabList/Tab5");
});

// The chest is tapped twice: before any fight, when it only reports that it is not reached, and
// again at one point, when it pays.
test("a won fight brings a card and the first chest", async () => {
  await game.reads("Opponent1/PlayerServer", /桃园结义|虎牢关前|官渡烽烟|长坂坡/);
  await game.tap("Chests/Chest0");
  await game.reads("RewardDisplayPopup/ReceiveText", "未达成");
  await game.dismiss("RewardDisplayPopup");

  await rig("win");
  // The second tap must not start another fight: afterwards two fights are left and there is one
  // point.
  await game.tap("Opponent2/Challenge", { times: 2 });
  await game.fight(null);
  await game.tap("Reward2");
  await game.tap("Confirm");
  await game.reads("Opponent2/Challenge", "已挑战");
  await game.reads("GoodsNum", "2");
  await game.reads("Chests/Points", "1/5");

  // Read before the claim, because the reward is checked as a difference of 50 and not as a total.
  const { duelSoul } = await game.player.record();
  await game.tap("Chests/Chest0");
  await game.tap("RewardDisplayPopup/Receive");
  await game.dismiss("RewardPopup");
  expect((await game.player.record()).duelSoul).toBe(duelSoul + 50);
  await game.sees("Chests/Chest0/Tick");
});

// The first row is the win of the test before. Two fights were left then, and two must be left
// after the replay.
test("a replay costs no fight", async () => {
  await game.tap("Record");
  await game.reads("RecordList/Rows/0/Result", "胜利");
  await game.tap("RecordList/Rows/0/SeeReport");
  await game.fight();
  await game.reads("GoodsNum", "2");
});

test.each([
  ["32-7", "Record", "CrossServiceArenaRecordPopup", "RecordList"],
  ["32-5", "RankingList", "CrossServiceArenaRankPopup", "RankList"],
])("a list whose answer %s is cut off is asked for again", async (on, button, popup, list) => {
  // Only the answer is damaged, so rows can appear only if the list recovers by itself.
  await game.disturb({ kind: "cut", on });
  await game.tap(button);
  await game.sees(`${list}/Rows/0`);
  // The popup has to go before the next case taps a button of the screen below.
  await game.dismiss(popup);
});

test("refreshing is locked for three seconds, but not beyond a change of tabs", async () => {
  await game.tap("Refresh");
  // The first test left this opponent as already challenged, so the plain label proves that the
  // refresh brought new ones.
  await game.reads("Opponent2/Challenge", "挑战");
  await game.reads("Refresh", "刷新(1)");
  await game.reads("Refresh", "刷新");
  await game.tap("Refresh");
  await game.tap("赛季荣耀");
  await game.tap("群雄争霸");
  // Changing tabs builds a new board. `read` takes the label as it is now; `reads` waits, and
  // would also pass once the lock had run out.
  expect(await game.read("Refresh")).toBe("刷新");
});

test("a challenge of somebody who is no longer on offer brings the present opponents", async () => {
  // The server's refusal is the expected answer here, not a failure of the test.
  game.allowRefusal(crossServiceArena.getCrossServiceArenaChallenge);
  const names = () => Promise.all([1, 2, 3].map((it) => game.read(`Opponent${it}/PlayerName`)));
  const before = await names();
  await game.player.area<typeof arena>("crossArena").replaceOpponents();
  await game.tap("Opponent1/Challenge");
  // The arrays are compared as joined text, since two arrays are never equal by identity.
  await game.until(async () => String(await names()) !== String(before), "for the new opponents");
  await game.reads("Opponent1/Challenge", "挑战");
});

test("after the free fights a challenge takes a ticket", async () => {
  const held = await game.player.countOf(6, 19001);
  // Tickets already held would pay for the third challenge and hide the message that they are
  // lacking.
  if (held > 0) await game.player.take(`6,19001,${held}`);
  await rig("loss");
  // Uses up the two free fights that are left. They are lost on purpose: a lost fight costs an
  // attempt and earns a point as well.
  for (const opponent of ["Opponent1", "Opponent2"]) {
    await game.tap(`${opponent}/Challenge`);
    await game.fight();
  }
  await game.reads("GoodsNumName", "剩余挑战券：");
  await game.tap("Opponent3/Challenge");
  await game.sees("挑战券不足");

  await game.tap("Add");
  await game.tap("BuyAttemptsPopup/Buy");
  await game.dismiss("RewardPopup");
  await game.reads("GoodsNum", "1");
  await game.tap("Opponent3/Challenge");
  await game.fight();
  // One point from the first test, two from the free fights and one from the ticket.
  await game.reads("Chests/Points", "4/5");
  expect(DataManager.getDirectByIdNum(19001)).toBe(0);
});

test("the ranking leads to a stranger's lineup, and the best three can be liked once", async () => {
  await game.tap("RankingList");
  await game.tap("RankList/Rows/0/Frame");
  await game.sees("LineupPreView/Details");
  await game.dismiss("LineupPreView");
  await game.dismiss("CrossServiceArenaRankPopup");
  await game.tap("RankReward");
  // The board's label carries a prefix that the popup's does not, so it is cut off before the two
  // are compared.
  await game.reads("CurrentFrame/CurrentRank", (await game.read("MyRank")).replace("我的排名：", ""));
  await game.dismiss("CrossServiceArenaRewardPopup");

  await game.tap("赛季荣耀");
  const likes = Number((await game.read("Place2/Value")).replace("点赞数：", ""));
  await game.tap("Place2/BtnLike");
  await game.dismiss("RewardPopup");
  await game.reads("Place2/Value", `点赞数：${likes + 1}`);
  await game.reads("Place2/BtnLike", "已点赞");
});

test("only a jump that names the arena chooses its tab", async () => {
  const global = GlobalModel.instance;
  await game.tap("HubView/BtnBack");
  gotoModule("CrossServiceArena", 1);
  await game.sees("HighestRank");
  // The jump must be used up by the arena, or it would choose a tab again at the next opening.
  expect(global.getModule()).toBe("");

  await game.tap("HubView/BtnBack");
  // A pending jump that names other modules must neither choose the arena's tab nor be consumed by
  // it. The board is recognised by its refresh button.
  global.modelNameAndIndex("Shop,1,0|Formation,0,0");
  await game.open("CrossServiceArena");
  await game.sees("Refresh");
  expect(global.getModule()).toBe("Shop,1,0|Formation,0,0");
  // Cleared by hand, as the arena leaves it standing and the next test shares the same global
  // state.
  global.modelNameAndIndex("");
});

test("while it is closed, neither a challenge nor a refresh is sent; an open screen hears when it opens", async () => {
  const sent = () =>
    [crossServiceArena.getCrossServiceArenaChallenge, crossServiceArena.getCrossServiceArenaRefersh].map((it) =>
      game.sent(it),
    );
  // Counts from the earlier tests are included, so only a comparison with this moment shows that
  // nothing was sent.
  const before = sent();
  await game.later({ seconds: await game.player.area<typeof arena>("crossArena").secondsUntilClosing() });
  await game.tap("Opponent1/Challenge");
  await game.sees("当前不在开放时间内");
  await game.tap("Refresh");
  expect(sent()).toEqual(before);
  await game.later({ minutes: 3 });
  await game.tap("Refresh");
  // The countdown starts only if the refresh went through, on a screen that was never reopened.
  await game.reads("Refresh", "刷新(1)");
});
