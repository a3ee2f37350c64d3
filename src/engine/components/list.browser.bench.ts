// A list beside a bare PixiJS container with the same rows, and a long list beside a short one.
import { type Figure, race } from "@test/measure.ts";
import { Container, Sprite, Text, Texture } from "pixi.js";
import { Node } from "../node.ts";
import { startSmallStage } from "../stage.fixture.ts";
import { stage } from "../stage.ts";
import { ticker } from "../ticker.ts";
import { Image } from "./image.ts";
import { Label } from "./label.ts";
import { List } from "./list.ts";

const rowWidth = 600;
const rowHeight = 90;
const rowsInView = 10;
/**
 * At 9 px a frame, 100 frames move the rows by 900 px: ten rows, exactly one window height.
 */
const frames = 100;
/** How far the rows move in a frame. */
const speed = 9;

/**
 * Each text is different, so a row that is used again has a new text to draw.
 */
const entries = (count: number) => Array.from({ length: count }, (_, i) => `第${i}名`);
const many = entries(5000);
const few = entries(50);

/** Nine pictures and a text. */
class Row extends Node {
  dataSource: unknown;
  readonly label = new Label();

  constructor() {
    super();
    this.size(rowWidth, rowHeight);
    for (let i = 0; i < 9; i++) {
      const image = this.addChild(new Image());
      image.showTexture(Texture.WHITE);
      image.pos(i * 60, 10).size(50, 50);
    }
    this.addChild(this.label).pos(540, 20);
  }

  commitData(): void {
    this.label.text = String(this.dataSource);
  }
}

/** The same without the engine. */
function bareRow(text: string): Container {
  const row = new Container();
  for (let i = 0; i < 9; i++) {
    const sprite = row.addChild(new Sprite(Texture.WHITE));
    sprite.position.set(i * 60, 10);
    sprite.setSize(50, 50);
  }
  row.addChild(new Text({ text, style: { fontSize: 22, fill: "#ffffff" } })).position.set(540, 20);
  return row;
}

/**
 * Sets the class and the size first, so that the entries find their window: 900 px of 90 px rows
 * get 11 cells, ten in view and one more below.
 */
function newList(array: string[]): List<Row> {
  const list = stage.addChild(new List().of(Row));
  list.size(rowWidth, rowHeight * rowsInView);
  list.array = array;
  return list;
}

function scroll(move: (position: number) => void): void {
  for (let i = 1; i <= frames; i++) {
    move(i * speed);
    ticker.step(16);
    stage.render();
  }
}

function scrollList(): void {
  const list = newList(many);
  stage.input.press(300, 800);
  // The finger goes up as the position grows, from 800 to -100, which pulls later rows into view.
  scroll((position) => stage.input.move(300, 800 - position));
  stage.input.cancel();
  list.destroy();
}

/** The least that scrolling can cost: rows that leave the window come back at its other end with their new text. */
function scrollBare(): void {
  const container = stage.display.addChild(new Container());
  // Ten rows fill the window; the eleventh closes the gap while the top one is only partly out.
  const rows = many.slice(0, rowsInView + 1).map((text, i) => {
    const row = container.addChild(bareRow(text));
    row.y = i * rowHeight;
    return row;
  });
  let next = rows.length;
  scroll((position) => {
    container.y = -position;
    // The first row has left at position 90: it moves to y 990, by then the window's lower edge,
    // and gets entry 11. One row per frame is enough, since 9 px is less than a row.
    if (position < (next - rowsInView) * rowHeight) return;
    const row = rows[next % rows.length]!;
    row.y = next * rowHeight;
    (row.children[9] as Text).text = many[next]!;
    next++;
  });
  container.destroy({ children: true });
}

function fillMany(): void {
  for (let i = 0; i < 100; i++) newList(many).destroy();
}

function fillFew(): void {
  // Fifty entries are still more than the 16 up to which a list draws them all, so both fills make
  // the same 11 cells and differ only in the length of the array.
  for (let i = 0; i < 100; i++) newList(few).destroy();
}

export async function run(): Promise<Figure[]> {
  await startSmallStage();
  return [
    { name: "list: scroll 5,000 rows, to bare PixiJS", value: await race(scrollList, scrollBare), limit: 1.5 },
    { name: "list: fill with 5,000 rows, to 50", value: await race(fillMany, fillFew), limit: 1.2 },
  ];
}
