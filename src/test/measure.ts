// What a `*.browser.bench.ts` measures with. `tools/bench/runInPage.ts` provides the globals.
export { type Figure, MB } from "@tools/bench/figure.ts";

declare function threadTime(): Promise<number>;
declare function heapBytes(): Promise<number>;
declare const meters: { pictures(): number; graphics(): number };

/** Milliseconds that the page's thread works for something: what else runs on the machine doesn't count. */
export async function costOf(work: () => unknown): Promise<number> {
  const before = await threadTime();
  await work();
  return (await threadTime()) - before;
}

/** How many times as long the first takes as the second. They take turns, and the fastest run of each counts. */
export async function race(ours: () => unknown, theirs: () => unknown, rounds = 15): Promise<number> {
  const costs: [number[], number[]] = [[], []];
  for (let i = 0; i < rounds; i++) {
    costs[0].push(await costOf(ours));
    costs[1].push(await costOf(theirs));
  }
  return Math.min(...costs[0]) / Math.min(...costs[1]);
}

/** Bytes of decoded pictures. */
export const pictureMemory = (): number => meters.pictures();

/** Bytes after a garbage collection: heap, array buffers, decoded pictures, and the graphics card's textures and buffers. */
export const allMemory = async (): Promise<number> => (await heapBytes()) + meters.pictures() + meters.graphics();
