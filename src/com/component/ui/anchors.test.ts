/*
 * Checks the arithmetic of the two anchor helpers against the default 640 by 1136 game area, then
 * against a taller one.
 */
import { GameConfig } from "@com/config/GameConfig.ts";
import { Node } from "@engine";
import { afterEach, expect, test } from "vitest";
import { UIFullAnchor } from "./UIFullAnchor.ts";
import { UIPopupAnchor } from "./UIPopupAnchor.ts";

const { gameHeight, designAspect } = GameConfig;
// `GameConfig` is static state shared by the tests, so the enlarged screen must not reach the next
// one.
afterEach(() => {
  Object.assign(GameConfig, { gameHeight, designAspect });
});

test("a popup stands between what stays free, and shrinks only where it must", () => {
  const popup = new Node().size(640, 936);
  UIPopupAnchor.SetCenterPopup(popup);
  expect([popup.x, popup.y]).toEqual([320, 568]);
  UIPopupAnchor.SetCenterPopup(popup, 320, 120, 330);
  // The popup's own height cancels out: (1136 - 320 - 120) / 2 = 348, plus the offset of 330.
  expect(popup.y).toBe(348 + 330);
  UIPopupAnchor.SetScale(popup);
  expect(popup.scale).toBe(1);
  UIPopupAnchor.SetScale(popup.size(640, 1000), 320, 120);
  // 696 free pixels for a height of 1000 give 0.696; the earlier 1136 / 936 was capped at 1.
  expect(popup.scale).toBeCloseTo(0.696);
});

test("backgrounds fill a screen that is higher than the design", () => {
  const node = new Node().size(640, 1136);
  UIFullAnchor.SetSizeFull(node);
  UIFullAnchor.SetScaleFull(node);
  expect([node.width, node.height, node.scale]).toEqual([640, 1136, 1]);

  Object.assign(GameConfig, { gameHeight: 1420, designAspect: 1.25 });
  UIFullAnchor.SetSizeFull(node);
  UIFullAnchor.SetScaleFull(node);
  expect([node.width, node.height, node.scale]).toEqual([800, 1420, 1.25]);
});
