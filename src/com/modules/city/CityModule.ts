import { Model } from "@com/base/Model.ts";
import { Module } from "@com/base/Module.ts";
import { CityController } from "./CityController.ts";
import { CityView } from "./CityView.ts";

/** A city screen that only shows its places: no button does anything, and nothing in the game leads here. */
export class CityModule extends Module {
  readonly model = new Model();
  readonly view = new CityView();
  override readonly controller = new CityController();
}
