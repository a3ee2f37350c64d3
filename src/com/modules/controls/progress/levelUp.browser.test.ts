/*
 * Plays level-ups, the gifts tied to them and the login letter through the real interface. All
 * tests share the one game entered at the start, so each begins with what the earlier ones left:
 * the player's level goes from 2 to 3 to 50. Reordering them, or running one alone, changes its
 * starting state.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { core } from "@com/server/operations/core.ts";
import type * as battle from "@practice/areas/battle.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";

const user = () => DataManager.userValue;

beforeAll(async () => {
  await game.enter();
  game.showsLevelUps = true;
});

test("a new player's first level waits for the battle's result, and brings the gift", async () => {
  await game.player.area<typeof battle>("battle").rig({ outcome: "win" });
  await game.tap("BtnNewEvent");
  await game.screen("Battle");
  // The victory brings no further level.
  await game.player.change({ level: 2, exp: 0, maxExp: 10_000_000 });
  await game.fight(null);
  // The fight is over but its result is still on screen, so the level-up must hold back until
  // Confirm is tapped.
  expect(game.shows("UpgradeMainPopup")).toBe(false);
  await game.tap("BattleResult/Confirm");
  expect(await game.levelUp()).toContain("1级");
  await game.pass(1000);
  await game.tap("CreateGiftPopup/Receive");
  await game.dismiss("RewardPopup");
  await game.gone("CreateGiftPopup");
  await game.tap("GuidePopup/CloseRed");
  expect(user().step_point).toBe(0);
});

test("a gift whose answer was lost doesn't take the place of the next level's guide", async () => {
  // Only the client's own flag is set here. The first test has already received this gift, so the
  // request may be refused, which the next line permits.
  user().ext_First[FirstFlag.CreationGift] = 1;
  game.allowRefusal(core.doCreatGift);
  await game.open("CreateGiftPopup");
  await game.tap("CreateGiftPopup/Receive");
  await game.tap("CreateGiftPopup/BtnClose");
  await game.player.change({ level: 3, exp: 0 });
  await game.levelUp();
  await game.tap("GuidePopup/CloseRed");
});

test("the gift that a level offers is bought there, and its button leaves the lineup", async () => {
  await game.player.change({ level: 50, exp: 0 });
  await game.levelUp();
  await game.reads("UpgradeLimitedTimeGiftPopup/Tips", /50级/);
  // Read anew on each call, since the loop below depends on how many offers are left after each
  // purchase.
  const open = () => GlobalModel.instance.upgradeGiftInfoResponse!.values.length;
  await game.tap("UpgradeLimitedTimeGiftPopup/Buy");
  await game.dismiss("RewardPopup");
  await game.gone("UpgradeLimitedTimeGiftPopup");
  await game.tap("阵容");
  // The first offer was bought in the popup that the level brought; the rest are reached through
  // the lineup's button, which must vanish with the last one.
  while (open() > 0) {
    await game.tap("BtnUpgradeGift");
    await game.tap("UpgradeLimitedTimeGiftPopup/Buy");
    await game.dismiss("RewardPopup");
  }
  await game.gone("BtnUpgradeGift");
});

test("the lineup's button follows a gift that was paid while the connection broke", async () => {
  await game.tap("BtnIncreasingGift");
  // Arranged before the tap, so that the break hits this very purchase.
  await game.disturb({ kind: "cut", on: "57-1" });
  await game.tap("IncreasingGiftPopup/Buy");
  await game.reads("IncreasingGiftName", "6元礼包");
});

test("the letter about login gifts follows the server's day", async () => {
  await game.open("GiveGiftPopup");
  await game.reads("GiveGiftPopup/Tips1", text("common_givegiftone2"));
  await game.later({ days: 1 });
  await game.cut();
  // Wait for the new day to arrive after the cut before reopening the letter, or it could still
  // show the first day's text.
  await game.until(() => user().start_day === 2);
  await game.open("GiveGiftPopup");
  await game.reads("GiveGiftPopup/Tips1", text("common_givegifttwo2"));
});
