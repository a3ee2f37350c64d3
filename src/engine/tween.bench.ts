// Runs in a page: 2,000 tweens of nodes beside those of a well-known library on bare PixiJS objects.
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
let time = 0;

export function start(): void {
  ticker.manual = true;
  for (let i = 0; i < count; i++) {
    Tween.to(new Node(), goal, duration, { ease: "quadOut" });
    group.add(
      new TheirTween(new Container())
        .to(goal, duration)
        .easing((share) => share * (2 - share))
        .start(0),
    );
  }
}

export function runOurs(): void {
  for (let i = 0; i < frames; i++) ticker.step(1);
}

export function runTheirs(): void {
  for (let i = 0; i < frames; i++) group.update(++time);
}
