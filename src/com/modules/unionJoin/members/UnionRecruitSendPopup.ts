import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { guildPrice } from "@com/modules/controls/guild/guild.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { UnionRecruitSendPopupUI } from "@generated/ui/unionJoin/UnionRecruitSendPopupUI.ts";
import { tell } from "../prompts.ts";

/** Publishes a recruiting notice with these entry conditions. The first one is free. */
export class UnionRecruitSendPopup extends popup("UnionRecruitSendPopup", UnionRecruitSendPopupUI, {
  module: "UnionJoin",
  quotes: true,
}) {
  onShow(applyType: number, applyNum: number): void {
    const { rsmaxnum = 0, rscnum = 0 } = this.model.familyMainInfo ?? {};
    const left = Math.max(0, rsmaxnum - rscnum);
    const price = DataManager.userValue.ext_First[FirstFlag.Recruiting] === 1 ? 0 : guildPrice("recruiting");
    this.Num.text = left;
    this.XhNum.show(UseItemAlert.GOLD, price);
    this.XhNum.payer = this.BtnRecruit;
    this.Cost.visible = price > 0;
    this.Ismf.visible = price === 0;
    this.HfText2.text =
      price > 0 ? text("union_scrsfhf") + text("union_scrhfzsfblt", price) : text("union_youmfciggts");
    this.listen(this.model, "unionMainRecruitSendEvent", this.close);
    this.onTap(this.BtnRecruit, () => {
      if (left === 0) tell("union_zxfbcsbz");
      else if (UseItemAlert.CheckShow(UseItemAlert.GOLD, price))
        this.model.doFamilyMainRecruitSend(applyType, applyNum);
    });
  }
}
