import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { settings } from "@com/config/settings.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { clamp } from "@com/utils/Mathf.ts";
import { setDragOwner, Tween, ticker } from "@engine";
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
/** Its place while another screen is open: smaller, at the very edge, and at a height where hardly any has a button. */
const ASIDE = { x: GameConfig.gameWidth - 50, y: GameConfig.gameHeight - 365, scale: 0.68 };

const isCovered = (): boolean =>
  [LayerManager.battle, LayerManager.window, LayerManager.top].some((it) =>
    it?.children.some(({ visible }) => visible),
  );

/** The button that floats over everything and leads to chat, friends and mail. Held for a while it can be moved. */
export class CitySubNavigationsItemRender2 extends CitySubNavigationsItemRender2UI {
  /** When the finger came down; null if it left the button too soon. */
  #pressed: number | null = null;

  #place = HOME;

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
    this.listen(GlobalModel.instance, ["ContactRed", "reconnected"], this.contactRed);
    this.#showRedDot();
  }

  /** The hub's tabs show the same red dots. */
  contactRed(): void {
    this.#showRedDot();
    ModuleManager.getViewByName("Contact")?.updataList();
  }

  get #isHeld(): boolean {
    return this.#pressed !== null && ticker.now - this.#pressed >= HOLD;
  }

  #left(): void {
    if (!this.#isHeld) this.#pressed = null;
  }

  #showRedDot(): void {
    const flags = [GlobalConst.ChatRed, DataManager.userValue.ext_icon[RedSlot.Mail], GlobalConst.FriendApplyRed];
    const isLit = flags.includes(1);
    this.Red.visible = isLit;
    AnimHelper.planAndStopAnim("AnimContactItem", isLit, this);
  }

  #makeWay(): void {
    const place = isCovered() ? ASIDE : HOME;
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
