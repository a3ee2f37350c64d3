import "maplibre-gl/dist/maplibre-gl.css";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { headOf } from "@com/modules/controls/people/PlayerHead.ts";
import { Logger } from "@com/utils/Logger.ts";
import { type LatLng, LngDistancePerDegress } from "@com/utils/Mathf.ts";
import { stage } from "@engine";
import type { EventValue } from "@generated/proto/com/data/vo/map.ts";
import { Map as LibraryMap, Marker, Popup, setWorkerUrl } from "maplibre-gl";
import { kindOf, markerStyle, picturesOf } from "../mapObjects.ts";
import { box, button, layOver, picture, provideSkins } from "./elements.ts";
import { MapCommonView } from "./MapCommonView.ts";
import { MapInfoView } from "./MapInfoView.ts";
import type { CommonWindow, MapHost, MapSurface } from "./MapSurface.ts";
import { WebControls } from "./WebControls.ts";
import workerUrl from "./worker.ts?worker&url";

/** The zoom of a street, about half a metre for each pixel. */
const NEAREST_ZOOM = 17;
const PITCH = 30;
/** Pixels around the middle that are free of controls. */
const FREE_RADIUS = 195;
const gestures = ["dragPan", "dragRotate", "doubleClickZoom", "scrollZoom", "touchZoomRotate"] as const;
const windowOptions = { closeButton: false, closeOnClick: false, focusAfterOpen: false, maxWidth: "none" };

/** The closest zoom at which these places are in view around the middle. */
function zoomFor(middle: LatLng, places: readonly LatLng[]): number {
  const stretch = LngDistancePerDegress(0) / LngDistancePerDegress(middle.lat);
  const degrees = places.map(({ lat, lng }) => Math.hypot(lng - middle.lng, (lat - middle.lat) * stretch));
  // At zoom 0 the world is 512 pixels wide.
  return Math.max(1, Math.min(NEAREST_ZOOM, Math.log2((FREE_RADIUS * 360) / 512 / Math.max(0, ...degrees))));
}

/** The map in a page element above the canvas. There is one for the whole run. */
export class WebMap implements MapSurface {
  readonly #host: MapHost;
  readonly #container: HTMLElement;
  readonly #map: LibraryMap;
  readonly #controls: WebControls;
  readonly #markers = new Map<number, Marker>();
  readonly #info: MapInfoView;
  readonly #common: MapCommonView;
  readonly #infoWindow = new Popup({ ...windowOptions, anchor: "bottom", offset: 44 });
  readonly #commonWindow = new Popup({ ...windowOptions, anchor: "top", offset: 52 });

  /** A failure leaves nothing behind. */
  static async load(host: MapHost, style: string, signal: AbortSignal): Promise<WebMap> {
    signal.throwIfAborted();
    setWorkerUrl(workerUrl);
    const land = box("map-land");
    const container = document.body.appendChild(Object.assign(box("map-layer", land), { id: "mapcontainer" }));
    container.style.visibility = "hidden";
    provideSkins(container);
    layOver(container, host.area);
    let map: LibraryMap | undefined;
    try {
      await new Promise((ready, fail) => {
        signal.addEventListener("abort", () => fail(signal.reason));
        map = new LibraryMap({
          container: land,
          style,
          center: GameConfig.geoLocationPos ?? undefined,
          zoom: NEAREST_ZOOM,
          pitch: PITCH,
          pitchWithRotate: false,
          touchPitch: false,
          keyboard: false,
          attributionControl: { compact: true },
        });
        map.once("style.load", ready);
        // Once the style is there, an error is only a missing tile.
        map.on("error", ({ error }) => {
          Logger.log(error.message);
          fail(error);
        });
      });
    } catch (error) {
      map?.remove();
      container.remove();
      throw error;
    }
    return new WebMap(host, container, map!);
  }

  private constructor(host: MapHost, container: HTMLElement, map: LibraryMap) {
    this.#host = host;
    this.#container = container;
    this.#map = map;
    this.#controls = new WebControls(host, () => host.onCenter());
    this.#info = new MapInfoView(host);
    this.#common = new MapCommonView(
      () => host.onCommonButton(),
      () => this.closeCommonWindow(),
    );
    this.#infoWindow.setDOMContent(this.#info.element);
    this.#commonWindow.setDOMContent(this.#common.element);
    container.append(this.#controls.element);
    map.on("click", () => this.closeWindow());
    host.area.watch(stage, "resize", () => this.#fit());
    host.area.listen(host.area, "display", () => this.#controls.hideHelp());
  }

  setVisible(visible: boolean): void {
    if (visible) this.#fit();
    this.#container.style.visibility = visible ? "" : "hidden";
  }

  setLocked(locked: boolean): void {
    for (const gesture of gestures) this.#map[gesture][locked ? "disable" : "enable"]();
    this.#container.classList.toggle("map-locked", locked);
  }

  center(position: LatLng, others: readonly LatLng[]): void {
    this.#map.jumpTo({ center: position, zoom: zoomFor(position, others), bearing: 0 });
  }

  showLevel(level: number): void {
    this.#controls.showLevel(level);
  }

  showStatus(): void {
    this.#controls.showStatus();
  }

  addMarker(info: EventValue, place: LatLng): void {
    const element = button("map-marker", () => this.#host.onMarker(info.id));
    this.#dress(element, info);
    this.#markers.set(info.id, new Marker({ element }).setLngLat(place).addTo(this.#map));
  }

  reviseMarker(info: EventValue, place: LatLng): void {
    const marker = this.#markers.get(info.id);
    if (marker) this.#dress(marker.setLngLat(place).getElement(), info);
    this.refreshWindow(info);
  }

  removeMarker(key: number): void {
    this.#markers.get(key)?.remove();
    this.#markers.delete(key);
    if (this.#info.key === key) this.closeWindow();
  }

  moveOwnMarker(place: LatLng): void {
    this.#markers.get(0)?.setLngLat(place);
  }

  /** The map moves so that the whole window is in view. */
  openWindow(info: EventValue, place: LatLng): void {
    this.#info.commitData(info);
    this.#infoWindow.setLngLat(place).addTo(this.#map);
    this.#map.easeTo({ center: place, offset: [-36, 110], duration: 250 });
  }

  refreshWindow(info: EventValue): void {
    if (this.#infoWindow.isOpen() && this.#info.key === info.id) this.#info.commitData(info);
  }

  closeWindow(): void {
    this.#infoWindow.remove();
  }

  openCommonWindow(content: CommonWindow, place: LatLng): void {
    this.#common.commitData(content);
    this.#commonWindow.setLngLat(place).addTo(this.#map);
  }

  closeCommonWindow(): void {
    this.#commonWindow.remove();
  }

  #dress(element: HTMLElement, info: EventValue): void {
    const kind = kindOf(info);
    const { name, level } = markerStyle(info);
    const own = (): string[] => [GameConfig.getFrameImagePath("Ring_6"), headOf(DataManager.userValue.fashionId)];
    const pictures = (kind === "player" ? own() : picturesOf(info)).map((path) => picture(path!));
    Object.assign(element.dataset, { key: info.id, kind, state: info.desc ?? "" });
    element.setAttribute("aria-label", name);
    element.style.color = ColorHelper.GetColor(level);
    element.replaceChildren(box("map-pin", box("map-pictures", ...pictures), box("map-label", name)));
  }

  #fit(): void {
    layOver(this.#container, this.#host.area);
    const ratio = Math.min(2, Math.max(1, stage.pageScale * devicePixelRatio));
    if (ratio !== this.#map.getPixelRatio()) this.#map.setPixelRatio(ratio);
  }
}
