import { Module } from "@com/base/Module.ts";
import { ArenaController } from "./ArenaController.ts";
import { ArenaModel } from "./ArenaModel.ts";
import { ArenaView } from "./ArenaView.ts";

/** A ladder of players, who fight against each other's saved teams. */
export class ArenaModule extends Module {
  readonly model = new ArenaModel();
  readonly view = new ArenaView();
  override readonly controller = new ArenaController();
}
