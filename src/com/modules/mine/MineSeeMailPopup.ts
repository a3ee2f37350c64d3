import { popup } from "@com/modules/controls/popup.ts";
import { MineSeeMailPopupUI } from "@generated/ui/mine/MineSeeMailPopupUI.ts";
import { MineMailListItemRender } from "./MineMailListItemRender.ts";

/** The player's attacks and defences, in the server's order. */
export class MineSeeMailPopup extends popup("MineSeeMailPopup", MineSeeMailPopupUI, { module: "Mine" }) {
  readonly #mails = this.MineMaliList.of(MineMailListItemRender);

  onShow(): void {
    this.#mails.array = [...this.model.mails];
    this.Nothing.visible = this.model.mails.length === 0;
  }
}
