import { popup } from "@com/modules/controls/popup.ts";
import { UnionRecruitPopupUI } from "@generated/ui/unionJoin/UnionRecruitPopupUI.ts";
import { UnionRecruitSendPopup } from "./UnionRecruitSendPopup.ts";

/** The guild's entry conditions, to save or to publish. */
export class UnionRecruitPopup extends popup("UnionRecruitPopup", UnionRecruitPopupUI, { module: "UnionJoin" }) {
  onShow(): void {
    const { Rules, model } = this;
    const { applyType = 0, applyNum = 0 } = model.familyMainInfo?.family ?? {};
    Rules.show(applyType, applyNum);
    this.listen(model, "unionMainRecruitEvent", this.close);
    this.onTap(this.BtnYes, () => model.doFamilyMainRecruit(Rules.applyType, Rules.applyNum));
    this.onTap(this.BtnRecruit, () => {
      this.close();
      UnionRecruitSendPopup.Show(Rules.applyType, Rules.applyNum);
    });
  }
}
