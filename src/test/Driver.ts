import { type Node, stage, TextInput, ticker } from "@engine";
import { clock, FRAME, sleep } from "./clock.ts";
import * as finger from "./finger.ts";
import { areaOf, describeScreen, isShown, type Point, textsIn, within } from "./nodes.ts";
import { priceWatch } from "./priceWatch.ts";
import { problems } from "./problems.ts";
import { describe, find, findAll, type NodeClass, NotYet, reach, scrollTo, type Target } from "./targets.ts";
import { traffic } from "./traffic.ts";

/** Milliseconds of game time after which a button that keeps moving, as pulsing ones do, is tapped all the same. */
const LONGEST_MOVE = 1000;

/** How a thumb's pauses vary. */
const paces = [1, 1.3, 0.8, 1.1, 0.7, 1];

/** Touches and reads the stage as a player does. Every step waits until it can be taken, and says why if it can't. */
export class Driver {
  /** Milliseconds of game time that a step may wait. */
  timeout = 300_000;

  constructor() {
    problems.watch();
    traffic.watch();
    clock.install();
  }

  // Touching

  /** Taps the middle of the target once it is shown, uncovered, enabled and still, and waits for the replies. */
  async tap(target: Target, { times = 1 } = {}): Promise<void> {
    await this.tapAt((await this.#reach(target)).point, { times });
  }

  /** Taps a place on the stage, whatever is there. Several taps come before any reply. */
  async tapAt(point: Point, { times = 1 } = {}): Promise<void> {
    finger.rest();
    for (let i = 0; i < times; i++) {
      finger.press(point);
      finger.release(point);
    }
    await this.answered();
  }

  /** Taps what is in reach after `ms`, whatever is on its way. All other steps wait for the answers. */
  async tapMeanwhile(target: Target, ms = 0): Promise<void> {
    await this.pass(ms);
    const { point } = reach(target);
    finger.rest();
    finger.press(point);
    finger.release(point);
  }

  /** A double tap whose second half comes `ms` after the reply, and meets what the first one has changed. */
  async tapTwice(target: Target, ms = 0): Promise<void> {
    const { point } = await this.#reach(target);
    await this.tapAt(point);
    if (ms > 0) await this.pass(ms);
    finger.press(point);
    finger.release(point);
    await this.answered();
  }

  /**
   * Taps the target's place `times` times, one tap every `every` ms, as players do to whom nothing seems to happen. It
   * waits for no answers, and meets whatever has come under the finger.
   */
  async keepTapping(target: Target, every: number, times: number): Promise<void> {
    await this.keepTappingAt((await this.#reach(target)).point, every, times);
  }

  async keepTappingAt(point: Point, every: number, times: number): Promise<void> {
    finger.rest();
    for (let i = 0; i < times; i++) {
      finger.press(point);
      finger.release(point);
      await this.pass(every);
    }
    await this.answered();
  }

  /**
   * Taps the target's place like a quick thumb, once in about `every` ms, until something is true. Gives the milliseconds
   * that it took.
   */
  async drum(target: Target, every: number, done: () => boolean, longest = 30_000): Promise<number> {
    const { point } = await this.#reach(target);
    const { now } = ticker;
    for (let i = 0; !done(); i++) {
      if (ticker.now - now > longest) throw this.#failure(`Tapped ${describe(target)} in vain for ${longest} ms.`);
      finger.press(point);
      finger.release(point);
      await this.pass(every * paces[i % paces.length]!);
    }
    await this.answered();
    return ticker.now - now;
  }

  /** Taps what has come only `ms` ago, and goes on without a look. */
  async tapAtOnce(target: Target, ms: number): Promise<void> {
    await this.until(() => find(target));
    await this.pass(ms);
    const { point } = reach(target);
    finger.press(point);
    finger.release(point);
  }

  /** Taps an element of the page that lies over the stage, by its CSS selector. */
  async tapElement(selector: string): Promise<void> {
    await this.until(() => {
      const covers = [];
      for (const element of document.querySelectorAll(selector)) {
        const cover = finger.tapElement(element);
        if (!cover) return true;
        covers.push(cover.cloneNode() as Element);
      }
      throw new NotYet(covers[0] ? `it is covered by ${covers[0].outerHTML}` : "there is no such element");
    }, `to tap ${selector}`);
    await this.answered();
  }

  async hold(target: Target, ms: number): Promise<void> {
    const { point } = await this.#reach(target);
    finger.rest();
    finger.press(point);
    await this.pass(ms);
    finger.release(point);
    await this.answered();
  }

  /** Drags the target onto another one, or by a distance. */
  async drag(target: Target, to: Target | { dx?: number; dy?: number }): Promise<void> {
    const by = typeof to === "object" && ("dx" in to || "dy" in to) ? to : null;
    const goal = by ? null : (await this.#reach(to as Target)).point;
    const { point } = await this.#reach(target);
    finger.rest();
    const { dx = 0, dy = 0 } = by ?? { dx: goal!.x - point.x, dy: goal!.y - point.y };
    finger.press(point);
    for (let i = 1; i <= 6; i++) {
      await this.pass(20);
      finger.move({ x: point.x + (dx * i) / 6, y: point.y + (dy * i) / 6 });
    }
    // A finger that rests before it leaves doesn't throw a list.
    await this.pass(150);
    finger.release({ x: point.x + dx, y: point.y + dy });
    await this.answered();
  }

  /** Taps a text field and replaces its text, within the field's own limits. */
  async type(target: Target, text: string): Promise<void> {
    const { node, point } = await this.#reach(target);
    await this.tapAt(point);
    const element = [...document.querySelectorAll<HTMLInputElement>("body > input, body > textarea")].at(-1);
    if (!element) throw this.#failure(`${describe(target)} can't be written in.`);
    element.value = text;
    element.dispatchEvent(new InputEvent("input"));
    const fields = [node.parent, ...within(node)].filter((it) => it instanceof TextInput);
    for (const field of fields) field.blur();
    await this.answered();
  }

  /** Presses a key in the field that is being edited, after replacing its text if one is given. */
  async press(key: "Tab" | "Enter", text?: string): Promise<void> {
    const element = [...document.querySelectorAll<HTMLInputElement>("body > input, body > textarea")].at(-1);
    if (!element) throw this.#failure("No field is being edited.");
    if (text !== undefined) element.value = text;
    element.dispatchEvent(new KeyboardEvent("keydown", { key }));
    await this.answered();
  }

  /** Closes a popup that any tap closes, such as a reward's, by tapping beside it. Gives the texts that it showed. */
  async dismiss(target: Target): Promise<string[]> {
    const popup = await this.sees(target);
    await this.pass(600);
    const texts = textsIn(popup);
    await this.until(
      () => {
        if (!isShown(popup)) return true;
        this.makeWay(popup);
        const corner = { x: 4, y: stage.height - 4 };
        if (!popup.locked) for (const touch of [finger.rest, finger.press, finger.release]) touch(corner);
        throw new NotYet("a tap beside it doesn't close it");
      },
      `to close ${describe(target)}`,
    );
    await this.answered();
    return texts;
  }

  // Reading

  /** Waits until the target is shown, scrolls to it, and gives its node. */
  sees<T extends Node>(target: NodeClass<T> | T): Promise<T>;
  sees<T extends Node = Node>(target: Target): Promise<T>;
  async sees(target: Target): Promise<Node> {
    const node = await this.until(() => find(target), `to see ${describe(target)}`);
    scrollTo(node);
    return node;
  }

  /** Waits until the target is not shown any more. */
  async gone(target: Target): Promise<void> {
    await this.until(() => !this.shows(target), `for ${describe(target)} to go`);
  }

  /** Whether the target is shown right now. */
  shows(target: Target): boolean {
    return findAll(target).length > 0;
  }

  /** The texts in the target, joined by blanks, once it is shown. */
  async read(target: Target): Promise<string> {
    return textsIn(await this.sees(target)).join(" ");
  }

  /** Waits until the target reads so. */
  async reads(target: Target, wanted: string | RegExp): Promise<void> {
    await this.until(
      () => {
        const text = textsIn(find(target)).join(" ");
        if (typeof wanted === "string" ? text === wanted : wanted.test(text)) return true;
        throw new NotYet(`it reads "${text}"`);
      },
      `for ${describe(target)} to read "${wanted}"`,
    );
  }

  /** All texts that the target, or the whole stage, shows right now. */
  texts(target: Target = stage): string[] {
    return textsIn(find(target));
  }

  // Waiting

  /** Lets the game run until something is true, and gives it. The game's time passes only in steps like this one. */
  async until<T>(found: () => T | Promise<T>, what = `for ${found}`): Promise<NonNullable<Exclude<T, false>>> {
    // Made here, where the stack still leads to the test.
    const error = new Error();
    const end = ticker.now + this.timeout;
    for (;;) {
      this.#stopAtProblems(error);
      let reason = "";
      try {
        const value = await found();
        if (value) return value as never;
      } catch (thrown) {
        if (!(thrown instanceof NotYet)) throw thrown;
        reason = `: ${thrown.message}`;
      }
      if (ticker.now > end) throw this.#failure(`Waited in vain ${what}${reason}.`, error);
      await clock.frame();
    }
  }

  /** Plays so many milliseconds of game time, frame by frame. */
  async pass(ms: number): Promise<void> {
    for (let left = ms; left > 0; ) left -= await clock.frame(Math.min(left, FRAME));
    await clock.synchronize();
    this.#stopAtProblems();
  }

  /** Waits until all requests are answered and all files have come. */
  async answered(): Promise<void> {
    await sleep(0);
    await this.until(() => !traffic.isAwaited, "for the last answer");
    await priceWatch.judge();
    this.#stopAtProblems();
  }

  /** Waits until opening effects have ended and the pictures are there. */
  async settle(ms = 800): Promise<void> {
    await this.pass(ms);
    while (traffic.quietFor < 60) await this.answered().then(() => sleep(15));
  }

  // Problems

  /** Lets the present test cause an error or a warning that fits. */
  allow(problem: RegExp): void {
    problems.allow(problem);
  }

  /** Fails if anything has gone wrong since the last step, or a text on the screen is broken. */
  check(): void {
    problems.readScreen();
    this.#stopAtProblems();
  }

  /** Closes what has to be read before the target can be touched. */
  protected makeWay(_target: Target): void {}

  async #reach(target: Target): Promise<{ node: Node; point: Point }> {
    let before = "";
    let frames = 0;
    await clock.synchronize();
    const reached = await this.until(
      () => {
        this.makeWay(target);
        const found = reach(target);
        const place = Object.values(areaOf(found.node)).map(Math.round).join();
        const isStill = place === before || ++frames * FRAME > LONGEST_MOVE;
        before = place;
        // What is on its way may still change the screen.
        if (traffic.isAwaited) [before, frames] = ["", 0];
        else if (isStill) return found;
        throw new NotYet("it keeps moving");
      },
      `to touch ${describe(target)}`,
    );
    problems.readScreen();
    return reached;
  }

  #stopAtProblems(error = new Error()): void {
    const { found, cause } = problems.take();
    if (found.length > 0) throw this.#failure(found.join("\n"), Object.assign(error, { cause }));
  }

  #failure(message: string, error = new Error()): Error {
    return Object.assign(error, { message: `${message}\n${describeScreen()}` });
  }
}
