/*
 * Lays out buttons by colour and state, by size, and with pictures, as scene nodes for showBoard.
 * The colours are read from the theme, so one added there appears here by itself.
 */
import { theme } from "@com/component/theme.ts";
import { type Sample, showBoard } from "../board.ts";
import type { Entry } from "../entry.ts";

/**
 * Takes a single word after the dot: button.gold passes, while button.gold.big would not, as a
 * second dot does not match.
 */
const colors = Object.keys(theme).filter((word) => /^button\.\w+$/.test(word));
/**
 * The first state has no note, so its caption is the scene word itself. What comes in more is
 * spread last and wins over the values here.
 */
const states = (is: string, more: object = {}): Sample[] => [
  { is, label: "普通", ...more },
  { is, label: "按下", selected: true, note: "selected", ...more },
  { is, label: "不可用", disabled: true, note: "disabled", ...more },
];
const pictures = ["closeButton", "backButton", "helpButton", "plusButton", "minusButton", "leftButton", "rightButton"];
/**
 * The pill button takes both parts; the icon button has its picture from its skin and takes only
 * the caption.
 */
const letter = { icon: { skin: "images/Common/gift.png" }, caption: { text: "礼包" } };

export default {
  name: "Buttons",
  isComponent: true,
  show: (stage) =>
    showBoard(stage, {
      普通与按下: colors.flatMap((is) => states(is)),
      大小: [".big", "", ".small"].map((size) => ({ is: `button.gold${size}`, label: "确定" })),
      带图案: [
        ...pictures.map((is) => ({ is, note: "" })),
        { is: "iconButton", skin: "images/Common/gift.png", parts: { caption: letter.caption } },
        { is: "pillButton", parts: letter },
      ],
      选项: states("choice"),
    }),
} satisfies Entry;
