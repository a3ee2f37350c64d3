import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { AccountBook, type AccountLine } from "./AccountBook.ts";

/** The accounts of the player's stall. */
export class TransactionAccPopup extends popup("TransactionAccPopup", AccountBook) {
  protected override ask(day: string): void {
    GlobalModel.instance.doBill(day);
  }

  protected override lines(): AccountLine[] {
    return (DataManager.timeBill?.values ?? []).map(({ bid, itemId: id, num, gold }) => {
      const look = itemLook(new ResourceValue({ bid, id }));
      return { name: look?.name ?? "", color: look?.color, num, gold };
    });
  }
}
