import { noteChange } from "../attention.ts";
import { Node } from "../node.ts";
import type { PointerInfo } from "../touch.ts";
import { Tween } from "../tween.ts";
import { Scroller } from "./scroller.ts";

export type ListDirection = "vertical" | "horizontal" | "none";

/** The members that a list sets on its cells, if they have them. */
type Cell = Node & { dataSource?: unknown; commitData?(): void };

/** The entry that a class of cells shows. */
export type RowOf<C> = C extends { dataSource: infer Row } ? Row : never;

export interface ListHandlers<C> {
  /** Runs once for each new cell: add the listeners of its buttons here. */
  setUp?(cell: C): void;
  /** Fills a cell in place of its own `commitData`. */
  render?(cell: C, index: number): void;
  /** Another entry was selected, by a tap or by code. */
  select?(row: RowOf<C>, index: number): void;
  /** An entry was tapped, also the same one again. */
  tap?(row: RowOf<C>, index: number): void;
}

/** A drawn cell and the entry that it shows. */
interface Slot {
  readonly cell: Cell;
  index: number;
  /** The resting position of the cell's top left corner. */
  x: number;
  y: number;
  /** Whether it still has to be filled. */
  stale: boolean;
}

/** Lists up to this length have a cell for every entry; longer ones draw the visible lines and one more at each end. */
const shortList = 16;

/**
 * Shows one cell per entry of an array, in lines that scroll.
 * Only the visible cells exist. They are created as soon as the array is set or the list is scrolled, and are reused
 * for other entries. A cell finds its entry in `Data`. Name the cell class with `of` before setting entries:
 *
 *     readonly #ranks = this.RankList.of(RankCell, { tap: (rank) => this.#inspect(rank) });
 *     this.#ranks.array = reply.ranks;
 */
export class List<C extends Node = Node> extends Node {
  #handlers: ListHandlers<C> = {};
  /** The scrolling container of the cells. */
  readonly #content: Content;
  readonly #scroller: Scroller;
  #array: readonly RowOf<C>[] = [];
  #cellClass: (new () => Node) | null = null;
  /** The drawn cells, in the order of their entries, without gaps. */
  #slots: Slot[] = [];
  /** Spare cells, detached from the list until they are reused. */
  #spare: Slot[] = [];
  #direction: ListDirection = "vertical";
  #repeatX = 0;
  #repeatY = 0;
  #spaceX = 0;
  #spaceY = 0;
  #cellWidth = 0;
  #cellHeight = 0;
  /** Entries side by side in a line, across the direction of scrolling. */
  #perLine = 1;
  #selectedIndex = -1;
  #selectEnable: boolean | null = null;

  constructor() {
    super();
    this.#content = new Content((x, y) => this.#takesTouchAt(x, y));
    this.listen(this.#content, "click", this.#onClick);
    this.addChild(this.#content);
    this.scrollEnable = true;
    this.#scroller = new Scroller(this, {
      beforeDrag: () => this.scrollEnable,
      scrolled: () => this.#scrolled(),
    });
  }

  // Data

  /** The entries; null ones get a cell as well. Every assignment fills the cells anew, even one of the same array. */
  get array(): readonly RowOf<C>[] {
    return this.#array;
  }
  set array(value: readonly RowOf<C>[] | null | undefined) {
    this.#array = value ?? [];
    // The selected entry is gone: a tap on any cell must count again.
    if (this.#selectedIndex >= this.#array.length) this.#selectedIndex = -1;
    for (const slot of this.#slots) slot.stale = true;
    this.#layOut();
  }

  /** Names the class of the cells, and returns this list with their type. Another class than before empties it. */
  of<Next extends Node & { dataSource: unknown }>(
    cellClass: new () => Next,
    handlers: ListHandlers<Next> = {},
  ): List<Next> {
    const list = this as Node as List<Next>;
    list.#handlers = handlers;
    if (cellClass === this.#cellClass) return list;
    for (const { cell } of [...this.#slots.splice(0), ...this.#spare.splice(0)]) cell.destroy();
    this.#cellClass = cellClass;
    this.#cellWidth = 0;
    this.#cellHeight = 0;
    this.array = null;
    return list;
  }

  /** Fills all drawn cells again. */
  refresh(): void {
    for (const slot of this.#slots) slot.stale = true;
    this.#fill();
  }

  /** The cell that shows an entry now, or null. */
  getCell(index: number): C | null {
    const first = this.#slots[0];
    const slot = first && this.#slots[index - first.index];
    return slot ? (slot.cell as C) : null;
  }

  /** The drawn cells, in the order of their entries. */
  get cells(): C[] {
    return this.#slots.map((it) => it.cell as C);
  }

  /** Those of them that are in view: a short list draws all its entries. */
  get cellsInView(): C[] {
    const overlaps = (start: number, length: number, from: number, size: number): boolean =>
      start + length > from && start < from + size;
    const { x, y } = this.#scroller;
    return this.#slots
      .filter((it) => overlaps(it.x, this.#cellWidth, x.position, this.width))
      .filter((it) => overlaps(it.y, this.#cellHeight, y.position, this.height))
      .map((it) => it.cell as C);
  }

  // Selection

  get selectedIndex(): number {
    return this.#selectedIndex;
  }
  set selectedIndex(value: number) {
    if (value === this.#selectedIndex) return;
    // Before the handler, which may well set it again.
    this.#selectedIndex = value;
    if (value in this.#array) this.#handlers.select?.(this.#array[value]!, value);
  }

  /** Whether a tap on a cell selects it; unless set, on as soon as there is a handler. */
  get selectEnable(): boolean {
    return this.#selectEnable ?? Boolean(this.#handlers.select ?? this.#handlers.tap);
  }
  set selectEnable(value: boolean) {
    this.#selectEnable = value;
  }

  #onClick(touch: PointerInfo): void {
    if (!this.selectEnable) return;
    const { x, y } = this.#content.globalToLocal(touch.stageX, touch.stageY);
    const slot = this.#slots.find(({ cell }) => cell.contains(touch.target)) ?? this.#slotAt(x, y);
    if (!slot) return;
    const { index } = slot;
    const row = this.#array[index]!;
    const isMarked = () => (this.#array[index] as { selected?: boolean } | undefined)?.selected;
    const wasMarked = isMarked();
    if (this.#direction === "horizontal" && this.scrollEnable) this.#showWhole(index);
    this.selectedIndex = index;
    this.#handlers.tap?.(row, index);
    // Another tap on it would take the mark away, or do more: who taps twice means this once.
    if (isMarked() !== wasMarked) noteChange(slot.cell);
  }

  /** Moves an entry in that an edge cuts: a selected tab should be readable. */
  #showWhole(index: number): void {
    const { x, y } = this.#scroller;
    const start = Math.floor(index / this.#perLine) * this.#stepX;
    const end = start + this.#stepX - this.#spaceX;
    this.#scroller.moveTo(Math.min(start, Math.max(x.position, end - this.width)), y.position);
  }

  #slotAt(x: number, y: number): Slot | undefined {
    return this.#slots.find(({ cell }) => {
      const left = cell.x - cell.pivotX;
      const top = cell.y - cell.pivotY;
      return x >= left && y >= top && x < left + cell.width && y < top + cell.height;
    });
  }

  /** A list that can be scrolled takes touches in its gaps too; any other only on cells that can be selected. */
  #takesTouchAt(x: number, y: number): boolean {
    if (this.touch === "through" || !this.hitTest(x + this.#content.x, y + this.#content.y)) return false;
    return this.#scroller.overflows || (this.selectEnable && this.#slotAt(x, y) !== undefined);
  }

  // Layout

  get direction(): ListDirection {
    return this.#direction;
  }
  set direction(value: ListDirection) {
    this.#direction = value;
    this.#layOut();
  }

  /** Columns, by default as many as fit. In a horizontal list: those in view, where it has no width. */
  get repeatX(): number {
    return this.#repeatX;
  }
  set repeatX(value: number) {
    this.#repeatX = value;
    this.#layOut();
  }

  /** Rows of a horizontal list, by default one. In any other: those in view, where it has no height. */
  get repeatY(): number {
    return this.#repeatY;
  }
  set repeatY(value: number) {
    this.#repeatY = value;
    this.#layOut();
  }

  get spaceX(): number {
    return this.#spaceX;
  }
  set spaceX(value: number) {
    this.#spaceX = value;
    this.#layOut();
  }

  get spaceY(): number {
    return this.#spaceY;
  }
  set spaceY(value: number) {
    this.#spaceY = value;
    this.#layOut();
  }

  get #stepX(): number {
    return this.#cellWidth + this.#spaceX;
  }
  get #stepY(): number {
    return this.#cellHeight + this.#spaceY;
  }
  get #lines(): number {
    return Math.ceil(this.#array.length / this.#perLine);
  }

  protected override contentWidth(): number {
    const columns = this.#direction === "horizontal" ? this.#repeatX || this.#lines : this.#perLine;
    return Math.max(0, columns * this.#stepX - this.#spaceX);
  }
  protected override contentHeight(): number {
    const rows = this.#direction === "horizontal" ? this.#perLine : this.#repeatY || this.#lines;
    return Math.max(0, rows * this.#stepY - this.#spaceY);
  }

  protected override sizeChanged(): void {
    this.#measure();
    super.sizeChanged();
    this.#setWindow();
  }

  #layOut(): void {
    if (!this.hasOwnWidth || !this.hasOwnHeight) {
      this.sizeChanged();
      return;
    }
    this.#measure();
    this.#setWindow();
  }

  /** Measures the cells, and how many fit side by side. */
  #measure(): void {
    if (this.#array.length > 0 && this.#cellClass && this.#cellHeight === 0) {
      const cell: Cell = this.#makeCell();
      this.#cellWidth = cell.width || cell.bounds.width;
      this.#cellHeight = cell.height || cell.bounds.height;
      if (!this.#cellWidth || !this.#cellHeight) throw new Error(`The cells of list "${this.name}" have no size.`);
      this.#spare.push(newSlot(cell));
    }
    const columnsThatFit = () => {
      if (this.hasOwnWidth) return Math.max(1, Math.floor((this.width + this.#spaceX) / this.#stepX) || 1);
      return this.#direction === "none" ? Math.max(1, this.#array.length) : 1;
    };
    this.#perLine = this.#direction === "horizontal" ? this.#repeatY || 1 : this.#repeatX || columnsThatFit();
  }

  /** Fits scrolling and drawn cells to the list's size and array. */
  #setWindow(): void {
    const length = this.#lines;
    const tooWide = this.#direction === "horizontal" ? length * this.#stepX - this.#spaceX - this.width : 0;
    const tooHigh = this.#direction === "vertical" ? length * this.#stepY - this.#spaceY - this.height : 0;
    this.#scroller.setEnds(tooWide, tooHigh);
    // Masks cost time, and most short lists need none.
    this.clip = this.#scroller.overflows;
    // Scrolling content is a render group, so that moving it does not update each child. It stays one: ending a
    // group off the stage leaves its children pointing at it, while PixiJS hands it to somebody else.
    if (this.#scroller.overflows) this.#content.display.isRenderGroup = true;
    for (const slot of this.#slots) this.#place(slot);
    this.#draw();
  }

  // Scrolling

  /** Makes an entry the first one shown, or comes as near to that as the ends allow. */
  scrollTo(index: number): void {
    const line = Math.floor(Math.max(0, index) / this.#perLine);
    this.#scroller.moveTo(line * this.#stepX, line * this.#stepY);
  }

  /**
   * Whether the player can scroll. A list scrolls while it has an invisible child named "scrollBar": removing that
   * child is the same as `false`.
   */
  get scrollEnable(): boolean {
    return this.getChildByName("scrollBar") !== null;
  }
  set scrollEnable(value: boolean) {
    const bar = this.getChildByName("scrollBar");
    if (!value) bar?.destroy();
    else if (!bar) this.addChild(new Node()).name = "scrollBar";
  }

  /** How far the list can be dragged beyond its ends; 0 for not at all. */
  get elasticDistance(): number {
    return this.#scroller.elasticDistance;
  }
  set elasticDistance(value: number) {
    this.#scroller.elasticDistance = value;
  }

  /** Milliseconds that it takes to spring back. */
  get elasticBackTime(): number {
    return this.#scroller.elasticBackTime;
  }
  set elasticBackTime(value: number) {
    this.#scroller.elasticBackTime = value;
  }

  #scrolled(): void {
    const { x, y } = this.#scroller;
    this.#content.pos(-x.position, -y.position);
    this.#draw();
  }

  // Cells

  /** Gives every visible entry a cell, recycles the cells that left the view, and fills the new ones. */
  #draw(): void {
    const length = this.#cellClass ? this.#array.length : 0;
    let from = 0;
    let to = length;
    if (length > shortList && this.#direction !== "none") {
      const horizontal = this.#direction === "horizontal";
      const start = horizontal ? this.#scroller.x.position : this.#scroller.y.position;
      const step = horizontal ? this.#stepX : this.#stepY;
      const end = start + (horizontal ? this.width : this.height);
      from = Math.max(0, Math.floor(start / step) - 1) * this.#perLine;
      to = Math.min(length, (Math.ceil(end / step) + 1) * this.#perLine);
    }
    const slots = this.#slots;
    while (slots.length > 0 && slots[0]!.index < from) this.#spare.push(slots.shift()!);
    while (slots.length > 0 && slots[slots.length - 1]!.index >= to) this.#spare.push(slots.pop()!);
    let first = slots[0]?.index ?? from;
    let next = first + slots.length;
    while (first > from) slots.unshift(this.#take(--first));
    while (next < to) slots.push(this.#take(next++));
    this.#fill();
    for (const { cell } of this.#spare) if (cell.parent) this.#content.removeChild(cell);
  }

  #makeCell(): Node {
    const cell = new this.#cellClass!();
    this.#handlers.setUp?.(cell as C);
    // Each takes its own taps, so that one can change without the others.
    if (this.selectEnable && cell.touch === "auto") cell.touch = "area";
    return cell;
  }

  #take(index: number): Slot {
    const slot = this.#spare.pop() ?? newSlot(this.#makeCell());
    slot.index = index;
    slot.stale = true;
    return slot;
  }

  /** Handlers may change the list: by then all its cells are in their slots, and each is filled only once. */
  #fill(): void {
    for (let i = 0; i < this.#slots.length; i++) {
      const slot = this.#slots[i]!;
      if (!slot.stale) continue;
      this.#place(slot);
      slot.stale = false;
      const { cell, index } = slot;
      cell.dataSource = this.#array[index];
      if (!cell.parent) this.#content.addChild(cell);
      if (this.#handlers.render) this.#handlers.render(cell as C, index);
      else cell.commitData?.();
    }
  }

  /** A cell that gets another position or entry stops its running animation. */
  #place(slot: Slot): void {
    const line = Math.floor(slot.index / this.#perLine);
    const across = slot.index % this.#perLine;
    const horizontal = this.#direction === "horizontal";
    const x = (horizontal ? line : across) * this.#stepX;
    const y = (horizontal ? across : line) * this.#stepY;
    if (x === slot.x && y === slot.y && !slot.stale) return;
    const { cell } = slot;
    slot.x = x;
    slot.y = y;
    Tween.clearAll(cell);
    cell.alpha = 1;
    cell.scale = 1;
    cell.pos(x + cell.pivotX, y + cell.pivotY);
  }

  override destroy(withChildren = true): void {
    for (const { cell } of this.#spare) cell.destroy();
    super.destroy(withChildren);
  }
}

const newSlot = (cell: Node): Slot => ({ cell, index: 0, x: 0, y: 0, stale: true });

/** The scrolling part of a list. The list sets its hit area, since there are gaps between the cells. */
class Content extends Node {
  readonly #takesTouchAt: (x: number, y: number) => boolean;

  constructor(takesTouchAt: (x: number, y: number) => boolean) {
    super();
    this.#takesTouchAt = takesTouchAt;
  }

  override get takesTouch(): boolean {
    return true;
  }

  override hitTest(x: number, y: number): boolean {
    return this.#takesTouchAt(x, y);
  }
}
