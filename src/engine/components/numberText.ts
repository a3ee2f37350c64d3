/*
 * Wraps one bitmap text as a node: the view alone holds text, font and size, and each setter
 * writes to it before calling `sizeChanged`, so the content size is read from the updated view.
 */
import { BitmapText } from "pixi.js";
import { Node } from "../node.ts";

/** Digits in a bitmap font, such as the damage numbers of a battle. The font is named after its file. */
export class NumberText extends Node {
  readonly #view = new BitmapText({ style: { fontFamily: "greennumfont", fontSize: 30 } });

  constructor(text: string | number = "") {
    super();
    this.display.addChild(this.#view);
    this.text = text;
  }

  get text(): string {
    return this.#view.text;
  }
  set text(value: string | number | null | undefined) {
    // Only null and undefined become empty; 0 is still drawn, which `||` would drop.
    this.#view.text = value ?? "";
    this.sizeChanged();
  }

  get font(): string {
    // Pixi also allows a list of families here, hence the conversion.
    return String(this.#view.style.fontFamily);
  }
  set font(value: string) {
    this.#view.style.fontFamily = value;
    this.sizeChanged();
  }

  get fontSize(): number {
    return this.#view.style.fontSize;
  }
  set fontSize(value: number) {
    this.#view.style.fontSize = value;
    this.sizeChanged();
  }

  protected override contentWidth(): number {
    return this.#view.width;
  }
  protected override contentHeight(): number {
    return this.#view.height;
  }
}
