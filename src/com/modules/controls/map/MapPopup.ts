import { text } from "@com/component/helper/StringHelper.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { isPopupOpen, openedPopup, openPopup } from "@com/modules/controls/popups.ts";
import { Logger } from "@com/utils/Logger.ts";
import { hit, type Node, stage } from "@engine";
import { MapPopupUI } from "@generated/ui/controls/map/MapPopupUI.ts";
import { chooseSurface } from "./surfaces/chooseSurface.ts";
import type { MapSurface, SurfaceLoader } from "./surfaces/MapSurface.ts";
import { WorldMap } from "./WorldMap.ts";

const LOAD_TIMEOUT = 20_000;
/** Heights of the map, as shares, at which it is checked for cover. A floating button can't cover both. */
const probes = [0.35, 0.65];

/**
 * The map of the player's surroundings. Its surface lies above the game's canvas, so this popup holds the place for it
 * and hides it whenever something of the game must be seen there.
 */
export class MapPopup extends popup("MapPopup", MapPopupUI, {
  layer: "top",
  effect: false,
  keep: true,
}) {
  readonly map = new WorldMap(this, this.MapArea);
  #surface: MapSurface | null = null;
  #isLoading = false;
  #isSurfaceShown = false;

  constructor() {
    super();
    this.onTap(this.BtnList, this.#showList);
    this.every(0, this.#showSurface);
    this.listen(this, "undisplay", this.#showSurface);
  }

  /** Whether the map has been set up. */
  get isInit(): boolean {
    return this.#surface !== null;
  }

  onShow(): void {
    const loader = chooseSurface();
    if (!loader) {
      // The list's own button leads here, too, and would seem dead.
      if (isPopupOpen("WorldFalsePopup")) LabelAlert.Show(text("map_none"));
      this.#showList();
    } else if (!this.isInit && !this.#isLoading) void this.#load(loader);
    advanceTutorialAt(TutorialStep.CaptureOpenMap, TutorialStep.MapBattleOpenMap);
  }

  async #load(loader: SurfaceLoader): Promise<void> {
    this.#isLoading = true;
    this.#showState("map_loading");
    try {
      this.#surface = await loader(this.map, AbortSignal.timeout(LOAD_TIMEOUT));
    } catch (error) {
      Logger.log(`世界地图异常！${error}`);
      this.#showState("map_failed");
      return;
    } finally {
      this.#isLoading = false;
    }
    this.Waiting.visible = false;
    this.map.start(this.#surface);
  }

  #showState(state: "map_loading" | "map_failed"): void {
    this.State.text = text(state);
    this.BtnList.visible = state === "map_failed";
  }

  /** The list takes the map's place. */
  #showList(): void {
    this.close();
    if (!isPopupOpen("WorldFalsePopup")) void openPopup("WorldFalsePopup");
  }

  #showSurface(): void {
    const shown = this.isOpen && this.onStage && !this.#isCovered();
    if (!this.#surface || shown === this.#isSurfaceShown) return;
    this.#isSurfaceShown = shown;
    this.#surface.setVisible(shown);
  }

  /** Whatever takes the touches in the map's place is meant to be seen, and so is a tutorial. */
  #isCovered(): boolean {
    if (openedPopup("GuidePopup")?.visible) return true;
    const { MapArea } = this;
    return probes.every((share) => {
      const { x, y } = MapArea.localToGlobal(MapArea.width / 2, MapArea.height * share);
      let node: Node | null = hit(stage, x, y);
      while (node && node !== this) node = node.parent;
      return node === null;
    });
  }
}
