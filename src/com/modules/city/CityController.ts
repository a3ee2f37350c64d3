/*
 * Registers one callback on the view for two events of the global model, so a level-up redraws the
 * screen just as a red dot change does.
 */
import { Controller } from "@com/base/Controller.ts";
import type { Model } from "@com/base/Model.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import type { CityView } from "./CityView.ts";

/** Redraws the screen when the player's red dots change. */
export class CityController extends Controller<CityView, Model> {
  override initialize(): void {
    const { view } = this;
    view.watch(GlobalModel.instance, ["TypeRedDisplay", "playerLevelUp"], () => view.invalidNow());
  }
}
