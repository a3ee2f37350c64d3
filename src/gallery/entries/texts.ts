/*
 * Shows the building blocks for text on boards: the label styles of the theme, text fitted into
 * boxes, rich text, input fields and bitmap digits. Small helpers turn a note and a few overrides
 * into a sample, and `showBoard` receives the samples grouped under headings. Unlike the game's
 * widgets, these entries draw on the given stage without calling `startGame`.
 */
import { theme } from "@com/component/theme.ts";
import { loader, NumberText } from "@engine";
import { type Sample, showBoard } from "../board.ts";
import type { Entry } from "../entry.ts";

const verse = "滚滚长江东逝水，浪花淘尽英雄。是非成败转头空。";
const words = Object.keys(theme).filter((word) => theme[word]!.is === "Label");
const onDark = words.filter((word) => !word.endsWith(".paper")).map((is) => ({ is, text: "桃园结义" }));
/**
 * Three columns, filled row by row: the fifth style (i = 4) lands at x 214, y 60. The panel is 104
 * high, so a seventh style, at y 100, would need a taller one.
 */
const onPaper = words
  .filter((word) => word.endsWith(".paper"))
  .map((is, i) => ({ is, text: is, x: 24 + (i % 3) * 190, y: 20 + Math.floor(i / 3) * 40 }));
const box = { is: "panel.glass", width: 290, height: 100 };
/**
 * `text` is spread last, so its `text` key replaces the verse and other keys add to the defaults.
 */
const boxed = (note: string, text: object): Sample => ({
  ...box,
  note,
  children: [{ is: "text", left: 10, right: 10, top: 10, bottom: 10, text: verse, ...text }],
});

const richText =
  "<span style='stroke:2;strokeColor:#000000;color:#ffffff;font:26px py;font-weight:bold'>恭喜</span>" +
  "<font color='#7ed957' size='26'>曹孟德</font>获得神将<font color='#fdf88d'>关羽</font>，天下大势，分久必合，合久必分。" +
  "<br/>招募成员，快来加入！&nbsp;<a color='#ff5c5a'>申请加入</a>";

function digits(font: string, text: string, fontSize: number): NumberText {
  const number = new NumberText(text);
  number.font = font;
  number.fontSize = fontSize;
  return number;
}

const field = (note: string, more: object): Sample => ({
  is: "inputFrame",
  width: 290,
  height: 48,
  note,
  children: [{ is: "TextInput", left: 12, right: 12, top: 4, bottom: 4, prompt: "点击这里输入", ...more }],
});

export default [
  {
    name: "Texts",
    isComponent: true,
    show: (stage) =>
      showBoard(stage, {
        深色底: onDark,
        纸上: [{ is: "panel.paper", width: 600, height: 104, note: "", children: onPaper }],
        放进框里: [
          boxed("wordWrap", { wordWrap: true }),
          boxed("缩小以适合", { valign: "middle" }),
          boxed("center、middle", { text: "居中", align: "center", valign: "middle" }),
          boxed("right、bottom", { text: "靠右下", align: "right", valign: "bottom" }),
        ],
        富文本: [{ is: "RichText", width: 600, text: richText }],
      }),
  },
  {
    name: "Inputs",
    isComponent: true,
    // The multiline field keeps the insets of `field`, so its input grows with the larger frame to
    // 576 x 82. The cast to `object` drops the known keys, hence `is` is given again.
    show: (stage) =>
      showBoard(stage, {
        输入: [
          field("prompt", {}),
          field("text", { text: "曹孟德" }),
          field("password", { text: "secret", password: true }),
          field("editable: false", { text: "不可修改", editable: false }),
          {
            ...(field("multiline", { text: verse, multiline: true }) as object),
            is: "inputFrame",
            width: 600,
            height: 90,
          },
        ],
      }),
  },
  {
    name: "NumberFonts",
    isComponent: true,
    async show(stage) {
      const fonts = ["rednumfont", "greennumfont", "yellownumfont"];
      // The fonts are loaded before `digits` creates texts that refer to them by bare name.
      await loader.load(fonts.map((font) => `bitmapFont/${font}.fnt`));
      showBoard(
        stage,
        Object.fromEntries(fonts.map((font) => [font, [60, 44, 30].map((size) => digits(font, "+-0123456789", size))])),
      );
    },
  },
] satisfies Entry[];
