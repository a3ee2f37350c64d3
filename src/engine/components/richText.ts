import { CanvasTextMetrics, Container, Graphics, Text, TextStyle, type TextStyleOptions } from "pixi.js";
import { Node } from "../node.ts";
import { fontFamily } from "../textStyles.ts";
import { breakLines, LARGEST_TEXT, type Run, textWidth } from "./lineBreaks.ts";
import { parseMarkup, type RunStyle } from "./markup.ts";

type Line = Run<RunStyle>[];

/** Textures have a maximum height, so long texts are drawn in blocks. */
const linesPerBlock = 40;

/** Styles are marked by private-use characters inside a drawn text, so the source must not contain them. */
const styleName = (index: number) => String.fromCharCode(0xe000 + index);
const styleNames = /[\ue000-\uf8ff]/g;

const fontOf = (style: RunStyle) => `${style.bold ? "bold " : ""}${style.size}px ${fontFamily("py").join()}`;
const widthOf = (text: string, style: RunStyle) => textWidth(text, fontOf(style));

const drawnStyle = ({ color, size, bold, stroke, strokeColor }: RunStyle): TextStyleOptions => ({
  fill: color,
  fontSize: size,
  fontWeight: bold ? "bold" : "normal",
  stroke: stroke > 0 ? { color: strokeColor, width: stroke * 2, join: "round" } : { width: 0 },
});

/**
 * A text with colours, sizes, outlines and link styles, written in a small markup; see `parseMarkup`.
 * It wraps at its width, where one is set, and is as high as its lines. It is touched as a whole.
 */
export class RichText extends Node {
  readonly #blocks = new Container();
  readonly #base: RunStyle = {
    color: "#ffffff",
    size: 22,
    bold: false,
    stroke: 0,
    strokeColor: "#000000",
    underline: false,
  };
  #text = "";
  #leading = 4;
  #textWidth = 0;
  #textHeight = 0;

  constructor(text = "") {
    super();
    this.display.addChild(this.#blocks);
    this.text = text;
  }

  /** The markup. */
  get text(): string {
    return this.#text;
  }
  set text(value: string | null | undefined) {
    this.#text = value ?? "";
    this.sizeChanged();
  }

  /** The default style, where the markup sets none. */
  get color(): string {
    return this.#base.color;
  }
  set color(value: string) {
    this.#base.color = value;
    this.sizeChanged();
  }

  get fontSize(): number {
    return this.#base.size;
  }
  set fontSize(value: number) {
    this.#base.size = value;
    this.sizeChanged();
  }

  get bold(): boolean {
    return this.#base.bold;
  }
  set bold(value: boolean) {
    this.#base.bold = value;
    this.sizeChanged();
  }

  /** Width of the outline; 0 for none. */
  get stroke(): number {
    return this.#base.stroke;
  }
  set stroke(value: number) {
    this.#base.stroke = value;
    this.sizeChanged();
  }

  get strokeColor(): string {
    return this.#base.strokeColor;
  }
  set strokeColor(value: string) {
    this.#base.strokeColor = value;
    this.sizeChanged();
  }

  /** Pixels between two lines. */
  get leading(): number {
    return this.#leading;
  }
  set leading(value: number) {
    this.#leading = value;
    this.sizeChanged();
  }

  /** Size of the text itself, whatever the node's own size is. */
  get textWidth(): number {
    return this.#textWidth;
  }
  get textHeight(): number {
    return this.#textHeight;
  }

  override fontLoaded(): void {
    this.sizeChanged();
    super.fontLoaded();
  }

  protected override contentWidth(): number {
    return this.#textWidth;
  }
  protected override contentHeight(): number {
    return this.#textHeight;
  }

  protected override sizeChanged(): void {
    this.#draw();
    super.sizeChanged();
  }

  #draw(): void {
    for (const block of this.#blocks.removeChildren()) block.destroy();
    this.#textWidth = 0;
    this.#textHeight = 0;
    if (!this.#text) return;
    const runs = parseMarkup(this.#text.replace(styleNames, ""), this.#base);
    const outline = Math.max(0, ...runs.map((it) => it.style.stroke));
    const width = this.hasOwnWidth ? this.width - outline * 2 : LARGEST_TEXT;
    const lines = breakLines(runs, width, widthOf);
    // A break at the very end begins no new line.
    if (lines.at(-1)?.length === 0) lines.pop();
    for (let i = 0; i < lines.length; i += linesPerBlock) this.#drawBlock(lines.slice(i, i + linesPerBlock));
  }

  #drawBlock(lines: Line[]): void {
    const names = new Map<RunStyle, string>();
    const tagStyles: Record<string, TextStyleOptions> = {};
    const nameOf = (style: RunStyle) => {
      let name = names.get(style);
      if (!name) {
        name = styleName(names.size);
        names.set(style, name);
        tagStyles[name] = drawnStyle(style);
      }
      return name;
    };
    const drawn = ({ text, style }: Run<RunStyle>) => `<${nameOf(style)}>${text}</${nameOf(style)}>`;
    const text = lines.map((line) => line.map(drawn).join("") || "\u00a0").join("\n");
    const style = new TextStyle({
      ...drawnStyle(this.#base),
      fontFamily: fontFamily("py"),
      leading: this.#leading,
      tagStyles,
    });
    const metrics = CanvasTextMetrics.measureText(text, style);
    const top = this.#textHeight;
    const view = this.#blocks.addChild(new Text({ text, style }));
    view.y = top;
    this.#textWidth = Math.max(this.#textWidth, Math.ceil(metrics.width));
    this.#textHeight += Math.ceil(metrics.height);
    this.#underline(lines, metrics, top);
  }

  #underline(lines: Line[], { lineAscents = [], lineHeights = [] }: CanvasTextMetrics, top: number): void {
    if (!lines.some((line) => line.some((it) => it.style.underline))) return;
    const pen = this.#blocks.addChild(new Graphics());
    // The widest outline indents all lines.
    const edge = Math.max(...lines.flat().map((it) => it.style.stroke));
    let y = top + edge;
    for (const [i, line] of lines.entries()) {
      let x = edge;
      for (const { text, style } of line) {
        const width = widthOf(text, style);
        if (style.underline) pen.rect(x, y + (lineAscents[i] ?? 0) + 2, width, 1.5).fill(style.color);
        x += width;
      }
      y += lineHeights[i] ?? 0;
    }
  }
}
