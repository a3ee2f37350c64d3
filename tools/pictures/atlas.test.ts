/*
 * Checks how far pictures are shortened and how tightly boxes are packed. Painted samples go
 * through `packPictures` to compare the stored size with the drawn one, and boxes of varied sizes
 * go through `pack`.
 */
import { expect, test } from "vitest";
import { packPictures } from "./atlas.ts";
import { pack, pageSize } from "./pack.ts";
import type { Pixels } from "./pixels.ts";

/**
 * Opaque grey: the loop sets three colour bytes of each pixel and leaves alpha at 255.
 */
function painted(width: number, height: number, greyAt: (x: number, y: number) => number): Pixels {
  const pixels = new Uint8Array(width * height * 4).fill(255);
  for (let i = 0; i < width * height; i++) pixels.fill(greyAt(i % width, Math.floor(i / width)), i * 4, i * 4 + 3);
  return { width, height, pixels };
}

// The borders take 10 pixels on each side, so a stored length of 28 keeps 8 for the middle.
test.each<[string, (x: number, y: number) => number, [number, number]]>([
  ["a plain picture keeps little more than its borders", () => 90, [28, 28]],
  ["so does a gradient", (_, y) => 60 + y / 4, [28, 28]],
  ["stacked states keep their height", (_, y) => (y < 50 ? 40 : 200), [28, 100]],
  ["an ornament in the middle stays", (x, y) => (x === 100 && y === 50 ? 100 : 90), [200, 100]],
])("%s", (_, greyAt, stored) => {
  const { a } = packPictures([{ name: "a", image: painted(200, 100, greyAt), slice: [10, 10, 10, 10] }]).frames;
  expect([a!.w, a!.h]).toEqual(stored);
  expect(a!.size ?? stored).toEqual([200, 100]);
});

test.each([30, 400])("%i boxes lie apart on their pages, and leave little room", (count) => {
  const boxes = Array.from({ length: count }, (_, i) => ({
    width: 60 + ((i * 37) % 140),
    height: 50 + ((i * 53) % 120),
  }));
  const pages = pack(boxes);
  // A box that was left out makes the set smaller than the count.
  expect(new Set(pages.flatMap(({ places }) => places.map(({ box }) => box))).size).toBe(count);
  for (const { width, height, places } of pages) {
    expect(Math.max(width, height)).toBeLessThanOrEqual(pageSize);
    const edges = places.map(({ x, y, box }) => ({ x, y, right: x + box.width, bottom: y + box.height }));
    expect(edges.filter((it) => it.x < 1 || it.y < 1 || it.right >= width || it.bottom >= height)).toEqual([]);
    const isClose = (a: (typeof edges)[0], b: typeof a) => a.x < b.right + 2 && a.y < b.bottom + 2;
    // Two boxes are too close only when less than 2 pixels part them on both axes; a gap of 2 on
    // one axis is enough.
    expect(edges.filter((a) => edges.some((b) => a !== b && isClose(a, b) && isClose(b, a)))).toEqual([]);
  }
  const area = (all: { width: number; height: number }[]) => all.reduce((sum, it) => sum + it.width * it.height, 0);
  expect(area(boxes) / area(pages)).toBeGreaterThan(0.8);
});
