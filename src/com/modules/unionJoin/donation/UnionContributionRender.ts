import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { UnionContributionRenderUI } from "@generated/ui/unionJoin/UnionContributionRenderUI.ts";
import { canDonate, costsSilver, type Tier } from "./rules.ts";

const PICTURES = 3;

export const currencyOf = (tier: Tier): string => (costsSilver(tier) ? UseItemAlert.SILVER : UseItemAlert.GOLD);

/** One size of donation. */
export class UnionContributionRender extends UnionContributionRenderUI<Tier> {
  constructor() {
    super();
    this.GoldNum.payer = this.BtnBuy;
  }

  draw(index: number, hasDonated: boolean): void {
    const tier = this.Data;
    this.UnionText.text = tier.donate;
    this.Picture.skin = GameConfig.getSpritePath("Guild", `gift_${Math.min(index + 1, PICTURES)}`);
    this.UnJy.text = text("union_sghjy", tier.family_exp);
    this.GoldNum.show(currencyOf(tier), tier.donate_num);
    const lack = currencyOf(tier) === UseItemAlert.SILVER ? "union_sjbbz" : "union_szsbz";
    this.BtnBuy.label = text(hasDonated ? "union_sbkgx" : this.GoldNum.isShort ? lack : "union_sgx");
    this.BtnBuy.disabled = hasDonated;
    this.Red.visible = !hasDonated && canDonate(tier);
  }
}
