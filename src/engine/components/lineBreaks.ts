/** A stretch of text in one style. */
export interface Run<Style> {
  text: string;
  style: Style;
}

/**
 * What a line is never broken within: a blank, a Latin word or number, or any other character, each together with the
 * brackets that open before it and the punctuation that follows it.
 */
const unbroken = /\r?\n|[ \t]+|[（《〈【『「“‘]*(?:[!-~À-ɏ]+|.)[，。、；：？！…）》〉】』」”’％]*/gsu;

const isBlank = (text: string) => /^[ \t]+$/.test(text);

/** Parts a text into lines no wider than `width`; a word that is wider is broken anywhere. */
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
  /** Goes on below; a blank at the end of the line would only push a centred one aside. */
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

/** Hands out the next so many characters of styled text, in as many runs as they touch. */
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

/** A plain text with its line breaks written in. */
export function wrapText(text: string, width: number, font: string): string {
  const lines = breakLines([{ text, style: font }], width, textWidth);
  return lines.map((line) => line[0]?.text ?? "").join("\n");
}
