/*
 * Measures a text, wraps or shrinks it to the size set for it, and places it with its underline.
 * Changes to the letters, the look or the wrapping drop the cached metrics, while vertical
 * alignment and underline need only a new fit. Measuring is put off until a size is asked for or
 * the text is fitted, and it writes the metrics and the drawn text together. That is why the fit
 * measures first and reads the drawn text afterwards.
 */
import { CanvasTextMetrics, fontStringFromTextStyle, Graphics, Text } from "pixi.js";
import { Node } from "../node.ts";
import { type TextLook, textStyle } from "../textStyles.ts";
import { cutToScreen, shorten, wrapText } from "./lineBreaks.ts";

export type Align = TextLook["align"];
export type Valign = "top" | "middle" | "bottom";

/** How much smaller a line may be drawn and still be read. */
const SMALLEST = 0.7;

/**
 * A plain text. It is as large as its text unless a size is set; a line too long for a set width is drawn smaller,
 * so that it never leaves its frame, and a far too long one ends in an ellipsis.
 */
export class Label extends Node {
  readonly #look: TextLook = {
    font: "py",
    size: 22,
    color: "#ffffff",
    bold: false,
    italic: false,
    align: "left",
    leading: 0,
    stroke: 0,
    strokeColor: "#000000",
  };
  #text = "";
  /** The text with its line breaks. */
  #drawnText = "";
  #view: Text | null = null;
  #line: Graphics | null = null;
  /**
   * Null when they must be taken again; the drawn text is then out of date as well.
   */
  #metrics: CanvasTextMetrics | null = null;
  #valign: Valign = "top";
  #wordWrap = false;
  #underline = false;
  #underlineColor = "";

  constructor(text: string | number = "") {
    super();
    this.text = text;
  }

  get text(): string {
    return this.#text;
  }
  set text(value: string | number | null | undefined) {
    const text = value === null || value === undefined ? "" : String(value);
    if (text === this.#text) return;
    this.#text = text;
    this.#changed();
  }

  get font(): string {
    return this.#look.font;
  }
  set font(value: string) {
    this.#set("font", value);
  }

  get fontSize(): number {
    return this.#look.size;
  }
  set fontSize(value: number) {
    this.#set("size", value);
  }

  /** "#rrggbb"; an empty text keeps the colour. */
  get color(): string {
    return this.#look.color;
  }
  set color(value: string) {
    if (value) this.#set("color", value);
  }

  get bold(): boolean {
    return this.#look.bold;
  }
  set bold(value: boolean) {
    this.#set("bold", value);
  }

  get italic(): boolean {
    return this.#look.italic;
  }
  set italic(value: boolean) {
    this.#set("italic", value);
  }

  get align(): Align {
    return this.#look.align;
  }
  set align(value: Align) {
    this.#set("align", value);
  }

  get valign(): Valign {
    return this.#valign;
  }
  set valign(value: Valign) {
    this.#valign = value;
    // This moves the text without altering its measure, so the metrics stay.
    this.#fit();
  }

  /** Width of the outline; 0 for none. */
  get stroke(): number {
    return this.#look.stroke;
  }
  set stroke(value: number) {
    this.#set("stroke", value);
  }

  get strokeColor(): string {
    return this.#look.strokeColor;
  }
  set strokeColor(value: string) {
    this.#set("strokeColor", value || "#000000");
  }

  get wordWrap(): boolean {
    return this.#wordWrap;
  }
  set wordWrap(value: boolean) {
    this.#wordWrap = value;
    this.#changed();
  }

  /** Pixels between two lines. */
  get leading(): number {
    return this.#look.leading;
  }
  set leading(value: number) {
    this.#set("leading", value);
  }

  get underline(): boolean {
    return this.#underline;
  }
  set underline(value: boolean) {
    this.#underline = value;
    this.#fit();
  }

  /** Empty: the colour of the text. */
  get underlineColor(): string {
    return this.#underlineColor;
  }
  set underlineColor(value: string) {
    this.#underlineColor = value;
    this.#fit();
  }

  /** Size of the text itself, whatever the label's own size is. */
  get textWidth(): number {
    // An empty text is 0 wide without measuring, since #measure would put a blank in its place.
    return this.#text ? Math.ceil(this.#measure().width) : 0;
  }
  get textHeight(): number {
    return this.#text ? Math.ceil(this.#measure().height) : 0;
  }

  override fontLoaded(): void {
    // Text and look are the same as before, but metrics taken without the font no longer hold.
    this.#changed();
    super.fontLoaded();
  }

  protected override contentWidth(): number {
    return this.textWidth;
  }
  protected override contentHeight(): number {
    return this.textHeight;
  }

  protected override sizeChanged(): void {
    // Only wrapped lines depend on the width; other metrics outlast a change of size.
    if (this.#wordWrap && this.hasOwnWidth) this.#metrics = null;
    this.#fit();
    super.sizeChanged();
  }

  #set<Key extends keyof TextLook>(key: Key, value: TextLook[Key]): void {
    if (this.#look[key] === value) return;
    this.#look[key] = value;
    this.#changed();
  }

  #measure(): CanvasTextMetrics {
    if (!this.#metrics) {
      const style = textStyle(this.#look);
      // The width is used only if it was set, because otherwise it follows from this very
      // measurement.
      const isWrapped = this.#wordWrap && this.hasOwnWidth;
      // The outline takes room on both sides: a width of 200 with a stroke of 3 leaves 194 for the
      // letters.
      const lines = isWrapped
        ? wrapText(this.#text, this.width - this.stroke * 2, fontStringFromTextStyle(style))
        : this.#text;
      // At size 22 without leading this allows 90 letters a line and 60 lines. Negative leading
      // counts as 0, so it does not raise the limits.
      this.#drawnText = cutToScreen(lines, this.fontSize + Math.max(0, this.leading));
      // Wrapping drops blanks that do not fit, so a text of blanks alone can end up empty; a
      // single one is then measured.
      this.#metrics = CanvasTextMetrics.measureText(this.#drawnText || " ", style);
    }
    return this.#metrics;
  }

  #changed(): void {
    this.#metrics = null;
    // With both sizes set, a new text cannot change the label's size and fitting is enough.
    // Otherwise sizeChanged does the fitting and passes the change on.
    if (this.hasOwnWidth && this.hasOwnHeight) this.#fit();
    else this.sizeChanged();
  }

  /** Puts the drawn text into the label's own box. */
  #fit(): void {
    if (!this.#text) {
      // Hidden rather than destroyed, so that the next text can use it again.
      if (this.#view) this.#view.visible = false;
      if (this.#line) this.#line.visible = false;
      return;
    }
    const width = this.width;
    const height = this.height;
    const isFitted = this.hasOwnWidth && !this.#wordWrap && width > 0;
    let { width: textWidth, height: textHeight, style } = this.#measure();
    let drawnText = this.#drawnText;
    // Below 1 if the line is too wide even at the smallest scale. With 20 letters 200 pixels wide
    // in a width of 70 it is 70 / 140 = 0.5, which keeps 9 letters and the ellipsis. A text with a
    // digit or a line break stays whole and shrinks further instead.
    const share = isFitted ? width / (textWidth * SMALLEST) : 1;
    // Without its end an amount would be read as a smaller one.
    if (share < 1 && !/[\d\n]/.test(drawnText)) {
      drawnText = `${shorten(drawnText, Math.max(1, Math.floor(drawnText.length * share) - 1))}…`;
      textWidth = CanvasTextMetrics.measureText(drawnText, style).width;
    }
    if (!this.#view) {
      this.#view = new Text({ text: drawnText, style });
      this.display.addChildAt(this.#view, this.clip ? 1 : 0);
    }
    const view = this.#view;
    view.visible = true;
    if (view.style !== style) view.style = style;
    if (view.text !== drawnText) view.text = drawnText;
    // Never above 1, so short lines are not enlarged; a line of 200 in a width of 160 gets 0.8.
    const scale = isFitted ? Math.min(1, width / textWidth) : 1;
    view.scale.set(scale);
    const alignShare = this.align === "left" ? 0 : this.align === "center" ? 0.5 : 1;
    const valignShare = this.#valign === "top" ? 0 : this.#valign === "middle" ? 0.5 : 1;
    // The free space is shared out after scaling: of 40 spare pixels, 0, 20 or 40 go to the left.
    view.x = Math.round((width - textWidth * scale) * alignShare);
    view.y = Math.round((height - textHeight * scale) * valignShare);
    this.#drawLine(textWidth * scale, textHeight * scale);
  }

  #drawLine(width: number, height: number): void {
    if (!this.#underline) {
      this.#line?.destroy();
      this.#line = null;
      return;
    }
    if (!this.#line) {
      this.#line = new Graphics();
      // The text went in at this same place earlier, so the line pushes it up by one and lies
      // behind it.
      this.display.addChildAt(this.#line, this.clip ? 1 : 0);
    }
    this.#line.visible = true;
    // #fit creates the view and sets its position before it calls this.
    const { x, y } = this.#view!;
    // One line for the whole text, even if it has several rows: at y 0 and height 30 it covers 28
    // to 29.5.
    this.#line
      .clear()
      .rect(x, y + height - 2, width, 1.5)
      .fill(this.#underlineColor || this.color);
  }
}
