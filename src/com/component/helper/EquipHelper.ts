import { DataManager } from "@com/data/DataManager.ts";
import { equipRow } from "@com/data/thingRows.ts";
import { readNumbers } from "@com/utils/lists.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { text } from "./StringHelper.ts";

type Fees = Map<number, number[]>;

/** Reads `level,a,b|level,a,b` into the numbers of each level. */
const byLevel = (list: string): Fees =>
  new Map(
    list.split("|").map((item) => {
      const [level = 0, ...cost] = readNumbers(item);
      return [level, cost];
    }),
  );

const fees = new Map<string, Fees>();

/** The fees of one kind, parsed once. */
function feesOf(feeId: number, field: "upgrade_cost" | "refine_cost"): Fees | null {
  const key = `${field}_${feeId}`;
  const known = fees.get(key);
  if (known) return known;
  const list = DataManager.getJsonItem("JsonEquipFee", feeId)?.[field];
  if (!list) return null;
  const parsed = byLevel(String(list));
  fees.set(key, parsed);
  return parsed;
}

/** Attributes and costs of equipment. */
export class EquipHelper {
  /** Value and name of the main attribute. */
  static getEquipBaseAttrInfo(equip: EquipValue | null): [value: number, label: string] {
    if (!equip) return [0, ""];
    if (equip.hp > 0) return [equip.hp, text("common_hplabel2")];
    if (equip.attack > 0) return [equip.attack, text("common_attacklabel")];
    if (equip.pdef > 0) return [equip.pdef, text("common_pdeflabel2")];
    if (equip.mdef > 0) return [equip.mdef, text("common_mdeflabel2")];
    return [0, ""];
  }

  /** Silver for the next levels of strengthening. */
  static getEquipFee(equip: EquipValue, feeId: number, levels = 1): number {
    const costs = feesOf(feeId, "upgrade_cost");
    let sum = 0;
    for (let i = 0; i < levels; i++) sum += costs?.get(equip.level + i)?.[0] ?? 0;
    return sum;
  }

  /** What refining once more takes: stones, and pieces of the same kind. Null when it is complete. */
  static getEquipRefineFee(equip: EquipValue, feeId: number): [stones: number, pieces: number] | null {
    const cost = feesOf(feeId, "refine_cost")?.get(equip.refineLevel + 1);
    return cost ? [cost[0] ?? 0, cost[1] ?? 0] : null;
  }

  /** The main attribute that a piece would have at a level. */
  static getEquipInfoWithLevel(equip: EquipValue | null, level: number): number {
    const row = equipRow(equip);
    if (!equip || !row) return 0;
    const pairs = [
      [row.base_hp, row.grow_hp],
      [row.base_attack, row.grow_attack],
      [row.base_physical_defend, row.grow_physical_defend],
      [row.base_magic_defend, row.grow_magic_defend],
    ];
    const [base = 0, grow = 0] = pairs.find(([value]) => Number(value) > 0) ?? [];
    const value = Math.floor(Number(base) + (Number(grow) * level) / 100);
    const percent = Number.parseInt(equip.strengthAttr ?? "", 10) || 0;
    return value + Math.floor((value * percent) / 100);
  }
}
