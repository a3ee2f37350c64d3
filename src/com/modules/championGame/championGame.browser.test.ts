/*
 * Drives the championship screens by taps, and checks what they show against the practice server's
 * own calendar and guesses. `skip` moves that calendar and leaves the page alone, while
 * `nextPhase` also makes the guess tab load again, so the choice between them decides whether the
 * page has to notice a change by itself. Tests take over the phase, the open screen and the coins
 * that earlier ones left, so their order is fixed.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { championGame } from "@com/server/operations/index.ts";
import { floorEnemies } from "@content/tables/growth.ts";
import type * as battle from "@practice/areas/battle.ts";
import type * as calendar from "@practice/areas/champion/calendar.ts";
import type * as guesses from "@practice/areas/champion/guesses.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";
import type { BracketLine } from "./BracketTree.ts";

// One championship from before its start to its settlement: one step builds on the other.

const skip = (phases = 1) => game.player.area<typeof calendar>("champion/calendar").skipPhases(phases);
/**
 * The practice server can tell the winner while bets are still open, as side 1 or 2, so a test can
 * back the right player.
 */
const winningSide = () => game.player.area<typeof guesses>("champion/guesses").winningSide();
const isLit = async (slot: string) => (await game.sees<BracketLine>(`Arrow${slot}`)).isLit;

/** Goes on to a later phase, and has the guess tab ask for it. */
async function nextPhase(phases = 1): Promise<void> {
  await skip(phases);
  // The detour over the third tab makes the tap on the first one a change of tab, for which
  // ChampionPinnacleView builds a new ChampionQuizView. The tabs must be on screen already.
  await game.tap("BtnItem2");
  await game.tap("BtnItem0");
}

beforeAll(async () => {
  await game.enter({ veteran: true });
  await skip(0);
  await game.tap("征战");
  await game.tap("TabList/Tab7");
});

test("before the first season the places are empty, and nobody is told to have missed it", async () => {
  await game.reads("Place1/Name", "未上榜");
  await game.reads("MainRank", "历史最高排名：未上榜");
  await game.tap("BtnMySchedule");
  await game.sees("暂无赛程");
  await game.gone("ScDescImg");
  await game.dismiss("ChampionGameMainSchPopup");
  await game.tap("BtnChallenge");
  await game.reads("IsDesc", "冠军赛暂未开赛");
  await game.tap("BtnItem1");
  await game.reads("Slot1_1/Name", "无排名");
});

test("nothing is guessed in the preliminaries or at rest, when the lineup can be refreshed", async () => {
  // The preliminaries take three steps, small stages 1 to 3. The fourth step reaches small stage 1
  // of the promotion stage, a rest, where `mayRefreshLineup` holds.
  for (const notice of ["预选赛阶段无竞猜", "预选赛阶段无竞猜", "预选赛阶段无竞猜", "休整阶段无竞猜"]) {
    await nextPhase();
    await game.reads("IsDesc", notice);
  }
  await game.tap("BtnClose");
  await game.reads("Phase", "晋级赛  修整阶段");
  await game.tap("BtnSetUp");
  await game.tap("BtnBuddy");
  await game.sees("刷新成功");
  await game.dismiss("ChampionLineUpPopup");

  // Who has no matches now takes no part, and is led to the guesses.
  await game.tap("BtnMySchedule");
  // The real rows are awaited first, since a reply that came after the empty event could fill the
  // list again.
  await game.sees("DaList/Rows/0");
  (await game.screen("ChampionGame")).model.dispatchEvent("FullChampionshipDetailEvent", []);
  await game.tap("ScDescImg");
  await game.reads("IsDesc", "休整阶段无竞猜");
  await game.tap("BtnClose");

  const first = await game.read("Place1/Name");
  await game.tap("BtnList");
  // Rows count from 0 and divisions from 1, so row 6 is division 7. It is not the player's own,
  // hence no star.
  await game.tap("DaList/6");
  await game.reads("BtnList", "第7赛区");
  await game.gone("IsMain");
  expect(await game.read("Place1/Name")).not.toBe(first);
  await game.tap("BtnChallenge");
});

test("a bet is placed once, and its winnings show when the countdown has ended", async () => {
  await nextPhase();
  await game.reads("TypesDesc", "竞猜阶段");
  await game.reads("Side1/QuizName", /^\[.+\]$/);
  await game.tap("BtnAgainst");
  await game.sees("竞猜结束后可查看详细对局");

  const side = await winningSide();
  const odds = Number((await game.read(`Side${side}/OddsDesc`)).replace("赔率：", ""));
  await game.tap(`PlaceLab${side}`);
  // More than the player has.
  await game.type("ChangeNumPopup/Num", "5000");
  // The popup's `max` is the player's coins, so the 5000 shrink to the 1000 that the record of
  // guesses shows below, and the balance drops to 0.
  await game.tap("ChangeNumPopup/Buy");
  await game.reads(`PlaceLab${side}`, "已下注");
  await game.reads("DbNum", "0");
  // 3 - side is the other side. With no coins left either, the answer still names the earlier bet,
  // because `#mayBet` looks at `betPlayer` before the coins.
  await game.tap(`PlaceLab${3 - side}`);
  await game.sees("您已下注过");

  // No tab is tapped after this step, so the open view has to ask by itself. The 62 seconds cover
  // its question of each minute and leave some time for the reply.
  await skip();
  await game.pass(62_000);
  await game.reads("TypesDesc", "对战阶段");
  // The bet took the whole balance, so the coins shown are the winnings alone: odds of 1.5 would
  // give 1500.
  await game.reads("DbNum", String(Math.floor(1000 * odds)));
  await game.gone("PlaceLab1");
  await game.tap("BtnRecording");
  await game.reads("DaList/Rows/0", /晋级赛 第一轮 投注：1000竞猜币 已结束/);
  await game.dismiss("ChampionGameGuessPopup");
});

test("the guessed match is replayed, and the guess tab is still there afterwards", async () => {
  // With no time remaining, the button that gave only a notice during the betting opens the
  // replays.
  await game.tap("BtnAgainst");
  await game.sees(`DaList/0/Side${await winningSide()}/StateDesc`);
  await game.tap("DaList/0/BtnReplay");
  await game.fight();
  await game.reads("TypesDesc", "对战阶段");
});

test("the barrage shows the player's line as plain text, stays bounded, and ends when it is switched off", async () => {
  const { barrage, BarrageBox } = await game.screen("ChampionGame");
  await game.tap("BtnBarrage");
  await game.tap("BtnSend");
  await game.type("UnionInput", "<b>必胜</b>");
  await game.tap("BtnYes");
  await game.until(() => game.texts(BarrageBox).includes("<b>必胜</b>"), "for the line");

  barrage.setLines(Array.from({ length: 5000 }, () => "长\n".repeat(500)));
  await game.pass(15_000);
  expect(BarrageBox.numChildren).toBeLessThanOrEqual(7);
  // Each line set above has 1000 characters. The box shows 25 × 2 = 50 of them, with a space in
  // place of each line break.
  expect(game.texts(BarrageBox)[0]).toBe("长 ".repeat(25));
  await game.tap("BtnBarrage");
  await game.pass(2000);
  expect([BarrageBox.numChildren, await game.read("BarrageDesc")]).toEqual([0, "开启弹幕"]);
});

test("what was cut off is asked for again", async () => {
  const { barrage, BarrageBox } = await game.screen("ChampionGame");
  barrage.setLines([]);
  // Each row names the message on which the connection is cut, the button whose question meets the
  // cut, and a sign that the answer came nevertheless.
  for (const [on, button, isBack] of [
    ["41-11", "BtnBarrage", () => game.until(() => BarrageBox.numChildren > 0, "for a line")],
    ["41-6", "BtnItem1", () => game.reads("Slot3_2/Name", DataManager.userValue.nickname!)],
    ["41-4", "BtnItem0", () => game.sees("BtnAgainst")],
  ] as const) {
    await game.disturb({ kind: "cut", on });
    await game.tap(button);
    await isBack();
  }
  // Switches off the barrage that the first row switched on.
  await game.tap("BtnBarrage");
  await game.tap("BtnClose");
  await game.disturb({ kind: "cut", on: "41-8" });
  await game.tap("BtnRank");
  await game.sees("RankList/Rows/0");
  await game.dismiss("ChampionGameRankPopup");
  await game.tap("BtnChallenge");
});

test("an open page hears when betting begins, time and again; a bet that is confirmed after the close is refused", async () => {
  // The late bet below is meant to be refused, so the refusal must not count as a failure of the
  // test.
  game.allowRefusal(championGame.PinnacleBettingReq);
  await skip();
  await game.pass(60_000);
  await game.reads("TypesDesc", "竞猜阶段");
  await game.pass(3000);
  const coins = await game.read("DbNum");
  await game.tap("PlaceLab1");
  // Only the server moves on here. The view still holds the old guess with time remaining, so its
  // own checks let the bet through, and the server has to turn it down without touching the coins.
  await skip();
  await game.tap("ChangeNumPopup/Buy");
  await game.sees("已过下注时间");
  await game.reads("DbNum", coins);
  // Counting the questions over one more minute shows that the refused bet has not stopped the
  // view from asking.
  const asked = game.sent(championGame.FullChampionshipMeetHeroUpReq);
  await game.pass(60_000);
  expect(game.sent(championGame.FullChampionshipMeetHeroUpReq)).toBeGreaterThan(asked);
});

test("the bracket leads the winners along lit lines, and the schedule agrees with it", async () => {
  await game.tap("BtnItem1");
  await game.reads("Slot3_2/Name", DataManager.userValue.nickname!);
  const hasWon = await isLit("3_2");
  expect(await isLit("3_1")).toBe(!hasWon);
  // By `nextSlot`, match 3 fills slots 4 and 5, and both lead to 8 + 2 = 10, the first side of
  // match 6. Slots 10 and 11 lead on to 13, the second side of match 7.
  await game.reads("Slot6_1/Name", await game.read(hasWon ? "Slot3_2/Name" : "Slot3_1/Name"));
  await game.reads("Slot7_2/Name", await game.read((await isLit("6_1")) ? "Slot6_1/Name" : "Slot6_2/Name"));
  const rival = await game.read("Slot3_1/Name");

  const asked = game.sent(championGame.getPromotionInfoReq);
  await game.tap("第1组");
  // Choosing a group must not send another question for the bracket.
  expect(game.sent(championGame.getPromotionInfoReq)).toBe(asked);
  await game.tap("Quarterfinals");
  await game.reads("GeneralDesc", "晋级赛256进64");
  await game.gone("第2组");

  await game.tap("BtnClose");
  await game.tap("BtnSetUp");
  await game.sees("只有休整阶段才能进行阵容刷新");
  await game.dismiss("ChampionLineUpPopup");
  await game.tap("BtnMySchedule");
  await game.reads("DaList/Rows/2/Side1/Name", rival);
  await game.tap("DaList/Rows/2/BtnDetails");
  await game.sees(`ChampionGameReplayPopup/DaList/0/Side${hasWon ? 2 : 1}/StateDesc`);
  await game.tap("ChampionGameReplayPopup/DaList/0/BtnReplay");
  await game.fight();
  await game.gone("ChampionGameMainSchPopup");
  await game.tap("BtnChallenge");
});

// The earlier tests covered the first pass of the promotion stage. Left are its second pass and
// two of the championship stage, 5 + 7 + 7 = 19 phases, hence the longer time limit.
test("the remaining phases lead to a champion, who heads the ranking, and to the player's result", async () => {
  const sides = [1, 2];
  for (const [stage, rounds] of [
    ["晋级赛", 2],
    ["冠军赛", 3],
    ["冠军赛", 3],
  ] as const) {
    // A rest opens each pass, then every round adds a guess and a battle: 2 rounds make 5 phases,
    // 3 make 7.
    for (const phase of ["修整阶段", ...Array(rounds).fill(["竞猜阶段", "对战阶段"]).flat()]) {
      await nextPhase();
      await game.reads("Heading", new RegExp(`^${stage} ${phase}`));
      // Takes a side only in guess phases: 2 in the first, 1 in the second. After that the list is
      // empty and later phases are merely passed.
      const side = phase === "竞猜阶段" && sides.pop();
      if (!side) continue;
      await game.tap(`PlaceLab${side}`);
      await game.type("ChangeNumPopup/Num", "1");
      await game.tap("ChangeNumPopup/Buy");
      // The server tells which side has the bet.
      await nextPhase(0);
      await game.reads(`PlaceLab${side}`, "已下注");
    }
  }
  await game.tap("BtnItem2");
  await game.tap("Quarterfinals");
  // Slot 14, the fifteenth and last, belongs to the winner of match 7.
  await game.reads("Slot8_1/Rank", "第1名");
  const champion = await game.read("Slot8_1/Name");

  // The result waits for the end of a battle.
  await game.tap("BtnItem0");
  await game.tap("BtnAgainst");
  await game.tap("DaList/0/BtnReplay");
  // The battle must be on screen before the championship ends, or the result could open at once
  // and the check below would prove nothing.
  await game.screen("Battle");
  await skip();
  await game.pass(1500);
  expect(game.shows("ChampionGameRewPopup")).toBe(false);
  await game.fight();
  const rank = await game.read("ChampionGameRewPopup/PmNum");
  await game.dismiss("ChampionGameRewPopup");
  await nextPhase(0);
  await game.reads("IsDesc", "本届冠军赛已结束");
  await game.tap("BtnClose");
  await game.reads("MainRank", `历史最高排名：第${rank}名`);
  await game.tap("BtnRank");
  await game.reads("RankList/Rows/0/Name", champion);
}, 120_000);

// Starts in the ranking that the test before has left open.
test("a ranked player is liked once", async () => {
  const likes = Number(await game.read("RankList/Rows/0/Likes"));
  await game.tap("RankList/Rows/0/BtnLike");
  await game.dismiss("RewardPopup");
  await game.reads("RankList/Rows/0/Likes", String(likes + 1));
  await game.tap("RankList/Rows/0/BtnLike");
  await game.sees("已经点赞过了");
  await game.tap("奖励一栏");
  await game.reads("RewList/Rows/0/Band", "冠军");
  await game.dismiss("ChampionGameRankPopup");
});

test("a battle is looked up by its key", async () => {
  const team = floorEnemies(3);
  // The fight is recorded on the server without being shown, so its key is all the view has to
  // find it by.
  const { battleKey } = await game.player.area<typeof battle>("battle").recordFight(BattleType.Arena, [team, team], 1);
  await game.open("CheckBattleView");
  await game.type("CheckBattleView/Record", battleKey);
  await game.tap("BtnCheck");
  await game.fight();
  await game.gone("CheckBattleView");
});
