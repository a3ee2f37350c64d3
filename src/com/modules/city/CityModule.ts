import { Model } from "@com/base/Model.ts";
import { Module } from "@com/base/Module.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { CityController } from "./CityController.ts";
import { CityView } from "./CityView.ts";

/** A city screen that only shows its places: no button does anything, and nothing in the game leads here. */
export class CityModule extends Module<Model, CityView, CityController> {
  constructor() {
    super("City", { atlas: true, scenes: ["CityModule"] });
  }

  override initialize(): void {
    this.model = new Model();
    this.view = new CityView();
    this.controller = new CityController();
    super.initialize();
    ModuleManager.openByView(this.view);
  }
}

declare module "@com/manager/ModuleName.ts" {
  interface Modules {
    City: CityModule;
  }
}
