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

  for (const [piece] of runs
    .map((it) => it.text)
    .join("")
    .matchAll(unbroken)) {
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
      for (const character of text) {
        const characterWidth = measure(character, style);
        if (lineWidth > 0 && lineWidth + characterWidth > width) newLine();
        add([{ text: character, style }], characterWidth);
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

/** The first letters of a text. A character of two units is not cut in half. */
export const shorten = (text: string, length: number): string =>
  text.length <= length ? text : text.slice(0, length).replace(/[\ud800-\udbff]$/, "");

/** A plain text with its line breaks written in. */
export function wrapText(text: string, width: number, font: string): string {
  const lines = breakLines([{ text, style: font }], width, textWidth);
  return lines.map((line) => line[0]?.text ?? "").join("\n");
}
