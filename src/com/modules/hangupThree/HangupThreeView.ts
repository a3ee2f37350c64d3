import { HangupThreeModuleUI } from "@generated/ui/hangupThree/HangupThreeModuleUI.ts";
import { GameConfig } from "../../data/GameConfig.ts";
import type { HangupThreeModel } from "./HangupThreeModel.ts";

/** The screen on which the player spends most of the game. */
export class HangupThreeView extends HangupThreeModuleUI {
  declare readonly model: HangupThreeModel;

  constructor() {
    super();
    this.size(GameConfig.gameWidth, GameConfig.gameHeight);
  }
}
