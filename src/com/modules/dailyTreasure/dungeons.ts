import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { nextVipWith } from "@com/data/vip.ts";
import type { DayTreasureValue } from "@generated/proto/com/modules/dailyTreasure/data/vo.ts";

/** The entries of a record's `states`. The server may send others, which offer nothing. */
export const DifficultyState = { Open: 1, Claimed: 2, Won: 3 } as const;

/** One difficulty of a dungeon type. */
export interface DailyTreasureData {
  copyType: number;
  /** Counted from 1. */
  difficult: number;
  giftshow: string;
  openlv: number;
  states: number;
}

/** The table rows of a type, easiest first. The first one also describes the type. */
export const rowsOf = (type: number) => DataManager.getRows("JsonDayTreasure").filter((it) => it.new_type === type);

export function difficultiesOf({ type, states }: DayTreasureValue): DailyTreasureData[] {
  const entries = (states ?? "").split(",");
  return rowsOf(type).map((row, i) => ({
    copyType: type,
    difficult: i + 1,
    giftshow: row.gift_show,
    openlv: row.open_lv,
    states: Number(entries[i] ?? 0),
  }));
}

/** The records whose types the table knows, in the order of their tabs. */
export function inTabOrder(records: readonly DayTreasureValue[]): DayTreasureValue[] {
  return DataManager.getRows("JsonDayTreasure")
    .filter((row, i, rows) => row.new_type !== rows[i - 1]?.new_type)
    .sort((a, b) => a.isSort - b.isSort)
    .flatMap((row) => records.find((it) => it.type === row.new_type) ?? []);
}

/** The level from which a type's tab can be selected. */
export const tabLevelOf = (type: number): number =>
  DataManager.getRows("JsonOpenConditions").find((it) => it.module_name === "DailyTreasure" && it.index === type)
    ?.open_point ?? 0;

/** Whether the type has attempts left that the player's level can use, or the reward of a first win. */
export const marksType = (record: DayTreasureValue): boolean =>
  difficultiesOf(record).some(
    ({ openlv, states }) =>
      DataManager.userValue.level >= openlv && (record.cnum > 0 || states === DifficultyState.Won),
  );

/** The field of `JsonVip` with the daily purchases of each type. */
const purchaseFields = ["coins_add", "heroexp_add", "evo_add", "equipstone_add", "field_add"] as const;

/** Names the first VIP level that may buy more attempts of a type, or the player's own. */
export function vipPurchases(type: number): string {
  const field = purchaseFields[type - 1];
  const row = field && (nextVipWith(field) ?? DataManager.getJsonItem("JsonVip", DataManager.userValue.vip));
  if (!row) return "";
  const name = DataManager.getJsonItem("JsonVipLevelup", row.vip_level)?.display_name;
  return name ? text("dailyTreasure_isBuy", name, row[field]) : text("dailyTreasure_isBuyNum", row[field]);
}
