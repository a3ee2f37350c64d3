/*
 * Runs each pair of opening and closing effects through a dialog manager on a hand-stepped ticker.
 * One dialog is closed while still opening, reopened, then shown again while closing, and finally
 * removed for good. The three phases build on each other, since the same dialog and the same
 * `onOpened` count carry through.
 */
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { Dialog, Node, ticker } from "@engine";
import { afterEach, expect, test, vi } from "vitest";
import { UICustomEffect } from "./UICustomEffect.ts";

class Layer extends Node {
  constructor() {
    super();
    this.size(640, 1136).enterStage();
  }
}

afterEach(() => {
  ticker.manual = false;
});

const { scalePopupEffect, alphaPopupEffect, yPosDown100PopupEffect } = UICustomEffect;
const { scaleCloseEffect, alphaCloseEffect, yPosDown100CloseEffect } = UICustomEffect;

test.each([
  ["scale", scalePopupEffect, scaleCloseEffect],
  ["alpha", alphaPopupEffect, alphaCloseEffect],
  ["height", yPosDown100PopupEffect, yPosDown100CloseEffect],
])("a dialog comes and goes by its %s, and can turn round on the way", (_, popupEffect, closeEffect) => {
  ticker.manual = true;
  const layer = new Layer();
  const dialog = Object.assign(new Dialog().size(200, 100), { name: "Alert", popupEffect, closeEffect });
  const opened = vi.spyOn(dialog, "onOpened");
  const look = () => [dialog.x, dialog.y, dialog.scale, dialog.alpha];
  // Centred on the layer: (640 - 200) / 2 = 220 and (1136 - 100) / 2 = 518, at full scale and
  // opacity.
  const rest = [220, 518, 1, 1];

  const show = () => CustomPopUpManager.addDialog(dialog, layer);
  const hide = () => CustomPopUpManager.removeDialog(dialog);

  show();
  expect(look()).not.toEqual(rest);
  ticker.step(100);
  // At 100 ms even the shortest opening, 200 ms, is unfinished; clearing its tween also drops the
  // `onOpened` call.
  hide();
  ticker.step(1000);
  // It was never all there, and is kept whole.
  expect([look().slice(2), opened.mock.calls.length, dialog.parent, dialog.destroyed]).toEqual([
    [1, 1],
    0,
    null,
    false,
  ]);

  show();
  ticker.step(1000);
  hide();
  ticker.step(100);
  // Cancels the closing tween together with its pending removal, so the dialog keeps its parent
  // and `onOpened` runs a second time.
  show();
  ticker.step(1000);
  expect([look(), opened.mock.calls.length, dialog.parent === layer]).toEqual([rest, 2, true]);

  CustomPopUpManager.removeDialog(dialog, true);
  ticker.step(1000);
  expect(dialog.destroyed).toBe(true);
});
