import { popup } from "@com/modules/controls/popup.ts";
import { CheckBattleViewUI } from "@generated/ui/controls/ranks/CheckBattleViewUI.ts";
import { replayBattle } from "./replayBattle.ts";

/** Replays a battle by a key that the player types. Only the server can tell whether there is such a battle. */
export class CheckBattleView extends popup("CheckBattleView", CheckBattleViewUI, { layer: "top", effect: false }) {
  constructor() {
    super();
    this.onTap(this.BtnCheck, () => {
      const key = this.Record.text;
      this.close();
      replayBattle(key);
    });
  }
}
