// Where boxes go on atlas pages. Empty room on a page costs as much memory as a picture.
import { MaxRectsPacker } from "maxrects-packer/dist/maxrects-packer.mjs";

export interface Size {
  width: number;
  height: number;
}

export interface Page<Box> extends Size {
  places: { x: number; y: number; box: Box }[];
}

export const pageSize = 2048;
/** Room between boxes, so that smooth scaling never shows a neighbour. */
const gap = 2;
const border = 1;
/** Widths that are tried for a page, as shares of a square's. */
const shapes = [1, 0.9, 1.1, 0.8, 1.25, 0.7, 1.4, 0.6, 1.7, 0.5, 2];

/** Fills pages of this size, and cuts off what stays empty. */
function fill<Box extends Size>(boxes: readonly Box[], width: number, height: number): Page<Box>[] {
  const packer = new MaxRectsPacker(width, height, gap, { smart: false, pot: false, square: false, border });
  for (const box of boxes) packer.add(box.width, box.height, { box });
  return packer.bins.map(({ rects }) => ({
    width: Math.max(...rects.map((it) => it.x + it.width)) + border,
    height: Math.max(...rects.map((it) => it.y + it.height)) + border,
    places: rects.map(({ x, y, data }) => ({ x, y, box: data.box as Box })),
  }));
}

/** The same boxes on the smallest page that is found for them. */
function tighten<Box extends Size>(page: Page<Box>): Page<Box> {
  const boxes = page.places.map(({ box }) => box);
  const least = boxes.reduce((sum, it) => sum + (it.width + gap) * (it.height + gap), 0);
  for (let area = least; area < page.width * page.height; area *= 1.02) {
    for (const shape of shapes) {
      const width = Math.min(pageSize, Math.ceil(Math.sqrt(area) * shape));
      const height = Math.min(pageSize, Math.ceil(area / width));
      if (boxes.some((it) => it.width + 2 * border > width || it.height + 2 * border > height)) continue;
      const [first, second] = fill(boxes, width, height);
      if (!second) return first!;
    }
  }
  return page;
}

const longSide = ({ width, height }: Size): number => Math.max(width, height);

export function pack<Box extends Size>(boxes: readonly Box[]): Page<Box>[] {
  const longestFirst = boxes.toSorted((a, b) => longSide(b) - longSide(a) || b.height - a.height);
  return fill(longestFirst, pageSize, pageSize).map(tighten);
}
