import { Container, type Filter, Graphics, type PointData, Rectangle } from "pixi.js";
import { greyFilter } from "./colorFilters.ts";
import { EventDispatcher } from "./events.ts";
import { ticker } from "./ticker.ts";
import { timer } from "./timer.ts";
import type { PointerInfo } from "./touch.ts";
import { Tween } from "./tween.ts";

/**
 * Which node receives a touch that hits this one.
 * - auto: the node itself if it has a touch listener, else what is below it; children always
 * - area: the node with its whole area, listener or not
 * - through: only its children; empty parts pass down
 * - none: neither it nor its children; what lies below gets the touch
 */
export type TouchMode = "auto" | "area" | "through" | "none";

const pointerEvents = ["click", "mousedown", "mouseup", "mousemove", "mouseover", "mouseout"] as const;
export type PointerEventName = (typeof pointerEvents)[number];

export type NodeEvents = Record<PointerEventName, [touch: PointerInfo]> & {
  /** Its parent has changed. */
  added: [];
  removed: [];
  /** It has reached or left the stage. */
  display: [];
  undisplay: [];
  /** It is destroyed, or goes back to its pool. */
  released: [];
};

/** Distances to the parent's edges or centre; null removes an anchor. */
export interface LayoutAnchors {
  left: number | null;
  right: number | null;
  top: number | null;
  bottom: number | null;
  centerX: number | null;
  centerY: number | null;
}

export type Corner = readonly [x: number, y: number];

/**
 * An object on the stage, with a position, a size, children, touches and events. All components derive from it.
 */
export class Node extends EventDispatcher<NodeEvents> {
  /** What PixiJS draws: first this node's own graphics, then its children. */
  readonly display: Container;
  /** Looks normal, swallows touches, fires nothing. */
  locked = false;
  touch: TouchMode = "auto";
  destroyed = false;

  readonly #children: Node[] = [];
  #parent: Node | null = null;
  #onStage = false;
  /** When it last reached the stage or was shown again, and when it was hidden, in watched time. */
  #shownAt = Number.NEGATIVE_INFINITY;
  #hiddenAt = Number.NEGATIVE_INFINITY;
  #x = 0;
  #y = 0;
  #width: number | null = null;
  #height: number | null = null;
  #stretchWidth: number | null = null;
  #stretchHeight: number | null = null;
  #pivotX = 0;
  #pivotY = 0;
  #anchorX: number | null = null;
  #anchorY: number | null = null;
  #rotation = 0;
  #zOrder = 0;
  #sorted = true;
  #layout: LayoutAnchors | null = null;
  #grey = false;
  #filters: Filter[] = [];
  #clip: Graphics | null = null;
  #drawing: Graphics | null = null;

  constructor() {
    super(false);
    this.display = new Container();
  }

  /** Kept on the display object, where the tools of PixiJS show it. */
  get name(): string {
    return this.display.label ?? "";
  }
  set name(value: string) {
    this.display.label = value;
  }

  // Position

  get x(): number {
    return this.#x;
  }
  set x(value: number) {
    this.#x = value;
    this.display.x = value;
  }

  get y(): number {
    return this.#y;
  }
  set y(value: number) {
    this.#y = value;
    this.display.y = value;
  }

  pos(x: number, y: number): this {
    this.x = x;
    this.y = y;
    return this;
  }

  get scaleX(): number {
    return this.display.scale.x;
  }
  set scaleX(value: number) {
    this.display.scale.x = value;
  }

  get scaleY(): number {
    return this.display.scale.y;
  }
  set scaleY(value: number) {
    this.display.scale.y = value;
  }

  /** Both scales at once; reads the horizontal one. */
  get scale(): number {
    return this.display.scale.x;
  }
  set scale(value: number) {
    this.display.scale.set(value);
  }

  /** In degrees. It is never brought below 360, so a tween can turn a node several times. */
  get rotation(): number {
    return this.#rotation;
  }
  set rotation(value: number) {
    this.#rotation = value;
    this.display.angle = value;
  }

  get skewY(): number {
    return (this.display.skew.y * 180) / Math.PI;
  }
  set skewY(value: number) {
    this.display.skew.y = (value * Math.PI) / 180;
  }

  get alpha(): number {
    return this.display.alpha;
  }
  set alpha(value: number) {
    this.display.alpha = value;
  }

  get visible(): boolean {
    return this.display.visible;
  }
  set visible(value: boolean) {
    if (this.display.visible === value) return;
    this.display.visible = value;
    if (!value) this.#hiddenAt = ticker.watchTime;
    else if (this.#hiddenAt !== ticker.watchTime) this.#shownAt = ticker.watchTime;
    this.#parent?.onChildChanged();
  }

  /**
   * The point, in pixels from the top left corner, that is placed at x and y and around which the node rotates and
   * scales.
   */
  get pivotX(): number {
    return this.#anchorX === null ? this.#pivotX : this.#anchorX * this.width;
  }
  set pivotX(value: number) {
    this.#anchorX = null;
    this.#pivotX = value;
    this.#placePivot();
  }

  get pivotY(): number {
    return this.#anchorY === null ? this.#pivotY : this.#anchorY * this.height;
  }
  set pivotY(value: number) {
    this.#anchorY = null;
    this.#pivotY = value;
    this.#placePivot();
  }

  /** The pivot as a share of the size, which it then follows; null when it is given in pixels. */
  get anchorX(): number | null {
    return this.#anchorX;
  }
  set anchorX(value: number | null) {
    this.#anchorX = value;
    this.#placePivot();
  }

  get anchorY(): number | null {
    return this.#anchorY;
  }
  set anchorY(value: number | null) {
    this.#anchorY = value;
    this.#placePivot();
  }

  // Size

  /** The size that was set, else the one that the layout gives, else that of the content. */
  get width(): number {
    return this.#width ?? this.#stretchWidth ?? this.contentWidth();
  }
  set width(value: number) {
    if (this.#width === value) return;
    this.#width = Number.isNaN(value) ? null : value;
    this.sizeChanged();
  }

  get height(): number {
    return this.#height ?? this.#stretchHeight ?? this.contentHeight();
  }
  set height(value: number) {
    if (this.#height === value) return;
    this.#height = Number.isNaN(value) ? null : value;
    this.sizeChanged();
  }

  size(width: number, height: number): this {
    this.#width = width;
    this.#height = height;
    this.sizeChanged();
    return this;
  }

  /** Clears the set size, so that the layout or the content decides again. */
  autoSize(): void {
    this.#width = null;
    this.#height = null;
    this.sizeChanged();
  }

  get hasOwnWidth(): boolean {
    return this.#width !== null || this.#stretchWidth !== null;
  }
  get hasOwnHeight(): boolean {
    return this.#height !== null || this.#stretchHeight !== null;
  }

  /** The size of the node's own content: a picture, a text. */
  protected contentWidth(): number {
    return 0;
  }
  protected contentHeight(): number {
    return 0;
  }

  /** Runs after every change of size; components lay out their content here. */
  protected sizeChanged(): void {
    this.#placePivot();
    if (this.#layout) this.#applyLayout();
    if (this.#clip) this.#drawClip();
    for (const child of this.#children) if (child.#layout) child.#applyLayout();
    this.#parent?.onChildChanged();
  }

  /** Called when a child is added, removed, hidden or resized. */
  protected onChildChanged(): void {}

  #placePivot(): void {
    this.display.pivot.set(this.pivotX, this.pivotY);
    if (this.#layout) this.#applyLayout();
  }

  // Layout anchors

  get left(): number | null {
    return this.#layout?.left ?? null;
  }
  set left(value: number | null) {
    this.anchorTo({ left: value });
  }

  get right(): number | null {
    return this.#layout?.right ?? null;
  }
  set right(value: number | null) {
    this.anchorTo({ right: value });
  }

  get top(): number | null {
    return this.#layout?.top ?? null;
  }
  set top(value: number | null) {
    this.anchorTo({ top: value });
  }

  get bottom(): number | null {
    return this.#layout?.bottom ?? null;
  }
  set bottom(value: number | null) {
    this.anchorTo({ bottom: value });
  }

  get centerX(): number | null {
    return this.#layout?.centerX ?? null;
  }
  set centerX(value: number | null) {
    this.anchorTo({ centerX: value });
  }

  get centerY(): number | null {
    return this.#layout?.centerY ?? null;
  }
  set centerY(value: number | null) {
    this.anchorTo({ centerY: value });
  }

  /** Changes several anchors at once. */
  anchorTo(anchors: Partial<LayoutAnchors>): this {
    this.#layout ??= { left: null, right: null, top: null, bottom: null, centerX: null, centerY: null };
    Object.assign(this.#layout, anchors);
    if (Object.values(this.#layout).every((it) => it === null)) {
      this.#layout = null;
      this.#stretch(null, null);
    } else {
      this.#applyLayout();
    }
    return this;
  }

  #stretch(width: number | null, height: number | null): void {
    if (this.#stretchWidth === width && this.#stretchHeight === height) return;
    this.#stretchWidth = width;
    this.#stretchHeight = height;
    this.sizeChanged();
  }

  #applyLayout(): void {
    const anchors = this.#layout;
    const parent = this.#parent;
    if (!anchors || !parent) return;
    const { left, right, top, bottom, centerX, centerY } = anchors;
    const parentWidth = parent.width;
    const parentHeight = parent.height;
    this.#stretch(
      left !== null && right !== null ? Math.max(0, parentWidth - left - right) : null,
      top !== null && bottom !== null ? Math.max(0, parentHeight - top - bottom) : null,
    );
    const width = this.width;
    const height = this.height;
    if (centerX !== null) this.x = (parentWidth - width) / 2 + centerX + this.pivotX;
    else if (left !== null) this.x = left + this.pivotX;
    else if (right !== null) this.x = parentWidth - right - width + this.pivotX;
    if (centerY !== null) this.y = (parentHeight - height) / 2 + centerY + this.pivotY;
    else if (top !== null) this.y = top + this.pivotY;
    else if (bottom !== null) this.y = parentHeight - bottom - height + this.pivotY;
  }

  // Children

  get parent(): Node | null {
    return this.#parent;
  }

  get children(): readonly Node[] {
    return this.#children;
  }

  get numChildren(): number {
    return this.#children.length;
  }

  /** Where children are drawn; scrolling components move an inner container. */
  protected get childLayer(): Container {
    return this.display;
  }

  addChild<T extends Node>(child: T): T {
    return this.addChildAt(child, this.#children.length);
  }

  /** Index 0 is the backmost child. A child of this node is only moved; one of another node is taken from it. */
  addChildAt<T extends Node>(child: T, index: number): T {
    if (child.#parent === this) {
      this.setChildIndex(child, index);
      return child;
    }
    child.#parent?.removeChild(child);
    const at = Math.max(0, Math.min(index, this.#children.length));
    this.#children.splice(at, 0, child);
    child.#parent = this;
    if (child.#zOrder !== 0) this.#sorted = false;
    this.#draw(child, at);
    if (child.#layout) child.#applyLayout();
    this.onChildChanged();
    child.dispatchEvent("added");
    if (this.#onStage && child.#parent === this) child.#setOnStage(true);
    return child;
  }

  removeChild<T extends Node>(child: T): T {
    const index = this.#children.indexOf(child);
    if (index < 0) return child;
    this.#children.splice(index, 1);
    child.#parent = null;
    child.display.removeFromParent();
    if (!this.destroyed) this.onChildChanged();
    child.dispatchEvent("removed");
    if (child.#onStage && !child.#parent) child.#setOnStage(false);
    return child;
  }

  removeSelf(): this {
    this.#parent?.removeChild(this);
    return this;
  }

  removeChildren(): void {
    while (this.#children.length > 0) this.removeChild(this.#children[this.#children.length - 1]!);
  }

  /** Destroys all children and leaves the node empty. */
  destroyChildren(): void {
    while (this.#children.length > 0) this.#children[this.#children.length - 1]!.destroy();
  }

  getChildAt(index: number): Node | null {
    return this.#children[index] ?? null;
  }

  getChildByName(name: string): Node | null {
    return this.#children.find((it) => it.name === name) ?? null;
  }

  setChildIndex(child: Node, index: number): void {
    const from = this.#children.indexOf(child);
    if (from < 0) return;
    this.#children.splice(from, 1);
    const at = Math.max(0, Math.min(index, this.#children.length));
    this.#children.splice(at, 0, child);
    this.#draw(child, at);
    this.onChildChanged();
  }

  contains(node: Node | null): boolean {
    for (let it = node; it; it = it.#parent) if (it === this) return true;
    return false;
  }

  /** Drawn in front of siblings with a lower value; equal ones in child order. */
  get zOrder(): number {
    return this.#zOrder;
  }
  set zOrder(value: number) {
    if (this.#zOrder === value) return;
    this.#zOrder = value;
    if (!this.#parent) return;
    this.#parent.#sorted = false;
    this.#parent.#drawAll();
  }

  /** The children from back to front. */
  get drawOrder(): readonly Node[] {
    return this.#sorted ? this.#children : this.#children.slice().sort((a, b) => a.#zOrder - b.#zOrder);
  }

  #draw(child: Node, index: number): void {
    if (!this.#sorted) {
      this.#drawAll();
      return;
    }
    const layer = this.childLayer;
    const next = this.#children[index + 1];
    if (!next) {
      layer.addChild(child.display);
      return;
    }
    child.display.removeFromParent();
    layer.addChildAt(child.display, layer.getChildIndex(next.display));
  }

  #drawAll(): void {
    for (const child of this.drawOrder) this.childLayer.addChild(child.display);
  }

  // On and off the stage

  get onStage(): boolean {
    return this.#onStage;
  }

  /** Since when it can be seen on the stage, in the ticker's watched time. */
  get shownAt(): number {
    return Math.max(this.#shownAt, this.#parent?.shownAt ?? Number.NEGATIVE_INFINITY);
  }

  protected override owns(source: object): boolean {
    return source instanceof Node && this.contains(source);
  }

  /** A font has arrived: texts measure themselves again. */
  fontLoaded(): void {
    for (const child of this.#children) child.fontLoaded();
  }

  /** Used by the stage, which is present without a parent. */
  protected enterStage(): void {
    this.#setOnStage(true);
  }

  #setOnStage(value: boolean): void {
    if (this.#onStage === value) return;
    this.#onStage = value;
    if (value) {
      this.#shownAt = ticker.watchTime;
      this.resumeOwned();
    } else {
      this.pauseOwned();
    }
    if (this.#onStage === value) this.dispatchEvent(value ? "display" : "undisplay");
    for (const child of this.#children.slice()) {
      if (this.#onStage === value && child.#parent === this) child.#setOnStage(value);
    }
  }

  // Touches

  /** Controls take touches without a listener. */
  protected get isControl(): boolean {
    return false;
  }

  get takesTouch(): boolean {
    if (this.touch !== "auto") return this.touch === "area";
    return this.isControl || pointerEvents.some((type) => this.hasEventListener(type));
  }

  /** Whether a point in this node's own coordinates falls on it. */
  hitTest(x: number, y: number): boolean {
    const width = this.width;
    const height = this.height;
    if (width > 0 && height > 0) return x >= 0 && y >= 0 && x < width && y < height;
    return this.touch !== "through" && this.bounds.contains(x, y);
  }

  // Points and bounds

  /** The box around everything drawn, in this node's own coordinates. */
  get bounds(): Rectangle {
    const bounds = this.display.getLocalBounds();
    return new Rectangle(bounds.x, bounds.y, bounds.width, bounds.height);
  }

  localToGlobal(x = 0, y = 0): { x: number; y: number } {
    const point = this.worldTransform().apply({ x, y });
    return { x: point.x, y: point.y };
  }

  globalToLocal(x: number, y: number): { x: number; y: number } {
    const point = this.worldTransform().applyInverse({ x, y } as PointData);
    return { x: point.x, y: point.y };
  }

  /** From local to stage coordinates; also correct off the stage and between frames. */
  protected worldTransform() {
    return this.display.getGlobalTransform(undefined, false);
  }

  // Appearance

  get grey(): boolean {
    return this.#grey;
  }
  set grey(value: boolean) {
    if (this.#grey === value) return;
    this.#grey = value;
    this.#applyFilters();
  }

  /** Colour filters for the node with all its children; an empty list or null clears them. */
  get filters(): readonly Filter[] {
    return this.#filters;
  }
  set filters(value: readonly Filter[] | null) {
    this.#filters = value ? [...value] : [];
    this.#applyFilters();
  }

  #applyFilters(): void {
    const filters = this.#grey ? [greyFilter(), ...this.#filters] : this.#filters;
    this.display.filters = filters.length > 0 ? filters : [];
  }

  /** Clips the children to the node's own rectangle. */
  get clip(): boolean {
    return this.#clip !== null;
  }
  set clip(value: boolean) {
    if (value === this.clip) return;
    if (value) {
      this.#clip = new Graphics();
      this.display.addChildAt(this.#clip, 0);
      this.display.mask = this.#clip;
      this.#drawClip();
    } else {
      this.display.mask = null;
      this.#clip?.destroy();
      this.#clip = null;
    }
  }

  #drawClip(): void {
    this.#clip?.clear().rect(0, 0, this.width, this.height).fill(0xffffff);
  }

  /** Draws below the children; see `clearDrawing`. */
  drawRect(x: number, y: number, width: number, height: number, color: string | number, alpha = 1): this {
    this.#pen().rect(x, y, width, height).fill({ color, alpha });
    return this;
  }

  drawPoly(x: number, y: number, corners: readonly Corner[], fill: string | null, line?: string, width = 1): this {
    const pen = this.#pen().poly(corners.flatMap(([dx, dy]) => [x + dx, y + dy]));
    if (fill) pen.fill(fill);
    if (line) pen.stroke({ color: line, width });
    return this;
  }

  clearDrawing(): void {
    this.#drawing?.clear();
  }

  #pen(): Graphics {
    if (!this.#drawing) {
      this.#drawing = new Graphics();
      this.display.addChildAt(this.#drawing, this.#clip ? 1 : 0);
    }
    return this.#drawing;
  }

  // Destruction

  override releaseOwned(): void {
    this.dispatchEvent("released");
    Tween.clearAll(this);
    super.releaseOwned();
  }

  /** Removes the node from its parent and frees it. With `withChildren` false the children are only detached. */
  destroy(withChildren = true): void {
    if (this.destroyed) return;
    this.removeSelf();
    this.destroyed = true;
    if (withChildren) this.destroyChildren();
    else this.removeChildren();
    this.releaseOwned();
    // With `context`, graphics free their shapes as well.
    this.display.destroy({ children: true, context: true });
  }

  /** Destroys it with the next frame: for a node that is still in the middle of an event. */
  destroyLater(): void {
    timer.frameOnce(this, this.destroy);
  }

  /** Resets the node for its next use from a pool. */
  resetForPool(): void {
    this.removeSelf();
    this.releaseOwned();
    this.filters = null;
    this.grey = false;
    this.rotation = 0;
    this.scale = 1;
    this.pivotX = 0;
    this.pivotY = 0;
    this.alpha = 1;
    this.visible = true;
  }
}
