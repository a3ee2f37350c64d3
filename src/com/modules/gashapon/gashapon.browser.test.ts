/*
 * Plays the summon screen through in one running game, which is entered once before the first
 * test. The tests build on each other in order: gold, tickets, heroes and the countdown carry
 * over, so a draw that is added, dropped or moved changes what later tests expect. Gold falls from
 * 3000 to 400 in the first ten-draw and stays there.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { gotoModule } from "@com/modules/controls/jumps.ts";
import { LoadBar1 } from "@com/modules/controls/loading/LoadBar1.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { gashapon } from "@com/server/operations/shops.ts";
import type * as summon from "@practice/areas/summon.ts";
import { game } from "@test/game.ts";
import { line } from "@test/line.ts";
import { areaOf, middleOf } from "@test/nodes.ts";
import { beforeAll, expect, test } from "vitest";

/**
 * The second is rare and gets an arrival with its name, while the first just turns over in its
 * place.
 */
const [ZHANG_FEI, GUAN_YU] = [10100, 10229];
const [ONE, TEN] = ["GashaponOneSuccessPopup", "GashaponTenSuccessPopup"];

const rig = (...ids: number[]) => game.player.area<typeof summon>("summon").rig(...ids);
const heroes = () => DataManager.Heros!.length;
const gold = () => DataManager.userValue.gold;
const redDot = () => DataManager.userValue.ext_icon[RedSlot.Summon];
const draws = () => game.sent(gashapon.getGashaponReward);

/**
 * Close takes no touch until CloseTips shows, so an earlier tap would be lost and the popup would
 * stay.
 */
async function closeResult(popup: string): Promise<void> {
  await game.sees(`${popup}/CloseTips`);
  await game.tapAt({ x: 20, y: 180 });
  await game.gone(popup);
}

beforeAll(() => game.enter({ record: { level: 30, gold: 3000 } }));

test("a draw that may be free isn't sold before the server has told", async () => {
  // The late reply keeps isInformed false, which hides the single special draw while the ten-draw
  // already shows.
  await game.disturb({ kind: "delay", on: "11-3", ms: 600 });
  await game.tapMeanwhile("招募");
  await game.until(() => game.shows("HeroSpecialRecruitmentTen"));
  expect(game.shows("HeroSpecialRecruitmentOne")).toBe(false);
  await game.sees("HeroSpecialRecruitmentOne/免费");
  await game.closeAll();
});

test("the free draw costs nothing, and then counts down whatever else is drawn", async () => {
  const before = heroes();
  await game.tap("招募");
  await game.reads("HeroFreeTimes", "免费次数：1");
  expect(redDot()).toBe(1);
  await rig(GUAN_YU);
  await game.tap("HeroSpecialRecruitmentOne");
  await game.reads(`${ONE}/Arrival/Name`, "关羽");
  // Whoever keeps tapping the hero closes the result, and opens nothing over it.
  while (game.shows(ONE)) {
    await game.tapAt({ x: 320, y: 540 });
    await game.pass(400);
    expect(game.shows("WayIntroductionPopup")).toBe(false);
  }
  expect([heroes() - before, gold()]).toEqual([1, 3000]);

  // After two of eight hours, just under six are left. The friendship draw has isGold 0, so its
  // reply must leave the special pool's countdown alone.
  await game.later({ hours: 2 });
  await game.player.give("9,99940,10");
  await game.tap("HeroFriendRecruitmentOne");
  expect(game.shows(`${ONE}/Bonus`)).toBe(false);
  await closeResult(ONE);
  await game.reads("HeroFreeTimes", /^05:59:\d\d后免费/);
});

test("a ten-draw for gold shows its rare hero last, and can't be closed before", async () => {
  const before = heroes();
  await rig(GUAN_YU, ...new Array<number>(9).fill(ZHANG_FEI));
  await game.tap("HeroSpecialRecruitmentTen", { times: 2 });
  await game.tapAt({ x: 20, y: 180 });
  await game.reads(`${TEN}/Content9`, /张飞/);
  // Content9 turns over about 2360 ms in (8 × 250 + 10 + 350), and the first rare card is taken up
  // at 2850 (10 × 250 + 350). In between, Content1 has long been dealt but still lies face down.
  expect(game.texts(TEN).join()).not.toContain("关羽");
  await game.reads(`${TEN}/Arrival/Name`, "关羽");
  await game.tap("点击继续");
  await game.reads(`${TEN}/Content1`, /关羽/);
  await game.reads(`${TEN}/Bonus`, /x10000/);
  await closeResult(TEN);
  expect([heroes() - before, gold()]).toEqual([10, 400]);
});

test("the first ten for tickets take five, and a general ten-draw takes what there is", async () => {
  await game.player.give("6,12130,12|6,12082,3");
  await game.reads("HeroSpecialRecruitmentTen", /12\/5/);
  await game.sees("HeroSpecialRecruitmentTen/Red");
  await game.tap("HeroSpecialRecruitmentTen");
  await closeResult(TEN);
  // Of 12 tickets 5 are gone, and the reduction is used up. The remaining 7 don't pay for ten, so
  // the price turns to gold and the mark goes out.
  await game.reads("HeroSpecialRecruitmentTen", /2600/);
  await game.gone("HeroSpecialRecruitmentTen/Red");
  expect([DataManager.getDirectByIdNum(12130), game.shows("FirstTen")]).toEqual([7, false]);

  await game.tap("HeroGeneralRecruitmentTen");
  await game.sees(`${TEN}/Content3`);
  expect(game.shows(`${TEN}/Content4`)).toBe(false);
  await closeResult(TEN);
});

test("what is lacking is told before anything is sent", async () => {
  const sent = draws();
  for (const [button, alert] of [
    ["HeroSpecialRecruitmentTen", "MoneyAlert"],
    ["HeroGeneralRecruitmentTen", "DropForwardAlert"],
    ["HeroFriendRecruitmentOne", "DropForwardAlert"],
  ] as const) {
    // 400 gold is short of 2600, and earlier draws have used up what the other two take.
    await game.tap(button);
    await game.dismiss(alert);
  }
  const capacity = DataManager.HeroMaxNum;
  // With the maximum at the present count, no space is left. The draw could be paid, so it is the
  // bag that stops it.
  DataManager.HeroMaxNum = heroes();
  await game.tap("HeroSpecialRecruitmentOne");
  await game.sees("武将数量已达上限，请先整理");
  DataManager.HeroMaxNum = capacity;
  expect(draws()).toBe(sent);
});

test("a jump opens the equipment, whose preview lists the best first", async () => {
  // The jump is read when the screen is displayed, so it has to be closed first.
  await game.tap("GashaponModule/Close");
  gotoModule("Gashapon", 1);
  await game.tap("SpecialPreview");
  await game.reads("RewardList/0", /青龙偃月刀.*%|%.*青龙偃月刀/);
  await game.tap("Confirm");
  // With these seven tickets gone, gold that stays at 400 shows that the draw was free, and
  // afterwards nothing lights the dot.
  await game.player.take("6,12130,7");
  // A second tap doesn't close the result unseen.
  await game.keepTapping("SpecialRecruitmentOne", 600, 2);
  await closeResult(ONE);
  expect([GlobalModel.instance.getModule(), gold(), redDot()]).toEqual(["", 400, 0]);
});

test("the draw is free again when its countdown ends", async () => {
  await game.tap("HeroTab");
  await game.reads("HeroSpecialRecruitmentOne", /280/);
  // Together with the two hours passed earlier, this completes the eight.
  await game.later({ hours: 6 });
  await game.reads("HeroSpecialRecruitmentOne", /免费/);
  await game.sees("HeroSpecialRecruitmentOne/Red");
  await game.until(() => redDot() === 1, "for the red dot");
  // Whoever goes on tapping closes the result, and doesn't pay for another.
  await rig(ZHANG_FEI);
  await game.keepTapping("HeroSpecialRecruitmentOne", 600, 12);
  expect([game.shows(ONE), gold()]).toEqual([false, 400]);
});

test("whoever has seen a result closes it and draws again in the same place", async () => {
  await game.player.give("6,12082,12");
  await rig(ZHANG_FEI, ZHANG_FEI);
  const sent = draws();
  const place = middleOf(areaOf(await game.sees("HeroGeneralRecruitmentOne")));
  await game.tapAt(place);
  await game.sees(`${ONE}/CloseTips`);
  // The first tap closes the seen result and the second draws again. Of 12 tickets 10 remain, just
  // enough for the marked ten-draw of the next test.
  await game.keepTappingAt(place, 700, 2);
  expect(draws()).toBe(sent + 2);
  await closeResult(ONE);
});

test("a full bag and the last ticket put out the red dot, also when the change comes after the reply", async () => {
  expect(redDot()).toBe(1);
  const { HeroMaxNum, EquipMaxNum } = DataManager;
  // No pool has room now, so isMarked fails for each of them although the tickets are still there.
  Object.assign(DataManager, { HeroMaxNum: heroes(), EquipMaxNum: 0 });
  await game.until(() => redDot() === 0);
  Object.assign(DataManager, { HeroMaxNum, EquipMaxNum });
  await game.sees("HeroGeneralRecruitmentTen/Red");
  await game.tap("HeroGeneralRecruitmentTen");
  await closeResult(TEN);
  await game.until(() => redDot() === 0, "for the red dot to go out");
  expect(await game.wrongDots()).toEqual([]);
});

test.each(["cut", "lose"] as const)("a lost answer (%s) leaves no overlay, and the hero is there", async (kind) => {
  const before = heroes();
  await game.player.give("6,12082,1");
  // The ticket lights the red dot, whose push the cut must not hit.
  await game.later({ seconds: 1 });
  // A cut at the push loses the hero as well as the reply. Nothing else may come before it.
  line.slowsRequests = false;
  await game.disturb(kind === "cut" ? { kind } : { kind, on: "11-4" });
  await game.tap("HeroGeneralRecruitmentOne");
  // The overlay may be gone before the connection is back and the hero counted, so all three are
  // awaited together.
  await game.until(() => !LoadBar1.instance.onStage && heroes() === before + 1 && connectionState.now === "playing");
  await game.tap("HeroTab");
});
