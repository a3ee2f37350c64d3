// What the three popups of single markers share.
import { GameConfig } from "@com/config/GameConfig.ts";
import type { PopupOptions } from "@com/modules/controls/popup.ts";
import type { Dialog, Label, Node } from "@engine";
import type { EventValue } from "@generated/proto/com/data/vo/map.ts";
import { MapHelper, type Placed } from "./MapHelper.ts";
import { kindOf, type MapKind, objectsOn } from "./mapObjects.ts";

export const markerPopup = { modal: false, effect: false, center: false, keep: true } satisfies PopupOptions;

/** Where a marker's popup stands: `top` counts unless it is 0. */
export interface Placement {
  parent: Node;
  top?: number;
  bottom?: number;
}

export function place(view: Dialog & { layer: Node | null }, { parent, top = 0, bottom = 0 }: Placement): void {
  view.layer = parent;
  view.y = top || (bottom ? parent.height - bottom - view.height : 0);
}

export const sexPicture = (sex: number): string => (sex > 0 ? GameConfig.getImagePath("Controls", `sex_${sex}`) : "");

export function showDistance(label: Label, object: Placed): void {
  label.text = object.latlng ? MapHelper.distanceText(object) : "";
}

/** The object that a record describes. Requests need its id, by which a won fight finds the marker again. */
export const objectByPid = (pid: number, ...kinds: MapKind[]): EventValue | null =>
  objectsOn().find((it) => it.pid === pid && kinds.includes(kindOf(it))) ?? null;
