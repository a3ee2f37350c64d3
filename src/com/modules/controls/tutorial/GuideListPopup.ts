import { text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { Row } from "@com/data/stores/tables.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { GuideListPopupUI } from "@generated/ui/controls/tutorial/GuideListPopupUI.ts";
import { GuideListRander, guideState } from "./GuideListRander.ts";
import { startTutorial } from "./tutorialHook.ts";

/** All guides with the player's progress: a row starts its guide, or claims its reward. */
export class GuideListPopup extends popup("GuideListPopup", GuideListPopupUI, { layer: "top", effect: false }) {
  readonly #guides = this.GuiList.of(GuideListRander, {
    setUp: (cell) => {
      this.onTap([cell.Guidelines, cell.BtnGui], () => this.#start(cell.Data));
      this.onTap(cell.Receive, () => GlobalModel.instance.doGuideReward(cell.Data.id));
    },
  });

  constructor() {
    super();
    this.watch(
      GlobalModel.instance,
      ["GetGuideRewardSuccess", "GetGuideInfoSuccess", "GetGuideInfoTuisong", "playerLevelUp"],
      this.#refresh,
    );
  }

  /** Rewards first, then what is to do, and last what is over, there the latest first. */
  #refresh(): void {
    const rows = DataManager.getRows("JsonGuideNews")
      .filter((it) => it.plot !== 1 && it.isShow === 1)
      .sort((a, b) => a.oepn_level - b.oepn_level || a.id - b.id);
    const inState = (state: number) => rows.filter((it) => guideState(it.id) === state);
    const { Ready, NotYet, Claimed } = ClaimState;
    this.#guides.array = [...inState(Ready), ...inState(NotYet), ...inState(Claimed).reverse()];
  }

  #start({ id, oepn_level }: Row<"JsonGuideNews">): void {
    if (DataManager.userValue.level < oepn_level) {
      LabelAlert.Show(text("guides_djbz", oepn_level));
      return;
    }
    this.close();
    void startTutorial(id);
  }
}
