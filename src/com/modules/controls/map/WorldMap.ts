import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { type Dialog, type Node, ViewPart } from "@engine";
import { EventValue } from "@generated/proto/com/data/vo/map.ts";
import { act, openMarket, withOneHero } from "./actions.ts";
import { Markers } from "./Markers.ts";
import { kindOf, objectById, objectsOn } from "./mapObjects.ts";
import type { CommonWindow, MapHost, MapSurface } from "./surfaces/MapSurface.ts";
import { noteSiege, tickSieges } from "./towns.ts";

const LEVELS = [1, 2, 3, 4, 5];
/** The general window belongs to the tutorial's steps from this one up to the first floor. */
const FIRST_STEP = 10000;

/** What the world map shows and does, on whichever surface. It works from `start` on, while its popup is open. */
export class WorldMap extends ViewPart<Dialog> implements MapHost {
  readonly area: Node;
  #surface!: MapSurface;
  #markers!: Markers;
  #level = 1;
  #hasOwnMarker = false;
  /** The view is still to be fitted to the objects that were asked for. */
  #awaitsObjects = false;
  #common: CommonWindow | null = null;
  /** The object whose window was opened last. */
  #chosen: number | null = null;

  constructor(view: Dialog, area: Node) {
    super(view);
    this.area = area;
  }

  start(surface: MapSurface): void {
    const global = GlobalModel.instance;
    this.#surface = surface;
    this.#markers = new Markers(surface);
    surface.setLocked(false);
    this.watch(global, "UpdateGeolocationPos", this.#showPosition);
    this.watch(global, "outdated", () => this.onLevel(this.#level));
    this.listen(global, "UpdateMapNearInfo", this.#objectsArrived);
    this.listen(global, ["RemoveMapNearInfo", "BattleFailure"], this.#showObjects);
    this.listen(global, "UpdateMapWildInfo", this.#offerCatch);
    this.listen(global, "GetTownInfoEvent", this.#showTown);
    this.listen(this.view, "undisplay", this.#closeWindows);
    this.every(1000, this.#tick);
  }

  /** Shows the general window at the player's position, and locks the map until its button is pressed. */
  refreshCommonWin(title: string, text: string, type: number): void {
    const step = DataManager.userValue.step_point;
    const position = GameConfig.geoLocationPos;
    if (!this.#surface || !position || step < FIRST_STEP || step >= TutorialStep.FirstFloorFight) return;
    const objects = objectsOn(this.#level);
    this.#common = { title, text, type, subject: objects.find((it) => kindOf(it) === "hero") ?? objects[0] ?? null };
    this.#surface.setLocked(true);
    this.onCenter();
    this.#surface.openCommonWindow(this.#common, position);
  }

  // The player's taps. A marker may have gone before its tap arrives.

  onMarker(key: number): void {
    const info = DataManager.getMapMarkerByKey(key, this.#level)?.info;
    const place = this.#markers.placeOf(key);
    if (!info || !place) return;
    this.#chosen = key;
    this.#surface.openWindow(info, place);
    if (kindOf(info) === "town") GlobalModel.instance.doTownInfo(info.pid, info.type);
  }

  onAction(key: number): void {
    const info = objectById(key);
    if (!info) return;
    const isCatch = kindOf(info) === "hero" && info.desc === "catch";
    act(info, () => {
      if (isCatch) this.view.close();
      else if (kindOf(info) === "event") this.#surface.closeWindow();
      else this.#showObjects();
    });
  }

  onMarket(key: number): void {
    const town = objectById(key);
    if (town) openMarket(town);
  }

  onCommonButton(): void {
    if (this.#common?.type !== 1) withOneHero(() => this.#closeWindows());
    else if (this.#common.subject) this.view.close();
  }

  onLevel(level: number): void {
    if (!LEVELS.includes(level)) return;
    this.#level = level;
    this.#awaitsObjects = true;
    this.#surface.showLevel(level);
    this.#surface.closeWindow();
    this.#showObjects();
    this.onCenter();
    GlobalModel.instance.doMapNearInfo(level);
  }

  onCenter(): void {
    const { places } = this.#markers;
    const { lat, lng } = GameConfig.geoLocationPos ?? places[0] ?? {};
    if (lat !== undefined && lng !== undefined) this.#surface.center({ lat, lng }, places);
  }

  onBack(): void {
    this.view.close();
  }

  // The server's news

  #showPosition(): void {
    if (!GameConfig.geoLocationPos) return;
    const { lat, lng } = GameConfig.geoLocationPos;
    if (this.#hasOwnMarker) {
      this.#surface.moveOwnMarker({ lat, lng });
      // A siege costs more from farther away.
      const chosen = objectsOn(this.#level).find((it) => it.id === this.#chosen);
      if (chosen) this.#surface.refreshWindow(chosen);
      return;
    }
    const { id: pid, level, nickname: name } = DataManager.userValue;
    this.#hasOwnMarker = true;
    this.#surface.addMarker(new EventValue({ id: 0, type: 0, latlng: `${lat},${lng}`, level, pid, name }), {
      lat,
      lng,
    });
    this.#showObjects();
    this.onCenter();
  }

  #objectsArrived(): void {
    this.#showObjects();
    if (this.#awaitsObjects) this.onCenter();
    this.#awaitsObjects = false;
  }

  #showObjects(): void {
    this.#markers.show(objectsOn(this.#level));
    this.#surface.showStatus();
  }

  #offerCatch(key: number): void {
    this.#showObjects();
    this.onMarker(key);
  }

  #showTown(pid: number, type: number): void {
    const towns = objectsOn(this.#level).filter((it) => it.pid === pid && it.type === type);
    for (const town of towns) noteSiege(town);
    this.#showObjects();
    for (const town of towns) this.#surface.refreshWindow(town);
  }

  #tick(): void {
    const shown = objectsOn(this.#level);
    for (const town of tickSieges()) if (shown.includes(town)) this.#surface.refreshWindow(town);
  }

  #closeWindows(): void {
    this.#common = null;
    this.#surface.closeWindow();
    this.#surface.closeCommonWindow();
    this.#surface.setLocked(false);
  }
}
