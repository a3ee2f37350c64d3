import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import type { Node } from "@engine";
import { practice } from "@practice/controls.ts";
import { enterGame } from "@test/testGame.ts";
import { beforeAll, expect, test, vi } from "vitest";
import type { HangupThreeView } from "./HangupThreeView.ts";
import type { HangupThreeClearRednder } from "./popups/HangupThreeClearRednder.ts";
import type { HangupThreeOfflinePopup } from "./popups/HangupThreeOfflinePopup.ts";
import type { HangupThreeRewPopup } from "./popups/HangupThreeRewPopup.ts";

// A visit to the home screen as players make it, with the practice server behind it: one step builds on the other.

// Several fights take a while on a busy machine.
vi.setConfig({ testTimeout: 120_000 });

const { userValue } = DataManager;
let home: HangupThreeView;

const until = (condition: () => unknown) =>
  vi.waitFor(() => expect(condition()).toBeTruthy(), { timeout: 40_000, interval: 20 });
const press = (button: Node) => button.dispatchEvent("click", null as never);
const popup = <T extends Node>(name: string): T | undefined =>
  LayerManager.top?.children.find((it) => it.constructor.name === name) as T | undefined;

/** The player reads what there was to win, and closes it. */
async function takeRewards(): Promise<void> {
  await until(() => RewardPopup.instance());
  RewardPopup.Hide();
}

beforeAll(async () => {
  // At this level everything here is open.
  await enterGame("", { level: 30 });
  await until(() => ModuleManager.getViewByName("HangupThree")?.onStage);
  home = ModuleManager.getViewByName("HangupThree")!;
  await until(() => home.model.curFloorValue && userValue.level === 30);
}, 70_000);

test("the first goal is fought for, and its reward claimed", async () => {
  await until(() => home.guide.goal.kind === "guide");
  expect(home.GuideDesc.text).toBe("击退黄巾贼(0/1)");
  press(home.BtnNewEvent);
  await takeRewards();
  await until(() => home.guide.goal.kind === "guideReward");
  const { silver } = userValue;
  press(home.BtnGuideText);
  await until(() => userValue.silver > silver);
  await until(() => home.GuideDesc.text !== "击退黄巾贼(1/1)");
});

test("a boss falls, and gives the reward for passed floors once", async () => {
  for (let floor = 661001; floor <= 661005; floor++) {
    await until(() => home.model.curFloorValue?.floor === floor && home.challenge._timeClick);
    press(home.BtnNewEvent);
    await takeRewards();
  }
  await until(() => home.model.curFloorValue?.ispass === 1);
  press(home.BtnSetStar);
  await until(() => home.cards.clearRewPopup?.ClearList.array.length);
  const row = () => home.cards.clearRewPopup!.ClearList.getCell(0) as HangupThreeClearRednder;
  expect(row().getState).toBe(1);
  const claim = vi.spyOn(home.model, "doHangupFloorGift");
  press(row().BtnBuy);
  await takeRewards();
  await until(() => home.model.curFloorValue?.floor === 661006);
  // The next boss stands first now.
  expect(row().getState).toBe(0);
  expect(claim).toHaveBeenCalledOnce();
  home.cards.closeRewPopup();
});

test("stars bring a reward", async () => {
  await until(() => home.challenge._timeClick);
  press(home.BtnNewEvent);
  await takeRewards();
  await until(() => home.StarRed.visible);
  press(home.BtnCollectStar);
  press(home.cards.collectStarView!.BtnNormal);
  await takeRewards();
  await until(() => home.model.curFloorValue?.starCollect === 20);
  expect(home.StarRed.visible).toBe(false);
  home.cards.collectStarView!.dispatchEvent("Close");
});

test("ten minutes fill the box, which is empty once it was looked into", async () => {
  const { silver } = userValue;
  await practice.wait(600);
  await until(() => home.model.hasEarned && userValue.silver > silver);
  press(home.BtnBuy);
  await until(() => popup("HangupThreeRewPopup"));
  const box = popup<HangupThreeRewPopup>("HangupThreeRewPopup")!;
  expect(box.RewardList.array.length).toBe(3);
  press(box.BtnSet);
  expect(home.GoldBaImg.visible).toBe(false);
});

test("a sweep brings hours of income at once", async () => {
  const { cnum } = home.model.curFloorValue!;
  press(home.BtnFast);
  press(home.cards.fastView!.BtnMopup);
  await until(() => home.model.curFloorValue!.cnum === cnum - 1);
  await takeRewards();
  home.cards.fastView!.dispatchEvent("Close");
});

test("who was away for an hour is paid for it once", async () => {
  const back = new Promise<void>((done) => GlobalModel.instance.subscribe("EnterGameRequestCompleteEvent", done));
  await practice.cut();
  await practice.wait(3600);
  await back;
  const parent = home.parent!;
  const visit = () => {
    home.removeSelf();
    parent.addChild(home);
  };
  visit();
  await until(() => popup("HangupThreeOfflinePopup"));
  const offer = popup<HangupThreeOfflinePopup>("HangupThreeOfflinePopup")!;
  expect(offer.Time.text).toBe("01小时00分钟");
  const { silver } = userValue;
  press(offer.Btn_mf);
  await takeRewards();
  await until(() => userValue.silver > silver && !popup("HangupThreeOfflinePopup"));
  visit();
  expect(userValue.gj).toBeNull();
});
