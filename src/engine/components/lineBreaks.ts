/** A stretch of text in one style. */
export interface Run<Style> {
  text: string;
  style: Style;
}

/**
 * The units that a line is never broken within: a space, a Latin word or number, or any other character, each with the
 * opening brackets before it and the punctuation after it.
 */
const unbroken = /\r?\n|[ \t]+|[（《〈【『「“‘]*(?:[!-~À-ɏ]+|.)[，。、；：？！…）》〉】』」”’％]*/gsu;

/** What joins code points into one letter: emoji such as flags and families consist of several. */
const joining = /[\u200d\ufe0f\p{Regional_Indicator}\p{Emoji_Modifier}]/u;
/** Not every browser has it. */
const segmenter = "Segmenter" in Intl ? new Intl.Segmenter() : null;
/** The letters of a text that has joined ones, if the browser can tell them. */
const segmentsOf = (text: string): Intl.Segments | null =>
  segmenter && joining.test(text) ? segmenter.segment(text) : null;

/** The letters of a text, as a reader counts them. */
export function lettersOf(text: string): string[] {
  const segments = segmentsOf(text);
  return segments ? Array.from(segments, (it) => it.segment) : [...text];
}

/** The pieces of a text that are `unbroken`. */
function piecesOf(text: string): string[] {
  const pieces = Array.from(text.matchAll(unbroken), ([it]) => it);
  const letters = segmentsOf(text);
  if (!letters) return pieces;
  const whole: string[] = [];
  let at = 0;
  for (const piece of pieces) {
    if (letters.containing(at)?.index === at) whole.push(piece);
    else whole[whole.length - 1] += piece;
    at += piece.length;
  }
  return whole;
}

const isBlank = (text: string) => /^[ \t]+$/.test(text);

/** Splits a text into lines no wider than `width`; a wider word is broken anywhere. */
export function breakLines<Style>(
  runs: readonly Run<Style>[],
  width: number,
  measure: (text: string, style: Style) => number,
): Run<Style>[][] {
  const lines: Run<Style>[][] = [[]];
  let lineWidth = 0;
  const newLine = () => {
    lines.push([]);
    lineWidth = 0;
  };
  /** Starts a new line; a trailing space would shift a centred line. */
  const wrap = () => {
    const last = lines[lines.length - 1]!.at(-1);
    if (last) last.text = last.text.replace(/[ \t]+$/, "");
    newLine();
  };
  const widthOf = (parts: readonly Run<Style>[]) => parts.reduce((sum, it) => sum + measure(it.text, it.style), 0);
  const add = (parts: readonly Run<Style>[], partsWidth: number) => {
    const line = lines[lines.length - 1]!;
    for (const { text, style } of parts) {
      const last = line[line.length - 1];
      if (last?.style === style) last.text += text;
      else line.push({ text, style });
    }
    lineWidth += partsWidth;
  };
  const take = runReader(runs);

  for (const piece of piecesOf(runs.map((it) => it.text).join(""))) {
    const parts = take(piece.length);
    if (piece.endsWith("\n")) {
      newLine();
      continue;
    }
    const partsWidth = widthOf(parts);
    if (lineWidth + partsWidth <= width) {
      add(parts, partsWidth);
      continue;
    }
    if (lineWidth > 0) wrap();
    if (isBlank(piece)) continue;
    if (partsWidth <= width) {
      add(parts, partsWidth);
      continue;
    }
    for (const { text, style } of parts) {
      for (const letter of lettersOf(text)) {
        const letterWidth = measure(letter, style);
        if (lineWidth > 0 && lineWidth + letterWidth > width) newLine();
        add([{ text: letter, style }], letterWidth);
      }
    }
  }
  return lines;
}

/** Returns the next characters of a styled text, split into runs by style. */
function runReader<Style>(runs: readonly Run<Style>[]): (length: number) => Run<Style>[] {
  let index = 0;
  let offset = 0;
  return (length) => {
    const parts: Run<Style>[] = [];
    for (let left = length; left > 0; ) {
      const { text, style } = runs[index]!;
      const part = text.slice(offset, offset + left);
      if (part) parts.push({ text: part, style });
      left -= part.length;
      offset += part.length;
      if (offset >= text.length) {
        index++;
        offset = 0;
      }
    }
    return parts;
  };
}

let context: CanvasRenderingContext2D | null = null;
let presentFont = "";

/** The width of a text in a font, as CSS writes it. */
export function textWidth(text: string, font: string): number {
  context ??= document.createElement("canvas").getContext("2d")!;
  // Setting a font costs more than measuring with it.
  if (font !== presentFont) context.font = presentFont = font;
  return context.measureText(text).width;
}

/** Pixels that a text may take on either side, since no graphics chip draws a larger one at double resolution. */
export const LARGEST_TEXT = 2000;

/** Cuts off what no screen could show, by the size of full-width letters. Other players may have written any length. */
export function cutToScreen(text: string, size: number): string {
  const mostLetters = Math.floor(LARGEST_TEXT / size);
  // Lines are up to half as high again.
  const mostLines = Math.floor(mostLetters / 1.5);
  if (text.length <= mostLines) return text;
  const lines = text.split("\n", mostLines);
  return lines.map((line) => shorten(line, mostLetters)).join("\n");
}

/** The first letters of a text, of which none is cut in half, in so many UTF-16 units. */
export function shorten(text: string, length: number): string {
  if (text.length <= length) return text;
  const end = segmentsOf(text)?.containing(length)?.index ?? length;
  return text.slice(0, end).replace(/[\ud800-\udbff]$/, "");
}

/** A plain text with its line breaks written in. */
export function wrapText(text: string, width: number, font: string): string {
  const lines = breakLines([{ text, style: font }], width, textWidth);
  return lines.map((line) => line[0]?.text ?? "").join("\n");
}
