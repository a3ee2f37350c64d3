import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { jumpToGoal } from "@com/modules/controls/progress/goalJumps.ts";
import { arena } from "@com/server/operations/index.ts";
import type { ArenaValue } from "@generated/proto/com/modules/arena/data/vo.ts";
import type * as ladder from "@practice/areas/arena.ts";
import type * as battle from "@practice/areas/battle.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";

// A day in the arena: one step builds on the other.

const { userValue } = DataManager;
const server = () => game.player.area<typeof ladder>("arena");
const rig = (outcome: "win" | "loss") => game.player.area<typeof battle>("battle").rig({ outcome });
const entry = (rank: number) => ["ArenaList", { row: (it: ArenaValue) => it.rank === rank }] as const;
const hasRank = (rank: number) => game.reads("MyRank", `我的排名：${rank}`);
let rank = 0;

beforeAll(async () => {
  await game.enter({ veteran: true });
  await game.tap("征战");
  await game.tap("TabList/Tab3");
  rank = await server().rankOf();
});

test("a win takes the loser's place, a loss changes nothing, and each costs an attempt", async () => {
  await hasRank(rank);
  await rig("win");
  await game.tap([...entry(rank - 2), "ChallengeButton"], { times: 2 });
  await game.fight();
  rank -= 2;
  await hasRank(rank);
  await game.reads("RemainingNumber", "2");

  await rig("loss");
  await game.tap([...entry(rank - 1), "ChallengeButton"]);
  await game.fight();
  await game.reads("RemainingNumber", "1");
  await hasRank(rank);
});

test("a replay is no fight", async () => {
  const asked = game.sent(arena.arena);
  await game.tap("Record");
  await game.reads("RecordList/Rows/0/Result", /挑战失败.*积分：\+0/);
  await game.reads("RecordList/Rows/1/Result", /挑战胜利.*积分：\+40/);
  await game.tap("RecordList/Rows/1/SeeReport");
  await game.fight();
  await game.reads("RemainingNumber", "1");
  expect(game.sent(arena.arena)).toBe(asked);
});

test("a challenge or a sweep on a ladder that has changed costs nothing and fetches the new one", async () => {
  game.allowRefusal(arena.challenge, arena.arenaAllChallenge);
  await server().moveTo(13);
  // The second tap meets the new ladder, and must not challenge whoever stands there now.
  const asked = game.sent(arena.challenge);
  await game.tapTwice([...entry(rank - 1), "ChallengeButton"], 50);
  expect(game.sent(arena.challenge)).toBe(asked + 1);
  await game.sees("排名已发生变化，请重新选择对手");
  await hasRank(13);
  await game.sees([...entry(10), "Prohibited"]);
  await game.sees([...entry(11), "ChallengeButton"]);

  await server().moveTo(12);
  await game.tap([...entry(14), "AllChallengeButton"]);
  await game.tap("ArenaAllChallengePopup/Confirm");
  await hasRank(12);
  await game.sees([...entry(10), "ChallengeButton"]);
  await game.reads("RemainingNumber", "1");
});

test("a sweep uses the chosen number of free attempts and then of bought tickets; then nothing is left, and the red dot is out", async () => {
  const held = await game.player.countOf(6, 19001);
  if (held > 0) await game.player.take(`6,19001,${held}`);
  const { gold } = userValue;
  await game.tap("AddNumTimes");
  await game.tap("BuyAttemptsPopup/Max");
  await game.reads("BuyAttemptsPopup/Num", "10");
  await game.tap("BuyAttemptsPopup/Buy");
  await game.dismiss("RewardPopup");
  expect([gold - userValue.gold, DataManager.getDirectByIdNum(19001)]).toEqual([200, 10]);

  await game.tap([...entry(13), "AllChallengeButton"]);
  await game.tap("ArenaAllChallengePopup/Max");
  await game.reads("ArenaAllChallengePopup/Num", "11");
  await game.tap("ArenaAllChallengePopup/Cut");
  await game.tap("ArenaAllChallengePopup/Confirm");
  await game.dismiss("RewardPopup");
  await game.reads("Remaining", "剩余挑战券：");
  await game.reads("RemainingNumber", "1");
  await game.tap([...entry(13), "AllChallengeButton"]);
  await game.tap("ArenaAllChallengePopup/Confirm");
  await game.dismiss("RewardPopup");
  await game.reads("RemainingNumber", "0");
  expect(userValue.ext_icon[RedSlot.Arena]).toBe(0);

  const challenges = game.sent(arena.challenge);
  await game.tap([...entry(11), "ChallengeButton"]);
  await game.sees("挑战次数不足，请购买挑战券");
  expect(game.sent(arena.challenge)).toBe(challenges);
});

test("the reward tables open at the daily one, and an officer's goal leads to the arena's tab", async () => {
  await game.tap("RankReward");
  await game.reads("CurrentFrame/CurrentRank", "12");
  await game.tap("SeasonReward");
  await game.gone("CurrentFrame");
  await game.dismiss("ArenaRewardPopup");
  await game.tap("HubView/BtnBack");

  jumpToGoal(DataManager.getRows("JsonTargetTask").find((it) => it.jump_name === "Arena")!);
  await game.screen("Arena");
});

test("the next day brings the rank's reward by mail, and new attempts", async () => {
  await game.later({ days: 1 });
  await game.until(() => userValue.ext_icon[RedSlot.Mail] === 1, "for the mail");
  await game.cut();
  await game.reads("RemainingNumber", "3");
  expect(userValue.ext_icon[RedSlot.Arena]).toBe(1);
});

test("once the last free fight is over, no button calls the next one free, even before the ladder has come", async () => {
  await game.player.give("6,19001,2");
  await rig("loss");
  const button = [...entry(11), "ChallengeButton"] as const;
  for (let left = 3; left > 0; left--) {
    await game.reads(button, "免费挑战");
    await game.tap(button);
    await game.fight(null);
    if (left === 1) await game.disturb({ kind: "delay", on: "17-1", ms: 2000 });
    await game.tapMeanwhile("BattleResult/Confirm", 600);
    await game.gone("BattleResult");
  }
  expect(game.texts(button)).toEqual(["挑战"]);
});

test("a screen that was left open notices the next season", async () => {
  const { model } = await game.screen("Arena");
  await game.later({ seconds: model.arenaInfo.nextTime + 1 });
  await game.reads("SettlementTime", "赛季结算中");
  await game.later({ minutes: 3 });
  await game.reads("SettlementTime", /\d/);
});
