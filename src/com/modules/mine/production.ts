import { OreHolePageInfoValue } from "@generated/proto/com/modules/mine/data/vo.ts";
import { SILVER_TIME, STONE_TIME } from "./MineConst.ts";

/** Silver and refining stones an hour. */
export interface Rates {
  output: number;
  stones: number;
}

/** What a hole has become after so many seconds, if its bonus lasts for `bonusTime` of them. Amounts keep their fractions. */
export function holeAfter(
  hole: OreHolePageInfoValue,
  rates: Rates,
  seconds: number,
  bonusTime: number,
): OreHolePageInfoValue {
  if (!hole.roleValue) return hole;
  const produced = (perHour: number, limit: number): number => {
    const working = Math.max(0, Math.min(seconds, limit - hole.hasTime));
    return (perHour * (working + (Math.min(working, bonusTime) * hole.addNum) / 100)) / 3600;
  };
  const { regionId, pageId, pagePos, type, focuNum, roleValue } = hole;
  return new OreHolePageInfoValue({
    ...{ regionId, pageId, pagePos, type, focuNum, roleValue },
    hasTime: hole.hasTime + seconds,
    silverNum: hole.silverNum + produced(rates.output, SILVER_TIME),
    itemNum: hole.itemNum + produced(rates.stones, STONE_TIME),
    addNum: seconds < bonusTime ? hole.addNum : 0,
    pretactNum: Math.max(0, hole.pretactNum - seconds),
  });
}
