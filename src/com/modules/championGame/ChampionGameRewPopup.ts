import { DataManager } from "@com/data/DataManager.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { ChampionGameRewPopupUI } from "@generated/ui/championGame/ChampionGameRewPopupUI.ts";

/** How the player has done in the championship that has just ended. */
export class ChampionGameRewPopup extends popup("ChampionGameRewPopup", ChampionGameRewPopupUI) {
  onShow(rank: number, matches: number, wins: number): void {
    this.PmNum.text = rank;
    this.BsNum.text = matches;
    this.SlNum.text = wins;
    this.Name.text = DataManager.userValue.nickname;
  }
}
