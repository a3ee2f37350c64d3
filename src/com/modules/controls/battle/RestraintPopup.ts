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
    this.onTap(this.BtnClose, RestraintPopup.Hide);
  }
}
