import type { Node } from "../node.ts";

/** The sides of the box that a node takes up in its parent: by its size, or else by what it draws. */
export function extent(node: Node): { left: number; top: number; right: number; bottom: number } {
  const sized = node.width > 0 || node.height > 0;
  const { x, y, width, height } = sized ? { x: 0, y: 0, width: node.width, height: node.height } : node.bounds;
  const left = node.x + (x - node.pivotX) * node.scaleX;
  const top = node.y + (y - node.pivotY) * node.scaleY;
  const right = left + width * node.scaleX;
  const bottom = top + height * node.scaleY;
  // A mirrored node has its sides swapped.
  return {
    left: Math.min(left, right),
    top: Math.min(top, bottom),
    right: Math.max(left, right),
    bottom: Math.max(top, bottom),
  };
}
