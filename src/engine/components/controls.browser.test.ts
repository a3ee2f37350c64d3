import { Texture } from "pixi.js";
import { afterEach, beforeAll, expect, it } from "vitest";
import { loader } from "../loader.ts";
import { Node } from "../node.ts";
import { stage } from "../stage.ts";
import { ticker } from "../ticker.ts";
import { noteChange, setMoneyPrice, setPrice } from "../touch.ts";
import { Button } from "./button.ts";
import { CheckBox } from "./checkBox.ts";
import { drag, startStage, tap, wait } from "./finger.fixture.ts";
import { Panel } from "./panel.ts";
import { ProgressBar } from "./progressBar.ts";
import { HBox } from "./rowBox.ts";
import { Slider } from "./slider.ts";
import { Tab } from "./tab.ts";

beforeAll(async () => {
  await startStage();
  const picture = (width: number, height: number) => {
    const canvas = document.createElement("canvas");
    canvas.width = width;
    canvas.height = height;
    return Texture.from(canvas);
  };
  loader.put("choice.png", picture(30, 90));
  loader.put("bar.png", picture(100, 40));
  loader.put("bar_handle.png", picture(30, 30));
});
afterEach(() => {
  stage.destroyChildren();
  stage.input.startAnew();
});

/** A node that counts its taps, over all that came before. */
function plate() {
  const node = Object.assign(stage.addChild(new Node()).size(200, 200), { taps: 0 });
  node.subscribe("click", () => node.taps++);
  return node;
}

/** Taps one place so many times, with a pause after each. */
function keepTapping(times: number, pause: number, x = 50): void {
  for (let i = 0; i < times; i++) {
    tap(x, 50);
    wait(pause);
  }
}

it("takes a tap on what has lain under a quick finger for half a second, as it is", () => {
  const page = plate();
  const alert = plate();
  alert.removeSelf();
  page.subscribe("click", () => stage.addChild(alert));
  alert.subscribe("click", () => alert.removeSelf());
  // Every second tap comes too early for what has just come or come to light, and holds up none after it.
  keepTapping(9, 300);
  expect([page.taps, alert.taps]).toEqual([3, 2]);
  // What has changed is another thing, too.
  const sale = plate();
  sale.subscribe("click", () => noteChange(sale));
  wait(1000);
  keepTapping(4, 300);
  expect(sale.taps).toBe(2);
});

it("takes a quick finger that wavers at once beside what it has tapped, but not on what that has covered", () => {
  const [less, more] = [plate(), plate()];
  more.x = 200;
  wait(1000);
  for (const x of [190, 210, 190, 210]) {
    tap(x, 50);
    wait(200);
  }
  expect([less.taps, more.taps]).toEqual([2, 2]);
  more.removeSelf();
  const alert = plate().size(400, 200);
  alert.subscribe("click", () => alert.removeSelf());
  wait(1000);
  tap(210, 50);
  wait(300);
  keepTapping(2, 300, 190);
  expect(less.taps).toBe(3);
});

it("takes gold only from a finger that has rested, each time, and lets the price tremble otherwise", () => {
  const button = plate();
  const price = button.addChild(new Node());
  setPrice(button, price);
  wait(1000);
  keepTapping(5, 700);
  tap(50, 50);
  wait(50);
  expect([button.taps, price.display.x === price.x]).toEqual([1, false]);
  wait(1000);
  keepTapping(3, 1100);
  expect(button.taps).toBe(4);

  // A tap within the first second of the price could not read it, but costs no other.
  const ways: [go: () => void, come: () => void][] = [
    [() => button.removeSelf(), () => stage.addChild(button)],
    [() => (button.visible = false), () => (button.visible = true)],
  ];
  for (const [i, [go, come]] of ways.entries()) {
    go();
    wait(1000);
    come();
    // It is seen only after this.
    ticker.step(1500);
    keepTapping(2, 600);
    expect(button.taps).toBe(4 + i);
    tap(50, 50);
    expect(button.taps).toBe(5 + i);
  }

  // Nobody reads in a burst.
  wait(1000);
  button.removeSelf();
  stage.addChild(button);
  keepTapping(6, 300);
  expect(button.taps).toBe(6);

  // Nor does anybody pay real money by the way.
  const money = plate();
  setMoneyPrice(money);
  wait(1000);
  keepTapping(6, 700);
  expect(money.taps).toBe(1);
  money.removeSelf();
  wait(1000);
  stage.addChild(money);
  keepTapping(6, 700);
  expect(money.taps).toBe(1);
  wait(400);
  tap(50, 50);
  expect(money.taps).toBe(2);
  money.removeSelf();

  // Without a price it is a button like any other.
  price.visible = false;
  wait(1000);
  keepTapping(4, 300);
  expect(button.taps).toBe(10);
});

it("takes no gold for a tap that was made while the page stood still", async () => {
  ticker.manual = false;
  const button = plate();
  setPrice(button, button.addChild(new Node()));
  tap(600, 1100);
  const frame = () => new Promise(requestAnimationFrame);
  for (let i = 0; i < 3; i++) await frame();
  const start = performance.now();
  while (performance.now() - start < 1100);
  tap(50, 50);
  ticker.manual = true;
  expect(button.taps).toBe(0);
});

it("takes gold once from a finger that slips, presses long, or has a helper on the same button", () => {
  const panel = stage.addChild(new Panel()).size(200, 200);
  const button = plate();
  panel.addChild(button).size(200, 900);
  setPrice(button, button.addChild(new Node()));
  wait(1000);
  tap(50, 50);
  // Too far for a tap, too short for a swipe; the second one scrolls.
  for (const [x, y] of [
    [90, 50],
    [50, 20],
  ] as const) {
    wait(600);
    drag(50, 50, x, y);
    wait(600);
    tap(25, 50);
  }
  expect(button.taps).toBe(1);

  wait(1000);
  stage.input.press(50, 50);
  wait(1200);
  stage.input.release(50, 50);
  wait(100);
  tap(50, 50);
  expect(button.taps).toBe(2);

  wait(1000);
  for (const x of [20, 180, 20, 180]) {
    tap(x, 50);
    wait(200);
  }
  expect(button.taps).toBe(3);
});

it("takes no tap on a control that changes while the finger is down, or right before", () => {
  const button = plate();
  stage.input.press(50, 50);
  wait(50);
  noteChange(button);
  stage.input.release(50, 50);
  expect(button.taps).toBe(0);
  wait(1000);
  noteChange(button);
  wait(150);
  tap(50, 50);
  wait(200);
  tap(50, 50);
  expect(button.taps).toBe(1);
});

it("means what lies under the finger after a swipe, but not yet its price", () => {
  const first = plate();
  tap(50, 50);
  drag(50, 50, 50, 150);
  first.removeSelf();
  const second = plate();
  tap(50, 50);
  expect([first.taps, second.taps]).toEqual([1, 1]);

  setMoneyPrice(second);
  wait(1000);
  drag(50, 50, 50, 150);
  wait(300);
  tap(50, 50);
  expect(second.taps).toBe(1);
  wait(1000);
  tap(50, 50);
  expect(second.taps).toBe(2);
});

it("switches a check box before its listeners run, which may switch it back", () => {
  const box = stage.addChild(new CheckBox("choice.png", "音乐"));
  let refuse = false;
  box.subscribe("click", () => {
    if (refuse) box.selected = false;
  });
  tap(50, 15);
  expect(box.selected).toBe(true);
  tap(50, 15);
  refuse = true;
  tap(50, 15);
  expect(box.selected).toBe(false);
});

it("chooses one option of a tab, by tap and by code, and tells of changes only", () => {
  const tab = stage.addChild(new Tab());
  const told: number[] = [];
  tab.selectHandler = (index) => told.push(index);
  tab.selectedIndex = 1;
  tab.space = 10;
  for (let i = 0; i < 3; i++) {
    const button = new Button("choice.png");
    button.name = `item${i}`;
    tab.addChild(button);
  }
  const selected = () => tab.options.map((it) => it.selected);
  expect(selected()).toEqual([false, true, false]);
  tap(50, 10);
  tap(90, 10);
  expect([selected(), told]).toEqual([
    [false, false, true],
    [1, 2],
  ]);
  tab.options[0]!.visible = false;
  tap(10, 10);
  expect(tab.selectedIndex).toBe(1);
  tab.selectedIndex = -1;
  expect([selected(), told]).toEqual([
    [false, false, false],
    [1, 2, 1, -1],
  ]);
});

it("makes the options of a radio group from a text", () => {
  const group = stage.addChild(new Tab());
  group.skin = "choice.png";
  group.radio = true;
  group.labels = "建议,错误反馈,疑问";
  tap(10, 15);
  tap(10, 15);
  expect(group.options.map((it) => [it.label, it.selected])).toEqual([
    ["建议", true],
    ["错误反馈", false],
    ["疑问", false],
  ]);
  group.labels = "低,高";
  expect(group.options.map((it) => it.label)).toEqual(["低", "高"]);
});

it("fills a progress bar to any value, without cutting what lies on it", () => {
  const bar = stage.addChild(new ProgressBar("bar.png"));
  const filled = () => {
    const { width, height } = bar.children[1]!;
    return bar.children[1]!.visible ? [width, height] : [0, 0];
  };
  const cases: [number, number][] = [
    [0.25, 25],
    [7, 100],
    [-1, 0],
    [Number.NaN, 0],
  ];
  for (const [value, width] of cases) {
    bar.value = value;
    expect(filled()[0]).toBe(width);
  }
  bar.vertical = true;
  bar.size(30, 200);
  bar.value = 0.5;
  expect(filled()).toEqual([30, 100]);
});

it("moves a slider in steps, and lets its handler refuse a value", () => {
  const slider = stage.addChild(new Slider("bar.png"));
  const told: number[] = [];
  slider.max = 10;
  slider.changeHandler = (value) => {
    told.push(value);
    if (value > 6) slider.value = 6;
  };
  drag(2, 10, 44, 10);
  expect([slider.value, told.at(-1)]).toEqual([4, 4]);
  tap(95, 10);
  expect([slider.value, told.at(-1)]).toEqual([6, 10]);
  slider.max = 0;
  expect([slider.value, told.at(-1)]).toEqual([0, 10]);
});

it("packs the visible children of a row, and again when they change", () => {
  const row = new HBox();
  row.space = -5;
  row.align = "bottom";
  const [a, b, c] = [new Node(), new Node(), new Node()];
  a.size(20, 10);
  c.size(30, 30);
  c.anchorX = 0.5;
  for (const child of [a, b, c]) row.addChild(child);
  b.visible = false;
  expect([a.x, a.y, c.x, row.width, row.height]).toEqual([0, 20, 30, 45, 30]);
  b.size(100, 40);
  b.visible = true;
  expect([b.x, c.x, row.width, row.height]).toEqual([15, 125, 140, 40]);
  a.scale = 2;
  row.refresh();
  expect([a.y, b.x]).toEqual([20, 35]);
});

it("scrolls the children of a panel as far as they reach", () => {
  const panel = stage.addChild(new Panel());
  panel.size(100, 100);
  const line = panel.addChild(new Node());
  line.size(80, 60);
  drag(50, 80, 50, 20);
  expect(panel.scrollY).toBe(0);
  const long = panel.addChild(new Node());
  long.pos(0, 60).size(300, 240);
  drag(50, 80, 50, 20);
  expect([panel.scrollY, long.localToGlobal().y]).toEqual([60, 0]);
  panel.scrollToEnd();
  expect([panel.scrollX, panel.scrollY]).toEqual([0, 200]);
  panel.direction = "both";
  panel.scrollToEnd();
  expect([panel.scrollX, panel.scrollY]).toEqual([200, 200]);
  panel.removeChild(long);
  expect([panel.scrollX, panel.scrollY]).toEqual([0, 0]);
});
