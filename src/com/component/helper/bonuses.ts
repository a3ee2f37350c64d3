import { DataManager } from "@com/data/DataManager.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { ControlsHelper } from "./ControlsHelper.ts";

/** An amount of one attribute; rates count in tenths of a percent. */
export type AttributeBonus = readonly [attribute: number, amount: number];

const RATE = 2;

/** Reads `attribute,amount|attribute,amount`. */
export function readBonuses(list: string | null | undefined): AttributeBonus[] {
  return (list ?? "")
    .split("|")
    .filter(Boolean)
    .map((entry) => {
      const [attribute = 0, amount = 0] = readNumbers(entry);
      return [attribute, amount];
    });
}

/** Empty for an unknown attribute. */
export const attributeName = (attribute: number): string =>
  DataManager.getJsonItem("JsonNumericCell", attribute)?.display ?? "";

export const isRate = (attribute: number): boolean =>
  DataManager.getJsonItem("JsonNumericCell", attribute)?.num_type === RATE;

/** "120", or "5.5%" for a rate. */
export const amountText = (attribute: number, amount: number): string =>
  isRate(attribute) ? `${amount / 10}%` : `${amount}`;

/** The same behind its sign, which is "-" for what lowers an attribute of the enemy. */
export const signedAmount = (attribute: number, amount: number): string =>
  ControlsHelper.judgeDisplay(attribute) + amountText(attribute, amount);

/** "12,50" reads "生命加成+5%". Empty for an unknown attribute. */
export function bonusText(bonus: string | AttributeBonus, separator = ""): string {
  const [attribute, amount] = typeof bonus === "string" ? (readBonuses(bonus)[0] ?? [0, 0]) : bonus;
  const name = attributeName(attribute);
  return name && name + separator + signedAmount(attribute, amount);
}
