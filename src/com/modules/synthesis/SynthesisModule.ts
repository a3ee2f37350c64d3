import { Module, type OpenOptions } from "@com/base/Module.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { SynthesisController } from "./SynthesisController.ts";
import { SynthesisModel } from "./SynthesisModel.ts";
import { SynthesisView } from "./SynthesisView.ts";

/** Merges five heroes, pieces or stones into a better one, and recasts what was trained. */
export class SynthesisModule extends Module {
  readonly model = new SynthesisModel();
  readonly view = new SynthesisView();
  override readonly controller = new SynthesisController();
  override readonly opens: OpenOptions = { as: "popup", layer: LayerManager.modal, modal: true };
}
