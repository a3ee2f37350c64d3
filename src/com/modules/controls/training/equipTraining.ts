import { EquipHelper } from "@com/component/helper/EquipHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { equipExtra } from "@com/global/formation/extras.ts";
import { equipLevelCap } from "@com/global/formation/trainingRules.ts";
import { highestFirst } from "@com/modules/controls/pickers/order.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";

/** Levels that one press asks for. */
export const STRENGTHEN_STEP = 5;

/** What the next press will bring and cost. */
export function nextStrengthening(equip: EquipValue, feeId: number): { levels: number; fee: number; value: number } {
  const levels = Math.max(0, Math.min(STRENGTHEN_STEP, equipLevelCap() - equip.level));
  const value = EquipHelper.getEquipInfoWithLevel(equip, equip.level + levels) + refineBonus(equip);
  return { levels, fee: EquipHelper.getEquipFee(equip, feeId, levels), value };
}

/** The part of the main attribute that level and grade don't explain. */
export const refineBonus = (equip: EquipValue): number =>
  EquipHelper.getEquipBaseAttrInfo(equip)[0] - EquipHelper.getEquipInfoWithLevel(equip, equip.level);

/** The unworn, bound pieces that can be used up to refine this one, the least trained and ordinary ones first. */
export function refineMaterial(equip: EquipValue, quality: number): EquipValue[] {
  const spare = DataManager.getEquipQualiyNum(quality).filter((it) => it.pid !== equip.pid);
  return highestFirst(spare, (it) => [-it.level, -it.refineLevel, -equipExtra(it)]);
}
