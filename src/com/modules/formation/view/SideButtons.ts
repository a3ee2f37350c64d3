import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isOpened, openingLevel } from "@com/data/openings.ts";
import { leaderboardSlots, RedSlot } from "@com/data/RedSlot.ts";
import { showsDot } from "@com/data/redDots.ts";
import { FormationRedAlert } from "@com/global/FormationRedAlert.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { canAddPartner } from "@com/modules/controls/pickers/heroFilters.ts";
import { rankOf } from "@com/modules/controls/progress/ranks.ts";
import { canMergeAny } from "@com/modules/controls/synthesis/synthesisKinds.ts";
import { ViewPart } from "@engine";
import type { FormationModuleUI } from "@generated/ui/formation/FormationModuleUI.ts";
import { Opening } from "../openings.ts";
import { teamName, unlockPrice } from "../teams.ts";
import { leadByOne } from "./dots.ts";

const FIRST_X = 6;
const STEP = 70;

/** The places and red dots of the buttons that lead away from the lineup screen. */
export class SideButtons extends ViewPart<FormationModuleUI> {
  constructor(view: FormationModuleUI) {
    super(view);
    this.watch(GlobalModel.instance, "TypeRedDisplay", this.showSlots);
    this.listen(GlobalModel.instance, ["TownTaskSuccessEvent", "TownTaskRewardSuccessEvent"], this.onTarget);
    this.watch(
      GlobalModel.instance,
      ["getTeamInfoSuccess", "HeroTeamGloSuccess", "getAssistUpdateSuccess"],
      this.#showTeam,
    );
  }

  show(heroPid: number): void {
    this.view.AnimLevel.visible = FormationRedAlert.instance.isDevelopRed(heroPid);
    this.view.SynthesisAnim.visible = canMergeAny();
    this.openBtnLevel();
    this.showSlots();
    this.#showTeam();
  }

  /** Packs the buttons of the open features from the left, in the order in which they open. */
  openBtnLevel(): void {
    const { view } = this;
    const buttons = [
      [view.BtnLevel, Opening.Develop],
      [view.BtnGashapon, Opening.Summon],
      [view.BtnSynthesis, Opening.Synthesis],
      [view.BtnFitness, Opening.Fitness],
      [view.BtnTemperament, Opening.Tactics],
      [view.BtnHalo, Opening.HaloDraw],
    ] as const;
    for (const [i, [button, condition]] of buttons
      .toSorted((a, b) => openingLevel(a[1]) - openingLevel(b[1]))
      .entries()) {
      button.visible = isOpened(condition);
      button.left = FIRST_X + i * STEP;
    }
  }

  /** The dots that follow the player's red-dot slots. */
  showSlots(): void {
    const { view } = this;
    view.AnimGashapon.visible = showsDot(RedSlot.Summon);
    view.AnimFitness.visible = showsDot(RedSlot.Fitness);
    view.AnimTemperament.visible = showsDot(RedSlot.Tactics);
    view.LeaderboardAmin.visible = leaderboardSlots.some(showsDot);
    view.AnimHandbook.visible = isOpened(Opening.Handbook) && showsDot(RedSlot.Handbook);
    this.#leadByOne();
  }

  /** Each target has a reward, and the player can be promoted once none is open, unless there is no higher rank. */
  onTarget(): void {
    const states = GlobalModel.instance.targetArr.map((it) => it.state);
    const isLit = states.includes(ClaimState.Ready) || !states.includes(ClaimState.NotYet);
    this.view.AnimTarget.visible = isLit && rankOf(DataManager.officerLevel + 1) !== null;
    this.#leadByOne();
  }

  #leadByOne(): void {
    const { view } = this;
    const opened = [
      view.AnimLevel,
      view.AnimGashapon,
      view.SynthesisAnim,
      view.AnimFitness,
      view.AnimTemperament,
    ].toSorted((a, b) => a.parent!.x - b.parent!.x);
    leadByOne([...opened, view.LeaderboardAmin, view.AnimHandbook, view.AnimTarget]);
  }

  #showTeam(): void {
    const { view } = this;
    const current = DataManager.getCurHeroTeam()?.teamInfo;
    if (current) view.TeamName.text = teamName(current);
    view.TeamRed.visible = DataManager.HeroTeams.some(
      ({ teamInfo }) => teamInfo.pid === 0 && !unlockPrice(teamInfo.team),
    );
    view.PartnerRed.visible = canAddPartner();
  }
}
