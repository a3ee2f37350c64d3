import { text } from "@com/component/helper/StringHelper.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { TurntablePopupUI } from "@generated/ui/puList/TurntablePopupUI.ts";
import { WheelAction } from "../ActivityId.ts";

/** All rewards for the number of spins. */
export class TurntablePopup extends popup("TurntablePopup", TurntablePopupUI, { module: "PuList", layer: "top" }) {
  override initialize(): void {
    this.watch(this.model, "tabsChanged", this.commitData);
  }

  override commitData(): void {
    const { num = 0, proValues = [] } = this.model.accLuckyTable ?? {};
    this.TurnList.show(
      proValues.map(({ id, pro, state, rewards }) => ({
        title: text("puList_yaocishuhd", pro),
        state,
        rewards: rewards ?? "",
        progress: [num, pro],
        notYet: text("puList_bkl"),
        onClaim: () => this.model.doAccLuckyTableGet(WheelAction.Claim, id),
      })),
    );
  }
}
