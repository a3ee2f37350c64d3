/*
 * Joins the model, which keeps the board and sends requests, with the view that draws it and the
 * controller that announces answers.
 */
import { Module } from "@com/base/Module.ts";
import { ExpeditionController } from "./ExpeditionController.ts";
import { ExpeditionModel } from "./ExpeditionModel.ts";
import { ExpeditionView } from "./ExpeditionView.ts";

/** Timed tasks on which the player sends heroes. */
export class ExpeditionModule extends Module {
  readonly model = new ExpeditionModel();
  readonly view = new ExpeditionView();
  override readonly controller = new ExpeditionController();
}
