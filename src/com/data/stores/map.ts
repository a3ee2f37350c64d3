import { ticker } from "@engine";
import type { EventValue } from "@generated/proto/com/data/vo/map.ts";
import type { OtherTownInfoResponse } from "@generated/proto/com/data/vo/town.ts";
import { store } from "./store.ts";

/** A thing on the world map and the marker that the web map made for it. */
export interface MapMarkerData {
  info: EventValue;
  marker: unknown;
}

const battleNums = new Map<string, number>();
const runningLooks = new Map<string, unknown>();
const towns = new Map<string, OtherTownInfoResponse>();
/** When the information about each town arrived. */
const arrivals = new WeakMap<OtherTownInfoResponse, number>();

/** What the client remembers of the world map: markers by level, towns, and the player's sieges. */
export const mapStore = store({
  MapMarkers: new Map<number, Map<number, MapMarkerData>>(),

  addMapMarker(marker: MapMarkerData, level: number): void {
    const markers = this.MapMarkers.get(level) ?? new Map<number, MapMarkerData>();
    this.MapMarkers.set(level, markers.set(marker.info.id, marker));
  },
  removeMapMarker(id: number, level: number): void {
    this.MapMarkers.get(level)?.delete(id);
  },
  /** Removes a marker from all levels. */
  removeMapMarkerById(id: number): void {
    for (const markers of this.MapMarkers.values()) markers.delete(id);
  },
  getMapMarkerByKey(id: number, level: number): MapMarkerData | null {
    return this.MapMarkers.get(level)?.get(id) ?? null;
  },
  getMapMarkerByIdNoLevel(id: number): MapMarkerData | null {
    for (const markers of this.MapMarkers.values()) if (markers.has(id)) return markers.get(id)!;
    return null;
  },
  getMapKeyArr(): number[] {
    return [...this.MapMarkers.keys()];
  },

  setMapBattleNum(key: "remainSiegeNum" | "fightingNum", value: number): void {
    battleNums.set(key, value);
  },
  getMapBattleNum(key: "remainSiegeNum" | "fightingNum"): number | null {
    return battleNums.get(key) ?? null;
  },

  /** Marks a refresh of a map object as pending or finished. The key joins type and pid with "_". */
  setAndClearMapTween(key: string, value: unknown, running: boolean): void {
    if (running) runningLooks.set(key, value);
    else runningLooks.delete(key);
  },
  getMapTween(key: string): unknown {
    return runningLooks.get(key);
  },

  GetOtherTownInfo(pid: number, type: number): OtherTownInfoResponse | null {
    return towns.get(`${pid}_${type}`) ?? null;
  },
  SetOtherTownInfo(pid: number, type: number, value: OtherTownInfoResponse): void {
    towns.set(`${pid}_${type}`, value);
    arrivals.set(value, ticker.now);
  },
  /** The seconds that the player's siege of a town still takes; 0 without one. */
  getSiegeTimeLeft(pid: number, type: number): number {
    const town = this.GetOtherTownInfo(pid, type);
    if (!town?.siegeInfo) return 0;
    return Math.max(0, Math.ceil(town.siegeInfo.remainTime - (ticker.now - arrivals.get(town)!) / 1000));
  },
  /** The sieges are the player's, but every town carries a copy of their numbers. */
  SetOtherTownAddNum(remaining = 0, fighting = 0): void {
    for (const { siegeInfo } of towns.values()) {
      if (!siegeInfo) continue;
      siegeInfo.remainSiegeNum += remaining;
      siegeInfo.fightingNum += fighting;
    }
  },
  SetOtherTownAddNumIndex(remaining = 0, fighting = 0): void {
    for (const { siegeInfo } of towns.values()) {
      if (!siegeInfo) continue;
      siegeInfo.remainSiegeNum = remaining;
      siegeInfo.fightingNum = fighting;
    }
  },
});
