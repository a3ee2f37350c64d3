import { Module, type OpenOptions } from "@com/base/Module.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { FitnessModel } from "./FitnessModel.ts";
import { FitnessView } from "./FitnessView.ts";

/** The training level of the account, whose bonuses count for all heroes. */
export class FitnessModule extends Module {
  readonly model = new FitnessModel();
  readonly view = new FitnessView();
  override readonly opens: OpenOptions = { as: "popup", layer: LayerManager.modal, modal: true };
}
