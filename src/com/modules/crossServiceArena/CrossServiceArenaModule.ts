/*
 * Joins the arena's model, which holds the server's last answers, to its screen and to the
 * controller that picks the opening tab and pops up rewards.
 */
import { Module } from "@com/base/Module.ts";
import { CrossServiceArenaController } from "./CrossServiceArenaController.ts";
import { CrossServiceArenaModel } from "./CrossServiceArenaModel.ts";
import { CrossServiceArenaView } from "./CrossServiceArenaView.ts";

/** A season's ladder against the players of other servers. */
export class CrossServiceArenaModule extends Module {
  readonly model = new CrossServiceArenaModel();
  readonly view = new CrossServiceArenaView();
  override readonly controller = new CrossServiceArenaController();
}
