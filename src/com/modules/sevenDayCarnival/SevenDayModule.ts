import { Module } from "@com/base/Module.ts";
import { SevenDayModel } from "./SevenDayModel.ts";
import { SevenDayView } from "./SevenDayView.ts";

/** The seven-day carnival: each day has a login gift, a recharge gift, two groups of tasks or exchanges, and an offer. */
export class SevenDayModule extends Module {
  readonly model = new SevenDayModel();
  readonly view = new SevenDayView();
}
