import { LoadServiceBarUI } from "../../../generated/ui/controls/LoadServiceBarUI.ts";
import { DataManager } from "../../data/DataManager.ts";
import { CustomPopUpManager } from "../../manager/CustomPopUpManager.ts";
import { LayerManager } from "../../manager/LayerManager.ts";
import { UpdateManager } from "../../manager/UpdateManager.ts";

/** Quick answers need no mark. */
const patience = 500;

/** The mark that covers the screen while the client waits for the server. */
export class LoadServiceBar extends LoadServiceBarUI {
  static readonly #instance: { bar: LoadServiceBar | null } = { bar: null };

  static get instance(): LoadServiceBar {
    LoadServiceBar.#instance.bar ??= new LoadServiceBar();
    return LoadServiceBar.#instance.bar;
  }

  private constructor() {
    super();
    this.LblTips.text = DataManager.GetLanguage("load_reqtipslabel") ?? this.LblTips.text;
  }

  /** Comes after a moment, or with `delayed` false at once. */
  Show(delayed = true): void {
    if (delayed) UpdateManager.instance.delayCall(this, this.#add, patience);
    else this.#add();
  }

  Hide(): void {
    UpdateManager.instance.removeDelayCall(this, this.#add);
    if (!this.parent) return;
    this.ani1.stop();
    CustomPopUpManager.removeDialog(this, false, false);
  }

  #add(): void {
    CustomPopUpManager.addDialog(this, LayerManager.modal, { effect: false });
    this.ani1.play();
  }
}
