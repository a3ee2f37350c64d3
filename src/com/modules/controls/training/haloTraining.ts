import { readRewards } from "@com/component/helper/rewardString.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { stockOf } from "@com/data/stock.ts";
import { haloRow } from "@com/data/thingRows.ts";
import type { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";

/** Only halos of this quality can advance; the next one is the last. */
export const ADVANCING_QUALITY = 5;

export interface HaloProgress {
  level: number;
  exp: number;
  /** 0 at the highest level. */
  expMax: number;
}

/** Where a halo stands once it has taken in so much more experience. */
export function progressWith(halo: GenuineValue, gained: number): HaloProgress {
  const row = haloRow(halo);
  const steps = (row && DataManager.getJsonItem("JsonZhenQiLevelUp", row.levelup_id)?.upgrade_exp.split("|")) ?? [];
  let exp = halo.exp + gained;
  let { level } = halo;
  for (; level < (row?.level_limit ?? 0); level++) {
    const expMax = (level === halo.level && halo.expMax) || Number(steps[level]?.split(",")[1] ?? 0);
    if (exp < expMax) return { level, exp, expMax };
    exp -= expMax;
  }
  return { level, exp: 0, expMax: 0 };
}

export function canStrengthen(halo: GenuineValue): boolean {
  return halo.level < (haloRow(halo)?.level_limit ?? 0) && DataManager.getHaloListWithHeroPid(0).length > 0;
}

export function canAdvance(halo: GenuineValue): boolean {
  const row = haloRow(halo);
  if (!row?.quality_cost || row.quality !== ADVANCING_QUALITY || halo.level < row.quality_lv) return false;
  return readRewards(row.quality_cost).every(({ bid, id, num }) => stockOf(bid, id) >= num);
}
