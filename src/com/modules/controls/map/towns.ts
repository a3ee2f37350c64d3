// Other players' towns: scouting them, and what a siege costs and needs.
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { nextVipWith } from "@com/data/vip.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { Owner, ticker } from "@engine";
import type { EventValue } from "@generated/proto/com/data/vo/map.ts";
import { MapHelper } from "./MapHelper.ts";
import { kindOf, objectsOn } from "./mapObjects.ts";

const METRES_FOR_ONE_SILVER = 10;
const SCOUTING_TIME = 1500;

/** Why a town can't be besieged now. */
export type SiegeObstacle = "unscouted" | "running" | "noneLeft" | "tooMany";

export const siegeTimeLeft = ({ pid, type }: EventValue): number => DataManager.getSiegeTimeLeft(pid, type);

export const siegeTimeText = (town: EventValue): string =>
  text("common_gcsys", StringHelper.formatTime14(siegeTimeLeft(town)));

export const siegesAtOnce = (): number =>
  DataManager.getJsonItem("JsonVip", DataManager.userValue.vip)?.same_siege_num ?? 0;

/** In silver. Without a position it is what the scouts have reported; 0 before that. */
export function siegeCost(town: EventValue): number {
  const distance = MapHelper.distanceTo(town);
  if (distance === null) return DataManager.GetOtherTownInfo(town.pid, town.type)?.siegeInfo?.damage ?? 0;
  return Math.ceil(Math.ceil(distance) / METRES_FOR_ONE_SILVER);
}

export function siegeCostText(town: EventValue): string {
  const cost = siegeCost(town);
  return cost > 0 ? text("common_gcsh", StringHelper.formatNumber(cost)) : "";
}

export function siegeObstacle(town: EventValue): SiegeObstacle | null {
  const siege = DataManager.GetOtherTownInfo(town.pid, town.type)?.siegeInfo;
  if (!siege) return "unscouted";
  if (siegeTimeLeft(town) > 0) return "running";
  if (siege.remainSiegeNum <= 0) return "noneLeft";
  return siege.fightingNum >= siegesAtOnce() ? "tooMany" : null;
}

/** Tells the player of an obstacle, and of the next VIP level that would help. */
export function obstacleText(obstacle: SiegeObstacle): string {
  if (obstacle === "unscouted") return text("common_dianjichak");
  if (obstacle === "running") return text("common_nzzgdgcc");
  const isDaily = obstacle === "noneLeft";
  const next = nextVipWith(isDaily ? "siege_num" : "same_siege_num");
  const name = next && DataManager.getJsonItem("JsonVipLevelup", next.vip_level)?.display_name;
  if (!name) return text(isDaily ? "common_gcljsx" : "common_ydzdgccs");
  return isDaily ? text("common_tsgccs", name, next.siege_num) : text("common_tsgccss", name, next.same_siege_num);
}

/** Marks a town as fought while its siege runs, after the server has told of it. */
export function noteSiege(town: EventValue): void {
  town.desc = siegeTimeLeft(town) > 0 ? "fight" : "";
}

/**
 * The towns whose countdown is to be redrawn. Those whose siege has just ended are asked for again, also on levels of the
 * map that are not shown: until then the siege counts among those in progress.
 */
export function tickSieges(): EventValue[] {
  return objectsOn().filter((town) => {
    const siege = kindOf(town) === "town" && DataManager.GetOtherTownInfo(town.pid, town.type)?.siegeInfo;
    if (!siege || siege.remainTime <= 0) return false;
    noteSiege(town);
    if (siegeTimeLeft(town) > 0) return true;
    siege.remainTime = 0;
    GlobalModel.instance.doTownInfo(town.pid, town.type);
    return true;
  });
}

const scoutingKey = ({ type, pid }: EventValue): string => `${type}_${pid}`;

/** How far the scouts have come, 0 to 1; null while none are out. */
export function scoutingProgress(town: EventValue): number | null {
  const since = DataManager.getMapTween(scoutingKey(town));
  return typeof since === "number" ? Math.min(1, (ticker.now - since) / SCOUTING_TIME) : null;
}

/** It goes on when the town's row is reused or its list is closed. */
export function scout(town: EventValue): void {
  if (scoutingProgress(town) !== null) return;
  DataManager.setAndClearMapTween(scoutingKey(town), ticker.now, true);
  new Owner().after(SCOUTING_TIME, () => {
    DataManager.setAndClearMapTween(scoutingKey(town), null, false);
    GlobalModel.instance.doTownInfo(town.pid, town.type);
  });
}
