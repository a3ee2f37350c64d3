/*
 * Builds small scenes through a minimal view and checks what mistakes in them lead to. A wrong
 * component, part or property throws an error that starts with the scene's path, while a picture
 * that cannot be fetched only leaves a warning. The registry is global, so it is filled anew
 * before each test.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Box } from "../components/box.ts";
import { Image } from "../components/image.ts";
import { View } from "../components/view.ts";
import type { SceneFile } from "./format.ts";
import { sceneRegistry } from "./scenes.ts";

class TestView extends View {
  constructor(data: SceneFile) {
    super();
    this.createView({ path: "ui/T", data });
  }
}

beforeEach(() => {
  sceneRegistry.components = { Box, Image };
  // The style brings only the part "frame", so a scene that adjusts "close" is an error.
  sceneRegistry.theme = { window: { is: "Box", parts: { frame: { is: "Image" } } } };
});
afterEach(() => vi.restoreAllMocks());

test("errors tell the scene and the node", () => {
  const cases: [SceneFile, string][] = [
    [
      { children: [{ is: "Box", var: "Row", children: [{ is: "Lable" }] }] },
      'ui/T: unknown component "Lable" of a node without a name in "Row"',
    ],
    [{ children: [{ is: "window", var: "Win", parts: { close: {} } }] }, 'ui/T: "Win" has no part "close"'],
    [{ children: [{ is: "Box", var: "Row", colour: "red" }] }, 'ui/T: Box of "Row" has no property "colour"'],
  ];
  for (const [scene, message] of cases) expect(() => new TestView(scene), message).toThrow(message);
});

test("a missing picture draws nothing, and is told once", async () => {
  const warn = vi.spyOn(console, "warn").mockReturnValue();
  vi.stubGlobal("fetch", async () => new Response("", { status: 404 }));
  const image = { is: "Image", skin: "sprites/lost.png" };
  const view = new TestView({ children: [image, { ...image, x: 50 }] });
  await vi.waitFor(() => expect(warn).toHaveBeenCalled());
  new TestView({ children: [image] });
  // Gives a second warning, from the view just built, the chance to arrive before the calls are
  // counted.
  await new Promise((go) => setTimeout(go));
  expect([warn.mock.calls.length, view.bounds.width]).toEqual([1, 0]);
  expect(warn.mock.calls[0]![0]).toContain("sprites/lost.png");
  vi.unstubAllGlobals();
});
