/*
 * Opens and closes views and dialogs on a bare stage and compares the names of a layer's children,
 * listed from bottom to top. The managers are used through their classes and keep their state
 * between tests, so the setup first removes what is showing and then builds the layers on a new
 * stage. An overlay appears in these lists as an entry of its own, just before the node it belongs
 * to.
 */
import { Dialog, Node, View } from "@engine";
import { beforeEach, expect, test, vi } from "vitest";
import { CustomPopUpManager } from "./CustomPopUpManager.ts";
import { LayerManager } from "./LayerManager.ts";
import { ModuleManager } from "./ModuleManager.ts";

class Stage extends Node {
  constructor() {
    super();
    this.size(640, 1136).enterStage();
  }
}

const named = <T extends Node>(node: T, name: string): T => Object.assign(node, { name });
const view = (name: string) => named(new View(), name);
const standing = (layer: Node | null) => layer!.children.map((it) => it.name);

beforeEach(() => {
  CustomPopUpManager.removeAllPopup();
  for (const shown of [ModuleManager.showingFullWindow, ModuleManager.showingWindow]) shown?.removeSelf();
  LayerManager.layerInitialize(new Stage());
});

test("one window and one full window at a time, popups beside them", () => {
  const [home, a, b, c] = ["Home", "A", "B", "C"].map(view);
  ModuleManager.openByView(home, { as: "full" });
  ModuleManager.openByView(a);
  ModuleManager.openByView(c, { as: "popup" });
  ModuleManager.openByView(b);
  expect([LayerManager.fullWindow, LayerManager.window, LayerManager.top].map(standing)).toEqual([
    ["Home"],
    ["B"],
    ["C"],
  ]);
  // Opening the window that is already showing closes it, unless toggle is false.
  ModuleManager.openByView(b, { toggle: false });
  expect(ModuleManager.showingWindow).toBe(b);
  ModuleManager.openByView(b);
  expect(ModuleManager.showingWindow).toBeNull();
  ModuleManager.CloseShowView();
  ModuleManager.closeModelPopup();
  expect([LayerManager.fullWindow, LayerManager.window, LayerManager.top].map(standing)).toEqual([["Home"], [], []]);
});

test("a window that closed itself opens again at the next call", () => {
  const bag = view("Bag");
  // If the manager still took the bag for open after one of these, the next round's call would
  // toggle it shut instead of showing it.
  for (const close of [
    () => CustomPopUpManager.removePopUp(bag),
    () => bag.removeSelf(),
    () => bag.dispatchEvent("Close"),
  ]) {
    ModuleManager.openByView(bag, { modal: true });
    expect(standing(LayerManager.window)).toEqual(["", "Bag"]);
    close();
    // Its overlay goes with it, however it was removed.
    expect(standing(LayerManager.window)).toEqual([]);
  }
});

test("dialogs keep their overlay until they go, and come back to the top", () => {
  const [alert, other] = ["Alert", "Other"].map((name) => named(new Dialog().size(101, 50), name));
  const opened = vi.spyOn(alert, "onOpened");
  const layer = LayerManager.modal!;
  CustomPopUpManager.addDialog(alert, layer);
  CustomPopUpManager.addDialog(other, layer);
  CustomPopUpManager.addDialog(alert, layer);
  expect(standing(layer)).toEqual(["", "Other", "", "Alert"]);
  // Centred on 640 by 1136 and rounded down: (640 - 101) / 2 = 269.5 gives 269, and (1136 - 50) /
  // 2 gives 543. Adding the alert again also opens it again, hence two calls.
  expect([alert.x, alert.y, opened.mock.calls.length]).toEqual([269, 543, 2]);
  other.removeSelf();
  expect(standing(layer)).toEqual(["", "Alert"]);
  // The overlay does not wait for the closing effect.
  alert.closeEffect = vi.fn();
  // The mocked effect does nothing, so the alert still stands here although its overlay has gone.
  CustomPopUpManager.removeDialog(alert);
  expect(standing(layer)).toEqual(["Alert"]);
  expect(alert.closeEffect).toHaveBeenCalledWith(alert, false);
});

test("clearing the screen leaves the two oldest popups", () => {
  const popups = ["Login", "Home", "Gift"].map(view);
  for (const popup of popups) CustomPopUpManager.addPopUp(popup, LayerManager.top);
  // This is another node, but its name is already on the layer, so no second Home appears.
  CustomPopUpManager.addPopUp(view("Home"), LayerManager.top);
  CustomPopUpManager.addDialog(named(new Dialog(), "Alert"), LayerManager.top);
  expect(standing(LayerManager.top)).toEqual(["Login", "Home", "Gift", "", "Alert"]);
  CustomPopUpManager.removeAllPopup();
  expect(standing(LayerManager.top)).toEqual(["Login", "Home"]);
});
