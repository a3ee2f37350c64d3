import { Node, type NodeEvents } from "../node.ts";
import { stage } from "../stage.ts";
import { fontFamily } from "../textStyles.ts";
import { ticker } from "../ticker.ts";
import { type Align, Label } from "./label.ts";
import { shorten } from "./lineBreaks.ts";
import { View } from "./view.ts";

const PROMPT_COLOR = "#a0a0a0";

/** Some browsers end a composition before they report the key that ended it; then only its code tells. */
const COMPOSING_KEY = 229;

/** "a-z|0-9" → everything that is neither a small letter nor a digit. */
function forbiddenBy(allowed: string): RegExp | null {
  if (!allowed) return null;
  const quoted = (text: string) => text.replace(/[\\\]^-]/g, "\\$&");
  const parts = allowed.split("|").map((part) => {
    const [from, dash, to, ...more] = part;
    return from && to && dash === "-" && more.length === 0 ? `${quoted(from)}-${quoted(to)}` : quoted(part);
  });
  return new RegExp(`[^${parts.join("")}]`, "gu");
}

/** The fields that can be written in, in the order of the scene. */
function fieldsIn(node: Node): TextInput[] {
  if (!node.visible) return [];
  if (node instanceof TextInput) return node.editable ? [node] : [];
  return node.children.flatMap(fieldsIn);
}

/**
 * An editable text. It looks like a label; during editing an HTML input covers it, which provides the keyboard,
 * selection and Chinese input.
 * Fires "focus", "input" at every change by the player, "blur", and "enter" when that key has ended the editing.
 */
export class TextInput extends Node {
  declare readonly eventTypes: NodeEvents & { focus: []; blur: []; input: []; enter: [] };
  /** Whether the player can write in it. */
  editable = true;
  /** The most UTF-16 units that can be written; 0 for any number. */
  maxLength = 0;

  readonly #label = new Label();
  #element: HTMLInputElement | HTMLTextAreaElement | null = null;
  #text = "";
  #prompt = "";
  #color = "#ffffff";
  #align: Align = "left";
  #password = false;
  #multiline = false;
  #allowed = "";
  #forbidden: RegExp | null = null;

  constructor() {
    super();
    this.#label.touch = "none";
    this.addChild(this.#label);
    this.onTap(this, this.focus);
    this.listen(this, "undisplay", this.blur);
    this.#place();
  }

  protected override get isControl(): boolean {
    return true;
  }

  get text(): string {
    return this.#text;
  }
  set text(value: string | number | null) {
    this.#text = value === null ? "" : String(value);
    if (this.#element) this.#element.value = this.#text;
    this.#show();
  }

  /** Shown as long as there is no text. */
  get prompt(): string {
    return this.#prompt;
  }
  set prompt(value: string) {
    this.#prompt = value;
    this.#show();
  }

  get color(): string {
    return this.#color;
  }
  set color(value: string) {
    this.#color = value;
    this.#show();
  }

  get font(): string {
    return this.#label.font;
  }
  set font(value: string) {
    this.#label.font = value;
  }

  get fontSize(): number {
    return this.#label.fontSize;
  }
  set fontSize(value: number) {
    this.#label.fontSize = value;
  }

  get align(): Align {
    return this.#align;
  }
  set align(value: Align) {
    this.#align = value;
    this.#place();
  }

  /** Shows dots instead of the text. */
  get password(): boolean {
    return this.#password;
  }
  set password(value: boolean) {
    this.#password = value;
    this.#show();
  }

  /** Several lines, wrapped at the width. */
  get multiline(): boolean {
    return this.#multiline;
  }
  set multiline(value: boolean) {
    this.#multiline = value;
    this.#place();
  }

  /** The characters that can be written, as ranges: "a-z|0-9|A-Z". Empty: all. */
  get allowed(): string {
    return this.#allowed;
  }
  set allowed(value: string) {
    this.#allowed = value;
    this.#forbidden = forbiddenBy(value);
  }

  /** Starts editing; browsers show the keyboard only when this is called from a tap. */
  focus(): void {
    if (this.#element || !this.editable || !this.onStage) return;
    const element = document.createElement(this.#multiline ? "textarea" : "input");
    if (element instanceof HTMLInputElement) element.type = this.#password ? "password" : "text";
    element.value = this.#text;
    element.autocomplete = "off";
    element.spellcheck = false;
    if (this.#allowed === "0-9") element.inputMode = "numeric";
    element.enterKeyHint = this.#multiline ? "enter" : "done";
    Object.assign(element.style, {
      position: "fixed",
      boxSizing: "border-box",
      margin: "0",
      border: "0",
      padding: "0",
      outline: "none",
      resize: "none",
      background: "transparent",
      color: this.#color,
      textAlign: this.#align,
      fontFamily: fontFamily(this.font).join(),
    });
    element.addEventListener("input", (event) => this.#written((event as InputEvent).isComposing));
    element.addEventListener("compositionend", () => this.#written(false));
    element.addEventListener("blur", () => this.blur());
    element.addEventListener("keydown", (event) => this.#keyPressed(event as KeyboardEvent));
    this.#element = element;
    document.body.append(element);
    // Some phones do not blur the input when something else is touched.
    document.addEventListener("pointerdown", this.#onPressElsewhere, { capture: true });
    ticker.add(this.#cover);
    this.#cover();
    element.focus();
    element.setSelectionRange(this.#text.length, this.#text.length);
    this.#show();
    this.dispatchEvent("focus");
  }

  /** Ends editing. */
  blur(): void {
    const element = this.#element;
    if (!element) return;
    this.#written(false);
    this.#element = null;
    document.removeEventListener("pointerdown", this.#onPressElsewhere, { capture: true });
    ticker.remove(this.#cover);
    element.remove();
    this.#show();
    this.dispatchEvent("blur");
  }

  protected override sizeChanged(): void {
    super.sizeChanged();
    this.#clipLong();
  }

  protected override onChildChanged(): void {
    this.#clipLong();
  }

  protected override contentHeight(): number {
    return Math.ceil(this.fontSize * 1.4);
  }

  readonly #onPressElsewhere = (event: Event): void => {
    if (event.target !== this.#element) this.blur();
  };

  #keyPressed(event: KeyboardEvent): void {
    if (event.isComposing || event.keyCode === COMPOSING_KEY) return;
    if (event.key === "Enter" && !this.#multiline) {
      this.blur();
      this.dispatchEvent("enter");
    } else if (event.key === "Tab") {
      event.preventDefault();
      this.#focusNeighbour(event.shiftKey ? -1 : 1);
    }
  }

  /** Goes on to the next or the previous field of the same view. */
  #focusNeighbour(step: number): void {
    let view: Node = this;
    while (view.parent && !(view instanceof View)) view = view.parent;
    const fields = fieldsIn(view);
    const next = fields.at((fields.indexOf(this) + step) % fields.length);
    if (!next || next === this) return;
    this.blur();
    next.focus();
  }

  /** The player has changed the text. Unfinished Chinese input (IME composition) must be left alone. */
  #written(composing: boolean): void {
    const element = this.#element;
    if (!element) return;
    if (!composing) {
      let text = element.value;
      // Chinese input methods may write letters and digits in full width.
      if (this.#forbidden) text = text.normalize("NFKC").replace(this.#forbidden, "");
      if (this.maxLength > 0) text = shorten(text, this.maxLength);
      if (text !== element.value) element.value = text;
      // Nobody can read blanks.
      if (!this.#password && !text.trim()) text = "";
      if (text !== this.#text) {
        this.#text = text;
        this.dispatchEvent("input");
      }
    }
    this.#show();
  }

  #show(): void {
    const empty = (this.#element ? this.#element.value : this.#text) === "";
    this.#label.color = empty ? PROMPT_COLOR : this.#color;
    this.#label.text = empty ? this.#prompt : this.#password ? "●".repeat(this.#text.length) : this.#text;
    this.#label.visible = empty || !this.#element;
  }

  #place(): void {
    const sides = { left: null, right: null, top: null, centerX: null, centerY: null };
    const label = this.#label;
    label.wordWrap = this.#multiline;
    label.align = this.#align;
    if (this.#multiline) label.anchorTo({ ...sides, left: 0, right: 0, top: 0 });
    else label.anchorTo({ ...sides, [this.#align === "center" ? "centerX" : this.#align]: 0, centerY: 0 });
  }

  /** A text longer than its field is cut off, not made smaller. */
  #clipLong(): void {
    this.clip = this.#label.width > this.width || this.#label.height > this.height;
  }

  /** Keeps the HTML input aligned with the node on the stage. */
  readonly #cover = (): void => {
    if (!this.#element) return;
    const box = stage.pageRect(this);
    const { style } = this.#element;
    style.left = `${box.x}px`;
    style.top = `${box.y}px`;
    style.width = `${box.width}px`;
    style.height = `${box.height}px`;
    style.fontSize = `${(this.fontSize * box.height) / this.height}px`;
  };
}
