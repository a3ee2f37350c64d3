import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import type { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import { BagDirectBottomViewUI } from "@generated/ui/bag/BagDirectBottomViewUI.ts";
import { BagBatchUsePopup } from "../BagBatchUsePopup.ts";
import { BagDirectSelectPopup } from "../BagDirectSelectPopup.ts";
import { BagSynthesisPopup } from "../BagSynthesisPopup.ts";
import { buttonsOf, type Stack, type UseButton, UseKind, usableCount, whyLocked } from "../items.ts";
import { freeRoom, heroRoom, roomOf } from "../rooms.ts";

/** Why a stack can't be used now; empty if it can. */
function whyNotUsed(stack: Stack): string {
  const room = roomOf(stack.item);
  if (room && freeRoom(room) <= 0) return text(room.full);
  return usableCount(stack) > 0 ? "" : text("bag_shortageofprops");
}

function whyNotMerged({ entry, item }: Stack): string {
  if (entry.num < item.need_item_num) return text("bag_shortageofprops");
  return item.minor_type === UseKind.HeroFragments && freeRoom(heroRoom) <= 0 ? text("bag_herolimit") : "";
}

function useOne(stack: Stack): void {
  if (stack.item.minor_type === UseKind.Choice) BagDirectSelectPopup.Show(stack);
  else GlobalModel.instance.doGetUseDirect(stack.entry.tid, 1);
}

function useAll({ entry, item }: Stack): void {
  GlobalModel.instance.doGetUseDirect(entry.tid, Math.min(entry.num, freeRoom(roomOf(item))));
}

const actions: [button: UseButton, whyNot: (stack: Stack) => string, act: (stack: Stack) => unknown][] = [
  ["UseButton", whyNotUsed, useOne],
  ["UseButton1", whyNotUsed, useOne],
  ["UseAllButton", whyNotUsed, useAll],
  ["BatchUseButton", whyNotUsed, (stack) => BagBatchUsePopup.Show(stack)],
  ["SynthesisButton", whyNotMerged, (stack) => BagSynthesisPopup.Show(stack)],
];

/** The picked item, with the buttons of its kind of use. */
export class BagDirectBottomView extends BagDirectBottomViewUI<GoodsData> {
  #stack: Stack | null = null;

  constructor() {
    super();
    for (const [button, whyNot, act] of actions) {
      this.onTap(this[button], () => {
        if (!this.#stack) return;
        const reason = whyLocked(this.#stack.item) || whyNot(this.#stack);
        if (reason) LabelAlert.Show(reason);
        else act(this.#stack);
      });
    }
  }

  override commitData(): void {
    const entry = this.Data.resourceValue;
    const item = DataManager.getJsonItem("JsonItemDirect", entry.id);
    const buttons = item ? buttonsOf(item) : [];
    this.#stack = item && { entry, item };
    for (const [button] of actions) this[button].visible = buttons.includes(button);
    this.UseButton.label = text(item?.minor_type === UseKind.Activation ? "bag_activation" : "bag_use");
    this.Introductionbox.show(entry, {
      information: item?.info ?? "",
      narrow: buttons.length > 0,
    });
  }
}
