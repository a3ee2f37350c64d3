import { amountText, attributeName, readBonuses } from "@com/component/helper/bonuses.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isWithheld } from "@com/data/payments.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { readNumbers } from "@com/utils/lists.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";

/** Kind and id under which the table of sources lists all that can be traded. */
export const TRADING_GOODS = 999;

export interface Ways {
  /** Keys of the rows that tell what to open. */
  icons: number[];
  /** Another thing whose name and description stand for this one: `kind,id`. */
  shownAs: string;
}

/** How a thing can be obtained; null if no row says. Rows for a whole kind are used only when asked for. */
export function waysTo({ bid, id }: ResourceValue, wholeKinds: boolean): Ways | null {
  const row = DataManager.getRows("JsonAccess").find((it) => {
    if (it.major_type !== bid || !it.Access_ID || Number(it.Access_ID) === 0) return false;
    const ids = readNumbers(String(it.item_id));
    return ids.includes(id) || (wholeKinds && ids[0] === 0);
  });
  if (!row) return null;
  const icons = readNumbers(String(row.Access_ID)).filter((icon) => {
    const way = DataManager.getJsonItem("JsonAccessIcon", icon);
    return !way || !isWithheld(way.module_ID, Number(way.index));
  });
  return { icons, shownAs: String(row.Access_ID2 ?? "") };
}

/** What is missing, by name and colour. */
export function missingName(res: ResourceValue): { name: string; color: string } {
  const { bid, id, tid } = res;
  if (bid === ResourceType.HeroBid && id < 10000) {
    return { name: ColorHelper.GetColourQualityName(id) + text("hero_jl"), color: ColorHelper.GetColorStr(id) };
  }
  if (bid === ResourceType.FoodBid) return { name: text("common_shiwu"), color: ColorHelper.GetColorStr(1) };
  if (bid === TRADING_GOODS) return { name: text("common_jywp"), color: ColorHelper.GetColorStr(4) };
  const row = ResourceHelper.row(bid, id);
  const quality = bid === ResourceType.HeroBid && tid > 0 ? tid : (row?.quality ?? 1);
  return { name: row?.name ?? "", color: ColorHelper.GetColorStr(quality) };
}

/** What a thing is good for. */
export function description(bid: number, id: number): string {
  if (bid === ResourceType.StoneBid) return stoneAttributes(id);
  const row = ResourceHelper.row(bid, id);
  if (bid === ResourceType.GenuineEnergyBid) {
    const [, value = ""] = String(row?.base_attrl ?? "")
      .split("#")[0]!
      .split(",");
    // Some only feed others.
    return row ? row.minor_display + (value === "0" ? "" : `+${value}`) : "";
  }
  const field = { [ResourceType.ResourceBid]: "desc", [ResourceType.TacticsBid]: "fargment_dec" }[bid] ?? "info";
  return row ? String(row[field] ?? "") : "";
}

/** All attributes that a rune stone can have, equal ones added up. */
function stoneAttributes(id: number): string {
  const row = DataManager.getJsonItem("JsonFuShi", id);
  if (!row) return "";
  const [main] = row.main_num.split("#");
  const sums = new Map<number, number>();
  for (const [attribute, amount] of readBonuses(`${main}|${row.add_new}`)) {
    if (attributeName(attribute)) sums.set(attribute, (sums.get(attribute) ?? 0) + amount);
  }
  return [...sums].map(([id, sum]) => `${attributeName(id)}：+${amountText(id, sum)}`).join("\n");
}
