import { RedDot } from "@com/modules/controls/common/RedDot.ts";
import { Price } from "@com/modules/controls/items/Price.ts";
import { ThingIcon } from "@com/modules/controls/items/ThingIcon.ts";
import { Label, Node, Panel, View } from "@engine";
import { extent } from "../engine/components/extent.ts";
import type { SceneNode } from "../engine/scene/format.ts";

/** A node, or one as scenes write it; with `note` under it, by default the word that scenes use. */
export type Sample = Node | (SceneNode & { note?: string });

const margin = 20;
const gap = 16;
const rowEnd = 640 - margin;

class SampleView extends View {
  constructor(node: SceneNode) {
    super();
    this.createView({ path: "Sample", data: { children: [node] }, widgets: { Price, RedDot, ThingIcon } });
  }
}

/** Makes a node as a scene would. */
export const build = (node: SceneNode): Node => new SampleView(node).children[0]!;

function write(board: Node, text: string, fontSize: number, color: string): Label {
  const label = board.addChild(new Label(text));
  label.fontSize = fontSize;
  label.color = color;
  return label;
}

/** Sets samples side by side, in rows, under the heading of their section. */
export function showBoard(stage: Node, sections: Record<string, readonly Sample[]>): void {
  const board = stage.addChild(new Panel());
  board.size(stage.width, stage.height);
  let top = margin;
  for (const [heading, samples] of Object.entries(sections)) {
    write(board, heading, 24, "#f7dd9c").pos(margin, top);
    top += 42;
    let left = margin;
    let bottom = top;
    for (const sample of samples) {
      const { note = "", ...scene } = sample instanceof Node ? {} : { note: sample.is, ...sample };
      const node = board.addChild(sample instanceof Node ? sample : build(scene as SceneNode));
      const caption = note ? write(board, note, 14, "#b5a78c") : null;
      const size = extent(node);
      const width = Math.max(size.right - size.left, caption?.width ?? 0);
      if (left > margin && left + width > rowEnd) {
        left = margin;
        top = bottom + gap;
      }
      node.pos(node.x + left - size.left, node.y + top - size.top);
      const end = top + size.bottom - size.top;
      caption?.pos(left, end + 4);
      bottom = Math.max(bottom, end + (caption ? 22 : 0));
      left += width + gap;
    }
    top = bottom + 26;
  }
  // The last row can be scrolled clear of the lower edge.
  board.addChild(new Node()).pos(0, top).size(1, 60);
}
