// A view built from a scene of 100 nodes, beside the same things put together by hand in bare PixiJS.
import { type Figure, race } from "@test/measure.ts";
import { Container, Sprite, Text, TextStyle, Texture } from "pixi.js";
import { Box } from "../components/box.ts";
import { Image } from "../components/image.ts";
import { Label } from "../components/label.ts";
import { View } from "../components/view.ts";
import { loader } from "../loader.ts";
import { startSmallStage } from "../stage.fixture.ts";
import { stage } from "../stage.ts";
import { fontFamily } from "../textStyles.ts";
import type { SceneNode } from "./format.ts";
import { sceneRegistry } from "./scenes.ts";

/**
 * Both sides build, draw and destroy this many views per run, so the comparison covers equal work.
 */
const times = 60;

/** Ten rows of a box with six pictures and three texts. */
const rows = Array.from({ length: 10 }, (_, row): SceneNode => {
  const pictures = Array.from({ length: 6 }, (_, i) => ({
    is: "Image",
    skin: "dot.png",
    x: i * 60,
    y: 10,
    width: 50,
    height: 50,
  }));
  // "text" is a style from the theme that start sets; it resolves to a Label. The row in each var,
  // as in Text4_2, keeps the member names unique within the view.
  const texts = Array.from({ length: 3 }, (_, i) => ({
    is: "text",
    var: `Text${row}_${i}`,
    x: 360 + i * 80,
    y: 20,
    text: `第${i}名`,
  }));
  return { is: "Box", var: `Row${row}`, y: row * 90, width: 600, height: 90, children: [...pictures, ...texts] };
});

/**
 * Shared by all views of the run: buildScene keeps the plain form per data object, so the theme is
 * applied for the first view only.
 */
const scene = { path: "bench", data: { children: rows } };

class BenchView extends View {
  constructor() {
    super();
    this.createView(scene);
  }
}

const textStyle = new TextStyle({ fontFamily: fontFamily("py"), fontSize: 22, fill: "#ffffff" });

/**
 * Repeats the layout of rows by hand: 10 boxes with 6 sprites and 3 texts each make 100 objects. A
 * change to positions, sizes or counts there has to be made here too, or the two sides draw
 * different things.
 */
function bareView(): Container {
  const view = new Container();
  for (let row = 0; row < 10; row++) {
    const box = view.addChild(new Container());
    box.y = row * 90;
    for (let i = 0; i < 6; i++) {
      const sprite = box.addChild(new Sprite(Texture.WHITE));
      sprite.position.set(i * 60, 10);
      sprite.setSize(50, 50);
    }
    for (let i = 0; i < 3; i++) {
      const text = box.addChild(new Text({ text: `第${i}名`, style: textStyle }));
      text.position.set(360 + i * 80, 20);
    }
  }
  return view;
}

function showScene(): void {
  for (let i = 0; i < times; i++) {
    const view = stage.addChild(new BenchView());
    stage.render();
    view.destroy();
  }
}

function showBare(): void {
  for (let i = 0; i < times; i++) {
    const view = stage.display.addChild(bareView());
    stage.render();
    // PixiJS destroys only the container itself unless told to include the children. The white
    // texture and the text style are not named here, so they survive for the next round.
    view.destroy({ children: true });
  }
}

/**
 * The registry and the picture must be in place before the first view is built, since an unknown
 * component name throws.
 */
async function start(): Promise<void> {
  sceneRegistry.components = { Box, Image, Label };
  sceneRegistry.theme = { text: { is: "Label", fontSize: 22, color: "#ffffff" } };
  loader.put("dot.png", Texture.WHITE);
  await startSmallStage();
}

export async function run(): Promise<Figure[]> {
  await start();
  // A node is a container around its sprite or text, so there are about twice as many objects.
  return [{ name: "scene: show 100 nodes, to bare PixiJS", value: await race(showScene, showBare), limit: 2.5 }];
}
