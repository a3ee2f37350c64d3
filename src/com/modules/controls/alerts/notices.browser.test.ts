import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { shown, startWidgets } from "@com/modules/controls/popups.fixture.ts";
import { DropForwardAlert } from "@com/modules/controls/sources/DropForwardAlert.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { View } from "@engine";
import { DirectValue } from "@generated/proto/com/data/vo/direct.ts";
import { afterEach, beforeAll, describe, expect, it, test, vi } from "vitest";
import { tap, tapOn, wait } from "../../../../engine/components/finger.fixture.ts";
import { type AlertOptions, CustomAlert } from "./CustomAlert.ts";
import { EditTextPopup } from "./EditTextPopup.ts";
import { LabelAlert } from "./LabelAlert.ts";
import { MoneyAlert } from "./MoneyAlert.ts";

beforeAll(startWidgets);
afterEach(() => {
  CustomPopUpManager.removeAllPopup();
  wait(1000);
});

describe("a message box", () => {
  const ask = (options: AlertOptions = {}) => {
    const onClose = vi.fn();
    CustomAlert.Show("确定吗？", { ask: true, onClose, ...options });
    wait(400);
    return { onClose, box: shown(CustomAlert)! };
  };

  it("answers once, however often it is tapped while it fades", () => {
    const { onClose, box } = ask();
    for (const button of [box.BtnConfirm, box.BtnConfirm, box.BtnCancel]) tapOn(button);
    expect(onClose.mock.calls).toEqual([[true]]);
    wait(400);
    expect(box.destroyed).toBe(true);
  });

  it("lets nobody say yes before the time is up", () => {
    const { onClose, box } = ask({ wait: 3, yes: "分解" });
    tapOn(box.BtnConfirm);
    expect([box.BtnConfirm.label, onClose.mock.calls]).toEqual(["分解(3)", []]);
    wait(3000);
    tapOn(box.BtnConfirm);
    expect([box.BtnConfirm.label, onClose.mock.calls]).toEqual(["分解", [[true]]]);
  });

  it.each([
    ["closes without an answer", {}, [], true],
    ["means no", { outsideIsNo: true }, [[false]], true],
    ["does nothing", { closable: false }, [], false],
  ])("a tap beside it %s", (_, options, answers, closes) => {
    const { onClose, box } = ask(options);
    tap(320, 60);
    wait(400);
    expect([onClose.mock.calls, box.destroyed]).toEqual([answers, closes]);
  });
});

test("a short text is asked for by one at a time, and must be neither empty nor long", () => {
  const [first, second] = [vi.fn(), vi.fn()];
  EditTextPopup.Show(first, "修改宣言");
  EditTextPopup.Show(second);
  wait(400);
  const popup = shown(EditTextPopup)!;
  for (const text of ["", "长".repeat(51), "长".repeat(50)]) {
    expect(first).not.toHaveBeenCalled();
    popup.UnionInput.text = text;
    tapOn(popup.BtnYes);
  }
  expect([first.mock.calls, second.mock.calls]).toEqual([[["长".repeat(50)]], []]);
});

describe("who can't pay", () => {
  const own = (itemId: number, num: number) => new DirectValue({ itemId, num });

  it("is told so, and where to get more", () => {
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
      wait(400);
    }
    for (const isPay of [true, false]) {
      GameConfig.isPay = isPay;
      expect(UseItemAlert.CheckShow(UseItemAlert.GOLD, 11)).toBe(false);
      expect([shown(MoneyAlert), shown(LabelAlert)].map((it) => it !== undefined)).toEqual([isPay, !isPay]);
      MoneyAlert.Hide();
      wait(400);
    }
  });

  it("is led there, past everything that stands in the way, once it is open to him", () => {
    const open = vi.spyOn(ModuleManager, "openByClass").mockResolvedValue(true);
    const money = MoneyAlert.Show()!;
    const popup = new View();
    ModuleManager.openByView(popup, { as: "popup" });
    const results = [1, 99].map((level) => {
      DataManager.userValue.level = level;
      // The trial tower is the second way to this.
      UseItemAlert.CheckShow("6,12071", 1000);
      wait(400);
      tapOn(shown(DropForwardAlert)!.IconList.cells[1]!);
      wait(400);
      return [open.mock.calls.map(([name]) => name), money.isOpen, popup.onStage, !!shown(DropForwardAlert)];
    });
    expect(results).toEqual([
      [[], true, true, true],
      [["TrialTower"], false, false, false],
    ]);
  });
});
