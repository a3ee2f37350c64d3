import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { settings } from "@com/config/settings.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { isHubLit } from "@com/modules/controls/hub/hubs.ts";
import { clamp } from "@com/utils/Mathf.ts";
import { hit, Label, type Node, setDragOwner, stage, Tween, ticker } from "@engine";
import { CitySubNavigationsItemRender2UI } from "@generated/ui/controls/hud/CitySubNavigationsItemRender2UI.ts";

/** A press of this length starts dragging the button. */
const HOLD = 500;
/** How much of the button always stays on the screen. */
const REACH = 60;

/** Its place on the home screen. The older one has its challenge button in that corner. */
const HOME = {
  x: GameConfig.gameWidth - (settings.home === "Hangup" ? 290 : 80),
  y: GameConfig.gameHeight - 220,
  scale: 1,
};
type Place = typeof HOME;

/** The middle of its picture, seen from its corner, and half the picture's size, while it is small. */
const MIDDLE = { x: 26, y: 16 };
const RADIUS = 18;

/** A height at which few screens have a button. */
const USUAL = GameConfig.gameHeight - 365;
/** Its places while another screen is open: smaller, and at the very edge. */
const ASIDE: readonly Place[] = Array.from({ length: 28 }, (_, i) => USUAL + 30 * (i - 20))
  .sort((a, b) => Math.abs(a - USUAL) - Math.abs(b - USUAL))
  .map((y) => ({ x: GameConfig.gameWidth - 46, y, scale: 0.68 }));
/** Anything narrower is a button or a card; the others are lists, their rows and the ground of a page. */
const ROW_WIDTH = 560;
/** For so many looks something must have rested under it before it moves, or it would run from a list that scrolls. */
const PATIENCE = 3;

const covering = (): (Node | null)[] => [LayerManager.battle, LayerManager.window, LayerManager.top];
const isCovered = (): boolean => covering().some((it) => it?.children.some(({ visible }) => visible));

/** Whether a node shows words or numbers at a point. */
function hasText(node: Node, x: number, y: number): boolean {
  if (!node.visible) return false;
  const at = node.globalToLocal(x, y);
  if (node instanceof Label && node.text && node.hitTest(at.x, at.y)) return true;
  return (!node.clip || node.hitTest(at.x, at.y)) && node.children.some((it) => hasText(it, x, y));
}

/** The button that floats over everything and leads to chat, friends and mail. Held for a while it can be moved. */
export class CitySubNavigationsItemRender2 extends CitySubNavigationsItemRender2UI {
  /** When the finger came down; null if it left the button too soon. */
  #pressed: number | null = null;

  #place = HOME;
  /** How many looks in a row have found something useful under it. */
  #disturbed = 0;

  constructor() {
    super();
    this.pos(HOME.x, HOME.y);
    this.every(200, this.#makeWay);
    this.listen(this.button, "mouseout", this.#left);
    this.onTap(this.button, this.#open);
    setDragOwner(this, {
      pressed: () => {
        this.#pressed = ticker.now;
        return false;
      },
      wantsDrag: () => this.#isHeld,
      dragStart: () => this.#stayWhereDropped(),
      dragMove: (x, y) => this.#follow(x, y),
      dragEnd: () => {},
    });
    this.listen(GlobalModel.instance, "TypeRedDisplay", this.#showRedDot);
    this.#showRedDot();
  }

  get #isHeld(): boolean {
    return this.#pressed !== null && ticker.now - this.#pressed >= HOLD;
  }

  #left(): void {
    if (!this.#isHeld) this.#pressed = null;
  }

  #showRedDot(): void {
    const isLit = isHubLit("Contact");
    this.Red.visible = isLit;
    AnimHelper.planAndStopAnim("AnimContactItem", isLit, this);
  }

  #isFree(place: Place): boolean {
    const isUseful = (dx: number, dy: number): boolean => {
      const [x, y] = [place.x + MIDDLE.x + dx, place.y + MIDDLE.y + dy];
      const top = hit(stage, x, y);
      return (top !== null && top.width < ROW_WIDTH) || covering().some((it) => it && hasText(it, x, y));
    };
    this.touch = "none";
    const isFree = ![-RADIUS, 0, RADIUS].some((dy) => isUseful(-RADIUS, dy) || isUseful(0, dy));
    this.touch = "auto";
    return isFree;
  }

  #findPlace(): Place {
    if (!isCovered()) return HOME;
    const isAside = this.#place !== HOME;
    this.#disturbed = isAside && !this.#isFree(this.#place) ? this.#disturbed + 1 : 0;
    if (isAside && this.#disturbed < PATIENCE) return this.#place;
    // Where no place is free, it doesn't look everywhere each time.
    this.#disturbed = 0;
    return ASIDE.find((it) => this.#isFree(it)) ?? ASIDE[0];
  }

  #makeWay(): void {
    // Looking costs time, which a battle needs for its frames.
    if (!this.visible || CustomPopUpManager.covers(this)) return;
    const place = this.#findPlace();
    if (place === this.#place) return;
    this.#place = place;
    this.tween(this, place, 150);
    // Too small to read there.
    this.labelname.visible = place === HOME;
  }

  #stayWhereDropped(): void {
    this.off(this.#makeWay);
    Tween.clearAll(this);
    this.scale = 1;
    this.labelname.visible = true;
  }

  #follow(x: number, y: number): void {
    const { gameWidth, gameHeight } = GameConfig;
    this.pos(clamp(x - REACH / 2, 0, gameWidth - REACH), clamp(y - REACH / 2, 0, gameHeight - REACH));
  }

  #open(): void {
    if (!this.#isHeld) void ModuleManager.openByClass("Contact", { as: "popup", layer: LayerManager.modal });
  }
}
