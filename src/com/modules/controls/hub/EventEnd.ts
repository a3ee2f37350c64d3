import { text } from "@com/component/helper/StringHelper.ts";
import type { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import type { View } from "@engine";

/** Tells the player that the event of a welfare screen is over, then removes the screen, its tab and its home icon. */
export class EventEnd {
  readonly #view: View;
  readonly #slots: readonly RedSlot[];
  #alert: CustomAlert | null = null;

  /** `slots` are the event's red-dot slots. */
  constructor(view: View, slots: readonly RedSlot[]) {
    this.#view = view;
    this.#slots = slots;
  }

  announce(): void {
    if (this.#alert?.isOpen) return;
    this.#alert = CustomAlert.Show(text("sevenDayCa_hdjsjjgb"), {
      title: text("sevenDayCa_ts"),
      ask: true,
      yes: text("sevenDayCa_yes"),
      no: text("sevenDayCa_no"),
      onClose: () => this.#remove(),
    });
  }

  #remove(): void {
    for (const slot of this.#slots) GlobalModel.instance.redChange(slot, -1);
    if (!this.#view.onStage) return;
    this.#view.close();
    const hub = ModuleManager.getViewByName("Courtesy");
    if (hub?.onStage) hub.openPopup();
  }
}
