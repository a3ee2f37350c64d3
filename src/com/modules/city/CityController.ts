import { Controller } from "@com/base/Controller.ts";
import type { Model } from "@com/base/Model.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import type { CityView } from "./CityView.ts";

/** Draws the screen anew when the player's news have changed. */
export class CityController extends Controller<CityView, Model> {
  override initialize(): void {
    const { view } = this;
    view.addEventListener("display", this, this.#refresh);
    view.addEventListener("undisplay", this, () => {
      GlobalModel.instance.removeEventListener("TypeRedDisplay", view, view.invalidNow);
    });
    GlobalModel.instance.addEventListener("playerLevelUp", this, this.#refresh);
  }

  override destroy(): void {
    GlobalModel.instance.removeCaller(this);
    GlobalModel.instance.removeCaller(this.view);
  }

  #refresh(): void {
    GlobalModel.instance.addEventListener("TypeRedDisplay", this.view, this.view.invalidNow);
    this.view.invalidNow();
  }
}
