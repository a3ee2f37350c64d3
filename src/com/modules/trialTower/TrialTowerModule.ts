import { Module } from "@com/base/Module.ts";
import { TrialTowerController } from "./TrialTowerController.ts";
import { TrialTowerModel } from "./TrialTowerModel.ts";
import { TrialTowerView } from "./TrialTowerView.ts";

/** A tower that the player climbs one fight at a time, and may reset to earn its rewards again. */
export class TrialTowerModule extends Module {
  readonly model = new TrialTowerModel();
  readonly view = new TrialTowerView();
  override readonly controller = new TrialTowerController();
}
