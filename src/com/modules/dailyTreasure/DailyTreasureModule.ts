import { Module } from "@com/base/Module.ts";
import { DailyTreasureController } from "./DailyTreasureController.ts";
import { DailyTreasureModel } from "./DailyTreasureModel.ts";
import { DailyTreasureView } from "./DailyTreasureView.ts";

/** Dungeons with a few attempts a day, whose difficulties are won once and swept from then on. */
export class DailyTreasureModule extends Module {
  readonly model = new DailyTreasureModel();
  readonly view = new DailyTreasureView();
  override readonly controller = new DailyTreasureController();
}
