import { amountText, attributeName, readBonuses } from "@com/component/helper/bonuses.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { haloAt, haloPositions, isHaloOpen } from "@com/global/formation/halos.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { GenuineMasterValue } from "@generated/proto/com/data/vo/halo.ts";
import { FormationHaloMasterViewUI } from "@generated/ui/formation/develop/FormationHaloMasterViewUI.ts";
import { onHeroChange } from "../heroChanges.ts";
import type { BonusCard } from "../parts/BonusCard.ts";

function showLevel(card: BonusCard, level: number | undefined, bonuses: string | null | undefined): void {
  const lines = readBonuses(bonuses).map(([id, amount]) =>
    attributeName(id) ? `${attributeName(id)}:${amountText(id, amount)}` : text("halo_nothing"),
  );
  const title = level === undefined ? "" : text("halo_masterlevel", level);
  card.show(title, "", lines.length > 0 ? lines : [text("halo_noaddition")]);
}

/** The suits that a hero's halos complete: a tab for each, with its present and its next level. */
export class FormationHaloMasterView extends popup("FormationHaloMasterView", FormationHaloMasterViewUI, {
  module: "Formation",
  layer: "top",
}) {
  #heroPid = 0;
  #suits: readonly GenuineMasterValue[] = [];

  constructor() {
    super();
    this.Next.Lines.color = ColorHelper.GreenString;
    this.TabList.selectHandler = () => this.commitData();
    for (const pos of haloPositions) {
      this.onTap(this[`Border${pos}`], () => {
        const halo = isHaloOpen(pos) && haloAt(this.#heroPid, pos);
        if (halo) void openPopup("HaloDevelopPopup", halo);
      });
    }
    this.listen(GlobalModel.instance, "getHaloMasterSuccesEvent", ({ masters }, heroPid) => {
      if (heroPid === this.#heroPid) this.#showSuits(masters);
    });
    this.listen(GlobalModel.instance, ["recordsRenewed", "outdated"], () => this.onShow(this.#heroPid));
    onHeroChange(this, this.model, () => this.onShow(this.#heroPid));
  }

  onShow(heroPid: number): void {
    this.#heroPid = heroPid;
    this.commitData();
    GlobalModel.instance.doGetHaloMaster(heroPid);
  }

  override commitData(): void {
    for (const pos of haloPositions) this[`Border${pos}`].show(this.#heroPid, pos);
    const suit = this.#suits[this.TabList.selectedIndex];
    showLevel(this.Current, suit?.upLevel, suit?.curUpAttr);
    showLevel(this.Next, suit && suit.upLevel + 1, suit?.nextUpAttr);
  }

  #showSuits(suits: readonly GenuineMasterValue[]): void {
    const names = suits.map((it) => DataManager.getJsonItem("JsonZhenQiSuit", it.suitId)?.name ?? "").join(",");
    this.#suits = suits;
    this.TabList.visible = suits.length > 0;
    // Other suits begin with the first; the same ones keep the choice.
    if (names !== this.TabList.labels) this.TabList.selectedIndex = 0;
    this.TabList.labels = names;
    this.commitData();
  }
}
