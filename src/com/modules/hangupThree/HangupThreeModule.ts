import { Module } from "@com/base/Module.ts";
import { HangupThreeController } from "./HangupThreeController.ts";
import { HangupThreeModel } from "./HangupThreeModel.ts";
import { HangupThreeView } from "./HangupThreeView.ts";

/** The home screen: the idle campaign, and the entry to all other features. */
export class HangupThreeModule extends Module {
  readonly model = new HangupThreeModel();
  readonly view = new HangupThreeView();
  override readonly controller = new HangupThreeController();
  override readonly opens = { as: "full", toggle: false } as const;
}
