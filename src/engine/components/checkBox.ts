import { noteChange } from "../attention.ts";
import { Button } from "./button.ts";
import { Label } from "./label.ts";
import { HBox } from "./rowBox.ts";

/**
 * A picture that a tap toggles, with a text beside it. Its skin holds three states, stacked vertically: off, on,
 * disabled. Click listeners run after the toggle, and may reset `selected`.
 */
export class CheckBox extends HBox {
  readonly #box = new Button();
  readonly #label = new Label();

  constructor(skin = "", label = "") {
    super();
    this.align = "middle";
    this.space = 8;
    this.#box.touch = "none";
    this.#label.visible = false;
    this.addChild(this.#box);
    this.addChild(this.#label);
    this.listen(this, "click", this.#onClick);
    if (skin) this.skin = skin;
    if (label) this.label = label;
  }

  protected override get isControl(): boolean {
    return true;
  }

  get selected(): boolean {
    return this.#box.selected;
  }
  set selected(value: boolean) {
    this.#box.selected = value;
  }

  /** Grey, and no taps. */
  get disabled(): boolean {
    return this.locked;
  }
  set disabled(value: boolean) {
    this.locked = value;
    this.grey = value;
  }

  get skin(): string {
    return this.#box.skin;
  }
  set skin(path: string | null) {
    this.#box.skin = path;
  }

  /** How many states the skin holds. */
  get stateCount(): number {
    return this.#box.stateCount;
  }
  set stateCount(value: number) {
    this.#box.stateCount = value;
  }

  get label(): string {
    return this.#label.text;
  }
  set label(value: string | number | null) {
    this.#label.text = value;
    this.#label.visible = this.#label.text !== "";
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

  get labelColor(): string {
    return this.#label.color;
  }
  set labelColor(value: string) {
    this.#label.color = value;
  }

  #onClick(): void {
    this.selected = !this.selected;
    // Who taps twice wants it once.
    noteChange(this);
  }
}
