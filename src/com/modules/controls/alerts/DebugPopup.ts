import { popup } from "@com/modules/controls/popup.ts";
import { DebugPopupUI } from "@generated/ui/controls/alerts/DebugPopupUI.ts";

/** A console on the screen, for testers with a phone. It keeps what is added to its `instance()` while it is closed. */
export class DebugPopup extends popup("DebugPopup", DebugPopupUI, {
  keep: true,
  layer: "battle",
  modal: false,
  stays: true,
  effect: false,
}) {
  constructor() {
    super();
    this.onTap(this.BtnClear, this.#clear);
    this.#clear();
  }

  addLog(info: string): void {
    this.TxtLabel.text += info;
    this.TxtPanel.refresh();
    this.TxtPanel.scrollToEnd();
  }

  #clear(): void {
    this.TxtLabel.text = "";
    this.TxtPanel.refresh();
  }
}
