import { Module } from "@com/base/Module.ts";
import { ArenaController } from "./ArenaController.ts";
import { ArenaModel } from "./ArenaModel.ts";
import { ArenaView } from "./ArenaView.ts";

/** The ladder on which the player challenges the stored lineups of others. */
export class ArenaModule extends Module {
  readonly model = new ArenaModel();
  readonly view = new ArenaView();
  override readonly controller = new ArenaController();
  override readonly hub = ["Battlefield", 3] as const;
}
