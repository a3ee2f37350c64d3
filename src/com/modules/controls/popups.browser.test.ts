import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { readRewards } from "@com/component/helper/rewardString.ts";
import { hooks } from "@com/config/hooks.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { EditTextPopup } from "@com/modules/controls/alerts/EditTextPopup.ts";
import { ClaimButton } from "@com/modules/controls/common/ClaimButton.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { CountPicker } from "@com/modules/controls/counts/CountPicker.ts";
import { NumAddBuyPopup } from "@com/modules/controls/counts/NumAddBuyPopup.ts";
import { NumAddCutPopup } from "@com/modules/controls/counts/NumAddCutPopup.ts";
import type { Price } from "@com/modules/controls/items/Price.ts";
import { CombatPower } from "@com/modules/controls/rewards/CombatPower.ts";
import { RewardDisplayPopup } from "@com/modules/controls/rewards/RewardDisplayPopup.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { Node, stage, ticker } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { game } from "@test/game.ts";
import { shown, startWidgets } from "@test/widgets.ts";
import { afterEach, beforeAll, describe, expect, it, vi } from "vitest";

beforeAll(startWidgets);
afterEach(async () => {
  CustomPopUpManager.removeAllPopup();
  await game.pass(1000);
  expect(LayerManager.modal!.numChildren).toBe(0);
});

it("asks for a text until it is short enough, and hands it over once", async () => {
  const onText = vi.fn();
  EditTextPopup.Show(onText);
  EditTextPopup.Show(() => expect.unreachable());
  await game.pass(400);
  const { UnionInput, BtnYes } = shown(EditTextPopup)!;
  for (const length of [0, 51, 50]) {
    UnionInput.text = "字".repeat(length);
    await game.tap(BtnYes, { times: 2 });
  }
  expect(onText.mock.calls).toEqual([["字".repeat(50)]]);
  // The notices of the refusals.
  await game.pass(2000);
});

describe("a count picker", () => {
  const open = async (max: number, price = 30) => {
    const onChoose = vi.fn();
    NumAddBuyPopup.Show({ title: "购买", itemId: 12061, max, price, currency: 1, onChoose });
    await game.pass(400);
    return { onChoose, picker: shown(CountPicker)! };
  };

  it("steps between one and the most there is", async () => {
    const { picker } = await open(25);
    const { Min, Cut, Num, Plus, Max } = picker.Stepper;
    const steps: [Node, string][] = [
      [Cut, "1"],
      [Max, "11"],
      [Max, "21"],
      [Max, "25"],
      [Plus, "25"],
      [Min, "15"],
      [Cut, "14"],
    ];
    for (const [button, count] of steps) {
      await game.tap(button);
      expect(Num.text).toBe(count);
    }
    const { icon, label } = picker.Totals.children[0] as Price;
    expect([icon.skin, label.text]).toEqual([expect.stringContaining("silver"), "420"]);
  });

  it("runs on while a button is held, and not a step further", async () => {
    const { picker } = await open(99);
    await game.hold("Plus", 1000);
    const count = picker.Stepper.value;
    expect(count).toBeGreaterThan(8);
    await game.pass(1000);
    expect(picker.Stepper.value).toBe(count);
  });

  it("takes a typed count, but none too large", async () => {
    const { picker } = await open(25);
    const { Num } = picker.Stepper;
    const type = (text: string) => {
      Num.text = text;
      Num.dispatchEvent("input");
      return [Num.text, picker.Stepper.value];
    };
    expect([type("12"), type("120"), type("")]).toEqual([
      ["12", 12],
      ["25", 25],
      ["", 1],
    ]);
    Num.dispatchEvent("blur");
    expect(Num.text).toBe("1");
  });

  it("answers once, however often its button is tapped, and never when it is closed", async () => {
    const { onChoose, picker } = await open(25);
    await game.tap(picker.Stepper.Plus);
    await game.tap(picker.Buy, { times: 2 });
    expect(onChoose.mock.calls).toEqual([[2, 60]]);
    const next = await open(25);
    await game.tapAt({ x: 320, y: 40 });
    expect(next.onChoose).not.toHaveBeenCalled();
  });

  it("starts anew when it is filled again, within the new limit", async () => {
    const { picker, onChoose } = await open(25);
    await game.tap(picker.Stepper.Max);
    const last = await open(0);
    expect([last.picker, picker.Stepper.value]).toEqual([picker, 0]);
    await game.tap(picker.Stepper.Plus);
    await game.tap(picker.Buy);
    expect([onChoose.mock.calls, last.onChoose.mock.calls]).toEqual([[], [[0, 0]]]);
  });

  it("names the VIP level that may buy more, and the highest when there is none", () => {
    const limits = [2, 2, 3];
    DataManager.addJson("JsonVip", { ...limits.map((tansuo_time, vip_level) => ({ vip_level, tansuo_time })) });
    const lines = [0, 2].map((vip) => {
      DataManager.userValue.vip = vip;
      NumAddBuyPopup.Show({ max: 1, isShow: true });
      return shown(CountPicker)!.JrNum.text;
    });
    expect(lines).toEqual(Array(2).fill("VIP2每日可购买3次\n今日还可以购买1次"));
  });

  it("goes to its ends where it says so", async () => {
    NumAddCutPopup.Show({ max: 7, costs: readRewards("9,99902,50|9,99901,2000") });
    await game.pass(400);
    const { Stepper } = shown(CountPicker)!;
    await game.tap(Stepper.Max);
    expect([Stepper.value, game.texts("Totals")]).toEqual([7, ["350", "14000"]]);
    await game.tap(Stepper.Min);
    expect(Stepper.value).toBe(1);
  });
});

describe("the reward popup", () => {
  const silver = ResourceHelper.itemStrToValue("9,99901,1|9,99901,2|9,99901,3") as ResourceValue[];
  const close = async () => {
    await game.pass(400);
    await game.tapAt({ x: 320, y: 40 });
  };

  it("adds up equal rewards, again and again the same", async () => {
    for (let i = 0; i < 2; i++) {
      RewardPopup.Show(silver);
      expect(shown(RewardPopup)?.RewardList.array).toMatchObject([{ num: 6 }]);
      await close();
    }
    RewardPopup.Show([], "", "", { onClose: () => expect.unreachable() });
    expect(shown(RewardPopup)).toBeUndefined();
  });

  it("shows one after the other, and tells everybody who waits", async () => {
    const told: string[] = [];
    RewardPopup.Show(silver, "一", "", { onClose: () => told.push("一") });
    RewardPopup.Show(silver, "二", "", {
      onClose: () => {
        told.push("二");
        RewardPopup.Show(silver, "三");
      },
    });
    const titles = [];
    for (let i = 0; i < 3; i++) {
      titles.push(shown(RewardPopup)?.RewardTitle.text);
      await close();
    }
    expect([titles, told]).toEqual([
      ["一", "二", "三"],
      ["一", "二"],
    ]);
  });

  it("makes room for a guide, and shows the rewards that waited once the guide is over", async () => {
    RewardPopup.Show(silver, "一");
    RewardPopup.Show(silver, "二");
    RewardPopup.Hide();
    // The guide's code has to be downloaded first.
    await game.pass(1500);
    const guide = vi.spyOn(hooks.tutorial, "isShown").mockReturnValue(true);
    // The guide's own rewards come at once, and bring no others along.
    RewardPopup.Show(silver, "三");
    expect(shown(RewardPopup)?.RewardTitle.text).toBe("三");
    await close();
    await game.pass(5000);
    expect(shown(RewardPopup)).toBeUndefined();
    guide.mockRestore();
    await game.reads("RewardTitle", "二");
  });

  it("is cleared away with all that wait, and works on afterwards", async () => {
    const onClose = vi.fn();
    RewardPopup.Show(silver, "一", "", { onClose });
    RewardPopup.Show(silver, "二", "", { onClose });
    CustomPopUpManager.removeAllPopup();
    await game.pass(400);
    expect(shown(RewardPopup)).toBeUndefined();
    expect(onClose).not.toHaveBeenCalled();
    RewardPopup.Show(silver, "三");
    expect(shown(RewardPopup)?.RewardTitle.text).toBe("三");
  });
});

it("offers a reward that is ready, and hears one answer", async () => {
  const onClose = vi.fn();
  const show = async (state: number) => {
    RewardDisplayPopup.Show({ rewards: "9,99901,100", state, notYet: "未达成", claimed: "已领取", onClose });
    await game.pass(400);
    return shown(RewardDisplayPopup)!;
  };
  const ready = await show(1);
  await game.tap(ready.Receive, { times: 2 });
  await game.pass(400);
  const claimed = await show(2);
  expect([claimed.Receive.visible, claimed.ReceiveText.text]).toEqual([false, "已领取"]);
  await game.tapAt({ x: 320, y: 40 });
  expect(onClose.mock.calls).toEqual([[true], [false]]);
});

it("gives a reward that is ready, shines until then, and leaves the button as it was", async () => {
  const claim = LayerManager.window!.addChild(new ClaimButton()).pos(100, 100);
  const told = vi.fn();
  claim.subscribe("click", told);
  const widths = [];
  for (const state of [ClaimState.NotYet, ClaimState.Ready, ClaimState.Claimed]) {
    claim.state = state;
    await game.pass(592);
    await game.tapAt({ x: 170, y: 126 });
    widths.push(Math.round(claim.Button.width));
  }
  expect([widths, told.mock.calls.length, claim.Stamp.visible]).toEqual([[140, 151, 140], 1, true]);
  claim.destroy();
});

it("rolls the change of power, settles on it, and goes", async () => {
  CombatPower.Show(500);
  CombatPower.Show(-1234);
  const banners = LayerManager.modal!.children.filter((it) => it instanceof CombatPower);
  const digits = () => (banners[0]!.Digital.children as unknown as { text: string }[]).map(({ text }) => text).join("");
  expect(banners).toHaveLength(1);
  await game.pass(16 * 20 + 40);
  expect(digits()).toBe("1234");
  await game.pass(1500);
  expect(shown(CombatPower)).toBeUndefined();
});

it("counts down in whole seconds, also while its view is away, and ends once", () => {
  const view = stage.addChild(new Node());
  const seen: (number | string)[] = [];
  new Countdown(
    view,
    (seconds) => seen.push(seconds),
    () => seen.push("end"),
  ).start(5);
  ticker.step(1000);
  view.removeSelf();
  ticker.step(1500);
  stage.addChild(view);
  for (let i = 0; i < 5; i++) ticker.step(1000);
  expect(seen).toEqual([5, 4, 3, 2, 1, 0, "end"]);
  view.destroy();
});
