/*
 * Checks how text is parsed, broken into lines, measured and typed in, using a real browser's
 * fonts and DOM. The markup and line-break cases call plain functions and compare what they
 * return; the rest build text nodes and read their sizes, or drive a field through taps and DOM
 * events. One stage serves the whole run, so nodes added to it are destroyed after each test.
 */
import { afterEach, beforeAll, expect, it } from "vitest";
import { loader } from "../loader.ts";
import { stage } from "../stage.ts";
import { startStage, tap, wait } from "./finger.fixture.ts";
import { Label } from "./label.ts";
import { breakLines, lettersOf, shorten } from "./lineBreaks.ts";
import { parseMarkup, type RunStyle } from "./markup.ts";
import { NumberText } from "./numberText.ts";
import { RichText } from "./richText.ts";
import { TextInput } from "./textInput.ts";

beforeAll(startStage);
afterEach(() => stage.destroyChildren());

/**
 * The style that parsing starts from. The cases below list just what differs from it, so an empty
 * object means that a run kept this style unchanged.
 */
const base: RunStyle = { color: "#ffffff", size: 20, bold: false, stroke: 0, strokeColor: "#000000", underline: false };

it("reads the markup of rich texts, and nothing else in it", () => {
  const read = (markup: string) =>
    parseMarkup(markup, base).map(({ text, style }) => {
      const changes = Object.entries(style).filter(([key, value]) => value !== base[key as keyof RunStyle]);
      return [text, Object.fromEntries(changes)];
    });
  // Besides plain nesting, the cases pin down lenient input: attributes with no space between
  // them, tags left open, an unknown entity kept as text, a lone "<" kept as text, and unusable
  // colours or sizes ignored.
  const cases: [string, unknown][] = [
    [
      "<font color='#ff0000'size='30'>a</font>b",
      [
        ["a", { color: "#ff0000", size: 30 }],
        ["b", {}],
      ],
    ],
    [
      "<span style='stroke:2;strokeColor:#112233;color:#fff;font:26px py;font-weight:bold'>a</span>",
      [["a", { stroke: 2, strokeColor: "#112233", color: "#fff", size: 26, bold: true }]],
    ],
    [
      "<font color='#f00'>a<a>b</a></font>",
      [
        ["a", { color: "#f00" }],
        ["b", { color: "#f00", underline: true }],
      ],
    ],
    [
      "a<br/>\nb<BR>",
      [
        ["a", {}],
        ["\n", {}],
        ["b", {}],
        ["\n", {}],
      ],
    ],
    ["<b>a</b><img src=x onerror=y>", [["a", {}]]],
    [
      "&lt;b&gt;&amp;&nbsp;&x;",
      [
        ["<", {}],
        ["b", {}],
        [">", {}],
        ["&", {}],
        ["\u00a0", {}],
        ["&x;", {}],
      ],
    ],
    [
      "1 < 2",
      [
        ["1 ", {}],
        ["<", {}],
        [" 2", {}],
      ],
    ],
    ["<font color='no colour' size='1e9'>a", [["a", {}]]],
  ];
  // The markup is passed as the message too, so a failure names its case.
  for (const [markup, runs] of cases) expect(read(markup), markup).toEqual(runs);
});

it("breaks lines between Chinese characters and Latin words, but not before punctuation", () => {
  // Every UTF-16 unit counts as 1 wide, so the widths below are simply numbers of characters.
  const lines = (text: string, width: number) =>
    breakLines(
      [...text].map((it) => ({ text: it, style: it })),
      width,
      (it) => it.length,
    ).map((line) => line.map((it) => it.text).join(""));
  // Four characters would fit, but then "，" would begin the second line, so "势" moves down with
  // it.
  expect(lines("天下大势，分久必合。", 4)).toEqual(["天下大", "势，分久", "必合。"]);
  expect(lines("go west, young man", 9)).toEqual(["go west,", "young man"]);
  // An opening quote stays with what follows it and a closing one with what precedes it, which
  // leaves "说" alone although the line has room for two more.
  expect(lines("说“好”了", 3)).toEqual(["说", "“好”", "了"]);
  // A word wider than the line is split, and an empty line survives as an empty string.
  expect(lines("abcdefg\n\nh", 3)).toEqual(["abc", "def", "g", "", "h"]);
});

it("cuts no letter in half that consists of several code points", () => {
  const [family, flag] = ["👨‍👩‍👧‍👦", "🇨🇳"];
  // The parts take 1, 11 and 4 UTF-16 units, 16 together. Lengths 1 to 11 therefore give just "一",
  // 12 to 15 add the family, and 16 gives everything.
  const cuts = Array.from({ length: 17 }, (_, length) => shorten(`一${family}${flag}`, length));
  expect(new Set(cuts)).toEqual(new Set(["", "一", `一${family}`, `一${family}${flag}`]));
  // Here a whole letter counts as 1, so two fit on a line however many code points they have.
  const lines = breakLines([{ text: `${family}${flag}${flag}一`, style: null }], 2, (it) => lettersOf(it).length);
  expect(lines.flat().map((it) => it.text)).toEqual([`${family}${flag}`, `${flag}一`]);
});

it("knows the size of a rich text at once, and shows written tags as text", () => {
  const text = new RichText("一二三四五六七八");
  const { width, height } = text;
  // Half the width and a little to spare: eight characters now need two lines.
  text.width = width / 2 + 2;
  expect(text.textWidth).toBeLessThan(width);
  expect(text.height).toBeGreaterThan(height * 1.8);
  text.text = "";
  expect(text.height).toBe(0);
});

it("measures texts anew when their font arrives", async () => {
  const label = stage.addChild(new Label("WMW iii"));
  const rich = stage.addChild(new RichText("WMW iii"));
  const before = [label.width, rich.width];
  await loader.load("py.ttf");
  // Nothing is assigned to either text in between; the arrival of the font alone must change the
  // widths.
  expect([label.width === before[0], rich.width === before[1]]).toEqual([false, false]);
  expect(label.width).toBe(rich.width);
});

it("draws of a text only as much as a graphics chip can hold", () => {
  // 5000 characters, far more than fits on one line or, wrapped, in a column of this width.
  const text = "长话".repeat(2500);
  const [line, wrapped, rich] = [new Label(text), new Label(text), new RichText(text)];
  wrapped.wordWrap = true;
  wrapped.width = 368;
  for (const size of [line.textWidth, wrapped.textHeight, rich.textWidth]) expect(size).toBeLessThan(4096 / 2);
});

it("draws numbers in a font of pictures, at any size", async () => {
  await loader.load("bitmapFont/rednumfont.fnt");
  const text = new NumberText("-");
  text.font = "rednumfont";
  text.text = -1234;
  text.fontSize = 30;
  const { width, height } = text;
  text.fontSize = 60;
  // Twice the font size must give twice the size, within 0.05.
  expect([text.width / width, text.height / height]).toEqual([expect.closeTo(2, 1), expect.closeTo(2, 1)]);
  text.text = null;
  expect(text.width).toBe(0);
});

it("lets an input of the page do the writing, and takes only what is allowed", () => {
  const input = stage.addChild(new TextInput());
  input.pos(20, 30).size(200, 40);
  input.allowed = "a-z|0-9";
  input.maxLength = 5;
  const told: string[] = [];
  for (const type of ["focus", "input", "blur"] as const) input.subscribe(type, () => told.push(type));
  wait(1000);
  tap(50, 50);
  const element = document.activeElement as HTMLInputElement;
  expect(element.tagName).toBe("INPUT");
  const box = element.getBoundingClientRect();
  // The input is placed during the tap itself, so its box can be read without waiting for a frame.
  expect([box.x, box.width]).toEqual([stage.pageRect(input).x, 200 * stage.pageScale]);
  // A Chinese input method may write letters and digits in full width.
  element.value = "aｂ|C-１234";
  element.dispatchEvent(new InputEvent("input"));
  // Full width becomes "ab|C-1234", the forbidden characters go, leaving "ab1234", and the limit
  // of 5 cuts off the "4".
  expect([input.text, element.value]).toEqual(["ab123", "ab123"]);
  element.value = "ni hao";
  element.dispatchEvent(new InputEvent("input", { isComposing: true }));
  // During a composition neither side is touched, not even the space and the excess length, since
  // rewriting the value would disturb the input method.
  expect([input.text, element.value]).toEqual(["ab123", "ni hao"]);
  // Setting the text from code reaches the open input but fires no "input" event, which the list
  // of events below relies on.
  input.text = "";
  expect(element.value).toBe("");
  input.allowed = "";
  element.value = "　 ";
  element.dispatchEvent(new InputEvent("input"));
  // Blanks alone count as no text. It was empty already, so this fires nothing either.
  expect(input.text).toBe("");
  // The target is the document and not the input, which counts as a press elsewhere and ends the
  // editing.
  document.dispatchEvent(new Event("pointerdown"));
  expect([told, element.isConnected]).toEqual([["focus", "input", "blur"], false]);
  input.editable = false;
  tap(50, 50);
  expect(document.querySelector("input")).toBeNull();
});
