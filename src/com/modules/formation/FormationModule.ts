import { Module } from "@com/base/Module.ts";
import { FormationController } from "./FormationController.ts";
import { FormationModel } from "./FormationModel.ts";
import { FormationView } from "./FormationView.ts";

/** The lineup, and everything that makes a hero stronger. */
export class FormationModule extends Module {
  readonly model = new FormationModel();
  readonly view = new FormationView();
  override readonly controller = new FormationController();
}
