import { Module, type OpenOptions } from "@com/base/Module.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { TemperamentModel } from "./TemperamentModel.ts";
import { TemperamentView } from "./TemperamentView.ts";

/** Tactics: one is in use for all heroes, and all share one level. */
export class TemperamentModule extends Module {
  readonly model = new TemperamentModel();
  readonly view = new TemperamentView();
  override readonly opens: OpenOptions = { as: "popup", layer: LayerManager.modal, modal: true };
}
