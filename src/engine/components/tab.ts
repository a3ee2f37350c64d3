import { Node } from "../node.ts";
import type { PointerInfo } from "../touch.ts";
import { Button } from "./button.ts";
import { CheckBox } from "./checkBox.ts";
import { extent } from "./extent.ts";

type Option = Node & { selected?: boolean; label?: string };

/**
 * One choice of several: a tab bar or a radio group. The options are the children named "item0", "item1" and so on,
 * or, where none has such a name, all that can look selected. `labels` makes them from a text.
 */
export class Tab extends Node {
  /** Called whenever `selectedIndex` changes, by a tap or by code, also to -1. */
  selectHandler: ((index: number) => void) | null = null;

  #selectedIndex = -1;
  #space: number | null = null;
  #labels = "";
  #made: Option[] = [];
  #radio = false;
  #skin = "";
  #labelSize = 22;
  #labelColor = "#ffffff";

  constructor() {
    super();
    // Taps bubble up from the options; the gaps between them take no touches.
    this.touch = "through";
    this.listen(this, "click", this.#onClick);
  }

  get options(): Option[] {
    const named = this.children.filter((it) => /^item\d+$/.test(it.name));
    if (named.length === 0) return this.children.filter((it): it is Option => "selected" in it);
    return named.sort((a, b) => Number(a.name.slice(4)) - Number(b.name.slice(4)));
  }

  /** -1 for none, as at the start. Set it to -1 first to call the handler for the same option again. */
  get selectedIndex(): number {
    return this.#selectedIndex;
  }
  set selectedIndex(value: number) {
    if (value === this.#selectedIndex) return;
    // Before the handler, which may well set it again.
    this.#selectedIndex = value;
    this.#mark();
    this.selectHandler?.(value);
  }

  /** Pixels between the options, hidden ones left out; null leaves them where the scene has put them. */
  get space(): number | null {
    return this.#space;
  }
  set space(value: number | null) {
    this.#space = value;
    this.#arrange();
  }

  /** Texts of the options, joined by ","; missing options are created. */
  get labels(): string {
    return this.#labels;
  }
  set labels(value: string) {
    this.#labels = value;
    for (const option of this.#made) option.destroy();
    this.#made = [];
    const present = this.options;
    for (const [i, text] of (value ? value.split(",") : []).entries()) {
      const option = present[i] ?? this.#make(i);
      option.label = text;
    }
    this.#mark();
    this.#arrange();
    // A centred row has a new width.
    this.sizeChanged();
  }

  /** Whether created options have their text beside the picture instead of on it. */
  get radio(): boolean {
    return this.#radio;
  }
  set radio(value: boolean) {
    this.#radio = value;
    this.#makeAnew();
  }

  /** The skin of created options. */
  get skin(): string {
    return this.#skin;
  }
  set skin(value: string) {
    this.#skin = value;
    this.#makeAnew();
  }

  get labelSize(): number {
    return this.#labelSize;
  }
  set labelSize(value: number) {
    this.#labelSize = value;
    this.#makeAnew();
  }

  get labelColor(): string {
    return this.#labelColor;
  }
  set labelColor(value: string) {
    this.#labelColor = value;
    this.#makeAnew();
  }

  protected override contentWidth(): number {
    return this.options.reduce((width, it) => (it.visible ? Math.max(width, extent(it).right) : width), 0);
  }
  protected override contentHeight(): number {
    return this.options.reduce((height, it) => (it.visible ? Math.max(height, extent(it).bottom) : height), 0);
  }

  protected override onChildChanged(): void {
    this.#mark();
    this.#arrange();
  }

  #onClick({ target }: PointerInfo): void {
    const index = this.options.findIndex((it) => it.contains(target));
    if (index >= 0) this.selectedIndex = index;
    // A radio button has just switched itself off.
    this.#mark();
  }

  #mark(): void {
    for (const [i, option] of this.options.entries()) {
      const selected = i === this.#selectedIndex;
      if ("selected" in option && option.selected !== selected) option.selected = selected;
    }
  }

  #makeAnew(): void {
    if (this.#made.length > 0) this.labels = this.#labels;
  }

  #make(index: number): Option {
    const option = this.#radio ? new CheckBox() : new Button();
    option.name = `item${index}`;
    option.skin = this.#skin;
    option.textLabel.fontSize = this.#labelSize;
    option.textLabel.color = this.#labelColor;
    this.#made.push(option);
    return this.addChild(option);
  }

  #arrange(): void {
    if (this.#space === null && this.#made.length === 0) return;
    let right = 0;
    for (const option of this.options) {
      if (!option.visible) continue;
      option.x += right - extent(option).left;
      right = extent(option).right + (this.#space ?? 0);
    }
  }
}
