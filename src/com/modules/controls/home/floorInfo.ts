import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { sumOf } from "@com/utils/lists.ts";
import type { HangupFloorInfoResponse } from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import type { HomeModel } from "./HomeModel.ts";

/** A bonus as players read it; nothing when there is none. */
export const percent = (value: number): string => (value > 0 ? `+${value}%` : "");
/** Bonuses are fractions such as 0.29, which floating point would otherwise round down by one percent. */
export const wholePercent = (share: number): number => Math.floor(Math.round(share * 1e6) / 1e4);

/** Power of all enemies of a floor. */
export const powerOf = ({ heros }: HangupFloorInfoResponse): number => sumOf(heros.map((it) => Number(it.battleNum)));

/** Rewards of a floor's fight at a difficulty, as a reward string. */
export function fightRewards(floor: number, difficulty: number): string {
  const row = DataManager.getJsonItem("JsonHangupDrop", floor);
  return String((row && Reflect.get(row, `floor_drop_fix_${difficulty}`)) ?? "");
}

/** The server has not told yet where the player stands: asks again, since an earlier request may have failed. */
export function awaitFloor(model: HomeModel): void {
  model.doGetHangupInfo();
  LabelAlert.Show(text("hangup_steepclick"));
}

/**
 * Fills a card with the current floor. If the floor is not loaded, it is requested and the controller fills the card
 * later; while it is unknown which one that is, it tells the player and returns false.
 */
export function fillWithFloor(card: { Data: unknown }, model: HomeModel): boolean {
  const { curFloorValue, hangupValue } = model;
  if (curFloorValue) card.Data = curFloorValue;
  else if (hangupValue) model.doGetHangupFloorInfo(hangupValue.gid);
  else awaitFloor(model);
  return Boolean(curFloorValue ?? hangupValue);
}
