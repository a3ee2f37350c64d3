/*
 * Shows bars, sliders and framed numbers on one board, as scene nodes that showBoard builds and
 * captions.
 */
import { showBoard } from "../board.ts";
import type { Entry } from "../entry.ts";

/**
 * Each appears at 0.03, 0.5 and 1, six bars in all; the lowest shows how a nearly empty one looks.
 */
const bars = ["bar.gold", "bar.green"];
const slider = { is: "Slider", skin: "images/Common/hslider.png", width: 280 };

export default {
  name: "Amounts",
  isComponent: true,
  show: (stage) =>
    showBoard(stage, {
      进度: bars.flatMap((is) => [0.03, 0.5, 1].map((value) => ({ is, width: 180, value, note: `${is} ${value}` }))),
      滑块: [0, 40, 100].map((value) => ({ ...slider, value, note: `${value}` })),
      数量: [
        { is: "rate" },
        { is: "plate", width: 160, note: "plate", children: [{ is: "value", centerX: 0, centerY: 0, text: "12.5万" }] },
      ],
    }),
} satisfies Entry;
