// What a `*.browser.bench.ts` measures with. `tools/bench/runInPage.ts` provides the globals.
import { median } from "@tools/bench/figure.ts";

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

/**
 * How many times as long the first takes as the second. Each round runs them in both orders, so that neither pays for
 * the other's garbage or gains by a change of the machine's speed, and the median round counts.
 */
export async function race(ours: () => unknown, theirs: () => unknown, rounds = 21): Promise<number> {
  const ratios: number[] = [];
  for (let i = 0; i < rounds; i++) {
    const first = await costOf(ours);
    const between = (await costOf(theirs)) + (await costOf(theirs));
    ratios.push((first + (await costOf(ours))) / between);
  }
  return median(ratios);
}

/** Bytes of decoded pictures. */
export const pictureMemory = (): number => meters.pictures();

/** Bytes after a garbage collection: heap, array buffers, decoded pictures, and the graphics card's textures and buffers. */
export const allMemory = async (): Promise<number> => (await heapBytes()) + meters.pictures() + meters.graphics();
