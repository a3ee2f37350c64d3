import type { Node } from "@engine";

/** One thing to look at: it puts nodes with sample data on a free stage of 640 x 1136. */
export interface Entry {
  name: string;
  /** Shows what all screens are made of, not a part of the game. */
  isComponent?: true;
  show(stage: Node): void | Promise<void>;
}
