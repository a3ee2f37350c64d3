// 2,000 tweens of nodes beside those of a well-known library on bare PixiJS objects.
import { type Figure, race } from "@test/measure.ts";
import { Group, Tween as TheirTween } from "@tweenjs/tween.js";
import { Container } from "pixi.js";
import { Node } from "./node.ts";
import { ticker } from "./ticker.ts";
import { Tween } from "./tween.ts";

const count = 2000;
const frames = 120;
/** So long that none ends. */
const duration = 100_000;
const goal = { x: 300, y: 500, alpha: 0.5 };

const group = new Group();
/**
 * The library's clock, in milliseconds. It runs on across races, as its tweens began at 0: at 120
 * ms a run, 833 runs fit into the duration before they end.
 */
let time = 0;

function start(): void {
  ticker.manual = true;
  for (let i = 0; i < count; i++) {
    Tween.to(new Node(), goal, duration, { ease: "quadOut" });
    // The function is quad-out written by hand, 0.5 * 1.5 = 0.75 half-way, so that both sides work
    // out a like curve.
    group.add(
      new TheirTween(new Container())
        .to(goal, duration)
        .easing((share) => share * (2 - share))
        .start(0),
    );
  }
}

function runOurs(): void {
  for (let i = 0; i < frames; i++) ticker.step(1);
}

function runTheirs(): void {
  // One millisecond a frame, as in runOurs, so that both sides cover the same stretch of their
  // tweens.
  for (let i = 0; i < frames; i++) group.update(++time);
}

export async function run(): Promise<Figure[]> {
  start();
  return [{ name: "tweens: move 2,000, to a tween library", value: await race(runOurs, runTheirs), limit: 1 }];
}
