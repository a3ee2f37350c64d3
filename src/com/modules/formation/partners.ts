// The eleven partner slots of the current team. Slots count from 1.
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { readNumbers } from "@com/utils/lists.ts";

export const PARTNER_SLOTS = 11;
/** Slots up to this one open with the player's level; the others need a VIP level. */
export const LAST_LEVEL_SLOT = 7;

const team = () => DataManager.getCurHeroTeam()?.teamInfo;

/** The slot after which this one opens; 0 for the first. */
const slotBefore = (slot: number): number =>
  slot > LAST_LEVEL_SLOT ? (DataManager.getJsonItem("JsonHeroPartner", slot)?.last_openid ?? 0) : slot - 1;

/** The partners' pids and keys of `JsonHero`, by slot; 0 for an empty one. */
export const partnerPids = (): number[] => readNumbers(team()?.partnersPid);
export const partnerIds = (): number[] => readNumbers(team()?.partnerHeros);

/** What a locked slot is waiting for; null when its level is passed. */
export function lockedTip(slot: number): { text: string; isMet: boolean } | null {
  const row = DataManager.getJsonItem("JsonHeroPartner", slot);
  if (!row) return null;
  const { level, vip } = DataManager.userValue;
  const needsVip = slot > LAST_LEVEL_SLOT;
  if (!needsVip && level > row.open_level) return null;
  const before = slotBefore(slot);
  if (before > 0 && !DataManager.isPartnerPlaceOpen(before)) return { text: text("formation_wkf"), isMet: false };
  if (needsVip) return { text: `VIP${row.vip_limit}${text("assist_open")}`, isMet: vip >= row.vip_limit };
  return { text: text("assist_level", row.open_level) + text("assist_open"), isMet: false };
}

/** Why a locked slot can't be bought; null when it can. The player's level doesn't count: gold opens a slot early. */
export function purchaseRefusal(slot: number): string | null {
  const row = DataManager.getJsonItem("JsonHeroPartner", slot);
  if (!row || slot === 1) return null;
  if (DataManager.Assist?.[slotBefore(slot) - 1] === -1) return text("assist_notunlock");
  return DataManager.userValue.vip < row.vip_limit ? text("assist_vipnotachieved", row.vip_limit) : null;
}
