import { Controller } from "@com/base/Controller.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { Training } from "@com/global/formation/trainingRules.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { secondsSince } from "@com/utils/time.ts";
import { sound, ticker } from "@engine";
import type { HeroReliveResponse, HeroUpRequest, HeroUpStarResponse } from "@generated/proto/com/data/vo/hero.ts";
import type { FormationModel } from "./FormationModel.ts";
import type { FormationView } from "./FormationView.ts";
import { heroRow } from "./heroLook.ts";
import { NO_TIME_LIMIT } from "./view/OfferButtons.ts";

/** Steps of the tutorial that wait for this screen to open. */
const openingSteps = [
  TutorialStep.LineupOpenFormation,
  TutorialStep.EquipAllOpenFormation,
  TutorialStep.StrengthenOpenFormation,
  TutorialStep.HeroUpgradeOpenFormation,
  TutorialStep.PromotionOpenFormation,
  TutorialStep.SynthesisOpenFormation,
];
const levelUpSteps = [TutorialStep.NewPlayerLevelUpHero, TutorialStep.AdvanceLevelUp, TutorialStep.AdvanceLevelUpFive];

const play = (name: string): void => void sound.play(GameConfig.getSoundPath(name));
const restartIdleBattle = (): void => GlobalModel.instance.isUboThreeView()?.mapView?.heroArr();

/** Prepares the lineup screen when it opens, and follows each change of a hero with sounds, notices and the tutorial. */
export class FormationController extends Controller<FormationView, FormationModel> {
  /** When the server last told how long the limited-time gifts still run. */
  #giftsToldAt = ticker.now;

  override initialize(): void {
    const { view, model } = this;
    const global = GlobalModel.instance;
    this.listen(view, "display", this.onViewStart);
    this.listen(view, "removed", this.onViewRemove);
    // The targets that are held are those of the former rank, or may have been reached meanwhile.
    view.listen(global, ["getUpgradeBuildSuccessEvent", "outdated"], () =>
      global.doGetTarget(DataManager.officerLevel),
    );

    this.listen(model, "heroUpSuccessEvent", this.onHeroUpSuccess);
    this.listen(model, "heroLevelUpSuccessEvent", this.onHeroLevelUpSuccess);
    this.listen(model, "heroLevelUpFailEvent", () => advanceTutorialAt(...levelUpSteps));
    this.listen(model, "heroReliveUpSuccessEvent", this.onHeroReliveUpSuccess);
    this.listen(model, ["heroGrownUpSuccessEvent", "heroIntimacyUpSuccessEvent"], this.onHeroGrownUpSuccess);
    this.listen(model, "heroEvolveSuccessEvent", this.onHeroEvolveSuccess);
    this.listen(model, "heroEquipSuccessEvent", this.onHeroEquipSuccess);
    this.listen(model, "heroEquipOneLevelSuccessEvent", this.onHeroEquipOneLevelSuccess);
    this.listen(model, "heroTeamChangeSuccessEvent", this.onHeroTeamChangeSuccess);
    this.listen(model, "heroTeamPosSuccessEvent", restartIdleBattle);

    this.listen(global, "getAssistTeamSuccess", this.onAssisTeamSuccess);
    this.listen(global, "getAssistUnlockSuccess", () => global.doGetAssistUpdate());
    this.listen(global, "UpgradeGiftSuccessEvent", () => {
      this.#giftsToldAt = ticker.now;
      this.onUpgradeGift();
    });
    this.listen(global, "UpgradeGiftBuySuccessEvent", this.onUpgradeGift);
    // Where the module loads on demand, the times that are held may be old.
    if (global.upgradeGiftInfoResponse?.values.length) global.doGetUpgradeGift();
  }

  // The screen

  onViewStart(): void {
    const { view } = this;
    advanceTutorialAt(...openingSteps);
    view.redrawOnce(() => {
      view.invalidNow();
      this.followJump();
    });
    view.openPopup();
  }

  /** Selects the hero and the tab that a jump has asked for. */
  followJump(): void {
    const { view, model } = this;
    this.#readJump();
    view.closePopup();
    view.onSelectHead(model.heroType);
    // Tab 0 also stands for a jump that names none; the overview shows the equipment too.
    const tab = Object.values(Training).find((it) => it === model.tabType);
    if (tab) view.onSelectTab(tab);
    else view.closeTabView();
    model.tabType = 0;
  }

  onViewRemove(): void {
    if (!GlobalModel.instance.jump.target.name) GlobalModel.instance.modelNameAndIndex("");
    this.model.tabType = this.model.heroType = 0;
    this.view.closePopup();
    this.view.resetView();
  }

  /** Takes the tab and the slot from a jump to this screen, and leaves its way back for the next module. */
  #readJump(): void {
    const { name, tab, subTab } = GlobalModel.instance.jump.target;
    if (name !== "Formation") return;
    this.model.tabType = tab;
    this.model.heroType = subTab;
    GlobalModel.instance.finishJump();
  }

  // Teams

  onHeroUpSuccess({ pos }: HeroUpRequest): void {
    if (this.view.onStage) this.view.onSelectHead(pos - 1);
    restartIdleBattle();
    advanceTutorialAt(TutorialStep.SummonJoinLineup);
  }

  onHeroTeamChangeSuccess(): void {
    this.view.resetView();
    if (this.view.onStage) this.view.invalidNow();
    restartIdleBattle();
  }

  /** The reply doesn't carry the team's new partners. */
  onAssisTeamSuccess(): void {
    GlobalModel.instance.doGetTeam();
    restartIdleBattle();
  }

  // Development

  onHeroLevelUpSuccess(isCheck: boolean): void {
    if (isCheck) return;
    play("levelup");
    advanceTutorialAt(...levelUpSteps);
  }

  onHeroReliveUpSuccess(isCheck: boolean, { pid }: HeroReliveResponse, isUp: boolean): void {
    if (isCheck) return;
    const hero = DataManager.getHeroByPid(pid)?.heroValue;
    const row = hero && heroRow(hero);
    if (!isUp || !row) return;
    play("levelup");
    for (const [level, skillId = 0] of row.awakeskill_id_group.split("|").map(readNumbers)) {
      const talent = level === hero.reliveLevel && DataManager.getJsonItem("JsonSkillAwake", skillId);
      if (!talent) continue;
      LabelAlert.Show(text("formation_advancedto", row.name, level, talent.name));
    }
  }

  onHeroGrownUpSuccess(): void {
    play("levelup");
  }

  onHeroEvolveSuccess(isCheck: boolean, { values }: HeroUpStarResponse): void {
    if (isCheck) return;
    if (values.length > 0) RewardPopup.Show(values, text("formation_sxcg"), text("formation_fhzy"));
    play("evolution");
  }

  onHeroEquipSuccess(): void {
    advanceTutorialAt(TutorialStep.EquipDone);
  }

  onHeroEquipOneLevelSuccess(): void {
    LabelAlert.Show(text("formation_yjqhcg"));
    play("qianghua");
  }

  /** The gift button counts down the gift that ends first. */
  onUpgradeGift(): void {
    const gifts = GlobalModel.instance.upgradeGiftInfoResponse?.values ?? [];
    gifts.sort((a, b) => Number(a.actTime) - Number(b.actTime));
    const passed = secondsSince(this.#giftsToldAt);
    const left = gifts.map((it) => Number(it.actTime) - passed).find((it) => it > 0);
    const isEndless = gifts.some((it) => Number(it.actTime) === NO_TIME_LIMIT);
    this.view.offers.UpgradeGiftTimeLimit(isEndless ? NO_TIME_LIMIT : (left ?? 0));
  }
}
