import { Module } from "@com/base/Module.ts";
import { BattleController } from "./BattleController.ts";
import { BattleModel } from "./BattleModel.ts";
import { BattleView } from "./BattleView.ts";

/** Plays every fight that the server sends. It is created at start and opens by itself when a battle arrives. */
export class BattleModule extends Module {
  readonly model = new BattleModel();
  readonly view = new BattleView();
  override readonly controller = new BattleController();
}
