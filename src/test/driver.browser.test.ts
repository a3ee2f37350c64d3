/*
 * Checks that the driver fails with a telling message when a button can't be reached, a price is
 * misstated, something is missing or the server refuses, and that ordinary taps, drags, pushes and
 * time jumps work. One game is entered before the tests and shared by them. The first group puts a
 * small screen named Shop on that game's stage and removes it after each test; the last two tests
 * need no screen of their own.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { core, hangup } from "@com/server/operations/index.ts";
import { Button, Image, Label, List, Node, setPrice, stage, View } from "@engine";
import { afterEach, beforeAll, describe, expect, test, vi } from "vitest";
import { game } from "./game.ts";

// All other tests are worth only as much as the driver notices.

beforeAll(() => game.enter({ goods: "9,99902,500" }));

describe("on a screen of its own", () => {
  let screen: View;
  const tapped = vi.fn();

  function addButton(parent: Node, name = "Buy"): Button {
    const button = parent.addChild(new Button("", "购买")).size(100, 50);
    button.name = name;
    button.subscribe("click", () => tapped(button));
    return button;
  }
  // Keeps the new screen in `screen`, which `afterEach` destroys, so a test in this group has to
  // call this first.
  function open(): View {
    screen = stage.addChild(new View()).size(640, 1136);
    return Object.assign(screen, { name: "Shop", touch: "area" as const });
  }
  // Read before a test shortens it, so that the 100 set below doesn't reach later tests.
  const { timeout } = game;
  afterEach(() => {
    screen.destroy();
    tapped.mockClear();
    game.timeout = timeout;
  });

  // Added after the button and larger than it, 640 by 100 against 100 by 50, so it takes the touch
  // in its place.
  const cover = () => Object.assign(screen.addChild(new Node()).size(640, 100), { name: "Banner", touch: "area" });
  test.for<[string, (button: Button) => unknown]>([
    ["Shop/Buy is covered by Shop/Banner", cover],
    ["Shop/Buy is hidden", (it) => (it.visible = false)],
    ["Shop/Buy lies outside", (it) => it.pos(700, 0)],
    ["Shop/Buy is disabled", (it) => (it.disabled = true)],
    ["Shop/Buy takes no touches", (it) => (it.touch = "none")],
    ['there is no "Shop/Buy"', (it) => it.removeSelf()],
  ])("no tap arrives when %s", async ([reason, spoil]) => {
    spoil(addButton(open()));
    game.timeout = 100;
    await expect(game.tap("Shop/Buy")).rejects.toThrow(reason);
    // The rejection alone wouldn't show that no click got through.
    expect(tapped).not.toHaveBeenCalled();
  });

  test("a row far down a list is found by its number, its text or its entry, and dragging moves the list", async () => {
    class Row extends View {
      readonly caption = this.addChild(new Label()).pos(200, 0);
      readonly Buy = addButton(this.size(400, 60), "");
      override commitData(): void {
        this.caption.text = `货物${this.dataSource}`;
      }
    }
    // At 60 a row, about five of the hundred fit into the height of 300, so row 70 is reached only
    // if the driver scrolls.
    const list = Object.assign(open().addChild(new List()).size(400, 300), { name: "Goods" });
    list.of(Row).array = Array.from({ length: 100 }, (_, i) => i);
    const bought: unknown[] = [];
    tapped.mockImplementation((button: Button) => bought.push((button.parent as Row).dataSource));
    await game.tap("Goods/70/Buy");
    await game.tap("Goods/货物33/购买");
    await game.tap(["Goods", { row: (it) => it === 99 }, "Buy"]);
    expect(bought).toEqual([70, 33, 99]);
    // The last tap left the list near row 99.
    list.scrollTo(0);
    await game.drag("Goods", { dy: -120 });
    // Dragging up by 120 moves two rows of 60 out of view, which brings row 2 to the top.
    expect(list.getCell(2)!.localToGlobal().y).toBe(0);
  });

  // Only a label with the very amount passes: "20" names another price, and "免费" promises that
  // nothing is taken.
  test.for([
    ["50", true],
    ["20", false],
    ["免费", false],
  ] as const)("a button that reads %s may take 50 gold: %s", async ([label, isTold]) => {
    await game.player.give("9,99902,50");
    const button = Object.assign(addButton(open()), { label });
    setPrice(button, button);
    button.subscribe("click", () => GlobalModel.instance.doPlayerBagNum(2));
    const tap = game.tap(button).then(() => game.check());
    await (isTold ? tap : expect(tap).rejects.toThrow("took 50 元宝"));
  });

  test.for<[string, () => unknown]>([
    ["There is no file", () => screen.addChild(new Image("nowhere.png"))],
    ["There is no text", () => DataManager.GetLanguage(String("nowhere"))],
    ['shows "等级NaN"', () => screen.addChild(new Label(`等级${Number.NaN}`))],
    ["broken", () => console.error("broken")],
  ])("a test fails at: %s", async ([problem, cause]) => {
    open();
    cause();
    await expect(game.settle(0).then(() => game.check())).rejects.toThrow(problem);
  });
});

test("a second player acts over a connection of their own, is refused, and hears pushes", async () => {
  const other = await game.join({ record: { level: 30 } });
  await expect(other.ask(hangup.getHangupFloorMopup, { floor: 1, difficulty: 1 })).rejects.toThrow(
    "hangup_nofightnomopuplabel",
  );
  // A refusal must leave the connection usable for the next request.
  expect((await other.ask(hangup.getHangupFloorInfo, { floor: 661000, difficulty: 1 })).ispass).toBe(0);
  await other.player.give("9,99902,7");
  // The push carries the new total, not the gift: 2007 after 7 were given.
  await game.until(() => other.pushed(core.pushResources).at(-1)?.pushResourceList[0]?.value === "2007");
  expect(await game.player.countOf(9, 99902)).toBe(2500);
});

test("the page's date goes along with the server's clock", async () => {
  const before = Date.now();
  await game.later({ days: 2 });
  // Goes through `new Date()` as well as `Date.now()`, since both must follow the clock. Two days
  // are 48 hours; rounding forgives the little game time that passes besides.
  expect(Math.round((Date.parse(new Date().toISOString()) - before) / 3_600_000)).toBe(48);
});
