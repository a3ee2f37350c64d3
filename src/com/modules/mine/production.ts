import { HOUR_SECONDS } from "@com/utils/durations.ts";
import { OreHolePageInfoValue } from "@generated/proto/com/modules/mine/data/vo.ts";
import { SILVER_TIME, STONE_TIME } from "./MineConst.ts";

/** Silver and refining stones an hour. */
export interface Rates {
  output: number;
  stones: number;
}

/**
 * The rates of the hole's row. A table need not have them; they are then estimated from what the hole has produced, as
 * if its bonus had run all the time. Null where that tells nothing, as on a free hole.
 */
export function ratesOf(row: Partial<Rates> | undefined, hole: OreHolePageInfoValue | null): Rates | null {
  const { output, stones } = row ?? {};
  if (output !== undefined && stones !== undefined) return { output, stones };
  if (!hole?.roleValue || hole.hasTime <= 0) return null;
  const perHour = (amount: number, limit: number): number =>
    (HOUR_SECONDS * amount) / Math.min(hole.hasTime, limit) / (1 + hole.addNum / 100);
  return { output: perHour(hole.silverNum, SILVER_TIME), stones: perHour(hole.itemNum, STONE_TIME) };
}

/** What a hole has become after so many seconds, if its bonus lasts for `bonusTime` of them. Amounts keep their fractions. */
export function holeAfter(
  hole: OreHolePageInfoValue,
  rates: Rates | null,
  seconds: number,
  bonusTime: number,
): OreHolePageInfoValue {
  if (!hole.roleValue) return hole;
  const produced = (perHour: number, limit: number): number => {
    const working = Math.max(0, Math.min(seconds, limit - hole.hasTime));
    return (perHour * (working + (Math.min(working, bonusTime) * hole.addNum) / 100)) / HOUR_SECONDS;
  };
  const { regionId, pageId, pagePos, type, focuNum, roleValue } = hole;
  return new OreHolePageInfoValue({
    ...{ regionId, pageId, pagePos, type, focuNum, roleValue },
    hasTime: hole.hasTime + seconds,
    silverNum: hole.silverNum + produced(rates?.output ?? 0, SILVER_TIME),
    itemNum: hole.itemNum + produced(rates?.stones ?? 0, STONE_TIME),
    addNum: seconds < bonusTime ? hole.addNum : 0,
    pretactNum: Math.max(0, hole.pretactNum - seconds),
  });
}
