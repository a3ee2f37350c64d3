import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { Stock } from "@com/global/formation/Stock.ts";
import { canWearBetterStone, nextLevelFee, Wear } from "@com/global/formation/trainingRules.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { askToBind } from "@com/modules/controls/pickers/askToBind.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { equipSlots } from "../gear.ts";
import type { FormationModel } from "./model.ts";

// The buttons that fill or strengthen all the slots of a hero at once.

export function wearBestEquips(model: FormationModel, heroPid: number): void {
  const better = equipSlots(heroPid, new Stock()).flatMap((it) => it.better ?? []);
  const wear = (mayBind: boolean): void => model.doHeroEquip(heroPid, Wear.Best, 0, 0, Number(mayBind));
  if (better.length === 0) LabelAlert.Show(text("formation_wghzb"));
  else if (better.some((it) => it.isBind === 0)) askToBind(wear);
  else wear(true);
}

export function wearBestStones(model: FormationModel, heroPid: number): void {
  if (canWearBetterStone(heroPid, new Stock())) model.doHeroStone(heroPid, 0, 0, Wear.Best);
  else LabelAlert.Show(text("formation_wghfs"));
}

/** What the next level costs for each worn piece that may rise. */
export const strengthenFees = (heroPid: number): number[] =>
  heroPid > 0 ? DataManager.getEquipListWithHeroPid(heroPid).flatMap((it) => nextLevelFee(it) ?? []) : [];

/** Needs a piece that may rise. The server strengthens as many of them as the silver pays for. */
export function strengthenAll(model: FormationModel, heroPid: number): void {
  const cheapest = Math.min(...strengthenFees(heroPid));
  if (UseItemAlert.CheckShow(UseItemAlert.SILVER, cheapest)) {
    advanceTutorialAt(TutorialStep.StrengthenAll);
    model.doHeroEquipOneLevel(heroPid);
  } else hooks.tutorial.hide();
}
