import { Module } from "@com/base/Module.ts";
import { MineController } from "./MineController.ts";
import { MineModel } from "./MineModel.ts";
import { MineView } from "./MineView.ts";

/** The ore holes that players occupy, hold while they produce, and take from each other. */
export class MineModule extends Module {
  readonly model = new MineModel();
  readonly view = new MineView();
  override readonly controller = new MineController();
}
