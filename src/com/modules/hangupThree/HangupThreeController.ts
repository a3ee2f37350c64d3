import { Controller } from "@com/base/Controller.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isTutorialPending } from "@com/data/tutorial.ts";
import { FormationRedAlert } from "@com/global/FormationRedAlert.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { UpdateManager } from "@com/manager/UpdateManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { hasPopup, openPopup } from "@com/modules/controls/popups.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { PlatformManager } from "@com/platform/PlatformManager.ts";
import { storeReport } from "@com/platform/storeChannels.ts";
import type { FriendApplyResponse, PushFriendOnline } from "@generated/proto/com/data/vo/friend.ts";
import type { PushDropRedInfo } from "@generated/proto/com/data/vo/red.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { HangupThreeModel } from "./HangupThreeModel.ts";
import type { HangupThreeView } from "./HangupThreeView.ts";

/** Brings what the server and other screens tell to the home screen, its bar and its cards. */
export class HangupThreeController extends Controller<HangupThreeView, HangupThreeModel> {
  override initialize(): void {
    const { view, model } = this;
    view.addEventListener("added", this, this.onViewStart);
    view.addEventListener("removed", view, view.rest);

    model.addEventListener("getHangupInfoEvent", view, view.invalidNow);
    model.addEventListener("getHangupFloorInfoEvent", this, this.onGetHangupFloorInfo);
    model.addEventListener("getHangupFloorInfoFailEvent", view, view.floorArrived, [false]);
    model.addEventListener("getHangupFloorMopupEvent", this, this.#showFloorOnCards);
    model.addEventListener("getHangupFloorGiftEvent", this, this.onGetHangupFloorGift);
    model.addEventListener("getHangupFloorGiftFailEvent", this, this.#allowNextFloor);
    model.addEventListener("hangupFloorFightFailEvent", view, view.fightRefused);
    model.addEventListener("getHangupFloorStarEvent", this, this.#showStars);
    model.addEventListener("getHangupClearEvent", this, () => view.clearRewPopup?.initData());
    model.addEventListener("extIconAccEvent", view, view.clearActivity);
    model.addEventListener("leaveBattleEvent", view, view.isShowyHangupBattle, [true]);

    const global = GlobalModel.instance;
    global.addEventListener("TypeRedDisplay", view, view.clearActivity);
    for (const event of ["TypeRedDisplay", "ForMationEvent", "GetMailPushSuccessEvent"] as const) {
      global.addEventListener(event, this, this.onCityListRad);
    }
    for (const event of ["GetGuideRewardSuccess", "GetGuideInfoSuccess", "GetGuideInfoTuisong"] as const) {
      global.addEventListener(event, view, view.onOpenGui);
    }
    global.addEventListener("GachievementGetUpSuccessEvent", view, view.onOpenGui);
    global.addEventListener("GmissionUpSuccessEvent", view, view.onOpenGui);
    global.addEventListener("playerLevelUp", this, this.onPlayerLevelUp);
    global.addEventListener("battleFinish", view, view.fightEnded);
    for (const event of ["UpdatePushResources", "HeadIconRecha", "PersonalPlayerEvent"] as const) {
      global.addEventListener(event, this, () => view.userInfoView?.invalidNow());
    }
    global.addEventListener("playerSilver", this, (old: number) => view.userInfoView?.playSilverAnim(old));
    global.addEventListener("playerGold", this, (old: number) => view.userInfoView?.playGoldAnim(old));
    global.addEventListener("pushBoardRess", this, (says: string) => view.userInfoView?.textBordc(says));
    global.addEventListener("pushRedEvent", this, (push: PushDropRedInfo) => view.userInfoView?.pushRedEnvelope(push));
    global.addEventListener("monthlyBuyCard", this, this.onChargeSuccess);
    global.addEventListener("GetChatSuccessEvent", view, view.onChatMessage);
    global.addEventListener("getFriendApplyUpSuccessEvent", this, this.onUpdataFriendApplyPush);
    global.addEventListener("getFriendOnlineUpSuccessEvent", this, this.onUpdataFriendOnlinePush);
    global.addEventListener("GotoUnion", this, this.isOpenUnionPa);
    global.addEventListener("TownTaskRewardSuccessEvent", this, (rewards: readonly ResourceValue[]) =>
      RewardPopup.Show(rewards, text("guide_rewardtitlelabel"), text("guide_getrewardlabel")),
    );
  }

  /** Each time that the player comes to the home screen. */
  onViewStart(): void {
    this.view.init();
    this.view.userInfoView?.invalidNow();
    GlobalModel.instance.DoInitializeAfterData();
    this.model.doGetHangupInfo();
    UpdateManager.instance.delayCall(this.view, this.view.unfoldForRedDots, 300);
    const { gj } = DataManager.userValue;
    if (gj && gj.mtime > 0 && !isTutorialPending() && hasPopup("HangupThreeOfflinePopup")) {
      void openPopup("HangupThreeOfflinePopup");
    }
    // The store then delivers what was paid for and never arrived.
    if (GameConfig.LOGIN_PLATFORM === "corvane_android") PlatformManager.instance.Info("1");
  }

  onGetHangupFloorInfo(): void {
    this.#showFloorOnCards();
    this.view.invalidNow();
    this.view.floorArrived(true);
  }

  onGetHangupFloorGift(rewards: readonly ResourceValue[]): void {
    this.view.gleam("Yellow");
    RewardPopup.Show(rewards, text("hangup_enternextfloorlabel"), text("hangup_enternextfloorrewardlabel"));
    this.#allowNextFloor();
    // The row that was just claimed must not offer itself again.
    this.view.clearRewPopup?.initData();
  }

  onPlayerLevelUp(oldLevel: number): void {
    FormationRedAlert.instance.upHeroList();
    // After a battle its result screen celebrates.
    if (!GlobalModel.instance.isBattle) this.view.playLevelUpAnim(oldLevel);
    this.view.limitImg();
    this.view.onOpenGui();
    this.view.userInfoView?.invalidNow();
    this.view.userInfoView?.limitImg();
    const report = storeReport("level");
    if (report) PlatformManager.instance.ExtraFunction(report);
  }

  /** Something has news, or has none any more. */
  onCityListRad(): void {
    this.view.unfoldForRedDots();
    this.view.showAttention();
    this.view.userInfoView?.missRed();
    this.view.onOpenGui();
  }

  /** Cards raise the yields, and the floor's record tells of more mop-ups. */
  onChargeSuccess(): void {
    const { floor } = this.model;
    if (floor !== null) UpdateManager.instance.delayCall(this.model, this.model.doGetHangupFloorInfo, 200, floor);
    this.view.invalidNow();
  }

  onUpdataFriendApplyPush({ type, name }: FriendApplyResponse): void {
    LabelAlert.Show(text(type === 0 ? "friend_refuseapply" : "friend_agreeapply", name));
  }

  onUpdataFriendOnlinePush({ type, characterName }: PushFriendOnline): void {
    LabelAlert.Show(text(type === 0 ? "friend_offlinetips" : "friend_onlinetips", characterName));
  }

  isOpenUnionPa(): void {
    void ModuleManager.openByClass(DataManager.userValue.family_id > 0 ? "UnionJoin" : "Union", { toggle: false });
  }

  /** Fills the cards that stand open with the floor as it is now. */
  #showFloorOnCards(): void {
    const { floorBoxView, fastView } = this.view;
    for (const card of [floorBoxView, fastView]) if (card?.onStage) card.Data = this.model.curFloorValue;
    this.#showStars();
  }

  #showStars(): void {
    const card = this.view.collectStarView;
    if (card?.onStage) card.Data = this.model.curFloorValue;
    this.view.starReward();
  }

  #allowNextFloor(): void {
    this.view.floorBoxView?.resetBtnNextFloor();
  }
}
