// The activity that saves up gold for every floor that is won.
import { DataManager } from "@com/data/DataManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { openWelfare } from "@com/modules/controls/jumps.ts";

const ACTIVITY = 1063;
export const GAIN_CONDITION = 51;

/** Adds a floor's gold and updates the activity's red dot. Returns the gold saved up, or null without the activity. */
export function addGain(): number | null {
  const activities = ModuleManager.getModelByName("PuList");
  const gain = activities?.gain;
  if (!gain) return null;
  if (gain.gold < gain.goldMax) gain.gold = Math.min(gain.goldMax, gain.gold + gain.addNum);
  const state = DataManager.userValue.vip < gain.vip ? 0 : gain.goldMax === 0 ? -1 : Number(gain.gold > 0);
  activities.deleteHangUpViewData([], "state", state, ACTIVITY);
  return gain.gold;
}

export const openGain = (): void => openWelfare(ACTIVITY);
