import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { FormationBuddyPopupUI } from "@generated/ui/formation/FormationBuddyPopupUI.ts";

/** The window around the partner page. */
export class FormationBuddyPopup extends popup("FormationBuddyPopup", FormationBuddyPopupUI, {
  module: "Formation",
}) {
  constructor() {
    super();
    this.watch(GlobalModel.instance, "outdated", () => GlobalModel.instance.doGetAssistUpdate());
  }
}
