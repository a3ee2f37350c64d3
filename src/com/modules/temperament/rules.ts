import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { stockOf } from "@com/data/stock.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { TemperamentValue } from "@generated/proto/com/modules/temperament/data/vo.ts";
import type { TemperamentModel } from "./TemperamentModel.ts";

export const tacticRow = (id = 0) => DataManager.getJsonItem("JsonTemperaments", id);
export type Tactic = NonNullable<ReturnType<typeof tacticRow>>;

export const fragmentOf = (id: number) => new ResourceValue({ bid: ResourceType.TacticsBid, id, num: 1 });
export const ownedFragments = () => DataManager.FragmentItems ?? [];
export const fragmentsFor = (tactic: Tactic): number => stockOf(ResourceType.TacticsBid, tactic.fragment_id);

/** The gold that completes the level. */
export function goldPrice({ temperamentExp, temperamentMaxExp }: TemperamentModel): number {
  const thousandths = ["cn_bt", "cn_bt_pellum", "cn_kestra"].includes(GameConfig.DATASET) ? 432 : 144;
  return Math.ceil(((temperamentMaxExp - temperamentExp) * thousandths) / 1000);
}

/** Fragments of locked tactics are kept for unlocking them. */
const hasSpareFragments = ({ temperamentValue }: TemperamentModel): boolean =>
  temperamentValue.some(({ id, state }) => {
    const tactic = state === 1 && tacticRow(id);
    return tactic && fragmentsFor(tactic) > 0;
  });

/** Why the level can't be raised under a tactic; null if it can, for `withGold` with enough of that. */
export function strengthenObstacle(model: TemperamentModel, { open_lv }: Tactic, withGold = false): string | null {
  if (!withGold && !hasSpareFragments(model)) return text("temperament_nothing");
  if (model.temperamentLevel >= open_lv) return text("temperament_upperlevellimit");
  if (DataManager.userValue.level < open_lv) return text("temperament_characterinsufficientgrade");
  return null;
}

export const canPayUnlock = (tactic: Tactic): boolean => fragmentsFor(tactic) >= tactic.fragment_nums;

/** Why a tactic can't be unlocked, whatever its fragments; null if it can. */
export function unlockObstacle({ temperamentLevel }: TemperamentModel, tactic: Tactic): string | null {
  const before = tacticRow(tactic.open_limit);
  if (DataManager.userValue.level < tactic.open_lv) return text("temperament_characterinsufficientgrade");
  if (before && temperamentLevel < before.open_lv) return text("temperament_insufficientgrade", before.name);
  return null;
}

/** Whether the main button of a tactic's page is marked: it does now what it says, and without gold. */
export function marksTactic(model: TemperamentModel, { id, state }: TemperamentValue): boolean {
  const tactic = tacticRow(id);
  if (!tactic) return false;
  if (state === 1) return strengthenObstacle(model, tactic) === null;
  return canPayUnlock(tactic) && unlockObstacle(model, tactic) === null;
}
