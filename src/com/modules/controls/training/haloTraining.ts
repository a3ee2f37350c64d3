import { DataManager } from "@com/data/DataManager.ts";
import { haloRow } from "@com/data/thingRows.ts";
import type { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";

export interface HaloProgress {
  level: number;
  exp: number;
  /** 0 at the highest level. */
  expMax: number;
}

/** The experience that a halo gives as material: that of its kind, whatever it has taken in itself. */
export const expOf = (halo: GenuineValue): number => haloRow(halo)?.value_exp ?? 0;

/** Where a halo stands once it has taken in so much more experience. */
export function progressWith(halo: GenuineValue, gained: number): HaloProgress {
  const row = haloRow(halo);
  const steps = DataManager.getJsonItem("JsonZhenQiLevelUp", row?.levelup_id ?? 0)?.upgrade_exp.split("|") ?? [];
  let exp = halo.exp + gained;
  let { level } = halo;
  for (; level < (row?.level_limit ?? 0); level++) {
    const expMax = (level === halo.level && halo.expMax) || Number(steps[level]?.split(",")[1] ?? 0);
    if (exp < expMax) return { level, exp, expMax };
    exp -= expMax;
  }
  return { level, exp: 0, expMax: 0 };
}
