import type { Node } from "@engine";

/** Counts the seconds for which a result has been shown, not those on the clock, which also runs while the page is busy. */
export function closeAfter(view: Node, seconds: number, show: (left: number) => void, close: () => void): void {
  let left = seconds;
  show(left);
  view.every(1000, () => {
    if (left === 0) return;
    show(--left);
    if (left === 0) close();
  });
}
