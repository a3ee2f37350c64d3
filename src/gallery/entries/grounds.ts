/*
 * Two board entries that do not start the game: one shows windows, panels, rows and plates, the
 * other numbered frames, rings and marks. Small helpers turn names into samples, which showBoard
 * receives grouped by caption.
 */
import { type Sample, showBoard } from "../board.ts";
import type { Entry } from "../entry.ts";

const sized = (width: number, height: number, ...words: string[]): Sample[] =>
  words.map((is) => ({ is, width, height }));
/**
 * The window starts 36 down in its box, and 36 + 200 = 236, so it ends exactly at the box's lower
 * edge.
 */
const window = (is: string): Sample => ({
  is: "Box",
  width: 292,
  height: 236,
  note: is,
  children: [{ is, y: 36, width: 280, height: 200, parts: { title: { text: "标题" }, plate: { width: 200 } } }],
});
const picture = (name: string): Sample => ({ is: "Image", skin: `images/Common/${name}.png`, note: name });
/**
 * Both ends are included: 0 to 8 gives 8 - 0 + 1 = 9 pictures, item_bg_0 to item_bg_8.
 */
const numbered = (name: string, from: number, to: number): Sample[] =>
  Array.from({ length: to - from + 1 }, (_, i) => picture(`${name}_${from + i}`));

export default [
  {
    name: "Grounds",
    isComponent: true,
    show: (stage) =>
      showBoard(stage, {
        窗口: [window("window"), window("window.paper")],
        底板: sized(138, 90, "panel", "panel.wood", "panel.paper", "panel.glass"),
        行: sized(186, 60, "row", "row.paper", "row.selected"),
        标题牌: sized(290, 56, "titlePlate", "titlePlate.wood"),
        飘带与铭牌: [...sized(180, 44, "ribbon", "ribbon.blue", "plate", "inputFrame"), { is: "divider", width: 180 }],
      }),
  },
  {
    name: "Frames",
    isComponent: true,
    show: (stage) =>
      showBoard(stage, {
        品质框: numbered("item_bg", 0, 8),
        光环: numbered("Ring", 1, 8),
        标记: ["redDot", "lock", "star", "silver", "gold", "soul", "exp"].map((is) => ({ is })),
      }),
  },
] satisfies Entry[];
