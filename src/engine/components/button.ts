import { Rectangle, Texture } from "pixi.js";
import { drawnSizeOf, drawnSizes } from "../atlas.ts";
import { noteChange, priceAt } from "../attention.ts";
import { loader } from "../loader.ts";
import { Node } from "../node.ts";
import { Image, parseSlice } from "./image.ts";
import { Label } from "./label.ts";

const pressed = 1;
const off = 2;

/** Without numbers and signs, which count or sort. */
const wordsOf = (label: string): string => label.replace(/\P{L}/gu, "");

/** The state textures of each skin, cut once and shared by all buttons that use it. */
const cuts = new WeakMap<Texture, Texture[]>();

/** Splits a picture into its states, which are stacked vertically. */
export function looksOf(texture: Texture, count: number): Texture[] {
  const known = cuts.get(texture);
  if (known?.length === count) return known;
  const { frame, orig } = texture;
  // Packing has removed transparent edges: `trim` is where the rest is in the whole picture.
  const trim = texture.trim ?? new Rectangle(0, 0, frame.width, frame.height);
  const height = orig.height / count;
  const looks = Array.from({ length: count }, (_, i) => {
    const top = Math.max(i * height, trim.y);
    const rest = Math.min((i + 1) * height, trim.y + frame.height) - top;
    return new Texture({
      source: texture.source,
      frame: new Rectangle(frame.x, frame.y + top - trim.y, frame.width, rest),
      orig: new Rectangle(0, 0, orig.width, height),
      trim: new Rectangle(trim.x, top - i * height, frame.width, rest),
      defaultBorders: texture.defaultBorders,
    });
  });
  const drawn = drawnSizes.get(texture);
  if (drawn) for (const look of looks) drawnSizes.set(look, { width: drawn.width, height: drawn.height / count });
  cuts.set(texture, looks);
  return looks;
}

/**
 * A pressable picture with a text. Its skin holds one to three states, stacked vertically: normal, pressed or selected,
 * disabled.
 */
export class Button extends Node {
  readonly #image = new Image();
  readonly #label = new Label();
  #skin = "";
  #states: Texture[] = [];
  #stateCount = 3;
  #selected = false;
  #unlit = false;
  #down = false;
  #labelColors: string[] = ["#ffffff"];

  constructor(skin = "", label = "") {
    super();
    this.#image.touch = "none";
    this.#label.touch = "none";
    this.#label.align = "center";
    this.#label.valign = "middle";
    this.addChild(this.#image);
    this.addChild(this.#label);
    this.#image.anchorTo({ left: 0, right: 0, top: 0, bottom: 0 });
    this.#label.anchorTo({ left: 8, right: 8, centerY: 0 });
    this.listen(this, "mousedown", this.#onDown);
    this.listen(this, "mouseup", this.#onUp);
    this.listen(this, "mouseout", this.#onUp);
    if (skin) this.skin = skin;
    if (label) this.label = label;
  }

  protected override get isControl(): boolean {
    return true;
  }

  get skin(): string {
    return this.#skin;
  }
  set skin(path: string | null) {
    const wanted = path ?? "";
    if (wanted === this.#skin && this.#states.length > 0) return;
    this.#skin = wanted;
    this.#cut(wanted ? loader.texture(wanted) : null);
    if (this.#states.length > 0 || !wanted) return;
    const isWanted = () => !this.destroyed && this.#skin === wanted;
    void loader.loadTexture(wanted, isWanted).then((texture) => {
      if (isWanted()) this.#cut(texture);
    });
  }

  /** How many states the skin holds. */
  get stateCount(): number {
    return this.#stateCount;
  }
  set stateCount(value: number) {
    this.#stateCount = value;
    this.#cut(this.#skin ? loader.texture(this.#skin) : null);
  }

  get slice(): string {
    return this.#image.slice;
  }
  set slice(value: string) {
    this.#image.slice = value;
    if (!parseSlice(value)) this.#cut(this.#skin ? loader.texture(this.#skin) : null);
  }

  /** The text on the button. */
  get label(): string {
    return this.#label.text;
  }
  set label(value: string | number | null) {
    const before = this.label;
    this.#label.text = value;
    // Another word is another deed, and another price another payment.
    const isSame = this.label === before || (wordsOf(this.label) === wordsOf(before) && !priceAt([this]));
    if (!isSame) noteChange(this);
  }

  /** The label's node, for properties that have no shortcut here. */
  get textLabel(): Label {
    return this.#label;
  }

  get labelSize(): number {
    return this.#label.fontSize;
  }
  set labelSize(value: number) {
    this.#label.fontSize = value;
  }

  /** One colour, or one each for normal, selected and disabled, joined by ",". */
  get labelColors(): string {
    return this.#labelColors.join(",");
  }
  set labelColors(value: string) {
    this.#labelColors = value.split(",");
    this.#update();
  }

  get labelBold(): boolean {
    return this.#label.bold;
  }
  set labelBold(value: boolean) {
    this.#label.bold = value;
  }

  /** Offsets the text, for pictures whose visual centre is not their middle. */
  get labelOffsetY(): number {
    return this.#label.centerY ?? 0;
  }
  set labelOffsetY(value: number) {
    this.#label.centerY = value;
  }

  get selected(): boolean {
    return this.#selected;
  }
  set selected(value: boolean) {
    this.#selected = value;
    this.#update();
  }

  /** Greys the button and ignores taps, which do not reach the nodes below either. */
  get disabled(): boolean {
    return this.#unlit && this.locked;
  }
  set disabled(value: boolean) {
    this.unlit = value;
    this.locked = value;
  }

  /** Looks disabled, but takes taps, which tell why. */
  get unlit(): boolean {
    return this.#unlit;
  }
  set unlit(value: boolean) {
    if (this.#unlit) this.grey = false;
    this.#unlit = value;
    this.#update();
  }

  protected override contentWidth(): number {
    return drawnSizeOf(this.#states[0]).width;
  }
  protected override contentHeight(): number {
    return drawnSizeOf(this.#states[0]).height;
  }

  #onDown(): void {
    this.#down = true;
    this.#update();
  }

  #onUp(): void {
    this.#down = false;
    this.#update();
  }

  #cut(texture: Texture | null): void {
    this.#states = texture ? looksOf(texture, this.#stateCount) : [];
    this.sizeChanged();
    this.#update();
  }

  #update(): void {
    const wanted = this.#unlit ? off : this.#selected || this.#down ? pressed : 0;
    this.#image.showTexture(this.#states[wanted] ?? this.#states[0] ?? null);
    // A lit button may have been greyed by its view.
    if (this.#unlit) this.grey = this.#states.length <= off;
    this.#label.color = this.#labelColors[wanted] ?? this.#labelColors[0] ?? "#ffffff";
  }
}
