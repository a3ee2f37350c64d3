import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { HaloAutomaticSelectionPopupUI } from "@generated/ui/controls/training/HaloAutomaticSelectionPopupUI.ts";

/** Asks which qualities of halos may be picked as material. */
export class HaloAutomaticSelectionPopup extends popup("HaloAutomaticSelectionPopup", HaloAutomaticSelectionPopupUI) {
  readonly #toggles = [this.TwoStar, this.ThreeStar, this.FourStar, this.FiveStar].map((box, i) => ({
    box,
    quality: i + 2,
    // The lowest one stands for single stars, too.
    qualities: i === 0 ? [1, 2] : [i + 2],
  }));

  onShow(onSelect: (qualities: number[]) => void): void {
    for (const { box, quality } of this.#toggles) box.labelColor = ColorHelper.GetColorStr(quality);
    this.onTap(this.AllSelect, () => {
      for (const { box } of this.#toggles) box.selected = true;
    });
    this.onTap(this.Confirm, () => {
      onSelect(this.#toggles.filter((it) => it.box.selected).flatMap((it) => it.qualities));
      this.close();
    });
  }
}
