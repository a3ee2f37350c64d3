import { Module } from "@com/base/Module.ts";
import { ChampionGameController } from "./ChampionGameController.ts";
import { ChampionGameModel } from "./ChampionGameModel.ts";
import { ChampionGameView } from "./ChampionGameView.ts";

/** The tournament that the server plays in seasons. The player follows it, and bets on its matches. */
export class ChampionGameModule extends Module {
  readonly model = new ChampionGameModel();
  readonly view = new ChampionGameView();
  override readonly controller = new ChampionGameController();
}
