import { DataManager } from "@com/data/DataManager.ts";
import { haloRow } from "@com/data/thingRows.ts";
import type { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import { attributeName, readBonuses, signedAmount } from "./bonuses.ts";

/** Texts and numbers of halos. */
export class HaloHelper {
  /** Name and value of the attribute that a halo gives; empty for those that only feed others. */
  static getHaloBaseAttrInfo(halo: GenuineValue): [name: string, value: string | number] {
    const row = haloRow(halo);
    if (!row) return ["", 0];
    if (Number(row.upgrade_able) === 0) return ["", ""];
    const [id = "", value = ""] = String(row.base_attrl).split("#")[0]!.split(",");
    const name = DataManager.getJsonItem("JsonNumericCell", id)?.display ?? "";
    return [`${name}:`, `+${value}`];
  }

  /** The attribute of a kind of halo at a level: "攻击:+120". */
  static attributeText(genuineId: number, level: number): string {
    const row = DataManager.getJsonItem("JsonZhenQi", genuineId);
    const [named, growth] = readBonuses(row?.base_attrl.replace("#", "|"));
    return named && growth ? `${attributeName(named[0])}:${signedAmount(growth[0], growth[1] * level)}` : "";
  }

  static GetAbilityNum(
    values: Record<"hp" | "pattack" | "mattack" | "pdef" | "mdef" | "speed", number | bigint | null>,
  ): number {
    const { hp, pattack, mattack, pdef, mdef, speed } = values;
    return [hp, pattack, mattack, pdef, mdef, speed].reduce<number>((sum, it) => sum + Number(it), 0);
  }
}
