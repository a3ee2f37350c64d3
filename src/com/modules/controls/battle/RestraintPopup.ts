import { text } from "@com/component/helper/StringHelper.ts";
import { SinglePopup } from "@com/modules/controls/common/SinglePopup.ts";
import { RestraintPopupUI } from "@generated/ui/controls/battle/RestraintPopupUI.ts";

/** The chart of which camp beats which. */
export class RestraintPopup extends RestraintPopupUI {
  static readonly #only = new SinglePopup(() => new RestraintPopup(), { keep: true });

  static Show(): void {
    RestraintPopup.#only.show();
  }
  static Hide(): void {
    RestraintPopup.#only.hide();
  }

  private constructor() {
    super();
    this.Title.text = text("restraint_title");
    this.RestraintLabel.text = text("restraint_labelrestr");
    this.Restraint.text = text("restraint_restrnum");
    [this.Race1, this.Race2, this.Race3, this.Race4, this.Race5].forEach((label, i) => {
      label.text = text(`restraint_race${i + 1}`);
    });
    this.BtnClose.addEventListener("click", null, RestraintPopup.Hide);
  }
}
