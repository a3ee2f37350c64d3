import { DataManager } from "@com/data/DataManager.ts";
import { haloRow } from "@com/data/thingRows.ts";
import { fedExp } from "@com/global/formation/fedHalos.ts";
import type { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";

export interface HaloProgress {
  level: number;
  exp: number;
  /** 0 at the highest level. */
  expMax: number;
}

const stepsOf = (halo: GenuineValue) => DataManager.getJsonItem("JsonZhenQiLevelUp", haloRow(halo)?.levelup_id ?? 0);

/** The experience that a halo gives as material. */
export function expOf(halo: GenuineValue): number {
  const [row, steps] = [haloRow(halo), stepsOf(halo)];
  return row && steps ? fedExp(halo, row, steps) : 0;
}

/** Where a halo stands once it has taken in so much more experience. */
export function progressWith(halo: GenuineValue, gained: number): HaloProgress {
  const row = haloRow(halo);
  const steps = stepsOf(halo)?.upgrade_exp.split("|") ?? [];
  let exp = halo.exp + gained;
  let { level } = halo;
  for (; level < (row?.level_limit ?? 0); level++) {
    const expMax = (level === halo.level && halo.expMax) || Number(steps[level]?.split(",")[1] ?? 0);
    if (exp < expMax) return { level, exp, expMax };
    exp -= expMax;
  }
  return { level, exp: 0, expMax: 0 };
}
