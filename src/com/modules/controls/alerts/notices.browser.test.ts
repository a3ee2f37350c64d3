import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { DropForwardAlert } from "@com/modules/controls/sources/DropForwardAlert.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { View } from "@engine";
import { DirectValue } from "@generated/proto/com/data/vo/direct.ts";
import { game } from "@test/game.ts";
import { shown, startWidgets } from "@test/widgets.ts";
import { afterEach, beforeAll, describe, expect, it, test, vi } from "vitest";
import { type AlertOptions, CustomAlert } from "./CustomAlert.ts";
import { EditTextPopup } from "./EditTextPopup.ts";
import { LabelAlert } from "./LabelAlert.ts";
import { MoneyAlert } from "./MoneyAlert.ts";

beforeAll(startWidgets);
afterEach(async () => {
  CustomPopUpManager.removeAllPopup();
  await game.pass(1000);
});

describe("a message box", () => {
  const ask = async (options: AlertOptions = {}) => {
    const onClose = vi.fn();
    CustomAlert.Show("确定吗？", { ask: true, onClose, ...options });
    await game.pass(400);
    return { onClose, box: shown(CustomAlert)! };
  };

  it("answers once, however often it is tapped while it fades", async () => {
    const { onClose, box } = await ask();
    await game.tap("BtnConfirm", { times: 2 });
    await game.tapAt(box.BtnCancel.localToGlobal(20, 20));
    expect(onClose.mock.calls).toEqual([[true]]);
    await game.pass(400);
    expect(box.destroyed).toBe(true);
  });

  it("lets nobody say yes before the time is up", async () => {
    const { onClose, box } = await ask({ wait: 3, yes: "分解" });
    await game.tapAt(box.BtnConfirm.localToGlobal(20, 20));
    expect([box.BtnConfirm.label, onClose.mock.calls]).toEqual(["分解(3)", []]);
    await game.pass(3000);
    await game.tap("分解");
    expect(onClose.mock.calls).toEqual([[true]]);
  });

  it.each([
    ["closes without an answer", {}, [], true],
    ["means no", { outsideIsNo: true }, [[false]], true],
    ["does nothing", { closable: false }, [], false],
  ])("a tap beside it %s", async (_, options, answers, closes) => {
    const { onClose, box } = await ask(options);
    await game.tapAt({ x: 320, y: 60 });
    await game.pass(400);
    expect([onClose.mock.calls, box.destroyed]).toEqual([answers, closes]);
  });
});

test("a short text is asked for by one at a time, and must be neither empty nor long", async () => {
  const [first, second] = [vi.fn(), vi.fn()];
  EditTextPopup.Show(first, "修改宣言");
  EditTextPopup.Show(second);
  const popup = await game.sees(EditTextPopup);
  for (const text of ["", "长".repeat(51), "长".repeat(50)]) {
    expect(first).not.toHaveBeenCalled();
    popup.UnionInput.text = text;
    await game.tap(popup.BtnYes);
  }
  expect([first.mock.calls, second.mock.calls]).toEqual([[["长".repeat(50)]], []]);
});

describe("who can't pay", () => {
  const own = (itemId: number, num: number) => new DirectValue({ itemId, num });

  it("is told so, and where to get more", async () => {
    Object.assign(DataManager.userValue, { silver: 500, gold: 10 });
    DataManager.Directs = [own(12074, 1), own(12078, 2)];
    // A substitute item counts towards the stock.
    const can: [string, number, boolean][] = [
      [UseItemAlert.SILVER, 500, true],
      [UseItemAlert.SILVER, 501, false],
      [UseItemAlert.ZHUANHYI, 3, true],
      [UseItemAlert.ZHUANHYI, 4, false],
      ["99,5", 1, false],
    ];
    for (const [thing, need, enough] of can) {
      expect(UseItemAlert.CheckShow(thing, need)).toBe(enough);
      expect(shown(DropForwardAlert) === undefined).toBe(enough);
      DropForwardAlert.Hide();
      await game.pass(400);
    }
    for (const isPay of [true, false]) {
      GameConfig.isPay = isPay;
      expect(UseItemAlert.CheckShow(UseItemAlert.GOLD, 11)).toBe(false);
      expect([shown(MoneyAlert), shown(LabelAlert)].map((it) => it !== undefined)).toEqual([isPay, !isPay]);
      MoneyAlert.Hide();
      await game.pass(400);
    }
  });

  it("is led there, past everything that stands in the way, once it is open to him", async () => {
    const open = vi.spyOn(ModuleManager, "openByClass").mockResolvedValue(true);
    const money = MoneyAlert.Show()!;
    const popup = new View();
    ModuleManager.openByView(popup, { as: "popup" });
    const results = [];
    for (const level of [1, 99]) {
      DataManager.userValue.level = level;
      // The trial tower is the third way to this.
      UseItemAlert.CheckShow("6,12061", 1000);
      await game.tap("IconList/2");
      await game.pass(400);
      results.push([open.mock.calls.map(([name]) => name), money.isOpen, popup.onStage, !!shown(DropForwardAlert)]);
    }
    expect(results).toEqual([
      [[], true, true, true],
      [["TrialTower"], false, false, false],
    ]);
  });
});
