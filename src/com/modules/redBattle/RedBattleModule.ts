import { Module } from "@com/base/Module.ts";
import { RedBattleView } from "./RedBattleView.ts";

/** All known objects of the world map, by kind. Their state is the global model's. */
export class RedBattleModule extends Module {
  readonly model = null;
  readonly view = new RedBattleView();
}
