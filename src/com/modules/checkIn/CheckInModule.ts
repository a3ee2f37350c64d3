import { Module } from "@com/base/Module.ts";
import { CheckInModel } from "./CheckInModel.ts";
import { CheckInView } from "./CheckInView.ts";

/** The daily check-in, and the deluxe track for recharging day after day. */
export class CheckInModule extends Module {
  readonly model = new CheckInModel();
  readonly view = new CheckInView();
}
