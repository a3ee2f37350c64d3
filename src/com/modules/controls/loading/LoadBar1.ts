import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { LoadBar1UI } from "@generated/ui/controls/loading/LoadBar1UI.ts";

/** An overlay for slow requests; it disappears by itself if no answer comes. */
export class LoadBar1 extends LoadBar1UI {
  static #instance: LoadBar1 | null = null;
  /** Percent shown. */
  #share = 0;

  static get instance(): LoadBar1 {
    LoadBar1.#instance ??= new LoadBar1();
    return LoadBar1.#instance;
  }

  Show(): void {
    CustomPopUpManager.addDialog(this, LayerManager.modal, { effect: false });
    this.every(20, this.#climb);
  }

  Hide(): void {
    this.stopTimers();
    this.#share = 0;
    this.LoadProgressBar.value = 0;
    if (this.parent) CustomPopUpManager.removeDialog(this, false, false);
  }

  /** Hides once its request is done. */
  setProgress(share: number): void {
    if (share >= 100) this.Hide();
  }

  #climb(): void {
    this.#share = Math.min(98, this.#share + 2);
    this.LoadProgressBar.value = this.#share / 100;
    this.LblProgress.text = `${this.#share}%`;
    if (this.#share < 98) return;
    this.off(this.#climb);
    this.after(15000, this.Hide);
  }
}
