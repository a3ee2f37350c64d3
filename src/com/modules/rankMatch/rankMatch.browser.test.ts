/*
 * Plays the ranked mode through the real screen, with a second player as the rival, and compares
 * what the client shows with what the server holds. The tests share one session and must run in
 * this order: levels, attempts and the open tab carry over, so that the attempts read 9, 8 and 7
 * as the fights go by. Most of them go through `queue` to join and `isIdle` to prove that both
 * sides have left. Delays, lost answers and refusals are set up just before the step they are
 * meant for.
 */
import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { HeroFightSelectPopup } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import { leaderboard, battle as operations, rankMatch } from "@com/server/operations/index.ts";
import type * as battle from "@practice/areas/battle.ts";
import type * as matches from "@practice/areas/rankMatch.ts";
import { game } from "@test/game.ts";
import type { OtherPlayer } from "@test/OtherPlayer.ts";
import { beforeAll, expect, test } from "vitest";

// A season of the ranked match, with a look at the leaderboards: one step builds on the other.

const { userValue } = DataManager;
const server = () => game.player.area<typeof matches>("rankMatch");
let rival: OtherPlayer;

/** A double tap joins once, and leaves once. */
async function queue(): Promise<void> {
  await game.tapTwice("开始匹配", 100);
  // The label changes when the model enters the queue, which happens only once the join is
  // answered, so the steps after this can rely on it.
  await game.reads("BtnRankFight", "取消匹配");
}

async function isIdle(): Promise<void> {
  // The client may go idle before its cancel has reached the server, as after a reconnection.
  // Hence its flag is awaited first, and the server is asked only after the answers are in.
  await game.until(() => !DataManager.isMathQueue, "for the queue to be left");
  await game.answered();
  expect(await server().isQueued()).toBe(false);
}

async function rivalQueues(): Promise<void> {
  const cpid = await rival.player.area<typeof matches>("rankMatch").lineupOf();
  // The rival has no screen here and sends the request directly, with the same type 2 that the
  // model sends as `RANKED`.
  await rival.ask(rankMatch.rankMatch, { type: 2, cpid });
}

beforeAll(async () => {
  await game.enter({ veteran: true });
  rival = await game.join({ nickname: "孟起" });
  await game.player.area<typeof battle>("battle").rig({ outcome: "win" });
  await game.tap("征战");
  await game.tap("TabList/Tab4");
});

test("two queued players are matched; the winner rises and can watch it again", async () => {
  // Above `TOP_LEVEL`, the surplus is shown as a number: a win makes 84 into 85, and 85 - 82 gives
  // the ×3 below.
  await server().setLevel(84);
  await queue();
  await rivalQueues();
  await game.later({ seconds: 1 });
  await game.fight();
  await game.reads("RankCTimeNum", "9/10");
  await game.reads("StarNum", "×3");
  expect(await rival.player.area<typeof matches>("rankMatch").levelOf()).toBe(33);

  // The caption below the button's picture.
  await game.tap("记 录");
  await game.reads("RecordList/Rows/0", /孟起.*胜利.*秒前/);
  await game.tap("SeeReport");
  await game.fight();
  await game.reads("BtnRankFight", "开始匹配");
  // Watching the replay costs no attempt.
  await game.reads("RankCTimeNum", "9/10");
});

test("the leaderboard opens at this mode; its first player is liked once and shows their lineup", async () => {
  await game.tap("RankMatchModule/Rank");
  await game.reads("TopDesc4", "排位");
  await game.reads("Place1/Name", "刘玄德");
  await game.tap("TypeList/官阶");
  expect(userValue.ext_icon[RedSlot.Leaderboard8]).toBe(1);
  const { gold } = userValue;
  await game.tap("Place1/BtnLike", { times: 2 });
  await game.tap("Place1/已赞");
  await game.sees(text("leaderboard_nyjdz"));
  // Of the two taps only one becomes a request, and the 5 gold are paid once.
  expect([game.sent(leaderboard.RanklDz), userValue.gold - gold]).toEqual([1, 5]);
  expect(userValue.ext_icon[RedSlot.Leaderboard8]).toBe(0);

  await game.tap("Place1/Winner");
  await game.reads("LineupPreView/Title", `${await game.read("Place1/Name")}的阵容`);
  await game.sees("LineupOverviewView");
  await game.tap("LineupPreView/BtnClose");
  await game.tap("TypeList/试炼");
  await game.reads("Own/Rank", "未上榜");
  await game.tap("LeaderboardModule/Close");
});

test("a queued player prepares no other fight, and leaves the queue with the screen", async () => {
  await queue();
  await game.tap("RankMatchModule/Shop");
  await game.sees("正在匹配中，请先取消匹配");
  // The popup must refuse by itself, since other screens open it too; the callback is never meant
  // to run.
  expect(HeroFightSelectPopup.Show(BattleHelper.getFightHeroListStr)).toBe(false);
  // Changing the tab hides the view, and the controller cancels for the player.
  await game.tap("TabList/Tab3");
  await isIdle();

  await game.tap("TabList/Tab4");
  await queue();
  await game.tap("玩法");
  await isIdle();

  await game.open("RankMatch");
  await game.tap("RankMatchModule/Shop");
  await game.screen("Shop");
  await game.gone("RankMatchModule");
  await game.open("RankMatch");
});

test("a match that is found just as the player cancels is fought", async () => {
  game.allowRefusal(rankMatch.rankMatchCancel);
  await queue();
  // Found in the nine seconds, and told after them.
  await game.disturb({ kind: "delay", on: "1000-999", ms: 9000 + 1500, times: 2 });
  await game.later({ seconds: 9 });
  await game.tap("取消匹配");
  // The refused cancel leaves the client queued for up to `BATTLE_DELAY`, so a battle that was
  // already found can still take it to fighting.
  await game.fight();
  await game.calm();
  await game.reads("BtnRankFight", "开始匹配");
  await game.reads("RankCTimeNum", "8/10");
  await isIdle();
});

test("a queue that the server has ended doesn't keep the player from other fights", async () => {
  await game.take(["endedQueues"]);
  game.allowRefusal(rankMatch.rankMatchCancel);
  await queue();
  await server().dropFromQueue();
  await game.tap("取消匹配");
  // The first refusal only starts the wait for a battle; the second gives up at once.
  await game.tap("取消匹配");
  await isIdle();
  // Nobody can cancel a second time after leaving the screen.
  await queue();
  await server().dropFromQueue();
  await game.tap("TabList/Tab3");
  // With a single refused cancel, the queue ends when the 5 seconds of `BATTLE_DELAY` have run
  // out.
  await isIdle();
  await game.tap("TabList/Tab4");
});

test("a broken connection ends the queue on both sides", async () => {
  await queue();
  await game.cut();
  await game.sees("连接中断，已退出匹配");
  await isIdle();
  // Still 8, as a queue without a battle uses up no attempt.
  await game.reads("RankCTimeNum", "8/10");
});

test("who joins second defends, and is shown their own result; attempts come back with time", async () => {
  rival = await game.join({ nickname: "汉升" });
  // The rival queues first and so attacks; their rigged loss is the player's win.
  await rival.player.area<typeof battle>("battle").rig({ outcome: "loss" });
  const level = await server().levelOf();
  await rivalQueues();
  await game.tap("开始匹配");
  await game.later({ seconds: 1 });
  // The opponent's turns are played by the server, and none of them keeps the fight from its end.
  const skips = game.sent(operations.skipBattle);
  await game.sees("BattleResult/旗开得胜，威震四方！");
  expect(game.sent(operations.skipBattle)).toBe(skips);
  await game.tap("BattleResult/Confirm");
  // From level 86, for example, the win leads to 87 and the label to ×5.
  await game.reads("StarNum", `×${level + 1 - 82}`);
  await game.reads("RankCTimeNum", "7/10");
  await game.later({ minutes: 5 });
  // When `rankTime` runs out, the model adds one attempt to its own copy of the standing.
  await game.reads("RankCTimeNum", "8/10");
});

test("a server that doesn't answer to cancelling keeps the player from no other fight", async () => {
  await game.disturb({ kind: "lose", on: "5-3", times: 3 });
  await queue();
  await game.tap("取消匹配");
  // The client reconnects once, and cancels again.
  await game.sees("连接中断，已退出匹配");
  await game.pass(20_000);
  await queue();
  await game.tap("取消匹配");
  await isIdle();
});

test("who queues again while the last cancel is unanswered can still leave the queue", async () => {
  // An answer in time, after which silence costs a reconnection again.
  await queue();
  await game.tap("取消匹配");
  await isIdle();
  await game.disturb({ kind: "lose", on: "5-3", times: 2 });
  await queue();
  await game.tap("取消匹配");
  await game.sees("连接中断，已退出匹配");
  // Joining clears the set of cancels that count, so a late failure of the previous one can't end
  // this queue.
  await queue();
  await game.tap("取消匹配");
  await game.answered();
  // Before an opponent is found.
  expect([await server().isQueued(), DataManager.isMathQueue]).toEqual([false, false]);
});

test("the end of the season puts out the red dot, and a queued player can still cancel", async () => {
  game.allowRefusal(rankMatch.rankMatchCancel);
  const { model } = await game.screen("RankMatch");
  await game.tap("TabList/Tab3");
  await game.tap("TabList/Tab4");
  // `rankEndTime` stays as it was received and doesn't count down, so this lands 5 seconds before
  // the end only while the standing is fresh.
  await game.later({ seconds: model.rankInfo!.rankEndTime - 5 });
  await queue();
  await game.later({ seconds: 7 });
  await game.reads("RankTime", "本赛季已结束");
  // `#fight` checks the queue before the season; the other way round, this tap would only bring
  // the message about the season's end.
  await game.tap("取消匹配");
  await isIdle();
  await game.tap("开始匹配");
  await game.sees("赛季已结束，请等待新赛季开启");
  // One dot needs both attempts and a running season, the other just attempts, so only the first
  // goes out.
  expect([userValue.ext_icon[RedSlot.RankMatch], userValue.ext_icon[RedSlot.RankMatchAttempts]]).toEqual([0, 1]);
  // The screen notices the next one by itself.
  await game.later({ minutes: 3 });
  await game.reads("RankTime", /^距赛季结束/);
});

test("a battle that comes before the answer to joining ends this queue, and not one that was left before", async () => {
  await queue();
  await game.tap("取消匹配");
  await isIdle();
  const { dest, cmd } = rankMatch.rankMatch;
  await rivalQueues();
  // With the answer held back for 3 seconds, the battle can overtake it. `#joined` then recognizes
  // its own request in `battleParameter` and enters fighting instead of queued.
  await game.disturb({ kind: "delay", on: `${dest}-${cmd}`, ms: 3000 });
  await game.tapMeanwhile("开始匹配");
  await game.later({ seconds: 1 });
  await game.fight();
  await game.reads("BtnRankFight", "开始匹配");
  await isIdle();
});
