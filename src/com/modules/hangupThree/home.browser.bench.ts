// The home screen with its idle battle, on which players spend hours: its work in a frame, and whether it grows.
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { type Node, stage, ticker } from "@engine";
import { sleep } from "@test/clock.ts";
import { GameDriver } from "@test/GameDriver.ts";
import { allMemory, costOf, type Figure, MB } from "@test/measure.ts";

const FRAME = 1000 / 60;

/** Lets whole frames pass: timers, tweens, and all of the drawing but its pixels. */
async function play(frames: number, length = FRAME): Promise<void> {
  for (let i = 0; i < frames; i++) {
    ticker.step(length);
    // A picture that is being decoded holds the drawing up, which would make the frame look cheap.
    while (!stage.drawFrame()) await sleep(1);
    if (i % 60 === 0) await sleep(0);
  }
}

const count = (node: Node): number => node.children.reduce((sum, it) => sum + count(it), 1);

/** The most that there is within two minutes, since fighters and effects come and go. */
async function size(): Promise<{ nodes: number; memory: number }> {
  const most = { nodes: 0, memory: 0 };
  for (let i = 0; i < 24; i++) {
    await play(50, 100);
    most.nodes = Math.max(most.nodes, count(stage));
    if (i % 6 === 5) most.memory = Math.max(most.memory, await allMemory());
  }
  return most;
}

export async function run(): Promise<Figure[]> {
  await new GameDriver().enter({ veteran: true });
  // Its answers would come too late by this clock.
  GlobalModel.instance.stopHeartbeat();
  await play(600, 100);
  const first = await size();
  const frames = 1200;
  const work = (await costOf(() => play(frames))) / frames;
  await play(18_000, 200);
  const last = await size();
  return [
    { name: "home: script time of a whole frame", value: work, limit: 1, unit: "ms" },
    { name: "home: all memory", value: last.memory / MB, limit: 250, unit: "MB" },
    { name: "home: memory gained in an hour", value: (last.memory - first.memory) / MB, limit: 10, unit: "MB" },
    { name: "home: nodes after an hour, to the start", value: last.nodes / first.nodes, limit: 1.05 },
  ];
}
