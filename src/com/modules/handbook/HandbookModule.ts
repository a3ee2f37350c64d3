import { Module, type OpenOptions } from "@com/base/Module.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { HandbookModel } from "./HandbookModel.ts";
import { HandbookView } from "./HandbookView.ts";

/** The catalogue of all heroes and equipment, with gifts for collecting them. */
export class HandbookModule extends Module {
  readonly model = new HandbookModel();
  readonly view = new HandbookView();
  /** Not on the modal layer, where it would cover the battle of its challenge. */
  override readonly opens: OpenOptions = { as: "popup", layer: LayerManager.top, modal: true };
}
