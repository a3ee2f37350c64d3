import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { UICustomEffect } from "@com/component/ui/UICustomEffect.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { GoodsItemRender4 } from "@com/modules/controls/items/GoodsItemRender4.ts";
import { fitGrid, gridHeight } from "@com/modules/controls/items/rewardGrid.ts";
import { endOfBattle, openPopup } from "@com/modules/controls/popups.ts";
import { Owner, sound, stir } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { RewardPopupUI } from "@generated/ui/controls/rewards/RewardPopupUI.ts";

export interface RewardOptions {
  /** Called once, when the player closes the popup. */
  onClose?: () => void;
  /** The story of the officer rank follows. */
  isTarget?: boolean;
}

interface Reward extends RewardOptions {
  list: readonly ResourceValue[];
  title: string;
  text: string;
}

/** Tutorial steps that wait until rewards are shown, and until the player has closed them. */
const stepsToShow = [TutorialStep.NewPlayerShowGift, TutorialStep.CheckInClaim, TutorialStep.PassRewardClaim];
const stepsToClose = [
  TutorialStep.NewPlayerCloseGift,
  TutorialStep.CheckInCloseReward,
  TutorialStep.PassRewardCloseReward,
];

const LINE_HEIGHT = 27;

/** Shows what the player has just received. Rewards that arrive meanwhile are queued until it is closed. */
export class RewardPopup extends RewardPopupUI {
  static #shown: RewardPopup | null = null;
  static #waiting: Reward[] = [];
  /** Rewards that `Hide` has put off. */
  static readonly #postponed: Reward[] = [];
  static readonly #timers = new Owner();
  /** The level before a level-up, whose screen follows the last reward. */
  static #oldLevel: number | null = null;

  /** Does nothing for an empty list. */
  static Show(list: readonly ResourceValue[] | null, title = "", text = "", options: RewardOptions = {}): void {
    if (!list?.length) return;
    RewardPopup.#waiting.push({ ...options, list: ResourceHelper.rewardOverlay(list), title, text });
    const shown = RewardPopup.#shown;
    if (!shown) RewardPopup.#showNext();
    // What was still loading may have opened over it, and the player would see none of his rewards.
    else if (CustomPopUpManager.covers(shown)) CustomPopUpManager.addDialog(shown, LayerManager.modal);
  }

  /** Closes the popup to make room for a guide. Queued rewards are shown once the guide is over. */
  static Hide(): void {
    RewardPopup.#postponed.push(...RewardPopup.#waiting);
    if (RewardPopup.#postponed.length > 0) RewardPopup.#resumeWhenFree();
    RewardPopup.#forget();
    const shown = RewardPopup.#shown;
    if (shown) shown.#leave();
  }

  /** The open popup. With `open` it brings up the level-up screen when the player is done with the rewards. */
  static instance(oldLevel = 0, open = false): RewardPopup | null {
    if (open && RewardPopup.#shown) RewardPopup.#oldLevel ??= oldLevel;
    return RewardPopup.#shown;
  }

  /** A guide takes a moment to appear, also between its steps: the screen must stay free for a while. */
  static #resumeWhenFree(): void {
    let freeSeconds = 0;
    RewardPopup.#timers.stopTimers();
    RewardPopup.#timers.every(1000, () => {
      freeSeconds = hooks.tutorial.isShown() || GlobalModel.instance.isBattle ? 0 : freeSeconds + 1;
      if (freeSeconds < 3) return;
      RewardPopup.#timers.stopTimers();
      RewardPopup.#waiting.push(...RewardPopup.#postponed.splice(0));
      if (!RewardPopup.#shown) RewardPopup.#showNext();
    });
  }

  static #showNext(): void {
    if (GlobalModel.instance.isBattle) {
      // A late answer must not cover the fight that has begun meanwhile.
      void endOfBattle().then(() => RewardPopup.#shown || RewardPopup.#showNext());
      return;
    }
    const reward = RewardPopup.#waiting.shift();
    if (!reward) return;
    const popup = new RewardPopup(reward);
    RewardPopup.#shown = popup;
    CustomPopUpManager.addDialog(popup, LayerManager.modal);
    advanceTutorialAt(...stepsToShow);
  }

  readonly #reward: Reward;
  /** A jump closes it, too. */
  readonly stays = false;

  private constructor(reward: Reward) {
    super();
    this.#reward = reward;
    this.popupEffect = UICustomEffect.scalePopupEffect;
    GlobalModel.instance.isTarget = reward.isTarget === true;
    this.RewardTitle.text = reward.title;
    this.RewardText.text = reward.text;
    // The list follows the text, which may have several lines or none.
    const more = this.RewardText.height - LINE_HEIGHT;
    this.ImgList.top = this.ImgList.top! + more;
    this.BoxImg.height = this.ImgList.top + this.ImgList.bottom! + gridHeight(reward.list.length) + 20;
    this.BoxImg.centerY = hooks.worldMap.isShown() ? Math.max(-375, (this.BoxImg.height - this.height) / 2 + 50) : 0;
    fitGrid(this.RewardList, reward.list.length);
    this.RewardList.of(GoodsItemRender4).array = reward.list;
    // Whoever claims one thing after the other has his finger on the panel.
    this.onTap(this.BoxImg, () => stir(this.CloseLabel));
    this.listenOnce(this, "removed", this.#removed);
    sound.play(GameConfig.getSoundPath("levelup"));
  }

  /** The player is done with these rewards; the next ones follow. */
  override close(): void {
    const { onClose } = this.#reward;
    if (RewardPopup.#shown !== this) return;
    advanceTutorialAt(...stepsToClose);
    onClose?.();
    if (RewardPopup.#shown === this) this.#leave();
    if (RewardPopup.#waiting.length > 0) RewardPopup.#showNext();
    else RewardPopup.#celebrate();
  }

  /** Closes, and tells the story that was waiting. */
  #leave(): void {
    const global = GlobalModel.instance;
    if (global.isTarget) {
      global.isTarget = false;
      void openPopup("PlotPopup", [2, DataManager.officerLevel]);
    }
    RewardPopup.#shown = null;
    CustomPopUpManager.removeDialog(this, true);
  }

  /** Other code has removed the popup. */
  #removed(): void {
    if (RewardPopup.#shown !== this) return;
    RewardPopup.#shown = null;
    RewardPopup.#forget();
    this.destroyLater();
  }

  /** Drops what was to follow the open popup. */
  static #forget(): void {
    RewardPopup.#waiting = [];
    RewardPopup.#oldLevel = null;
  }

  static #celebrate(): void {
    const oldLevel = RewardPopup.#oldLevel;
    if (oldLevel === null) return;
    RewardPopup.#oldLevel = null;
    if (hooks.worldMap.isShown()) hooks.worldMap.hide();
    void openPopup("UpgradeMainPopup", oldLevel);
  }
}
