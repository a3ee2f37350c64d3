import { Module } from "@com/base/Module.ts";
import { MissionModel } from "./MissionModel.ts";
import { MissionView } from "./MissionView.ts";

/** Daily tasks with their activity chests, and achievements. */
export class MissionModule extends Module {
  readonly model = new MissionModel();
  readonly view = new MissionView();
}
