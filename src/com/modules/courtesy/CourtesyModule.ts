import { Module } from "@com/base/Module.ts";
import { CourtesyView } from "./CourtesyView.ts";

/** The welfare hub: tasks, check-in, events and offers behind one bar of tabs. */
export class CourtesyModule extends Module {
  readonly model = null;
  readonly view = new CourtesyView();
}
