import { Module } from "@com/base/Module.ts";
import { HangupThreeController } from "./HangupThreeController.ts";
import { HangupThreeModel } from "./HangupThreeModel.ts";
import { HangupThreeView } from "./HangupThreeView.ts";

/** The home screen: the idle campaign, and the way to everything else. Whoever wants it shown opens it by name. */
export class HangupThreeModule extends Module<HangupThreeModel, HangupThreeView, HangupThreeController> {
  constructor() {
    // Its files came with the first ones.
    super("HangupThree");
  }

  override initialize(): void {
    this.model = new HangupThreeModel();
    this.view = new HangupThreeView();
    this.controller = new HangupThreeController();
    super.initialize();
  }
}

declare module "@com/manager/ModuleName.ts" {
  interface Modules {
    HangupThree: HangupThreeModule;
  }
}
