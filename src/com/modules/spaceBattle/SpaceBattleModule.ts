import { Module } from "@com/base/Module.ts";
import { SpaceBattleView } from "./SpaceBattleView.ts";

/** A board of checkpoints. It has no server side, so its popups decide nothing and the player never moves on. */
export class SpaceBattleModule extends Module {
  readonly model = null;
  readonly view = new SpaceBattleView();
  override readonly opens = { as: "popup" } as const;
}
