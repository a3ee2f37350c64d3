/*
 * Plays the halo window through the running game, from the jump to the top through draws and
 * failures to the shop. The tests share one player and one count of sent requests, so they depend
 * on their order: halos, spent gold and the open window carry over from one to the next.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { core, halo } from "@com/server/operations/index.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";

const owned = () => DataManager.HaloTeams?.length ?? 0;

/**
 * Returns only once the popup is gone, so that the next tap meets the halo window again.
 */
async function draw(button: string): Promise<void> {
  await game.tap(button);
  await game.sees("RewardPopup");
  await game.pass(3000);
  await game.dismiss("RewardPopup");
  await game.gone("RewardPopup");
}

beforeAll(() => game.enter({ record: { level: 40, gold: 1000 }, goods: "9,99901,5000000" }));

test("the ladder jumps to its top once, and draws bring halos", async () => {
  const before = owned();
  await game.open("Formation");
  GlobalModel.instance.modelNameAndIndex("Halo,0,0|Formation,7,0");
  await game.tap("BtnHalo");
  await game.reads("Price2", /5000/);
  // Displaying the window finishes the stored jump, which leaves Formation in front as the way
  // back.
  expect(GlobalModel.instance.getModule()).toBe("Formation,7,0|,0,0");
  // Whoever lacks the gold and goes on tapping buys nothing of what opens under the finger.
  await game.player.change({ gold: 200 });
  // The jump costs 300, as the later fall from 1000 to 700 shows, so 200 gold is too little.
  await game.keepTapping("DirectAccess", 600, 6);
  expect([(await game.player.record()).gold, game.sent(core.doRecharge)]).toEqual([200, 0]);
  await game.dismiss("RechargePopup");
  await game.player.change({ gold: 1000 });
  await game.tap("DirectAccess");
  await game.until(() => DataManager.userValue.gold === 700);
  // The star is now the highest, so this tap only shows a label and the count stays at one.
  await game.tap("DirectAccess");
  expect(game.sent(halo.getHaloStartTop)).toBe(1);
  await draw("BlessingOne");
  await draw("BlessingThirty");
  // One draw and a series of thirty: 1 + 30 = 31.
  expect(owned() - before).toBe(31);
});

test("a refused or lost draw ends its overlay, and the next one is sent", async () => {
  for (const kind of ["refuse", "lose"] as const) {
    await game.disturb({ kind, on: "24-3" });
    await game.tap("BlessingOne");
    await game.gone("LoadBar1");
    // A draw that went through unseen has changed the price.
    await game.settle(2000);
  }
  await draw("BlessingOne");
  expect(await game.differences()).toEqual([]);
});

test("a series needs room for all its halos; closing forgets the way back", async () => {
  await game.player.give("12,8901,50");
  await game.tap("BlessingThirty");
  await game.sees("命格背包空间不足");
  // Two draws in the first test and three in the second; the blocked series adds none.
  expect(game.sent(halo.getHaloStart)).toBe(5);
  await game.tap("HaloModule/BtnClose");
  await game.gone("HaloModule");
  expect(GlobalModel.instance.getModule()).toBe("");
});

test("the first draw of the tutorial is free, also after a refusal; the shop opens on the halos", async () => {
  const { extFirst } = await game.player.record();
  // Without silver, only a free draw can pass the price check.
  await game.player.change({ silver: "0", extFirst: extFirst.with(FirstFlag.Halo, 1) });
  DataManager.userValue.ext_First[FirstFlag.Halo] = 1;
  DataManager.userValue.step_point = TutorialStep.HaloOpenDraw;
  await game.tap("BtnHalo");
  await game.reads("Price2", "0");
  await game.disturb({ kind: "refuse", on: "24-3" });
  // A refusal arrives with a result, so the model keeps the first-draw flag and the next draw is
  // still free.
  await game.tap("BlessingOne");
  await draw("BlessingOne");
  DataManager.userValue.step_point = 0;
  // The successful draw used up the flag, so the price is due again and the empty purse opens the
  // alert.
  await game.tap("BlessingOne");
  await game.dismiss("DropForwardAlert");

  await game.tap("HaloModule/Shop");
  await game.screen("Shop");
  await game.gone("HaloModule");
});
