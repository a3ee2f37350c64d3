import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isUntrained } from "@com/data/stores/bags.ts";
import { isUntouched } from "@com/data/stores/heroes.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { EquipSelectPopup } from "@com/modules/controls/pickers/EquipSelectPopup.ts";
import { HeroSelectPopup } from "@com/modules/controls/pickers/HeroSelectPopup.ts";
import { HeroFilter, idleHeroTest } from "@com/modules/controls/pickers/heroFilters.ts";
import { StoneSelectPopup } from "@com/modules/controls/pickers/StoneSelectPopup.ts";
import { EquipFilter } from "@com/modules/controls/pickers/thingFilters.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import {
  equipMaterial,
  heroMaterial,
  type Material,
  recastPrice,
  SynthesisType,
  stoneMaterial,
} from "@com/modules/controls/synthesis/materials.ts";
import { synthesisKinds } from "@com/modules/controls/synthesis/synthesisKinds.ts";
import { setPrice } from "@engine";
import { SynthesisRecastViewUI } from "@generated/ui/synthesis/SynthesisRecastViewUI.ts";
import { askAboutGear, canPay } from "./checks.ts";

/** Takes back the training of one hero or piece of equipment, for gold. */
export class SynthesisRecastView extends popup("SynthesisRecastView", SynthesisRecastViewUI, {
  module: "Synthesis",
}) {
  override initialize(): void {
    this.synthesisTab.selectHandler = () => this.#openTab();
    this.onTap(this.Bordar0, this.#choose);
    this.onTap(this.synthesisSubmit, this.#submit);
    setPrice(this.synthesisSubmit, this.glod, () => this.Bordar0.Data !== null);
    this.listen(this.model, ["heroSynthesisRecastUpSuccessEvent", "equipmentUpSuccessEvent"], () => this.#put(null));
    // The chosen thing may have been recast meanwhile.
    this.listen(GlobalModel.instance, "recordsRenewed", () => this.#put(this.#chosen));
  }

  /** `tab` is that of the synthesis screen. Rune stones can't be recast, so theirs leads to the heroes. */
  onShow(tab: number): void {
    this.synthesisTab.selectedIndex = tab === 1 ? 1 : 0;
  }

  get #isHero(): boolean {
    return this.synthesisTab.selectedIndex === 0;
  }

  get #type(): number {
    return synthesisKinds[this.synthesisTab.selectedIndex]?.type ?? SynthesisType.Heroes;
  }

  #openTab(): void {
    this.tsDesc.visible = this.#isHero;
    this.tsText.text = text(this.#type === SynthesisType.Stones ? "synthesis_recastnostone" : "synthesis_tsText");
    this.synthesisSubmit.label = text(this.#isHero ? "synthesis_recastsubmit" : "synthesis_recasttitle");
    this.#put(null);
  }

  #put(material: Material | null): void {
    this.Bordar0.Data = material;
    this.synthesisSubmit.unlit = !material;
    this.glod.text = text("synthesis_dsyb", (material && recastPrice(this.#type, material.quality)) ?? 0);
  }

  #choose(): void {
    if (this.#isHero) {
      HeroSelectPopup.Show({
        filters: [HeroFilter.InLineup, HeroFilter.InTeam, HeroFilter.Untrained, HeroFilter.Partner],
        onSelect: (hero) =>
          idleHeroTest()(hero) ? this.#put(heroMaterial(hero)) : LabelAlert.Show(text("synthesis_tsDesc")),
      });
    } else if (this.#type === SynthesisType.Stones) {
      StoneSelectPopup.Show({ minorType: -1, onSelect: (stone) => this.#put(stoneMaterial(stone)) });
    } else {
      EquipSelectPopup.Show({
        filters: [EquipFilter.Worn, EquipFilter.Untrained],
        onSelect: (equip) => this.#put(equipMaterial(equip)),
      });
    }
  }

  /** The chosen thing, if it is still there, trained, and not in use. */
  get #chosen(): Material | null {
    const pid = this.Bordar0.Data?.pid ?? 0;
    const hero = this.#isHero ? DataManager.getHeroByPid(pid) : null;
    const equip = this.#isHero ? null : DataManager.getEquipByPid(pid);
    if (hero && idleHeroTest()(hero) && !isUntouched(hero)) return heroMaterial(hero);
    return equip?.heroPid === 0 && !isUntrained(equip) ? equipMaterial(equip) : null;
  }

  /** The same, if it can be paid for. Otherwise the player is told. */
  #check(): Material | null {
    // Stones have a tab, but the server recasts none.
    if (this.#type === SynthesisType.Stones) {
      LabelAlert.Show(text("synthesis_DataError"));
      return null;
    }
    const chosen = this.#chosen;
    if (chosen) return canPay(UseItemAlert.GOLD, recastPrice(this.#type, chosen.quality)) ? chosen : null;
    this.#put(null);
    LabelAlert.Show(text(this.#isHero ? "synthesis_xzjl" : "synthesis_xzxdw"));
    return null;
  }

  #submit(): void {
    const chosen = this.#check();
    if (!chosen) return;
    const send = (): void => {
      if (this.isOpen && this.#check()) this.model.doRecastSynthesis(String(chosen.pid), this.#type);
    };
    askAboutGear(this.#isHero ? [chosen.pid] : [], send, true);
  }
}
