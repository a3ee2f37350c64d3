import { Module, type OpenOptions } from "@com/base/Module.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { HaloModel } from "./HaloModel.ts";
import { HaloView } from "./HaloView.ts";

/** The draw of halos on a ladder of five stars. */
export class HaloModule extends Module {
  readonly model = new HaloModel();
  readonly view = new HaloView();
  override readonly opens: OpenOptions = { as: "popup", layer: LayerManager.modal, modal: true };
}
