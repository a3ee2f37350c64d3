/*
 * Plays fingers on the stage and checks which taps reach the controls, then how check boxes, tabs,
 * bars, sliders, rows and panels answer to taps, drags and changed properties. Nodes made by
 * `plate` count the clicks that get through, and the expected counts follow from the times in
 * `PlayerAttention`. Time is moved on with `wait`, except in one test that runs on real frames, so
 * the order and length of the pauses are part of each case. Stage, ticker and `attention` are
 * shared by all tests; `afterEach` therefore leaves an empty stage and a rested finger to the next
 * one.
 */
import { Texture } from "pixi.js";
import { afterEach, beforeAll, expect, it, onTestFinished, vi } from "vitest";
import { attention, noteChange, setMoneyPrice, setPrice } from "../attention.ts";
import { loader } from "../loader.ts";
import { Node } from "../node.ts";
import { stage } from "../stage.ts";
import { ticker } from "../ticker.ts";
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
  // Only the sizes matter, so the canvases stay blank. A button cuts its skin into three states by
  // default, which makes 30 by 30 pixels each here.
  loader.put("choice.png", picture(30, 90));
  loader.put("bar.png", picture(100, 40));
  loader.put("bar_handle.png", picture(30, 30));
});
/** The finger of each test has rested, and has last tapped what costs nothing. */
afterEach(() => {
  // `attention` outlives the stage's nodes and keeps its last touches and times. The first pause
  // lets the tap on the new plate count, so that the last deed is a free one; the second pause is
  // the rest.
  stage.destroyChildren();
  plate();
  wait(1000);
  tap(50, 50);
  stage.destroyChildren();
  wait(1000);
});

/** A node that counts its taps, over all that came before. */
function plate() {
  // The plate covers 0 to 200 both ways, and a later one lies over an earlier one. `Object.assign`
  // returns the node itself, so it still serves as the key under which prices and changes are
  // kept.
  const node = Object.assign(stage.addChild(new Node()).size(200, 200), { taps: 0 });
  node.subscribe("click", () => node.taps++);
  return node;
}

/** How often a node takes a series of taps at one place, after the finger has rested. */
function tapsOf(node: { taps: number }, ...series: Parameters<typeof keepTapping>): number {
  const before = node.taps;
  wait(1000);
  keepTapping(...series);
  return node.taps - before;
}

/** Taps one place so many times, once in `every` ms, of which the finger stays down for `contact`. */
function keepTapping(times: number, every: number, x = 50, contact = 0): void {
  // `every` runs from one press to the next, so `contact` must not exceed it. The rest of the
  // interval also passes after the last tap, so a second call goes on in the same rhythm.
  for (let i = 0; i < times; i++) {
    stage.input.press(x, 50);
    wait(contact);
    stage.input.release(x, 50);
    wait(every - contact);
  }
}

it("takes a tap on what has lain under a quick finger for half a second, as it is", () => {
  const page = plate();
  const alert = plate();
  alert.removeSelf();
  page.subscribe("click", () => stage.addChild(alert));
  alert.subscribe("click", () => alert.removeSelf());
  // The page counts at 0 ms and brings the alert. At 300 ms the alert is too new, at 600 ms it
  // counts and goes. At 900 ms the page has been uncovered for only 300 ms, at 1200 ms it counts
  // again. Nine taps thus give the page 0, 1200 and 2400 ms, and the alert 600 and 1800 ms.
  wait(1000);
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

it("takes no double tap on what lies beneath a dialog that closes with an effect", () => {
  const page = plate();
  const dialog = stage.addChild(new Node());
  const button = dialog.addChild(plate());
  button.subscribe("click", () => {
    // The dialog stays on the stage but shrinks away from under the finger, so the next tap hits
    // the page. The lock on the button's parent is what tells that the button has gone, and the
    // page then has to wait for 500 ms from that tap on.
    dialog.locked = true;
    dialog.scale = 0.1;
  });
  wait(1000);
  keepTapping(2, 160);
  expect([page.taps, button.taps]).toEqual([0, 1]);
  // Once it has gone, the finger may go on there.
  dialog.removeSelf();
  // These taps come 320, 620, 920 and 1220 ms after the one on the button. The first is too early;
  // from then on the page itself was tapped last, and has been there long enough.
  keepTapping(4, 300);
  expect(page.taps).toBe(3);
});

it("takes a quick finger that wavers at once beside what it has tapped, but not on what that has covered", () => {
  const [less, more] = [plate(), plate()];
  more.x = 200;
  wait(1000);
  // The two places are 20 pixels apart, so the finger counts as going on there. Neither plate has
  // gone or changed, so 200 ms between the taps are enough.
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
  // The alert covered `less` as well, so its 500 ms start when the alert is tapped: the tap after
  // 300 ms is lost, the one after 600 ms counts.
  keepTapping(2, 300, 190);
  expect(less.taps).toBe(3);
});

/** A button that takes gold. */
function sale() {
  const button = plate();
  const price = button.addChild(new Node());
  setPrice(button, price);
  return Object.assign(button, { price });
}

it("takes gold as often as a thumb can mean it, and lets the price tremble otherwise", () => {
  // The answer comes 120 ms after a payment and starts the half second anew. At 700 ms, 580 are
  // left to read, so each tap pays. At 600 ms only 480 are left, so every second tap pays. At 450
  // ms each ignored tap also restarts the wait when the finger lifts, so nothing follows the first
  // payment.
  const cases: [every: number, taken: number][] = [
    [350, 1],
    [450, 1],
    [600, 5],
    [700, 10],
    [900, 10],
    [1000, 10],
  ];
  // A thumb stays on the glass for a moment.
  for (const contact of [0, 64, 128]) {
    for (const [every, taken] of cases) {
      const button = sale();
      const answer = (): void => {
        attention.answered();
        noteChange(button);
      };
      button.subscribe("click", () => button.after(120, answer));
      // Contact and interval stand on both sides so that a failure shows which case it was.
      expect([contact, every, tapsOf(button, 10, every, 50, contact)]).toEqual([contact, every, taken]);
      button.removeSelf();
    }
  }
  // The button has only just come, so the press is refused at once. During the tween the price's
  // display is off its `x`, which shows that it trembles.
  const button = sale();
  tap(50, 50);
  wait(50);
  expect([button.taps, button.price.display.x === button.price.x]).toEqual([0, false]);
});

it("takes gold from whoever has opened its dialog elsewhere, as soon as he can have read the price", () => {
  const shelf = plate();
  shelf.x = 300;
  const button = sale();
  shelf.subscribe("click", () => stage.addChild(button));
  wait(1000);
  // The shelf is tapped 300 pixels away, beyond `placeSize`, so its free tap is forgotten when the
  // button is pressed. What remains is half a second since the button came, and even the shortest
  // interval gives 560 ms from release to release.
  for (const every of [560, 700, 850]) {
    for (let i = 0; i < 3; i++) {
      button.removeSelf();
      keepTapping(1, every, 350, 100);
      keepTapping(1, every, 50, 100);
    }
  }
  expect(button.taps).toBe(9);
});

it("takes gold from whoever has chosen something right beside the price", () => {
  const [choice, button] = [plate(), sale()];
  button.x = 100;
  wait(1000);
  keepTapping(1, 600);
  // The taps are 80 pixels apart, which would count as the same place. But the choice is still
  // there, and the button came no later than it, so the finger has aimed at the price.
  keepTapping(1, 600, 130);
  expect([choice.taps, button.taps]).toEqual([1, 1]);
});

it("tells whoever taps on a price in vain to pause, but not for a double tap", () => {
  const told = vi.fn();
  onTestFinished(attention.subscribe("hurried", told));
  const button = sale();
  wait(1000);
  // The tap at 300 ms is refused, but falls within 450 ms of the payment and so tells nothing. The
  // next one, at 600 ms, is only 300 ms after the last lift: it is refused too, and tells.
  keepTapping(2, 300);
  expect(told).not.toHaveBeenCalled();
  keepTapping(1, 300);
  expect([button.taps, told.mock.calls.length]).toEqual([1, 1]);
});

it("takes no gold from a thumb that goes on from something else, unless it has paid the same before", () => {
  const cases: [every: number, payments: number][] = [
    [400, 1],
    [600, 3],
    [750, 4],
    [900, 4],
  ];
  for (const [every, payments] of cases) {
    const button = sale();
    button.price.visible = false;
    wait(1000);
    // It was free a moment ago.
    button.subscribe("click", () => button.after(100, () => (button.price.visible = true)));
    // Only the first tap is free. It stays among the touches for as long as the thumb goes on, so
    // no later tap pays, however long the series lasts.
    keepTapping(10, every);
    expect([every, button.taps]).toEqual([every, 1]);
    wait(1000);
    // A payment brings its result, which the thumb closes. It knows the price then, but not a new one.
    const result = plate();
    result.removeSelf();
    result.subscribe("click", () => result.removeSelf());
    button.subscribe("click", () => button.after(100, () => stage.addChild(result)));
    // At 750 ms the second tap closes the result. The third comes less than a second after that
    // and is refused; the fourth pays, as this price was paid before. Taps 1, 4, 7 and 10 make
    // four payments. At 400 ms the half second since the last lift never passes.
    keepTapping(10, every);
    expect([every, button.taps]).toEqual([every, 1 + payments]);
    result.removeSelf();
    wait(1000);
    button.subscribe("click", () => button.after(100, () => noteChange(button)));
    // Now the button changes after each payment, so the payment is older than the price and no
    // longer proves that it is known. Only the first tap, after the rest, pays.
    keepTapping(10, every);
    expect([every, button.taps]).toEqual([every, 2 + payments]);
    result.removeSelf();
    button.removeSelf();
  }
});

it("takes gold after a free draw only at the second tap, if its result was closed elsewhere", () => {
  const close = plate();
  close.x = 300;
  for (const every of [600, 750, 900]) {
    const button = sale();
    button.price.visible = false;
    wait(1000);
    tap(50, 50);
    button.price.visible = true;
    wait(1500);
    tap(350, 50);
    wait(every);
    // Closing the result elsewhere clears the touches, but the button still remembers that it was
    // free last time. That holds for a second after the closing tap. The ignored tap does not
    // extend it, so the next one, at 1200 ms or later, pays.
    keepTapping(1, every);
    expect([every, button.taps]).toEqual([every, 1]);
    keepTapping(1, every);
    expect([every, button.taps]).toEqual([every, 2]);
    button.removeSelf();
  }
});

it("takes no gold from a thumb that scatters, whatever comes under it", () => {
  // A fixed seed gives the same taps in every run. It must not be 0, which would stay 0 and make
  // the logarithm in `scatter` infinite.
  let seed = 1;
  const random = (): number => {
    seed = (seed * 48_271) % 2_147_483_647;
    return seed / 2_147_483_647;
  };
  const between = (from: number, to: number): number => from + (to - from) * random();
  // Turns two even random numbers into a normally distributed offset with a standard deviation of
  // `px`, so most taps land near the middle and a few miss a low button.
  const scatter = (px: number): number => px * Math.sqrt(-2 * Math.log(random())) * Math.cos(2 * Math.PI * random());
  const button = (width: number, height: number) => {
    const node = stage.addChild(new Node()).pos(320 - width / 2, 600 - height / 2);
    return node.size(width, height);
  };
  let paid = false;
  const sell = (node: Node): void => {
    setPrice(node, node);
    node.subscribe("click", () => (paid = true));
  };
  const screens: (() => void)[] = [
    // A button that is free once, and whose reward any tap closes.
    () => {
      const [draw, reward] = [button(200, 60), button(640, 1136)];
      reward.removeSelf();
      reward.subscribe("click", () => reward.removeSelf());
      const isPaid = () => draw.name === "paid";
      setPrice(draw, draw, isPaid);
      draw.subscribe("click", () => {
        // This has to come before the name is set, or the free draw would itself count as paid.
        // The name is the only mark that the next draw costs something.
        paid ||= isPaid();
        draw.name = "paid";
        stage.after(200, () => stage.addChild(reward));
      });
    },
    // Goods whose dialog has its button there, too.
    () => {
      const [goods, buy] = [button(200, 200), button(220, 70)];
      buy.removeSelf();
      goods.subscribe("click", () => stage.addChild(buy));
      sell(buy);
    },
    // A dialog that has come by itself, over a price.
    () => {
      sell(button(200, 60));
      const dialog = button(640, 1136);
      dialog.subscribe("click", () => dialog.removeSelf());
    },
  ];
  let series = 0;
  for (const screen of screens) {
    for (let i = 0; i < 100; i++) {
      stage.destroyChildren();
      screen();
      wait(1000);
      paid = false;
      const [px, every] = [between(20, 30), between(350, 750)];
      for (let taps = 0; taps < 10; taps++) {
        const [x, y, contact] = [320 + scatter(px), 600 + scatter(px), between(60, 130)];
        stage.input.press(x, y);
        wait(contact);
        stage.input.release(x, y);
        wait(every - contact);
      }
      // Counts series, not taps: one payment among ten taps is enough to fail.
      series += Number(paid);
    }
  }
  expect(series).toBe(0);
});

it("takes gold again from a finger that has closed the result elsewhere", () => {
  const close = plate();
  close.x = 300;
  for (const [button, taken] of [
    [sale(), 5],
    // Whoever has not paid there before has yet to read the price.
    [plate(), 1],
  ] as const) {
    // Both nodes were made before the loop began, the plate over the button with the price. Adding
    // the current one again brings it to the top.
    stage.addChild(button);
    wait(1000);
    for (let i = 0; i < 5; i++) {
      tap(50, 50);
      wait(550);
      tap(350, 50);
      // From here on the plate costs gold. Its last deed was free and each tap on `close` is only
      // 550 ms old, so it takes no second tap. The other button was paid from the start and goes
      // on.
      if (i === 0) setPrice(button, button);
      wait(550);
    }
    expect(button.taps).toBe(taken);
    button.removeSelf();
  }
});

it("takes no gold for a price that could not yet be read, but such a tap costs no other", () => {
  const button = sale();
  const ways: [go: () => void, come: () => void][] = [
    [() => button.removeSelf(), () => stage.addChild(button)],
    [() => (button.visible = false), () => (button.visible = true)],
    [() => undefined, () => noteChange(button)],
  ];
  for (const [i, [go, come]] of ways.entries()) {
    go();
    wait(1000);
    come();
    // It is seen only after this.
    ticker.step(1500);
    keepTapping(1, 600);
    expect(button.taps).toBe(i);
    tap(50, 50);
    expect(button.taps).toBe(i + 1);
  }
  // Nobody reads in a burst.
  wait(1000);
  noteChange(button);
  // Each lift starts the half second anew, so taps 300 ms apart never reach it.
  keepTapping(6, 300);
  expect(button.taps).toBe(3);
});

it("takes real money only from a finger that has rested for a whole second, each time", () => {
  const button = plate();
  setMoneyPrice(button);
  wait(1000);
  keepTapping(10, 900);
  expect(button.taps).toBe(1);
  wait(200);
  // The first press comes 1100 ms after the last lift and pays. With 64 ms of contact, the later
  // ones come only 936 ms after a lift, although they follow each other by a second.
  keepTapping(10, 1000, 50, 64);
  expect(button.taps).toBe(2);
  button.removeSelf();
  wait(1000);
  stage.addChild(button);
  // The finger has rested, but the button has only just come back, so the first tap is refused.
  // The others follow without a rest.
  keepTapping(6, 700);
  expect(button.taps).toBe(2);
  wait(400);
  keepTapping(3, 1100);
  expect(button.taps).toBe(5);
});

it("takes no gold for a tap that was made while the page stood still", async () => {
  ticker.manual = false;
  const button = plate();
  setPrice(button, button.addChild(new Node()));
  tap(600, 1100);
  const frame = () => new Promise(requestAnimationFrame);
  for (let i = 0; i < 3; i++) await frame();
  const start = performance.now();
  // Blocks the page's thread, so no frame runs for over a second. The button has then existed for
  // long enough by the clock, but has hardly been seen.
  while (performance.now() - start < 1100);
  await frame();
  tap(50, 50);
  // Set back before the check, so that a failure does not leave the following tests on real time.
  ticker.manual = true;
  expect(button.taps).toBe(0);
});

it("takes gold once from a finger that slips, presses long, scrolls, or has a helper on the same button", () => {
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
    wait(400);
    drag(50, 50, x, y);
    wait(400);
    // Only 400 ms have passed since the drag ended. Any lift restarts the half second, whether or
    // not it was a tap.
    tap(25, 50);
  }
  expect(button.taps).toBe(1);

  wait(1000);
  stage.input.press(50, 50);
  wait(1200);
  stage.input.release(50, 50);
  // The long press pays on release, and the pause is counted from there, not from the press 1300
  // ms ago.
  wait(100);
  tap(50, 50);
  expect(button.taps).toBe(2);

  wait(1000);
  // These places are 160 pixels apart, more than `placeSize`, but on the same control, which keeps
  // the touches together.
  for (const x of [20, 180, 20, 180]) {
    tap(x, 50);
    wait(200);
  }
  expect(button.taps).toBe(3);

  wait(1000);
  stage.input.wheel(50, 50, 0, 5);
  wait(300);
  tap(50, 50);
  expect(button.taps).toBe(3);
});

it("takes no gold from a finger that goes on after a wheel that has scrolled nothing", () => {
  const [button, free] = [sale(), plate()];
  free.subscribe("click", () => free.removeSelf());
  wait(1000);
  tap(50, 50);
  wait(600);
  // Nothing here can scroll, so the touches must be kept. If they were dropped as after a swipe,
  // the free tap would be forgotten, and the last tap, 1200 ms after it, would pay.
  stage.input.wheel(50, 50, 0, 5);
  wait(600);
  tap(50, 50);
  expect([free.taps, button.taps]).toEqual([1, 0]);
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
  // The control is now 350 ms old. That is enough because the ignored tap did nothing: only after
  // a tap with an effect does a quick finger have to wait for 500 ms.
  wait(200);
  tap(50, 50);
  expect(button.taps).toBe(1);
});

it("means what lies under the finger after a swipe, but not yet its price", () => {
  const [second, first] = [plate(), plate()];
  wait(1000);
  tap(50, 50);
  // The swipe of 140 pixels empties the touches. Otherwise `second` would have come to light only
  // with the tap on `first`, and would have to wait.
  drag(50, 50, 50, 190);
  first.removeSelf();
  tap(50, 50);
  expect([first.taps, second.taps]).toEqual([1, 1]);

  setMoneyPrice(second);
  wait(1000);
  drag(50, 50, 50, 190);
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
  wait(1000);
  // A double tap counts once.
  tap(50, 15);
  // The toggle notes a change, so the box needs 500 ms before it takes another tap; 450 are too
  // few.
  wait(450);
  tap(50, 15);
  expect(box.selected).toBe(true);
  wait(600);
  tap(50, 15);
  expect(box.selected).toBe(false);
  refuse = true;
  wait(600);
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
  wait(1000);
  // The options are 30 wide with gaps of 10, so this hits the second one. It is already selected,
  // so nothing is told; the 1 in the list comes from the assignment above.
  tap(50, 10);
  tap(90, 10);
  expect([selected(), told]).toEqual([
    [false, false, true],
    [1, 2],
  ]);
  // The row closes up, so the second option now lies at 10. It keeps its index 1, as hidden
  // options are still counted.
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
  wait(1000);
  tap(10, 15);
  // The second tap must leave the option selected; it is no toggle like a check box.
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
    // A hidden filling counts as empty, so the bar may hide it instead of giving it a width of 0.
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
  wait(1000);
  drag(2, 10, 44, 10);
  expect([slider.value, told.at(-1)]).toEqual([4, 4]);
  tap(95, 10);
  // The handler has set 6, but 10 stays the last value told: a value set by code does not call it
  // again. The same goes for the lower `max`, which pulls the value down to 0.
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
  // The hidden child takes neither room nor a gap. The left edge of `c` is at 20 - 5 = 15, and its
  // anchor in the middle adds 15. The row is as high as `c`, so `a` stands at 30 - 10 = 20.
  expect([a.x, a.y, c.x, row.width, row.height]).toEqual([0, 20, 30, 45, 30]);
  b.size(100, 40);
  b.visible = true;
  expect([b.x, c.x, row.width, row.height]).toEqual([15, 125, 140, 40]);
  a.scale = 2;
  row.refresh();
  // Packing counts the scaled size: `a` is now 40 by 20, so it stands at 40 - 20 = 20, and `b`
  // begins at 40 - 5 = 35.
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
  // The content now reaches down to 300, so the drag of 60 scrolls in full and brings `long` from
  // 60 to the top edge.
  expect([panel.scrollY, long.localToGlobal().y]).toEqual([60, 0]);
  panel.scrollToEnd();
  expect([panel.scrollX, panel.scrollY]).toEqual([0, 200]);
  panel.direction = "both";
  panel.scrollToEnd();
  expect([panel.scrollX, panel.scrollY]).toEqual([200, 200]);
  panel.removeChild(long);
  // Only the line of 80 by 60 is left, which fits, so the panel has to give up both offsets by
  // itself.
  expect([panel.scrollX, panel.scrollY]).toEqual([0, 0]);
});
