import { autoDetectRenderer, type Renderer } from "pixi.js";
import "pixi.js/unsafe-eval"; // Its name misleads: without it, PixiJS breaks where the page's policy forbids `eval`.
import { loader } from "./loader.ts";
import { Node, type NodeEvents } from "./node.ts";
import { pictures } from "./pictures.ts";
import { forgetTextStyles } from "./textStyles.ts";
import { ticker } from "./ticker.ts";
import { hit, TouchInput, tapDistance } from "./touch.ts";

/** Stage pixels that one line of the mouse wheel scrolls. */
const wheelLine = 40;

const SECOND = 1000;
/** Seconds that a browser may take to give the graphics back to a page that is looked at. */
const BLIND_AFTER = 4;

export interface StageOptions {
  width: number;
  height: number;
  /** The page element that gets the canvas. */
  host: HTMLElement;
  background?: string;
}

/**
 * The root of everything shown. The whole area is always visible, centred, with its proportions kept.
 * Fires "resize" when the page changes its size and "visibilitychange" when it goes to the background or comes back, and
 * "blind" when the graphics are lost and don't come back.
 */
export class Stage extends Node {
  declare readonly eventTypes: NodeEvents & { resize: []; visibilitychange: []; blind: [] };
  renderer: Renderer | null = null;
  readonly input = new TouchInput(this);
  /** When the player last touched the page or pressed a key, on the stage or in whatever lies over it. */
  actedAt = Number.NEGATIVE_INFINITY;
  /** Page pixels per stage pixel. */
  pageScale = 1;
  #host: HTMLElement | null = null;
  /** The pointer that presses the stage. */
  #finger: number | null = null;
  /** Nothing is drawn, so nothing can be meant by a tap. */
  #isBlind = false;
  #blindSeconds = 0;
  /** The page has changed its size under the finger. */
  #fitsLater = false;

  constructor() {
    super();
    this.name = "Stage";
    this.touch = "through";
  }

  /** The player acts. A shell's own view over the page has to tell it, since the page hears nothing of that. */
  acted(): void {
    this.actedAt = ticker.now;
  }

  /** The page is in the background. */
  get hidden(): boolean {
    return document.visibilityState === "hidden";
  }

  get canvas(): HTMLCanvasElement | null {
    return this.renderer?.canvas ?? null;
  }

  async start({ width, height, host, background = "#000000" }: StageOptions): Promise<void> {
    this.size(width, height);
    this.renderer = await autoDetectRenderer({
      preference: "webgl",
      width,
      height,
      background,
      antialias: true,
      powerPreference: "high-performance",
    });
    this.#host = host;
    const canvas = this.renderer.canvas;
    canvas.style.position = "absolute";
    canvas.style.touchAction = "none";
    // Safari knows only this name.
    canvas.style.webkitUserSelect = "none";
    host.append(canvas);
    this.#fit();
    new ResizeObserver(() => this.#fit()).observe(host);
    document.addEventListener("visibilitychange", () => this.dispatchEvent("visibilitychange"));
    // A tap counts at the release, which may come long after the press.
    for (const type of ["pointerdown", "pointerup", "click", "keydown"]) {
      window.addEventListener(type, () => this.acted(), { capture: true, passive: true });
    }
    this.#listen(canvas);
    this.#listenBeside(host);
    // PixiJS forgets only what its first 16 texture units held; whatever it expects in the others would be drawn black.
    canvas.addEventListener("webglcontextrestored", () => {
      this.renderer?.resetState();
      this.#isBlind = false;
      this.off(this.#stayBlind);
    });
    canvas.addEventListener("webglcontextlost", () => {
      this.#isBlind = true;
      this.#blindSeconds = 0;
      this.every(SECOND, this.#stayBlind);
    });
    this.listen(loader, "font", () => {
      forgetTextStyles();
      this.fontLoaded();
    });
    this.enterStage();
    ticker.draw = () => this.drawFrame();
  }

  /**
   * Devices take the graphics from a page in the background, and give them back when it is looked at again. Time that the
   * device has slept counts as one second.
   */
  #stayBlind(): void {
    if (document.hidden || ++this.#blindSeconds < BLIND_AFTER) return;
    this.off(this.#stayBlind);
    this.dispatchEvent("blind");
  }

  /** False while a released picture is on its way back: the last frame stays for that moment. */
  drawFrame(): boolean {
    const isReady = pictures.prepare(this.display);
    if (isReady) this.render();
    return isReady;
  }

  render(): void {
    this.renderer?.render({ container: this.display });
  }

  /** A node's position on the page, in page pixels, for elements laid over the canvas. */
  pageRect(node: Node): DOMRect {
    const from = node.localToGlobal(0, 0);
    const to = node.localToGlobal(node.width, node.height);
    const box = this.canvas?.getBoundingClientRect() ?? new DOMRect();
    const scale = this.pageScale;
    return new DOMRect(
      box.x + Math.min(from.x, to.x) * scale,
      box.y + Math.min(from.y, to.y) * scale,
      Math.abs(to.x - from.x) * scale,
      Math.abs(to.y - from.y) * scale,
    );
  }

  #fit(): void {
    const host = this.#host;
    const renderer = this.renderer;
    // A press may close the keyboard, and what it has hit must not move away before the release.
    this.#fitsLater = this.#finger !== null;
    if (this.#fitsLater) return;
    if (!host || !renderer || host.clientWidth === 0 || host.clientHeight === 0) return;
    this.pageScale = Math.min(host.clientWidth / this.width, host.clientHeight / this.height);
    // At most double resolution: more is not visible on a phone.
    const resolution = Math.min(2, Math.max(1, this.pageScale * window.devicePixelRatio));
    renderer.resize(this.width, this.height, resolution);
    const { style } = renderer.canvas;
    const width = this.width * this.pageScale;
    const height = this.height * this.pageScale;
    style.width = `${width}px`;
    style.height = `${height}px`;
    style.left = `${(host.clientWidth - width) / 2}px`;
    style.top = `${(host.clientHeight - height) / 2}px`;
    this.dispatchEvent("resize");
  }

  #pointOf({ clientX, clientY }: MouseEvent): [number, number] {
    const box = this.canvas!.getBoundingClientRect();
    return [((clientX - box.x) * this.width) / box.width, ((clientY - box.y) * this.height) / box.height];
  }

  /**
   * A tap on the margins of the page reaches only what fills the stage, such as the backdrop of a dialog. A swipe is no
   * tap, nor is a press that only leaves a text field, or a thumb that rested there while another finger played.
   */
  #listenBeside(host: HTMLElement): void {
    let pressed: PointerEvent | null = null;
    // Comes before the text field, which gives up the focus at any press.
    const press = (event: PointerEvent): void => {
      const isWriting = document.activeElement !== document.body;
      pressed = event.target === host && event.button === 0 && !isWriting ? event : null;
    };
    window.addEventListener("pointerdown", press, { capture: true });
    host.addEventListener("pointerup", (event) => {
      if (event.target !== host || event.pointerId !== pressed?.pointerId || this.#finger !== null) return;
      const [x, y] = this.#pointOf(event);
      const [startX, startY] = this.#pointOf(pressed);
      pressed = null;
      if (Math.hypot(x - startX, y - startY) > tapDistance) return;
      const edge = [Math.max(0, Math.min(this.width - 1, x)), Math.max(0, Math.min(this.height - 1, y))] as const;
      const top = hit(this, ...edge);
      if (!top || top.width < this.width || top.height < this.height) return;
      this.input.press(...edge);
      this.input.release(...edge);
    });
  }

  #listen(canvas: HTMLCanvasElement): void {
    const at = (event: MouseEvent) => this.#pointOf(event);
    canvas.addEventListener("pointerdown", (event) => {
      // A second finger waits for the first, which is not always the primary one: a thumb may rest beside the stage.
      if (this.#isBlind || event.button !== 0 || (this.#finger !== null && !event.isPrimary)) return;
      this.#finger = event.pointerId;
      // A release outside the canvas must arrive as well. Synthetic test events cannot be captured.
      if (event.isTrusted) canvas.setPointerCapture(event.pointerId);
      this.input.press(...at(event));
    });
    canvas.addEventListener("pointermove", (event) => {
      const hovers = this.#finger === null && event.buttons === 0;
      if (hovers || event.pointerId === this.#finger) this.input.move(...at(event));
    });
    const lift = (event: PointerEvent): void => {
      if (event.pointerId !== this.#finger) return;
      this.#finger = null;
      if (event.type === "pointerup") this.input.release(...at(event));
      else this.input.cancel();
      if (this.#fitsLater) this.#fit();
    };
    canvas.addEventListener("pointerup", lift);
    canvas.addEventListener("pointercancel", lift);
    const wheel = (event: WheelEvent): void => {
      // With this key the wheel zooms the page.
      if (event.ctrlKey) return;
      event.preventDefault();
      const unit = [1 / this.pageScale, wheelLine, this.height][event.deltaMode] ?? 1;
      this.input.wheel(...at(event), event.deltaX * unit, event.deltaY * unit);
    };
    canvas.addEventListener("wheel", wheel, { passive: false });
    canvas.addEventListener("contextmenu", (event) => event.preventDefault());
  }
}

export const stage = new Stage();
