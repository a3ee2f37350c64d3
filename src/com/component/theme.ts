import type { Style, Theme } from "../../engine/scene/format.ts";
import type { Key } from "../../engine/timeline.ts";

// How things look: scene files name a style, this table says what that means.
// Colours: gold and ivory on lacquer and night blue, ink on paper.

const common = (name: string): string => `images/Common/${name}.png`;
const gold = "#f7dd9c";
const ivory = "#f4efe2";
const ink = "#4a3320";
const faded = "#d2c4a6";
/** Labels on the dark grey of disabled buttons. */
const unlit = "#e2ddd2";

const image = (name: string, more: object = {}): Style => ({ is: "Image", skin: common(name), ...more });
const text = (fontSize: number, color: string, more: object = {}): Style => ({ is: "Label", fontSize, color, ...more });
const outlined = { stroke: 2, strokeColor: "#1d120a" };

/** `labelColors`: normal and pressed. */
const button = (skin: string, width: number, height: number, labelSize: number, labelColors: string): Style => ({
  is: "CustomButton",
  skin: common(skin),
  width,
  height,
  labelSize,
  labelColors: `${labelColors},${unlit}`,
  labelBold: true,
});

/** The colours of buttons, each in three sizes: "gold", "gold.big", "gold.small". */
const buttons = Object.fromEntries(
  Object.entries({
    gold: "#5b2f0c,#5b2f0c",
    white: "#5b3a1c,#5b3a1c",
    red: "#ffe9c2,#ffe9c2",
    green: "#f2ffe0,#f2ffe0",
    blue: "#eaf6ff,#eaf6ff",
    purple: "#f7eaff,#f7eaff",
    brown: "#f3dcae,#f3dcae",
    grey: "#f4efe2,#f4efe2",
  }).flatMap(([color, labels]) => [
    [`button.${color}`, button(`btn_${color}`, 140, 52, 24, labels)],
    [`button.${color}.big`, button(`btn_${color}_big`, 220, 70, 30, labels)],
    [`button.${color}.small`, button(`btn_${color}_small`, 96, 38, 20, labels)],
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

/** A picture with a text on it, which scenes set under `parts.text`. */
const lettered = (picture: Style, label: Style): Style => ({ ...picture, parts: { text: label } });

const tag = (color: string): Style =>
  lettered(image(`tag_${color}`), { is: "badge", bold: true, left: 8, right: 12, centerY: -1, align: "center" });

const meter = (color: string): Style =>
  lettered(
    { is: "ProgressBar", skin: common(`meter_${color}`), height: 28 },
    { is: "barText", centerX: 0, centerY: 0 },
  );

/** A price lies on a dark plate, since red digits can't be read on gold. */
const priceOnButton = (width: number, centerY: number): Style["parts"] => ({
  plate: image("number_plate", { width, height: 32, centerX: 0, centerY, touch: "none" }),
  price: { is: "price", fontSize: 20, centerX: 0, centerY },
});

const stamp = (name: string): Style => image(name, { width: 106, height: 58, touch: "none" });

const fill = { left: 0, right: 0, top: 0, bottom: 0 };

const currency = (name: string): Style => image(name, { width: 34, height: 34 });

export const theme: Theme = {
  // Texts on a dark background …
  title: text(30, gold, { bold: true, ...outlined }),
  heading: text(24, gold, { bold: true }),
  text: text(21, ivory),
  value: text(22, gold, { bold: true }),
  hint: text(19, faded),
  // … and on paper.
  "title.paper": text(28, "#7a2417", { bold: true }),
  "heading.paper": text(24, "#7a2417", { bold: true }),
  "text.paper": text(21, ink),
  "hint.paper": text(19, "#6b5436"),
  /** Counts and names laid over pictures. */
  badge: text(18, ivory, { ...outlined }),
  /** Numbers on bars. */
  barText: text(19, "#ffffff", { bold: true, ...outlined, stroke: 3 }),
  /** The name of a thing, in the colour of its quality. */
  itemName: text(20, ivory, { bold: true, ...outlined, align: "center", valign: "middle", leading: -4 }),
  /** Leads somewhere. */
  link: text(20, "#9fe08a", { underline: true, bold: true }),
  warning: text(19, "#ff7a66"),
  /** Under popups that close by a tap beside them. */
  closeHint: { ...text(20, ivory, { text: "@common_clickclose", centerX: 0 }), is: "CloseHint" },

  // Backgrounds
  panel: image("panel"),
  "panel.wood": image("panel_wood"),
  "panel.paper": image("panel_paper"),
  "panel.glass": image("panel_glass"),
  row: image("row"),
  "row.paper": image("row_paper"),
  "row.selected": image("row_select"),
  card: image("card"),
  "card.selected": image("card_select"),
  /** The heading of a section; give it the section's width. */
  section: lettered(image("section", { width: 400 }), { is: "heading", x: 36, centerY: 0 }),
  /** A place for something that the player can choose. */
  emptySlot: {
    ...image("equip_bg_gee", { touch: "none" }),
    parts: { plus: image("adds", { width: 40, height: 40, centerX: 0, centerY: 0 }) },
  },
  /** A word or two at the left edge of a card or row; for more, give it a width. */
  tag: tag("red"),
  "tag.gold": tag("gold"),
  "tag.green": tag("green"),
  "tag.blue": tag("blue"),
  /** In the middle of a list without entries. */
  emptyHint: lettered(image("empty", { centerX: 0, centerY: -20, touch: "none" }), {
    is: "badge",
    fontSize: 22,
    centerX: 0,
    top: 118,
    text: "@common_emptylist",
  }),
  divider: image("divider"),
  inputFrame: image("input"),
  ribbon: image("ribbon_red"),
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
      value: { is: "badge", x: 40, centerY: 0, width: 84, sample: "100/分" },
      bonus: { is: "badge", right: 10, centerY: 0, fontSize: 16, color: "#8fe968", sample: "+20%" },
    },
  },
  titlePlate: image("title_plate"),
  "titlePlate.wood": image("title_plate_wood"),
  /** Behind a popup: takes every tap, and closes the view unless the scene says `"closes": false`. */
  backdrop: { is: "Box", left: 0, right: 0, top: 0, bottom: 0, touch: "area", closes: true },
  /** The background of a screen; the scene gives it a `skin` from `sprites/Place`. */
  place: { is: "Image", width: 640, height: 1136, centerX: 0 },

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
  /** A view of a place at the head of a window 604 wide; the scene gives it a `skin` from `sprites/Frieze`. */
  frieze: { is: "Image", width: 544, height: 150, centerX: 0, top: 46 },
  /** The view at the top of a window; the scene gives it a `skin` from `sprites/Vista` and its height. */
  vista: { is: "Image", left: 28, right: 28, top: 46, touch: "none" },
  /** A faint landscape behind the list of a tall window, which may be nearly empty. */
  hills: { is: "Image", skin: "sprites/Vista/hills.png", left: 22, right: 22, bottom: 30, height: 400, touch: "none" },
  "window.paper": { is: "window", skin: common("window_paper") },

  /** A whole screen: its place, the title bar and the way back. Content starts 80 below its top. */
  page: {
    is: "Box",
    ...fill,
    touch: "area",
    parts: {
      ground: image("page_ground", fill),
      place: { is: "Image", ...fill },
      shade: image("page_shade", fill),
      bar: image("page_bar", { left: 0, right: 0, top: 0 }),
      plate: { is: "titlePlate", centerX: 0, top: 4, width: 340 },
      title: { is: "title", centerX: 0, top: 13 },
      back: { is: "backButton", left: 0, top: 2 },
      help: { is: "helpButton", right: 14, top: 9, visible: false },
    },
  },
  /** The same between the player's bar and the navigation bar, for screens that keep them. */
  "page.inset": { is: "page", top: 88, bottom: 92 },
  /** What a tab of a hub shows, 884 high: the hub has the title bar. The scene's root must let touches through. */
  "page.hosted": {
    is: "Box",
    ...fill,
    top: 160,
    bottom: 92,
    touch: "area",
    clip: true,
    parts: { place: { is: "place", top: -160 }, shade: image("page_shade", fill) },
  },

  // Buttons. Gold is the one main action of a screen, green claims, blue leads elsewhere, brown leaves things as they are,
  // and what is done is a stamp.
  ...buttons,
  "button.cancel": { is: "button.brown" },
  "button.claim": { is: "button.green" },
  "button.claim.big": { is: "button.green.big" },
  "button.claim.small": { is: "button.green.small" },
  "button.go": { is: "button.blue" },
  "button.go.big": { is: "button.blue.big" },
  "button.go.small": { is: "button.blue.small" },
  claimed: stamp("red_ylq"),
  soldOut: stamp("stamp_sold"),
  /** An action with its price below the label. */
  priceButton: {
    is: "button.gold.big",
    height: 88,
    labelSize: 26,
    labelOffsetY: -19,
    parts: priceOnButton(136, 16),
  },
  /** Only the price, for cards and rows. */
  "priceButton.small": {
    is: "button.gold",
    width: 156,
    parts: priceOnButton(124, -1),
  },
  /** One of several to choose from: golden when chosen. */
  choice: {
    ...button("btn_brown", 150, 56, 24, "#f3dcae,#5b2f0c"),
    skin: common("btn_choice"),
    anchorX: 0.5,
    anchorY: 0.5,
  },
  /** A round navigation icon, with its name below and a red dot. */
  iconButton: {
    is: "CustomButton",
    stateCount: 1,
    width: 72,
    height: 72,
    parts: {
      // Below the picture, and a part of the button all the same.
      caption: { is: "badge", centerX: 0, bottom: -10, fontSize: 17, touch: "area" },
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
  closeButton: { is: "CustomButton", skin: common("Btn_Close"), closes: true },
  backButton: { is: "CustomButton", skin: common("back") },
  helpButton: { is: "CustomButton", skin: common("shuoming") },
  plusButton: { is: "CustomButton", skin: common("btn_plus") },
  minusButton: { is: "CustomButton", skin: common("btn_minus") },
  leftButton: { is: "CustomButton", skin: common("btn_left") },
  rightButton: { is: "CustomButton", skin: common("btn_right") },
  tab: { is: "Button", skin: common("sy_tab"), labelSize: 22, labelColors: "#e2cfa4,#fff3d0,#c4beb2", labelBold: true },
  /** A row of tabs, made from `labels`. */
  tabs: { is: "Tab", skin: common("sy_tab"), labelSize: 22, space: 4 },
  /** Stands beside the page that it opens. */
  "tab.side": { is: "tab", width: 150, height: 58, labelSize: 20 },
  "tab.small": { is: "tab", skin: common("tab_small"), labelSize: 18 },

  // Progress
  "bar.gold": { is: "ProgressBar", skin: common("progress_3"), height: 16 },
  "bar.green": { is: "ProgressBar", skin: common("progress_1"), height: 16 },
  /** Bars that carry their number. */
  "meter.gold": meter("gold"),
  "meter.green": meter("green"),
  "meter.red": meter("red"),
  "meter.blue": meter("blue"),

  // Amounts behind their picture: a plain one, one that turns red when the player is short, and "have/need".
  amount: { is: "Price" },
  price: { is: "Price", mode: "cost" },
  "price.need": { is: "Price", mode: "need" },

  // Attention animations, started and stopped by `AnimHelper`
  /** The three of a claim button: its width, the glow laid over it, its caption. */
  RewButtonWidUI: attention({ swell: pulse(1, 1.08) }),
  RewButtonImgUI: attention({ alpha: pulse(0, 1) }),
  RewButtonLabUI: attention({ scale: pulse(1, 1.08) }),
  /** Labels of tabs and buttons that have a red dot. */
  LabelScaleUI: attention({ scale: pulse(1, 1.15) }),
  LabelScaleScUI: attention({ scale: pulse(1, 1.08) }),
  LabelScaleCUI: attention({ alpha: pulse(1, 0.7) }),
  LabelScaleCoUI: attention({ alpha: pulse(1, 0.7) }),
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
};
