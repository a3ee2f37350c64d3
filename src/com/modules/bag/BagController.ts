import { Controller } from "@com/base/Controller.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { BagBatchUsePopup } from "./BagBatchUsePopup.ts";
import { BagDirectSelectPopup } from "./BagDirectSelectPopup.ts";
import type { BagView } from "./BagView.ts";

/** Follows jumps into the bag, and tells what a use or a purchase has brought, also after the bag has closed. */
export class BagController extends Controller<BagView, null> {
  override initialize(): void {
    const global = GlobalModel.instance;
    this.listen(global, "getUseDirectSuccess", this.onUseDirect);
    this.listen(global, "BuyBagNumSuccessEvent", () => LabelAlert.Show(text("bag_expansionsuccess")));
    this.listen(this.view, "added", this.onViewStart);
    this.listen(this.view, "removed", this.onViewRemove);
    global.doGetDirect();
  }

  /** Opens the tab that a jump names, and leaves its way back for the next module. */
  onViewStart(): void {
    const { tab } = GlobalModel.instance.jump.target;
    GlobalModel.instance.followWayBack();
    this.view.onSelectTab(tab);
  }

  onViewRemove(): void {
    GlobalModel.instance.clearOneWayJump();
    this.view.clear();
  }

  onUseDirect(values: readonly ResourceValue[]): void {
    BagBatchUsePopup.Hide();
    BagDirectSelectPopup.Hide();
    // Some items have an effect instead of contents.
    if (values.length === 0) LabelAlert.Show(text("bag_get"));
    else RewardPopup.Show(values, text("bag_get"), text("bag_getlist"));
  }
}
