// What the objects of the world map are, and how they are named and pictured wherever they are shown.
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { clamp } from "@com/utils/Mathf.ts";
import type { EventValue } from "@generated/proto/com/data/vo/map.ts";

export type MapKind = "player" | "hero" | "troop" | "event" | "boss" | "town" | "other";

const kinds: [first: number, last: number, MapKind][] = [
  [0, 0, "player"],
  [1001, 2000, "hero"],
  [2001, 3000, "troop"],
  [3001, 4000, "event"],
  [4001, 5000, "hero"],
  [5001, 6000, "troop"],
  [6001, 6100, "boss"],
  [7001, 7101, "town"],
];

export const kindOf = ({ type }: EventValue): MapKind =>
  kinds.find(([first, last]) => type >= first && type <= last)?.[2] ?? "other";

/** The objects of one level of the map, or of all, in the server's order. */
export function objectsOn(level?: number): EventValue[] {
  const levels = level === undefined ? DataManager.getMapKeyArr() : [level];
  const markers = new Set(levels.flatMap((it) => [...(DataManager.MapMarkers.get(it)?.values() ?? [])]));
  return [...markers].map(({ info }) => info);
}

/** The present record of an object; null when it has gone. */
export const objectById = (id: number): EventValue | null => DataManager.getMapMarkerByIdNoLevel(id)?.info ?? null;

/** The names of the five levels, from the nearest. */
export const levelNames = (): string[] => text("common_maparea").split(",").slice(0, 5);

export function worldActivity(): { name: string; icon: string } | null {
  const row = DataManager.getJsonItem("JsonWorldActivity", DataManager.userValue.fsign);
  return row && { name: row.activity_name, icon: row.activity_icon };
}

export const townName = ({ name }: EventValue): string => text("common_decc", name ?? "");

export const levelColor = (level: number): string => (level > 0 ? ColorHelper.GetColorStr(level) : "#ffffff");

/** How an object is marked on a map. `level` picks its frame and colour. */
export function markerStyle(info: EventValue): { name: string; level: number } {
  const name = info.name ?? "";
  const styles = {
    player: { name: text("map_me"), level: 1 },
    boss: { name: `BOSS${name}`, level: 7 },
    town: { name: townName(info), level: 1 },
    other: { name, level: 1 },
  };
  return styles[kindOf(info) as keyof typeof styles] ?? { name, level: info.level };
}

/** The title of an object in a list or a window. */
export function titleOf(info: EventValue): { name: string; color: string } {
  const kind = kindOf(info);
  if (kind === "town") return { name: townName(info), color: levelColor(0) };
  return { name: `${info.name ?? ""}${kind === "boss" ? "BOSS" : ""}`, color: levelColor(info.level) };
}

/** The pictures of an object, from back to front: a hero's head in a ring, or the emblem of its kind. */
export function picturesOf(info: EventValue): [back: string, front?: string] {
  const kind = kindOf(info);
  const hero = kind === "hero" || kind === "boss" ? DataManager.getJsonItem("JsonHero", info.otherId) : null;
  if (!hero) return [GameConfig.getWebImagePath(kind === "town" || kind === "event" ? kind : "troop")];
  const grade = clamp(markerStyle(info).level, 0, 7);
  return [GameConfig.getFrameImagePath(`Ring_${grade}`), GameConfig.getHeadImagePath(`hero_${hero.head_icon}`)];
}

/** The label of an object's main action; null for an object that has none. Lists and maps name a siege differently. */
export function actionKey(info: EventValue, siege: TextKey): TextKey | null {
  const kind = kindOf(info);
  if (kind === "player" || kind === "other") return null;
  if (kind === "event") return "common_checklabel";
  if (info.desc === "fight") return "common_zdz";
  if (kind === "hero") return info.desc === "catch" ? "common_zb" : "common_dt";
  return kind === "town" ? siege : "common_jg";
}
