import { HeroHelper } from "@com/component/helper/HeroHelper.ts";
import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { HeroState } from "@com/data/stores/heroes.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import type { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import { BagHeroBottomViewUI } from "@generated/ui/bag/BagHeroBottomViewUI.ts";

/** The number by which the lineup screen knows its cultivation entry. */
const DEVELOP = 5;

/** The picked hero's attributes. One of the lineup can be cultivated from here. */
export class BagHeroBottomView extends BagHeroBottomViewUI<GoodsData> {
  readonly #values = [
    [this.AttributeValue1, "hp"],
    [this.AttributeValue2, "speed"],
    [this.AttributeValue3, "pattack"],
    [this.AttributeValue4, "pdef"],
    [this.AttributeValue5, "mattack"],
    [this.AttributeValue6, "mdef"],
  ] as const;

  constructor() {
    super();
    this.onTap(this.DevelopButton, () =>
      GlobalModel.instance.isUboThreeView()?.navigation.ordinaryGotoModel("Formation", DEVELOP),
    );
  }

  override commitData(): void {
    const entry = this.Data.resourceValue;
    const info = DataManager.getHeroByPid(entry.tid);
    const hero = info?.heroValue;
    if (!hero) return;
    this.Introductionbox.show(entry, { level: hero.level });
    this.DevelopButton.visible = info.state === HeroState.Lineup;
    for (const [label, stat] of this.#values) label.text = StringHelper.formatNumber7(Number(hero[stat]));
    HeroHelper.SetHeroStar(hero, this);
  }
}
