import { Module } from "@com/base/Module.ts";
import { HangupController } from "./HangupController.ts";
import { HangupModel } from "./HangupModel.ts";
import { HangupView } from "./HangupView.ts";

/** The older home screen, for builds whose settings name it: the team walks a map. */
export class HangupModule extends Module {
  readonly model = new HangupModel();
  readonly view = new HangupView();
  override readonly controller = new HangupController();
  override readonly opens = { as: "full", toggle: false } as const;
}
