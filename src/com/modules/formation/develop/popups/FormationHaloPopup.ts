import { readBonuses, signedAmount } from "@com/component/helper/bonuses.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { HaloHelper } from "@com/component/helper/HaloHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { haloRow } from "@com/data/thingRows.ts";
import { canAdvanceHalo, canFeedHalo, fittingHalos, haloAt, isBetterHalo } from "@com/global/formation/halos.ts";
import { Wear } from "@com/global/formation/trainingRules.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { FormationHaloPopupUI } from "@generated/ui/formation/develop/FormationHaloPopupUI.ts";

/** One worn halo: replace it, develop it or take it off. Each of them closes the popup. */
export class FormationHaloPopup extends popup("FormationHaloPopup", FormationHaloPopupUI, {
  module: "Formation",
  layer: "top",
}) {
  onShow(pos: number, heroPid: number): void {
    const halo = haloAt(heroPid, pos);
    const row = halo && haloRow(halo);
    if (!row) {
      this.close();
      return;
    }
    const [perLevel] = readBonuses(row.base_attrl.split("#")[1]);
    const [attribute] = HaloHelper.getHaloBaseAttrInfo(halo);
    this.Halo.show(heroPid, pos);
    this.Halo.Name.visible = false;
    this.Name.text = row.name;
    this.Name.color = ColorHelper.GetColorStr(row.quality);
    this.Level.text = text("halo_level") + halo.level;
    this.Attribute.text = perLevel ? attribute + signedAmount(perLevel[0], perLevel[1] * halo.level) : "";
    this.RedReplace.visible = fittingHalos(heroPid, pos).some((it) => isBetterHalo(it, halo));
    this.RedUpgrade.visible = canFeedHalo(halo) || canAdvanceHalo(halo);

    const { model } = this;
    this.onTap(this.Replace, () =>
      openPopup("HaloSelectPopup", { pos, heroPid, onSelect: (it) => model.doHeroHalo(heroPid, Wear.On, it.pid, pos) }),
    );
    this.onTap(this.Upgrade, () => openPopup("HaloDevelopPopup", halo));
    this.onTap(this.Unload, () => model.doHeroHalo(heroPid, Wear.Off, halo.pid, pos));
  }
}
