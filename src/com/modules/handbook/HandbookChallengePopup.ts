import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { HeroFightSelectPopup } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { HandbookChallengePopupUI } from "@generated/ui/handbook/HandbookChallengePopupUI.ts";

/** For debug builds: a fight against any heroes, named by their ids. It makes way for the battle and keeps its text. */
export class HandbookChallengePopup extends popup("HandbookChallengePopup", HandbookChallengePopupUI, {
  module: "Handbook",
  layer: "top",
  keep: true,
}) {
  constructor() {
    super();
    this.onTap(this.Challenge, () =>
      HeroFightSelectPopup.Show((heroes) =>
        this.model.doHandbookChallenge(this.Input.text, BattleHelper.getFightHeroListStr(heroes)),
      ),
    );
  }
}
