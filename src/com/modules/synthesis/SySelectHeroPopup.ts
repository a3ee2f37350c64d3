import { DataManager } from "@com/data/DataManager.ts";
import { sortHero } from "@com/modules/controls/pickers/heroFilters.ts";
import { heroKind } from "@com/modules/controls/pickers/pickerKinds.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { heroMaterial, spareHeroes } from "@com/modules/controls/synthesis/materials.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { type MaterialDemand, MaterialPicker } from "./MaterialPicker.ts";

/** Chooses a hero to merge. */
export class SySelectHeroPopup extends popup("SySelectHeroPopup", MaterialPicker<HeroInfo>) {
  onShow(demand: MaterialDemand): void {
    this.offerMaterial(demand, {
      kind: heroKind,
      title: "synthesis_jlxz",
      qualities: [2, 3, 4],
      names: "synthesis_equipys",
      wrongQuality: "synthesis_heroyes",
      owned: DataManager.Heros,
      spare: () => sortHero(spareHeroes()),
      materialOf: heroMaterial,
    });
  }
}
