import { readRewards } from "@com/component/helper/rewardString.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { BagDirectSelectPopupUI } from "@generated/ui/bag/BagDirectSelectPopupUI.ts";
import { limitCount } from "./BagCountPopup.ts";
import { BagSelectItemRender } from "./BagSelectItemRender.ts";
import type { Stack } from "./items.ts";
import { fitting, roomOf } from "./rooms.ts";

/** Opens choice boxes for one of their rewards. It stays open until the server has accepted. */
export class BagDirectSelectPopup extends popup("BagDirectSelectPopup", BagDirectSelectPopupUI, {
  layer: "top",
  quotes: true,
}) {
  readonly #choices = this.SelectList.of(BagSelectItemRender, { tap: (choice) => this.#choose(choice) });
  #stack!: Stack;

  constructor() {
    super();
    this.onTap(this.BtnConfirm, this.#confirm);
  }

  onShow(stack: Stack): void {
    this.#stack = stack;
    this.#choices.array = readRewards(stack.item.preview).map((it) => new GoodsData(it));
    limitCount(this.Stepper, stack.item, stack.entry.num);
  }

  #choose(chosen: GoodsData): void {
    for (const choice of this.#choices.array) choice.selected = choice === chosen;
    this.#choices.refresh();
  }

  #confirm(): void {
    const chosen = this.#choices.array.find((it) => it.selected);
    if (!chosen) {
      LabelAlert.Show(text("bag_selectreward"));
      return;
    }
    const { entry, item } = this.#stack;
    const count = fitting(roomOf(item), this.Stepper.value);
    if (count > 0) GlobalModel.instance.doGetUseDirect(entry.tid, count, chosen.resourceValue.id);
  }
}
