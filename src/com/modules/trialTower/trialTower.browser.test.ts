import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { trialTower } from "@com/server/operations/index.ts";
import type { TowerValue } from "@generated/proto/com/modules/trialTower/data/vo.ts";
import type * as battle from "@practice/areas/battle.ts";
import type * as tower from "@practice/areas/tower.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";

// A veteran, who has cleared twelve floors, spends a day in the tower.

const { userValue } = DataManager;
const rig = (outcome: "win" | "loss") => game.player.area<typeof battle>("battle").rig({ outcome });
const floor = (number: number) => ["TrialList", { row: (it: TowerValue) => it.floorId === number }] as const;
const hasCleared = (number: number) => game.reads("Progress", `试炼塔·已通关${number}层`);

async function confirm(button: string): Promise<void> {
  await game.tap(button);
  await game.tap("BtnConfirm");
  await game.gone("BtnConfirm");
}

beforeAll(async () => {
  await game.enter({ veteran: true });
  await game.tap("玩法");
});

test("a loss changes nothing; the result screen tries again, and leads on to the next floor", async () => {
  await hasCleared(12);
  await game.reads([...floor(12), "challenge"], "已挑战");
  await game.sees([...floor(14), "Lock"]);
  await rig("loss");
  await game.tap([...floor(13), "challenge"], { times: 2 });
  await rig("win");
  await game.fight("NextFloor");
  await game.fight("NextFloor");
  await game.fight();
  await hasCleared(14);
  expect(game.sent(trialTower.challenge)).toBe(3);

  await game.tap([...floor(15), "Details"]);
  await game.tap("TrialTowerChallengePopup/challenge");
  await game.fight();
  await game.reads("Best", "最高纪录：15层");
  expect(game.sent(trialTower.trialTower)).toBe(1);
});

test("milestones are claimed one by one or all at once, and only once", async () => {
  await game.tap("RewardPreview");
  await game.tap("PopupList/Rows/2/Button");
  await game.dismiss("RewardPopup");
  await game.sees("PopupList/Rows/2/Stamp");
  await game.tap("oneReceive");
  await game.dismiss("RewardPopup");
  await game.sees("PopupList/Rows/0/Stamp");
  await game.tap("oneReceive");
  await game.sees("无奖励领取");
  expect(game.sent(trialTower.reward)).toBe(2);
  await game.tap("TrialTowerPopup/Close");
  await game.gone("RewardRed");
});

test("after a reset a low floor is no record, and the sweep clears up to the best floor", async () => {
  await game.tap("OneKey");
  await game.sees("已到达可扫荡的最高层");
  expect(userValue.ext_icon[RedSlot.Tower]).toBe(1);
  await confirm("Reset");
  await hasCleared(0);
  expect(userValue.ext_icon[RedSlot.Tower]).toBe(0);
  await game.tap([...floor(1), "challenge"]);
  await game.fight();
  await hasCleared(1);
  await game.reads("Best", "最高纪录：15层");

  await confirm("OneKey");
  await game.dismiss("RewardPopup");
  await hasCleared(15);
  await game.reads([...floor(16), "challenge"], "挑战");
  expect(game.sent(trialTower.sweeping)).toBe(1);
});

test("a further reset costs gold", async () => {
  const { gold } = userValue;
  await game.tap("Reset");
  await game.reads("TxtLabel", /100元宝.*2\/2.*6可购买3次/s);
  await game.tap("BtnConfirm");
  await game.reads("ResetsLeft", "剩余重置次数：1");
  expect([gold - userValue.gold, userValue.ext_icon[RedSlot.Tower]]).toEqual([100, 1]);
  await confirm("Reset");
  await hasCleared(0);
  await game.tap("Reset");
  await game.tap("BtnConfirm");
  await game.reads("ResetsLeft", "剩余重置次数：1");
  await game.tap("Reset");
  await game.sees("已在第一层，无需重置");
  expect([userValue.ext_icon[RedSlot.Tower], ...(await game.wrongDots())]).toEqual([0]);
  await confirm("OneKey");
  await game.dismiss("RewardPopup");
});

test("a fight that broke off is no win", async () => {
  const asked = game.sent(trialTower.trialTower);
  await rig("loss");
  await game.disturb({ kind: "lose", on: "1000-995" });
  await game.tap([...floor(16), "challenge"]);
  await game.tap("BtnSkip");
  await game.sees("战斗中断，未能取得结果。");
  await game.tap("BtnConfirm");
  await game.until(() => game.sent(trialTower.trialTower) > asked, "for the tower to be fetched again");
  await hasCleared(15);
});

test("the top floor leads no further", async () => {
  await game.player.area<typeof tower>("tower").climbTo(299);
  const asked = game.sent(trialTower.trialTower);
  await game.cut();
  await game.until(() => game.sent(trialTower.trialTower) > asked, "for the tower to be fetched again");
  await rig("win");
  await game.tap([...floor(300), "challenge"]);
  await game.fight(null);
  expect(game.shows("NextFloor")).toBe(false);
  await game.tap("Confirm");
  await hasCleared(300);
});
