import { Training } from "@com/global/formation/trainingRules.ts";
import type { View } from "@engine";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { FormationChaView } from "./tabs/FormationChaView.ts";
import { FormationEquipView } from "./tabs/FormationEquipView.ts";
import { FormationEvolveView } from "./tabs/FormationEvolveView.ts";
import { FormationGrownView } from "./tabs/FormationGrownView.ts";
import { FormationHaloView } from "./tabs/FormationHaloView.ts";
import { FormationIntimacyView } from "./tabs/FormationIntimacyView.ts";
import { FormationReliveView } from "./tabs/FormationReliveView.ts";
import { FormationStoneView } from "./tabs/FormationStoneView.ts";
import { FormationUpgradeView } from "./tabs/FormationUpgradeView.ts";

/**
 * A hero tab of the lineup screen. It is built once, settled with the model and fills the screen between the heads and
 * the tab strip. `Data` is set when it opens and when another hero is selected; it listens to the model for its replies.
 */
export type HeroTab = View<HeroInfo | null>;

export const heroTabs: Partial<Record<Training, new () => HeroTab>> = {
  [Training.Equip]: FormationEquipView,
  [Training.Level]: FormationUpgradeView,
  [Training.Relive]: FormationReliveView,
  [Training.Intimacy]: FormationIntimacyView,
  [Training.Stone]: FormationStoneView,
  [Training.Cha]: FormationChaView,
  [Training.Evolve]: FormationEvolveView,
  [Training.Halo]: FormationHaloView,
  [Training.Grown]: FormationGrownView,
};
