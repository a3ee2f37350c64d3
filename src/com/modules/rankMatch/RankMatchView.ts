import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import type { HeroSelectData } from "@com/component/helper/HeroHelper.ts";
import { StringHelper, type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { refuse } from "@com/modules/controls/alerts/refuse.ts";
import { HeroFightSelectPopup } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { MINUTE_MS } from "@com/utils/durations.ts";
import { RankMatchModuleUI } from "@generated/ui/rankMatch/RankMatchModuleUI.ts";
import { levelRow, showLevel, TOP_LEVEL } from "./levels.ts";
import { MOST_ATTEMPTS, type QueueState, type RankMatchModel } from "./RankMatchModel.ts";
import { RankMatchRecordPopup } from "./RankMatchRecordPopup.ts";
import { RankMatchRewardPopup } from "./RankMatchRewardPopup.ts";

/** The mode's leaderboard, and its tab of the shop. */
const BOARD = 6;
const SHOP_TAB = 4;

const fightLabels: Record<QueueState, TextKey> = {
  idle: "rankmatch_startmatchlabel",
  queued: "rankmatch_cancelmatchlabel",
  fighting: "rankmatch_inbattle",
};

/** The player's level and attempts, and the button that joins and leaves the queue. */
export class RankMatchView extends RankMatchModuleUI {
  declare readonly model: RankMatchModel;
  #queuedSeconds = 0;
  readonly #season = new Countdown(
    this,
    (seconds) => {
      const time = StringHelper.formatTime2(seconds);
      this.RankTime.text = seconds > 0 ? text("rankmatch_endtimelabel", time) : text("rankmatch_currankendlabel");
    },
    // Nothing tells when the next one begins.
    () => this.after(MINUTE_MS, this.#ask),
  );
  readonly #recovery = new Countdown(this, (seconds) => {
    this.RankRTime.text = seconds > 0 ? `  ${text("rankmatch_nexttimelabel")}${StringHelper.formatTime4(seconds)}` : "";
  });

  override initialize(): void {
    this.onTap(this.BtnRankFight, this.#fight);
    this.onTap(this.Rank, () => this.#mayLeave() && this.#openLeaderboard());
    this.onTap(this.Reward, () => RankMatchRewardPopup.Show());
    this.onTap(this.Shop, () => this.#mayLeave() && this.#openShop());
    this.onTap(this.Record, () => this.#mayLeave() && RankMatchRecordPopup.Show());
    this.listen(this.model, "RankMatchInfoSuccessEvent", this.commitData);
    this.watch(this.model, "attemptRestored", this.#showAttempts);
    this.watch(this.model, "stateChanged", this.#showState);
  }

  override commitData(): void {
    const info = this.model.rankInfo;
    if (!info) return;
    this.#season.start(info.rankEndTime);
    this.#recovery.start(info.rankTime);
    this.#showAttempts();
    this.#showLevel(info.rankLevel);
  }

  #ask(): void {
    this.model.doRankMatchInfo();
  }

  #showAttempts(): void {
    const left = this.model.rankInfo?.rankNum;
    this.RankCTimeNum.text = left === undefined ? "" : `${left}/${MOST_ATTEMPTS}`;
    this.RankCTimeNum.color = left ? ColorHelper.GreenString : ColorHelper.RedString;
  }

  #showLevel(level: number): void {
    const row = levelRow(level);
    if (!row) return;
    const isTop = level >= TOP_LEVEL;
    showLevel(row, this.RankName, this.Emblem);
    this.Standing.visible = true;
    this.BoxStar.visible = !isTop;
    this.MaxStar.visible = isTop;
    this.StarNum.text = `×${level - TOP_LEVEL}`;
    for (const [i, star] of [this.star1, this.star2, this.star3, this.star4, this.star5].entries()) {
      star.visible = i < row.star_max;
      star.skin = GameConfig.getImagePath("Common", i < row.star ? "star" : "star_null");
    }
  }

  #showState(): void {
    this.BtnRankFight.label = text(fightLabels[this.model.state]);
    this.BtnRankFightLabel.text = "";
    this.#queuedSeconds = 0;
    this.off(this.#countQueued);
    if (!this.model.isQueued) return;
    this.#countQueued();
    this.every(1000, this.#countQueued);
  }

  #countQueued(): void {
    this.BtnRankFightLabel.text = text("rankmatch_matching") + this.#queuedSeconds++;
  }

  #fight(): void {
    const { rankInfo, isQueued } = this.model;
    if (!rankInfo) {
      refuse("list_waiting");
    } else if (isQueued) {
      this.model.doCancelRankMatch();
    } else if (rankInfo.rankEndTime <= 0) {
      hooks.tutorial.hide();
      LabelAlert.Show(text("rankmatch_end"));
    } else if (rankInfo.rankNum <= 0) {
      LabelAlert.Show(text("rankmatch_notimes"));
    } else {
      HeroFightSelectPopup.Show((heroes) => this.#join(heroes));
    }
  }

  #join(heroes: HeroSelectData[]): void {
    if (DataManager.isTeamFull()) this.model.doRankMatch(BattleHelper.getFightHeroListStr(heroes));
    else LabelAlert.Show(text("rankmatch_must"));
  }

  /** Tells a queued player to cancel first. */
  #mayLeave(): boolean {
    if (this.model.isQueued) LabelAlert.Show(text("rankmatch_nomatchingbacklabel"));
    return !this.model.isQueued;
  }

  #openLeaderboard(): void {
    GlobalModel.instance.isModelType = BOARD;
    void ModuleManager.openByClass("Leaderboard");
  }

  #openShop(): void {
    GlobalModel.instance.isUboThreeView()?.navigation.ordinaryGotoModel("Shop", SHOP_TAB);
  }
}
