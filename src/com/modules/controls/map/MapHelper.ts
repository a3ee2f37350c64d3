import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { FIRST_FLOOR } from "@com/modules/controls/home/HomeModel.ts";
import { GetDistance, type LatLng, LngDistancePerDegress, parseLatLng, randRange } from "@com/utils/Mathf.ts";

/** Anything that lies on the map. */
export interface Placed {
  id: number;
  latlng: string | null;
}

/** How far an object without a position may lie from the player, and one that is too close from its position. */
const MapNearRange = 100;
const CLOSE_RANGE = 80;
const TOO_CLOSE = 20;
const BY_FLOOR = 1;

/** The distances in metres up to which each note holds; the last note holds beyond. */
const tiers = [180, 700, 25_000, 250_000];
const notes = {
  1: ["(无损耗)", "(损耗-10%)", "(损耗-20%)", "(损耗-30%)", "(损耗-40%)"],
  2: ["(概率90%)", "(概率80%)", "(概率70%)", "(概率60%)", "(概率50%)"],
} as const;

/** Random places are kept, so that the distance and the cost that the player has read stay true. */
const drawnPlaces = new Map<string, LatLng>();
const floorSteps = new Map<string, string[][]>();

function scatter(around: LatLng, range: number): LatLng {
  const offset = (): number => range - randRange(1, 2 * range);
  const lat = around.lat + offset() / 100_000;
  return { lat, lng: around.lng + offset() / LngDistancePerDegress(lat) };
}

function rewardsOnFloor(rewards: string): string {
  const steps = floorSteps.get(rewards) ?? rewards.split("_").map((step) => step.split(":"));
  floorSteps.set(rewards, steps);
  const floor = (GlobalModel.instance.isUboThreeModel()?.curFloorValue?.floor ?? 0) - FIRST_FLOOR;
  return steps.find(([highest]) => floor <= Number(highest))?.[1] ?? "";
}

function groupsOf(type: number) {
  const drops = DataManager.getJsonItem("JsonWorldDrop", type)?.drops.split("|") ?? [];
  return drops.map((drop) => DataManager.getJsonItem("JsonWorldRewardGroup", drop.split(",")[0]));
}

/** Places, distances and rewards of the objects on the world map. */
export class MapHelper {
  /** Where an object counts as lying: never on top of the player, and near the player if it has no position. */
  static getLatLngWithStr({ id, latlng }: Placed): LatLng | null {
    const player = GameConfig.geoLocationPos;
    const stored = parseLatLng(latlng);
    if (!player || (stored && GetDistance(player, stored) >= TOO_CLOSE)) return stored;
    const key = `${id}@${latlng}`;
    const place = drawnPlaces.get(key) ?? (stored ? scatter(stored, CLOSE_RANGE) : scatter(player, MapNearRange));
    drawnPlaces.set(key, place);
    return place;
  }

  /** Metres from the player; null until the server has confirmed a position. */
  static distanceTo(object: Placed): number | null {
    const player = GameConfig.geoLocationPos;
    return player && GetDistance(player, MapHelper.getLatLngWithStr(object)!);
  }

  static distanceText(object: Placed): string {
    const distance = MapHelper.distanceTo(object);
    return distance === null ? "" : `${text("map_distancelabel")}${Math.ceil(distance)}m`;
  }

  /** The reward string of a type of object. */
  static getWorldDrop(type: number): string {
    const rewards = groupsOf(type).map((it) => (it?.type === BY_FLOOR ? rewardsOnFloor(it.rewards) : it?.rewards));
    return rewards.filter(Boolean).join("|");
  }

  /** What the distance takes from the rewards, or from the chance of winning them. */
  static getReduceStr(distance: number | null, type: number): string {
    const kind = groupsOf(type)[0]?.reduce_type;
    if (distance === null || (kind !== 1 && kind !== 2)) return "";
    return text(notes[kind][tiers.filter((limit) => distance > limit).length]);
  }
}
