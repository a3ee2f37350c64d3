import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { HeroTeamSelectData } from "@com/data/stores/heroes.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { FormationTeamPopupUI } from "@generated/ui/formation/FormationTeamPopupUI.ts";
import { FormationSelectItemRender } from "../cells/FormationSelectItemRender.ts";

/** The player's teams: a tap makes one the current team, and the last entry unlocks another. */
export class FormationTeamPopup extends popup("FormationTeamPopup", FormationTeamPopupUI, {
  module: "Formation",
}) {
  readonly #teams = this.TeamList.of(FormationSelectItemRender, {
    setUp: (cell) => this.onTap(cell.BtnUnlock, () => this.#unlock(cell.Data)),
    tap: (team) => this.#choose(team),
  });

  onShow(): void {
    this.watch(GlobalModel.instance, ["getTeamInfoSuccess", "HeroTeamGloSuccess"], this.commitData);
    this.listen(this.model, "heroTeamChangeSuccessEvent", this.close);
    // Training changes the teams' power without telling it.
    GlobalModel.instance.doGetTeam();
  }

  override commitData(): void {
    this.#teams.array = DataManager.HeroTeams;
  }

  #choose({ teamInfo, selected }: HeroTeamSelectData): void {
    if (selected) LabelAlert.Show(text("formation_curupsametipslabel"));
    else if (teamInfo.pid > 0) this.model.doHeroTeamChange(teamInfo.team);
  }

  #unlock({ teamInfo }: HeroTeamSelectData): void {
    this.model.doHeroTeamUnlock(teamInfo.team);
    advanceTutorialAt(TutorialStep.TeamSlotUnlock);
  }
}
