import type { TextKey } from "@com/component/helper/StringHelper.ts";
import { openingLevel } from "@com/data/openings.ts";
import { Training, trainingConditions } from "@com/global/formation/trainingRules.ts";
import type { HeroTab } from "./heroTabs.ts";
import { FormationDAdvancedView } from "./pages/FormationDAdvancedView.ts";
import { FormationDChaView } from "./pages/FormationDChaView.ts";
import { FormationDEvolutionView } from "./pages/FormationDEvolutionView.ts";
import { FormationDFavorabilityView } from "./pages/FormationDFavorabilityView.ts";
import { FormationDGrowingUpView } from "./pages/FormationDGrowingUpView.ts";
import { FormationDUpgradeView } from "./pages/FormationDUpgradeView.ts";

export interface DevelopPage {
  name: TextKey;
  /** Whose red dot its tab shows. */
  training: Training;
  /** The training with which it opens, where that is another one. */
  opensWith?: Training;
  View: new () => HeroTab;
}

/** The pages of the develop popups. Heroes outside the lineup have the first three. */
export const developPages: readonly DevelopPage[] = [
  { name: "formation_upone", training: Training.Level, View: FormationDUpgradeView },
  { name: "formation_jinjie", training: Training.Relive, View: FormationDAdvancedView },
  { name: "formation_shengxing", training: Training.Star, View: FormationDEvolutionView },
  { name: "formation_haogan", training: Training.Intimacy, View: FormationDFavorabilityView },
  { name: "formation_chengzhang", training: Training.Grown, View: FormationDGrowingUpView },
  { name: "formation_xingge", training: Training.Cha, opensWith: Training.Grown, View: FormationDChaView },
];

/** The player level from which a page is offered. */
export function openLevel({ training, opensWith = training }: DevelopPage): number {
  return openingLevel(trainingConditions[opensWith] ?? 0);
}
