import { attributeName, isRate, readBonuses } from "@com/component/helper/bonuses.ts";
import { readRewards } from "@com/component/helper/rewardString.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import type { Row } from "@com/data/stores/tables.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { Wash } from "./WashLine.ts";

/** Whether a wash has a result that the player has neither taken nor dropped. */
export const isWashWaiting = ({ curWashAttr }: StoneValue): boolean =>
  readBonuses(curWashAttr).some(([, amount]) => amount > 0);

/** The stone's extra attributes; those of a stone that was never washed are at 0. */
export function washLines(stone: StoneValue, row: Row<"JsonFuShi">): Wash[] {
  const own = readBonuses(stone.washAttr);
  const waiting = isWashWaiting(stone) ? readBonuses(stone.curWashAttr) : [];
  return readBonuses(row.add_new).map(([id, most], i) => {
    const [attribute, value] = own[i] ?? [id, 0];
    return { attribute, value, most, change: (waiting[i]?.[1] ?? value) - value };
  });
}

/** The prices of one wash, by the two ways to pay: silver with dust, or gold. */
export const washCosts = ({ xilian_cost }: Row<"JsonFuShi">): ResourceValue[][] =>
  xilian_cost.split("#").map((it) => readRewards(it));

/** A suit's tiers, `pieces#attribute,amount|…`, as the player reads them. */
export const suitTiers = (tiers = ""): string[] =>
  tiers.split("|").flatMap((tier) => {
    const [pieces, bonus] = tier.split("#");
    return readBonuses(bonus).map(([id, amount]) =>
      isRate(id)
        ? text("stone_tzsxo", pieces, attributeName(id), amount / 10)
        : text("stone_tzsxt", pieces, attributeName(id), amount),
    );
  });
