import type { Style, Theme } from "../../engine/scene/format.ts";
import type { Key } from "../../engine/timeline.ts";

// How things look: scene files name a style, this table says what that means.
// Colours: gold and ivory on lacquer and night blue, ink on paper.

const common = (name: string): string => `images/Common/${name}.png`;
const gold = "#f7dd9c";
const ivory = "#f4efe2";
const ink = "#4a3320";
const faded = "#b5a78c";

const image = (name: string, more: object = {}): Style => ({ is: "Image", skin: common(name), ...more });
const text = (fontSize: number, color: string, more: object = {}): Style => ({ is: "Label", fontSize, color, ...more });
const outlined = { stroke: 2, strokeColor: "#1d120a" };

const button = (skin: string, width: number, height: number, labelSize: number, labelColors: string): Style => ({
  is: "CustomButton",
  skin: common(skin),
  width,
  height,
  labelSize,
  labelColors,
  labelBold: true,
});

/** The colours of buttons, each in three sizes: "gold", "gold.big", "gold.small". */
const buttons = Object.fromEntries(
  Object.entries({
    gold: "#5b2f0c,#5b2f0c,#5a5a5a",
    white: "#5b3a1c,#5b3a1c,#5a5a5a",
    red: "#ffe9c2,#ffe9c2,#5a5a5a",
    green: "#f2ffe0,#f2ffe0,#5a5a5a",
    blue: "#eaf6ff,#eaf6ff,#5a5a5a",
    purple: "#f7eaff,#f7eaff,#5a5a5a",
    brown: "#f3dcae,#f3dcae,#5a5a5a",
    grey: "#3d3d3d,#3d3d3d,#5a5a5a",
  }).flatMap(([color, labels]) => [
    [`button.${color}`, button(`btn_${color}`, 140, 52, 24, labels)],
    [`button.${color}.big`, button(`btn_${color}_big`, 220, 70, 30, labels)],
    [`button.${color}.small`, button(`btn_${color}_small`, 96, 38, 19, labels)],
  ]),
);

/** Effects of a second's length: a child of what they move, labels and buttons about their anchor. */
const attention = (moves: Record<string, readonly Key[]>): Style => ({ is: "Attention", moves });
const pulse = (rest: number, most: number): readonly Key[] => [
  [0, rest],
  [25, rest],
  [35, most],
  [45, rest],
];

const currency = (name: string): Style => image(name, { width: 34, height: 34 });

export const theme: Theme = {
  // Texts on dark ground …
  title: text(30, gold, { bold: true, ...outlined }),
  heading: text(24, gold, { bold: true }),
  text: text(21, ivory),
  value: text(22, gold, { bold: true }),
  hint: text(18, faded),
  // … and on paper.
  "title.paper": text(28, "#7a2417", { bold: true }),
  "heading.paper": text(24, "#7a2417", { bold: true }),
  "text.paper": text(21, ink),
  "value.paper": text(22, "#9c4a12", { bold: true }),
  "hint.paper": text(18, "#8a7353"),
  /** Counts and names laid over pictures. */
  badge: text(18, ivory, { ...outlined }),
  /** The name of a thing, in the colour of its quality. */
  itemName: text(20, ivory, { bold: true, ...outlined, align: "center", valign: "middle", leading: -4 }),
  /** Leads somewhere. */
  link: text(20, "#9fe08a", { underline: true, bold: true }),
  warning: text(18, "#ff5f4a"),
  /** Under popups that close by a tap beside them. */
  closeHint: text(18, faded, { text: "点击空白处关闭", centerX: 0 }),

  // Grounds
  panel: image("panel"),
  "panel.wood": image("panel_wood"),
  "panel.paper": image("panel_paper"),
  "panel.glass": image("panel_glass"),
  row: image("row"),
  "row.paper": image("row_paper"),
  "row.selected": image("row_select"),
  divider: image("divider"),
  inputFrame: image("input"),
  ribbon: image("ribbon_red"),
  "ribbon.gold": image("ribbon_gold"),
  "ribbon.blue": image("ribbon_blue"),
  plate: image("number_plate"),
  /** An amount on a plate: its sign, the value, and a bonus in green beside it. */
  rate: {
    is: "Image",
    skin: common("number_plate"),
    width: 172,
    height: 36,
    parts: {
      icon: { is: "Image", width: 30, height: 30, x: 4, centerY: 0 },
      value: { is: "badge", x: 40, centerY: 0, width: 84, text: "100/分" },
      bonus: { is: "badge", x: 126, centerY: 0, fontSize: 15, color: "#7ed957", text: "+20%" },
    },
  },
  titlePlate: image("title_plate"),
  "titlePlate.wood": image("title_plate_wood"),
  /** Behind a popup: takes every tap, and the view closes by it. */
  backdrop: { is: "Box", left: 0, right: 0, top: 0, bottom: 0, touch: "area" },

  /** A popup's frame with title and close button; a scene gives them their names and the text. */
  window: {
    is: "Image",
    skin: common("window"),
    touch: "area",
    parts: {
      plate: { is: "titlePlate", centerX: 0, top: -30, width: 340 },
      title: { is: "title", centerX: 0, top: -21 },
      close: { is: "closeButton", right: -14, top: -14 },
    },
  },
  "window.paper": { is: "window", skin: common("window_paper") },

  // Buttons
  ...buttons,
  /** One of several to choose from: golden when chosen. */
  choice: {
    ...button("btn_brown", 150, 56, 24, "#f3dcae,#5b2f0c,#5a5a5a"),
    skin: common("btn_choice"),
    anchorX: 0.5,
    anchorY: 0.5,
  },
  /** A round picture that leads somewhere, with its name below and a dot for news. */
  iconButton: {
    is: "CustomButton",
    stateCount: 1,
    width: 72,
    height: 72,
    parts: {
      caption: { is: "badge", centerX: 0, bottom: -10, fontSize: 17 },
      red: { is: "RedDot", right: -1, top: -1 },
    },
  },
  /** A short word behind its round picture. */
  pillButton: {
    is: "button.brown.small",
    width: 104,
    height: 40,
    parts: {
      icon: { is: "Image", width: 46, height: 46, x: -6, y: -4 },
      caption: { is: "badge", x: 48, centerY: 0 },
    },
  },
  closeButton: { is: "CustomButton", skin: common("Btn_Close") },
  backButton: { is: "CustomButton", skin: common("back") },
  helpButton: { is: "CustomButton", skin: common("shuoming") },
  plusButton: { is: "CustomButton", skin: common("btn_plus") },
  minusButton: { is: "CustomButton", skin: common("btn_minus") },
  leftButton: { is: "CustomButton", skin: common("btn_left") },
  rightButton: { is: "CustomButton", skin: common("btn_right") },
  tab: { is: "Button", skin: common("sy_tab"), labelSize: 22, labelColors: "#cdb88c,#fff3d0,#777777", labelBold: true },
  /** Stands beside the page that it opens. */
  "tab.side": { is: "tab", width: 150, height: 58, labelSize: 20 },
  "tab.small": { is: "tab", skin: common("tab_small"), labelSize: 18 },

  // Progress
  "bar.gold": { is: "ProgressBar", skin: common("progress_3"), height: 16 },
  "bar.green": { is: "ProgressBar", skin: common("progress_1"), height: 16 },
  "bar.red": { is: "ProgressBar", skin: common("progress_2"), height: 16 },
  "bar.blue": { is: "ProgressBar", skin: common("progress_4"), height: 16 },

  // What draws the eye, started and stopped by `AnimHelper`
  /** The three of a claim button: its width, the glow laid over it, its caption. */
  RewButtonWidUI: attention({ swell: pulse(1, 1.08) }),
  RewButtonImgUI: attention({ alpha: pulse(0, 1) }),
  RewButtonLabUI: attention({ scale: pulse(1, 1.08) }),
  /** Labels of tabs and buttons behind which there is news. */
  LabelScaleUI: attention({ scale: pulse(1, 1.15) }),
  LabelScaleScUI: attention({ scale: pulse(1, 1.15) }),
  LabelScaleCUI: attention({ alpha: pulse(1, 0.45) }),
  LabelScaleCoUI: attention({ alpha: pulse(1, 0.45) }),
  ButtonScaleSLabUI: attention({
    color: [
      [0, "#737373"],
      [32, "#e2ffc3"],
      [46, "#737373"],
    ],
  }),
  /** Frames around cells: one that is not seen at rest, one that changes its picture. */
  ButtonScaleWUI: attention({ alpha: pulse(0, 1) }),
  ButtonScaleSUI: attention({
    skin: [
      [0, common("equip_bg")],
      [32, common("equip_bg_gee")],
      [46, common("equip_bg")],
    ],
  }),

  // Signs
  redDot: image("red_dot"),
  lock: image("lock"),
  star: image("star"),
  silver: currency("silver"),
  gold: currency("gold"),
  soul: currency("soul"),
  exp: currency("exp"),
  food: currency("food"),
};
