import { Controller } from "@com/base/Controller.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { PlatformManager } from "@com/platform/PlatformManager.ts";
import { storeReport } from "@com/platform/storeChannels.ts";
import { MINUTE_SECONDS } from "@com/utils/durations.ts";
import type { FriendApplyResponse, PushFriendOnline } from "@generated/proto/com/data/vo/friend.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { FloorGoal, GoalCard } from "./FloorGoal.ts";
import { HangupThreeFastView } from "./HangupThreeFastView.ts";
import { HangupThreeStarRewardView } from "./HangupThreeStarRewardView.ts";
import type { HomeModel } from "./HomeModel.ts";
import type { HomeScreen } from "./HomeScreen.ts";

/** Passes events from the server and from other screens to the home screen, its bar and its cards. */
export abstract class HomeController<V extends HomeScreen, M extends HomeModel> extends Controller<V, M> {
  /** Milliseconds from the screen's start until the features fold or unfold for their red dots. */
  protected abstract readonly foldDelay: number;
  /** The card of the floor's goal while it is open. */
  protected abstract get floorBoxView(): (GoalCard & { readonly goal: FloorGoal }) | null;

  override initialize(): void {
    const view: HomeScreen = this.view;
    const model: HomeModel = this.model;
    this.listen(view, "added", this.onViewStart);
    this.listen(view, "removed", () => view.rest());

    this.listen(model, "getHangupInfoEvent", () => view.invalidNow());
    this.listen(model, "getHangupFloorInfoEvent", this.onGetHangupFloorInfo);
    this.listen(model, "getHangupFloorMopupEvent", this.#showFloorOnCards);
    this.listen(model, "getHangupFloorGiftEvent", this.onGetHangupFloorGift);
    this.listen(model, "getHangupFloorGiftFailEvent", this.#allowNextFloor);
    this.listen(model, "getHangupFloorStarEvent", this.showStars);
    this.listen(model, "extIconAccEvent", () => view.navigation.clearActivity());

    const global = GlobalModel.instance;
    this.listen(global, ["TypeRedDisplay", "GetMailPushSuccessEvent"], this.onCityListRad);
    // What lies behind the screens doesn't follow each refusal.
    view.watch(global, ["pricesOutdated", "monthlyBuyCard"], () => {
      global.DoInitializeAfterData();
      model.doGetHangupInfo();
    });
    this.listen(global, "pricesOutdated", () => model.askForFloor());
    // Home is never opened anew, so whoever comes back from a screen has it ask for what it lacks.
    this.listen(ModuleManager.windows, "changed", () => {
      if (global.isLogin && !model.curFloorValue && !ModuleManager.showingWindow) model.askForFloor();
    });
    this.listen(global, "playerLevelUp", this.onPlayerLevelUp);
    // A guide comes first, and closes what it finds.
    view.listen(global, ["reconnected", "tutorialEnded", "battleFinish"], () => this.#offerOfflineReward());
    view.listen(ModuleManager.windows, "changed", () => this.#offerOfflineReward());
    this.listen(global, ["UpdatePushResources", "HeadIconRecha", "PersonalPlayerEvent"], () =>
      view.userInfoView?.invalidNow(),
    );
    this.listen(global, "playerSilver", (old) => view.userInfoView?.playSilverAnim(old));
    this.listen(global, "playerGold", (old) => view.userInfoView?.playGoldAnim(old));
    this.listen(global, "pushBoardRess", (says) => view.userInfoView?.textBordc(says));
    this.listen(global, "pushRedEvent", (push) => view.userInfoView?.pushRedEnvelope(push));
    this.listen(global, "monthlyBuyCard", this.onChargeSuccess);
    this.listen(global, "getFriendApplyUpSuccessEvent", this.onUpdataFriendApplyPush);
    this.listen(global, "getFriendOnlineUpSuccessEvent", this.onUpdataFriendOnlinePush);
    this.listen(global, "GotoUnion", this.isOpenUnionPa);
    this.listen(global, "TownTaskRewardSuccessEvent", (rewards) =>
      RewardPopup.Show(rewards, text("guide_rewardtitlelabel"), text("guide_getrewardlabel")),
    );
    this.listen(global, "getUpgradeBuildSuccessEvent", (rewards) =>
      RewardPopup.Show(rewards, text("guide_rewardtitlelabel"), text("guide_getrewardlabel"), { isTarget: true }),
    );
  }

  /** Each time that the player comes to the home screen. */
  onViewStart(): void {
    this.view.init();
    this.view.userInfoView?.invalidNow();
    this.view.after(this.foldDelay, () => this.view.navigation.unfoldForRedDots());
    this.#offerOfflineReward();
  }

  /** Until it is claimed, each time that the player or the line comes back. The popup tells whole minutes. */
  #offerOfflineReward(): void {
    const { gj } = DataManager.userValue;
    if (gj && gj.mtime >= MINUTE_SECONDS) void openPopup("HangupThreeOfflinePopup");
  }

  onGetHangupFloorInfo(): void {
    this.#showFloorOnCards();
    this.view.invalidNow();
  }

  onGetHangupFloorGift(rewards: readonly ResourceValue[]): void {
    RewardPopup.Show(rewards, text("hangup_enternextfloorlabel"), text("hangup_enternextfloorrewardlabel"));
    this.#allowNextFloor();
  }

  onPlayerLevelUp(oldLevel: number): void {
    // After a battle, its result screen shows the level-up instead.
    if (!GlobalModel.instance.isBattle) this.view.cards.playLevelUpAnim(oldLevel);
    this.view.navigation.limitImg();
    this.view.guide.onOpenGui();
    this.view.userInfoView?.invalidNow();
    this.view.userInfoView?.limitImg();
    this.reportLevel();
  }

  protected reportLevel(): void {
    const report = storeReport("level");
    if (report) PlatformManager.instance.ExtraFunction(report);
  }

  /** A red dot has turned on or off. */
  onCityListRad(): void {
    this.view.navigation.unfoldForRedDots();
    this.view.userInfoView?.missRed();
    this.view.guide.onOpenGui();
  }

  /** Cards raise the yields, and the floor record then has more mop-ups. */
  onChargeSuccess(): void {
    this.after(200, () => this.model.askForFloor());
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

  /** Refreshes the open cards with the current floor. */
  #showFloorOnCards(): void {
    for (const card of [this.floorBoxView, HangupThreeFastView.current()])
      if (card) card.Data = this.model.curFloorValue;
    this.showStars();
  }

  protected showStars(): void {
    const card = HangupThreeStarRewardView.current();
    if (card) card.Data = this.model.curFloorValue;
  }

  #allowNextFloor(): void {
    this.floorBoxView?.goal.resetBtnNextFloor();
  }
}
