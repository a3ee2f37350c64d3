import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { stockOf } from "@com/data/stock.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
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

/** Whether fragments of no better quality than the tactic in use could raise the level under the shown tactic. */
export function canStrengthen(model: TemperamentModel, shown: Tactic): boolean {
  const active = tacticRow(model.temperamentValue.find((it) => it.isOn === 1)?.id);
  if (!active || model.temperamentLevel >= shown.open_lv || DataManager.userValue.level < shown.open_lv) return false;
  return ownedFragments().some(({ fragmentId }) => {
    const fragment = DataManager.getJsonItem("JsonTemperamentsFargment", fragmentId);
    return fragment && fragment.quality <= active.quality;
  });
}

/** Whether any fragments are of use, whichever tactic is shown; null while no tactic is unlocked. */
export function hasUsefulFragments({ temperamentValue, temperamentLevel }: TemperamentModel): boolean | null {
  const highest = tacticRow(temperamentValue.findLast((it) => it.state === 1)?.id);
  if (!highest) return null;
  const canUnlock = temperamentValue.some(({ id, state }) => {
    const tactic = tacticRow(id);
    return state === 0 && tactic && fragmentsFor(tactic) >= tactic.fragment_nums;
  });
  const canFeed = ownedFragments().some((it) => it.fragmentId <= highest.fragment_id);
  return (canUnlock || canFeed) && temperamentLevel < highest.open_lv;
}
