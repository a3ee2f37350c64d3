/*
 * Plays one visit to the world boss through the running game, with taps and skipped time, and
 * checks the texts on the screen, the requests sent and the player's data. Attack count, gold and
 * the boss's state carry over, so the tests need their order.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { boss } from "@com/server/operations/index.ts";
import type * as battle from "@practice/areas/battle.ts";
import type * as lair from "@practice/areas/worldBoss.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";

// One visit of the boss: one step builds on the other.

const { userValue } = DataManager;
/**
 * `BossHp` reads like "950/1000"; parsing stops at the slash and gives 950. "???/???" gives NaN,
 * which is never less than a number.
 */
const health = async () => Number.parseInt(await game.read("BossHp"), 10);

async function attack(): Promise<void> {
  await game.tap("BtnAttack", { times: 2 });
  await game.fight();
}

beforeAll(async () => {
  await game.enter({ veteran: true });
  await game.tap("玩法");
  await game.tap("TabList/Tab10");
});

test("the boss takes the hub's place, and others wear him down", async () => {
  await game.reads("BossName", "BOSS吕布Lv.70");
  expect([game.shows("HubView"), userValue.ext_icon[RedSlot.WorldBoss]]).toEqual([false, 0]);
  const before = await health();
  await game.later({ seconds: 20 });
  await game.until(async () => (await health()) < before);
});

test("inspirations add up, each after the cool-down of the one before", async () => {
  game.allowRefusal(boss.bossInspireProc);
  await game.tap("BtnNormalIns");
  await game.reads("HurtAdd", "5%");
  await game.tap("BtnHighIns");
  await game.sees("鼓舞冷却中");
  await game.later({ seconds: 10 });
  await game.tap("BtnHighIns");
  // 5% from the normal one and 20% from the high one: the tap refused during the cool-down has
  // added nothing.
  await game.reads("HurtAdd", "25%");
});

test("an attack is ranked, and the next waits for the revival", async () => {
  game.allowRefusal(boss.bossFight);
  await attack();
  await game.reads("AttackNum", "1");
  // The place comes with a separate ranking request after the boss's data, so this waits for
  // digits before the text is read.
  await game.reads("HurtRank", /^\d+$/);
  const rank = await game.read("HurtRank");
  await game.tap("BtnRank");
  await game.sees(["RankList", "Own", userValue.nickname!]);
  // Rows count from 0 and ranks from 1: rank 3 is row 2.
  await game.sees(["RankList", "Rows", Number(rank) - 1, userValue.nickname!]);
  await game.tap("BossRankPopup/BtnClose");

  await game.tap("BtnAttack");
  await game.sees("请等待复活");
  const { gold } = userValue;
  await game.tap("BtnRelife");
  await game.gone("BtnRelife");
  expect(userValue.gold).toBe(gold - 10);
});

test("after a fight that broke off, the screen shows what the server has counted", async () => {
  // Some servers push the result more than once.
  await game.disturb({ kind: "lose", on: "1000-995", times: 9 });
  await game.tap("BtnAttack");
  await game.sees("BtnSkip");
  await game.answered();
  // Counted before the skip, so that a request sent on leaving the fight already counts as a new
  // one.
  const asked = game.sent(boss.getBossInfo);
  await game.tap("BtnSkip");
  await game.sees("战斗中断，未能取得结果。");
  await game.calm();
  await game.tap("BtnConfirm");
  await game.until(() => game.sent(boss.getBossInfo) > asked, "for the boss to be fetched again");
  await game.reads("AttackNum", "2");
  // Lets the wait for revival pass, since the next test attacks without paying to end it.
  await game.later({ minutes: 1 });
});

test("the killer is named until the next boss comes; the way back leads to the hub", async () => {
  await game.player.area<typeof battle>("battle").rig({ outcome: "win" });
  await game.player.area<typeof lair>("worldBoss").woundBoss(10_000_000);
  await attack();
  await game.reads("LastKillLbl", `上轮击杀：${userValue.nickname}-S2`);
  await game.reads("BossHp", "???/???");
  await game.later({ minutes: 30 });
  await game.reads("BossName", "BOSS董卓Lv.70");
  await game.reads("AttackNum", "0");
  await game.until(() => userValue.ext_icon[RedSlot.WorldBoss] === 0, "for his dot to go out");
  await game.tap("BossModule/Close");
  await game.screen("Play");
  expect(game.shows("BossModule")).toBe(false);
});

test("a visit that is over brings one prize by mail", async () => {
  await game.open("Mail");
  await game.sees("世界首领奖励");
  expect(game.texts("MailModule").filter((it) => it === "世界首领奖励")).toHaveLength(1);
});

test("his dot goes out with him when nobody has looked at him", async () => {
  const isLit = () => userValue.ext_icon[RedSlot.WorldBoss] === 1;
  // An open boss screen would fetch his data when he comes, and that reply puts the dot out.
  await game.closeAll();
  await game.later({ minutes: 30 });
  await game.until(isLit, "for him to come");
  await game.later({ minutes: 25 });
  await game.until(() => !isLit(), "for him to go");
});
