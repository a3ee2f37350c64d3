import { text } from "@com/component/helper/StringHelper.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { ticket } from "@com/modules/controls/ranks/tickets.ts";
import type { ArenaValue } from "@generated/proto/com/modules/arena/data/vo.ts";
import { ArenaAllChallengePopupUI } from "@generated/ui/arena/ArenaAllChallengePopupUI.ts";
import { freeAttemptsText } from "./ArenaConst.ts";

/** Asks how often an entry is to be swept. */
export class ArenaAllChallengePopup extends popup("ArenaAllChallengePopup", ArenaAllChallengePopupUI, {
  module: "Arena",
  quotes: true,
}) {
  onShow(entry: ArenaValue): void {
    const { arenaInfo, tickets, attempts } = this.model;
    this.Head.show(entry);
    this.Name.text = entry.nickname;
    this.Goods.visible = arenaInfo.rmFreeNum <= 0;
    this.Ticket.show(ticket);
    this.RemainingNum.text = text("gashapon_surplusquantity") + tickets;
    this.Stepper.max = Math.max(1, attempts);
    this.Stepper.value = 1;
    this.Stepper.changeHandler = () => this.#showCost();
    this.#showCost();
    this.onTap(this.Confirm, () => this.#sweep(entry, this.Stepper.value));
  }

  /** Free attempts go first, and tickets pay for the others. */
  #showCost(): void {
    const free = this.model.arenaInfo.rmFreeNum;
    const paid = this.Stepper.value - free;
    this.Free.text = free > 0 && paid > 0 ? text("arena_freeandtickets", free, paid) : freeAttemptsText(free);
  }

  #sweep(entry: ArenaValue, count: number): void {
    if (count > this.model.attempts) {
      LabelAlert.Show(text("arena_insufficientfrequency"));
      return;
    }
    this.model.doGetArenaAllChallenge(entry, count);
    this.close();
  }
}
