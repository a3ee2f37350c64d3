import { EquipHelper } from "@com/component/helper/EquipHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { equipLevelCap } from "@com/global/formation/trainingRules.ts";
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

/** The unworn, bound pieces that the player can choose to refine this one. */
export const refineMaterial = (equip: EquipValue, quality: number): EquipValue[] =>
  DataManager.getEquipQualiyNum(quality).filter((it) => it.pid !== equip.pid);
