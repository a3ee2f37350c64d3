/*
 * Ties the summon screen's model, view and controller into one module, which opens as a popup on
 * the modal layer and names a sound among the files it needs.
 */
import { Module } from "@com/base/Module.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { GashaponController } from "./GashaponController.ts";
import { GashaponModel } from "./GashaponModel.ts";
import { GashaponView } from "./GashaponView.ts";

/** Summoning of heroes and equipment. */
export class GashaponModule extends Module {
  static override readonly files = [GameConfig.getSoundPath("build_up")];

  readonly model = new GashaponModel();
  readonly view = new GashaponView();
  override readonly controller = new GashaponController();
  override readonly opens = { as: "popup", layer: LayerManager.modal } as const;
}
