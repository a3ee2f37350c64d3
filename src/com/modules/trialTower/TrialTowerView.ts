import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isTutorialAt, isTutorialPending, TutorialStep } from "@com/data/tutorial.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { refuse } from "@com/modules/controls/alerts/refuse.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import type { TowerInfoResponse } from "@generated/proto/com/modules/trialTower/data/vo.ts";
import { TrialTowerModuleUI } from "@generated/ui/trialTower/TrialTowerModuleUI.ts";
import { challengeFloor, TrialTowerChallengePopup } from "./TrialTowerChallengePopup.ts";
import type { TrialTowerModel } from "./TrialTowerModel.ts";
import { TrialTowerPopup } from "./TrialTowerPopup.ts";
import { TrialTowerRender } from "./TrialTowerRender.ts";

const resetGlow = ["AnimButton", "AminImg"];

/** Names the next VIP level that may buy more resets than the first one that may buy any. */
function vipHint(): string {
  const rows = DataManager.getRows("JsonVip").filter((it) => it.vip_level >= DataManager.userValue.vip);
  const first = rows.find((it) => it.tower_add > 0) ?? rows.at(-1);
  if (!first) return "";
  const { vip_level, tower_add } = rows.find((it) => it.tower_add > first.tower_add) ?? first;
  return text("\n{0}可购买{1}次", DataManager.getJsonItem("JsonVipLevelup", vip_level)?.display_name ?? "", tower_add);
}

/** The floors from the top down, with the reset and the sweep below them. */
export class TrialTowerView extends TrialTowerModuleUI {
  declare readonly model: TrialTowerModel;
  /** `TrialList` with the type of its cells; the tutorial points at their buttons. */
  readonly floors = this.TrialList.of(TrialTowerRender, {
    setUp: (cell) => {
      cell.onTap(cell.challenge, () => challengeFloor(this.model, cell.Data.floorId));
      cell.onTap(cell.Details, () => TrialTowerChallengePopup.Show(cell.Data.floorId));
    },
  });

  /** The highest floor won when the list was last scrolled to it; -1 before. */
  #shownFloor = -1;

  override initialize(): void {
    this.onTap(this.Reset, this.#reset);
    this.onTap(this.OneKey, this.#sweep);
    this.onTap(this.RewardPreview, () => this.model.TrialTowerArr && TrialTowerPopup.Show());
    this.listen(
      this.model,
      ["trialTowerUpSuccessEvent", "challengeUpSuccessEvent", "resetTowerUpSuccessEvent", "sweepingUpSuccessEvent"],
      this.commitData,
    );
    this.listen(this.model, ["resetUpSuccessEvent", "rewardUpSuccessEvent"], this.#showCounters);
  }

  override commitData(): void {
    const info = this.model.TrialTowerArr;
    if (!info) return;
    this.floors.array = info.towers;
    this.#showCounters();
    if (isTutorialAt(TutorialStep.TowerOpen)) this.after(200, this.#handOverToTutorial);
    if (info.curFloor === this.#shownFloor) return;
    this.#shownFloor = info.curFloor;
    // The open floor stands second.
    const heading = info.towers.findIndex((it) => it.floorId <= info.curFloor + 2);
    this.floors.scrollTo(Math.max(0, heading));
    if (!isTutorialPending()) ControlsHelper.startListAnimation(this.floors, 1);
  }

  clear(): void {
    this.floors.array = [];
    this.#shownFloor = -1;
    TrialTowerPopup.Hide();
    TrialTowerChallengePopup.Hide();
    AnimHelper.planImgAndStopAnim(resetGlow, false, this);
  }

  #showCounters(): void {
    const { TrialTowerArr: info, hasReward } = this.model;
    if (!info) return;
    this.Progress.text = text("trialTower_progress", info.curFloor);
    this.Best.text = text("trialTower_best", info.topFloor);
    this.ResetsLeft.text = text("trialTower_resetsleft", info.resetNum);
    this.RewardRed.visible = hasReward;
    this.OneKey.unlit = !this.model.canSweep;
    // Without a reset it offers one for gold.
    this.Reset.unlit = info.resetNum > 0 && !this.model.canReset;
    this.ResetRed.visible = this.model.canReset;
    AnimHelper.planImgAndStopAnim(resetGlow, this.model.canReset, this);
  }

  #handOverToTutorial(): void {
    if (isTutorialAt(TutorialStep.TowerOpen) && hooks.tutorial.isShown()) hooks.tutorial.advance();
    else hooks.tutorial.hide();
  }

  #reset(): void {
    const info = this.model.TrialTowerArr;
    if (!info) {
      refuse("list_waiting");
      return;
    }
    if (info.resetNum <= 0) {
      this.#offerReset(info);
      return;
    }
    if (!this.model.canReset) {
      LabelAlert.Show(text("12_3_2"));
      return;
    }
    CustomAlert.Show(text("trialTower_sfcz"), {
      title: text("trialTower_cz"),
      ask: true,
      quotes: true,
      yes: text("trialTower_qd"),
      no: text("trialTower_qx"),
      onClose: (yes) => yes && this.model.doResetTower(),
    });
  }

  #offerReset({ buyGold, buyNum }: TowerInfoResponse): void {
    const limit = DataManager.getJsonItem("JsonVip", DataManager.userValue.vip)?.tower_add ?? 0;
    CustomAlert.Show(text("trialTower_purchases", buyGold, buyNum, limit) + vipHint(), {
      title: text("trialTower_resetpurchase"),
      ask: true,
      quotes: true,
      needsPause: true,
      yes: text("trialTower_buy"),
      no: text("trialTower_cancel"),
      onClose: (yes) => {
        if (!yes) return;
        if (buyNum <= 0) LabelAlert.Show(text("trialTower_runoutofpurchasestoday"));
        else if (UseItemAlert.CheckShow(UseItemAlert.GOLD, buyGold)) this.model.doReset(1);
      },
    });
  }

  #sweep(): void {
    const info = this.model.TrialTowerArr;
    if (!info) {
      refuse("list_waiting");
      return;
    }
    if (!this.model.canSweep) {
      LabelAlert.Show(text("trialTower_toplevel"));
      return;
    }
    CustomAlert.Show(text("trialTower_whetherakeysweep", info.topFloor), {
      title: text("trialTower_onesweeping"),
      ask: true,
      quotes: true,
      yes: text("trialTower_sweeping"),
      no: text("trialTower_cancel"),
      onClose: (yes) => yes && this.model.doSweeping(),
    });
  }
}
