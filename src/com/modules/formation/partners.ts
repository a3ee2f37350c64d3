// The eleven partner slots of the current team. Slots count from 1.
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { readNumbers } from "@com/utils/lists.ts";

export const PARTNER_SLOTS = 11;
/** Slots up to this one open with the player's level; the others need a VIP level. */
export const LAST_LEVEL_SLOT = 7;
const UNLOCKED = 1;
const NOT_YET = -1;

const stateOf = (slot: number): number | undefined => DataManager.Assist?.[slot - 1];
const team = () => DataManager.getCurHeroTeam()?.teamInfo;

export const isUnlocked = (slot: number): boolean => stateOf(slot) === UNLOCKED;

/** The partners' pids and keys of `JsonHero`, by slot; 0 for an empty one. */
export const partnerPids = (): number[] => readNumbers(team()?.partnersPid);
export const partnerIds = (): number[] => readNumbers(team()?.partnerHeros);

/** What a locked slot is waiting for; null when its level is passed. */
export function lockedTip(slot: number): { text: string; isMet: boolean } | null {
  const row = DataManager.getJsonItem("JsonHeroPartner", slot);
  if (!row) return null;
  const { level, vip } = DataManager.userValue;
  const closed = { text: text("formation_wkf"), isMet: false };
  if (slot > LAST_LEVEL_SLOT) {
    const tip = { text: `VIP${row.vip_limit}${text("assist_open")}`, isMet: vip >= row.vip_limit };
    return isUnlocked(row.last_openid) ? tip : closed;
  }
  if (level > row.open_level) return null;
  const tip = { text: text("assist_level", row.open_level) + text("assist_open"), isMet: false };
  return slot === 1 || isUnlocked(slot - 1) ? tip : closed;
}

/** Why a locked slot can't be bought; null when it can. The player's level doesn't count: gold opens a slot early. */
export function purchaseRefusal(slot: number): string | null {
  const row = DataManager.getJsonItem("JsonHeroPartner", slot);
  if (!row || slot === 1) return null;
  if (stateOf(slot > LAST_LEVEL_SLOT ? row.last_openid : slot - 1) === NOT_YET) return text("assist_notunlock");
  return DataManager.userValue.vip < row.vip_limit ? text("assist_vipnotachieved", row.vip_limit) : null;
}
