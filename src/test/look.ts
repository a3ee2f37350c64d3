/*
 * Offers the page's steps as one function on `window`, which takes a verb and a text value. Small
 * parsers turn the value into points, numbers, goods or arguments, and most verbs hand these to
 * one shared driver. Steps therefore build on each other: a tap acts on whatever the earlier steps
 * have left on the stage. A picture is brought up to date only by `paint`.
 */
import { hooks } from "@com/config/hooks.ts";
import { startTutorial } from "@com/modules/controls/tutorial/tutorialHook.ts";
import { stage } from "@engine";
import { sleep } from "./clock.ts";
import { followOnce } from "./following.ts";
import { GameDriver } from "./GameDriver.ts";
import { nameOf, ownText, screens, within } from "./nodes.ts";
import type { Start } from "./OtherPlayer.ts";
import { problems } from "./problems.ts";

// The page's side of `npm run look`: takes the steps of its command line with the test driver.

const game = new GameDriver();
game.timeout = 60_000;
// Problems don't end the run, so that the pictures can show them.
problems.report = console.info;

/**
 * "320,500" becomes a point; a text such as "Shop/Buy" gives null, which tells callers to take it
 * as a target.
 */
const pointOf = (text: string) => {
  const [x = 0, y = 0] = text.split(",").map(Number);
  return /^-?\d+,-?\d+$/.test(text) ? { x, y } : null;
};
/** "level=30,vipLv=5" */
const numbersOf = (text: string): Record<string, number> =>
  Object.fromEntries(text.split(",").flatMap((it) => (it ? [[it.split("=")[0], Number(it.split("=")[1])]] : [])));
/**
 * Splits at the first "=" only, so "Name=a=b" gives "Name" and "a=b". Without "=" the second half
 * is undefined, and callers fill in their default.
 */
const halves = (text: string) => text.split(/=(.*)/s) as [string, string?];

/** "9,99902,500" gives goods, "level=30" changes the record. */
const startOf = (text: string): Start => (text.includes("=") ? { record: numbersOf(text) } : { goods: text });

const steps: Record<string, (value: string) => Promise<unknown>> = {
  async show(name) {
    const [{ boot }, { clearStage, showScene }] = await Promise.all([
      import("../gallery/boot.ts"),
      import("../gallery/show.ts"),
    ]);
    await boot();
    clearStage();
    // A name with a slash is a scene; others are looked up among the gallery's entries.
    if (name.includes("/")) return showScene(name);
    const { entries } = await import("../gallery/entries.ts");
    const entry = entries.find((it) => it.name === name);
    if (!entry) throw new Error(`The gallery has no ${name}, only ${entries.map((it) => it.name).join(" ")}.`);
    await entry.show(stage);
  },
  login: () => game.start(),
  enter: (value) => game.enter(startOf(value)),
  async beginner(value) {
    game.showsLevelUps = true;
    await game.enter({ tutorial: true, ...startOf(value) });
  },
  guide: (step) => startTutorial(Number(step)),
  // An empty value means one step. The result of `followOnce` is ignored, so surplus steps merely
  // wait until it gives up.
  async follow(taps) {
    for (let i = 0; i < Number(taps || 1); i++) await followOnce(game);
  },
  veteran: (value) => game.enter({ veteran: true, ...startOf(value) }),
  give: (goods) => game.player.give(goods),
  change: (value) => game.player.change(numbersOf(value)),
  // "area.name=1,2" calls `name` of that area with 1 and 2. The arguments are read as JSON, so
  // texts among them need double quotes.
  call(value) {
    const [path, args = ""] = halves(value);
    const [area = "", name = ""] = path.split(".");
    const functions = game.player.area(area) as Record<string, (...args: unknown[]) => Promise<unknown>>;
    return functions[name]!(...JSON.parse(`[${args}]`));
  },
  open(value) {
    const [name, args = ""] = halves(value);
    return Reflect.apply(game.open, game, [name, ...JSON.parse(`[${args}]`)]);
  },
  tap(target) {
    const point = pointOf(target);
    return point ? game.tapAt(point) : game.tap(target);
  },
  element: (selector) => game.tapElement(selector),
  type(value) {
    const [target, text = ""] = halves(value);
    return game.type(target, text);
  },
  // "Goods=0,-120" drags by that distance; with anything but two whole numbers after the "=", the
  // text is passed on as the target to drag to.
  drag(value) {
    const [target, to = ""] = halves(value);
    const by = pointOf(to);
    return game.drag(target, by ? { dx: by.x, dy: by.y } : to);
  },
  fight: (button) => game.fight(button || null),
  levelUps: async () => (game.showsLevelUps = true),
  dismiss: (target) => game.dismiss(target),
  see: (target) => game.sees(target),
  wait: (ms) => game.pass(Number(ms)),
  later: (value) => game.later(numbersOf(value)),
  // Prints a line for each named screen, with a node's own text in quotes right after its name;
  // nodes with neither are left out.
  async names() {
    for (const screen of screens()) {
      const names = within(screen).map((it) => [nameOf(it), ownText(it) && `"${ownText(it)}"`].join(""));
      if (screen.name) console.info(names.filter(Boolean).join(" "));
    }
  },
  /** The only frames that are drawn. */
  async paint(ms) {
    // With "200", the game settles for 200, and a map that is shown gets another 600 real
    // milliseconds before the stage is rendered.
    await game.settle(Number(ms));
    // The web map draws in real time.
    if (hooks.worldMap.isShown()) await sleep(Number(ms) * 3).then(() => game.pass(100));
    game.check();
    stage.render();
  },
};

// Drops what a step returns, so that the caller gets no game objects; a failure still reaches it
// as a rejection.
Object.assign(window, { takeStep: (verb: string, value: string) => steps[verb]!(value).then(() => {}) });
