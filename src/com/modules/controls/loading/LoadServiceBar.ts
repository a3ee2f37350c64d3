import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { Owner } from "@engine";
import { LoadServiceBarUI } from "@generated/ui/controls/loading/LoadServiceBarUI.ts";

/** Quick answers need no indicator. */
const DELAY = 500;
const CHECK_INTERVAL = 100;

/** Keeps the player from tapping until the server has answered. */
export class LoadServiceBar extends LoadServiceBarUI {
  static #instance: LoadServiceBar | null = null;
  /** The delay runs while the indicator is still off the stage. */
  readonly #delay = new Owner();

  static get instance(): LoadServiceBar {
    LoadServiceBar.#instance ??= new LoadServiceBar();
    return LoadServiceBar.#instance;
  }

  private constructor() {
    super();
  }

  /** Appears after a short delay, or with `delayed` false at once. */
  Show(delayed = true): void {
    if (delayed) this.#delay.after(DELAY, this.#add);
    else this.#add();
  }

  Hide(): void {
    this.#delay.stopTimers();
    if (!this.parent) return;
    this.ani1.stop();
    CustomPopUpManager.removeDialog(this, false, false);
  }

  readonly #add = (): void => {
    // What the player has just got is not hidden while the screen beneath renews itself.
    if (RewardPopup.instance()?.visible) {
      this.#delay.after(CHECK_INTERVAL, this.#add);
      return;
    }
    CustomPopUpManager.addDialog(this, LayerManager.modal, { effect: false });
    this.ani1.play();
  };
}
