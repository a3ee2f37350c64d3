import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { UIFullAnchor } from "@com/component/ui/UIFullAnchor.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { joinAreas } from "@com/data/areas.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isTutorialPending } from "@com/data/tutorial.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { CityUserInfoView } from "@com/modules/controls/hud/CityUserInfoView.ts";
import { GoodsItemRender } from "@com/modules/controls/items/GoodsItemRender.ts";
import { hasPopup, openPopup } from "@com/modules/controls/popups.ts";
import { sound, timer } from "@engine";
import { HangupThreeModuleUI } from "@generated/ui/hangupThree/HangupThreeModuleUI.ts";
import type { HangupThreeModel } from "./HangupThreeModel.ts";
import { HangupThreeMapView } from "./map/HangupThreeMapView.ts";
import { cardArea } from "./view/cards.ts";
import { challengeArea } from "./view/challenge.ts";
import { guideArea } from "./view/guidePanel.ts";
import { navigationArea } from "./view/navigation.ts";
import { socialArea } from "./view/social.ts";
import { yieldArea } from "./view/yields.ts";

type Areas = typeof cardArea &
  typeof challengeArea &
  typeof guideArea &
  typeof navigationArea &
  typeof socialArea &
  typeof yieldArea;

/** Channels that give a gift for the highest VIP level, and that level. */
const fullVipChannels = ["brennik_android_bt_fv", "brennik_ios_bt_fv"];
const FULL_VIP = 21;

/**
 * The screen on which the player spends most of the game: the team fights its way through the floors by itself, and from
 * here everything else can be reached. Other screens find it through `GlobalModel.isUboThreeView()`. The areas lie in
 * `view/`.
 */
export interface HangupThreeView extends Areas {}
// biome-ignore lint/suspicious/noUnsafeDeclarationMerging: `joinAreas` gives the class these members.
export class HangupThreeView extends HangupThreeModuleUI {
  declare readonly model: HangupThreeModel;
  /** The idle battle. */
  mapView: HangupThreeMapView | null = null;
  /** The player's bar and the navigation; there from the first time on that the screen is shown. */
  userInfoView: CityUserInfoView | null = null;
  /** The thing that the next stars bring. */
  readonly _payItem = new GoodsItemRender();

  constructor() {
    super();
    this.size(GameConfig.gameWidth, GameConfig.gameHeight);
    UIFullAnchor.SetSizeFull(this.Background);
    this.BtnBattle.visible = GameConfig.isDebugger;
    this._payItem.Name.visible = false;
    this._payItem.IsShow = false;
    this._payItem.scale = 0.54;
    this.CollectStarHead.addChildAt(this._payItem, 0);
    void this.FightEffect.load(GameConfig.getAnimationPath("fight"));
    this.initNavigation();
    this.#listen();
  }

  #listen(): void {
    this.BtnNewEvent.addEventListener("click", this, this.onClickBtnNewEvent);
    this.FloorPlate.addEventListener("click", this, this.openFloorBoxView);
    this.BtnCollectStar.addEventListener("click", this, this.openCollectStarView);
    this.CollectStarHead.addEventListener("click", this, this.openCollectStarView);
    this.BtnFast.addEventListener("click", this, this.onClickBtnFast);
    this.BtnSetStar.addEventListener("click", this, this.openRewPopup);
    this.BtnBuddy.addEventListener("click", this, this.openBuddyPopup);
    this.BtnBuy.addEventListener("click", this, this.onBtnBuy);
    this.BtnBa.addEventListener("click", this, this.onBtnBa);

    this.Friend.addEventListener("click", this, this.onClickBtnFriend);
    this.Mail.addEventListener("click", this, this.onClickBtnMail);
    this.ChatFrame.addEventListener("click", this, this.onClickChatFrame);
    this.BtnChat.addEventListener("click", this, this.onClickChatFrame);
    this.BtnFeatures.addEventListener("click", this, this.onBtnFeatures);

    this.BtnTop.addEventListener("click", this, this.onClickTop);
    this.BtnChange.addEventListener("click", this, this.onClickChange);
    const sideButtons = [this.BtnRend1, this.BtnRend2, this.BtnRend3, this.BtnRend4, this.Btnzcdlb];
    for (const [i, it] of sideButtons.entries()) it.addEventListener("click", this, this.onClickModule, [i + 1]);
    this.BtnFullVIP.addEventListener("click", null, () => openPopup("ActivityTipsPopup"));
    this.CrossServiceArena.addEventListener("click", null, () => ModuleManager.openByClass("CrossServiceArena"));
    this.BtnChampionGame.addEventListener("click", null, () => ModuleManager.openByClass("ChampionGame"));

    this.BtnMap.addEventListener("click", this, this.onClickBtnMap);
    this.BtnGuideText.addEventListener("click", this, this.onBtnGuideText);
    this.BtnDetailed.addEventListener("click", this, this.onBtnDetailed);
    this.BtnBattle.addEventListener("click", null, () => openPopup("DebugPopup"));
  }

  /** Builds what only a player in the game has, the first time; later it brings the screen up to date. */
  init(): void {
    this.userInfoView ??= this.addChild(new CityUserInfoView());
    if (!this.mapView) {
      this.mapView = new HangupThreeMapView();
      this.mapView.settle(this.model);
      this.BattleBox.addChildAt(this.mapView, 0);
      this.mapView.init();
      this.#teaseGift();
    }
    sound.playMusic(GameConfig.getMusicPath("main_bg"));
    this.looplight.play();
    this.ani2.play(this.ani2.frame);
    this.motes.play();
    this.limitImg();
    this.onOpenGui();
    this.commitData();
    timer.loop(1000, this, this.showIdleTime);
  }

  /** Nobody sees the screen: nothing on it needs to move. */
  rest(): void {
    this.looplight.stop();
    this.ani2.stop();
    this.motes.stop();
    timer.clear(this, this.showIdleTime);
  }

  /** Shows what the server has told. */
  override commitData(): void {
    this.showYields();
    this.starReward();
    this.showAttention();
    const { vip } = DataManager.userValue;
    this.BtnFullVIP.visible = fullVipChannels.includes(GameConfig.LOGIN_PLATFORM) && vip < FULL_VIP;
    if (this.BtnFullVIP.visible) this.AnimStraight.gotoAndStop(0);
    else this.AnimStraight.play();
    this.#showLand();
  }

  /** How long the team has filled the box, and whether something is in it. */
  showIdleTime(): void {
    this.BuyTime.text = StringHelper.formatTime11(this.model.secondsOfEarning);
    this.GoldBaImg.visible = this.model.hasEarned;
    AnimHelper.planAndStopAnim("AnimBuy", this.model.hasEarned, this);
  }

  /** The idle battle rests while another one covers it. */
  isShowyHangupBattle(shown: boolean): void {
    if (!this.mapView || this.mapView.visible === shown) return;
    this.mapView.visible = shown;
    if (shown) this.mapView.isShowPan();
    else this.mapView.itemClear2(3);
  }

  /** The team fights in the country where its floor lies. */
  #showLand(): void {
    const { floor } = this.model;
    const scene = floor === null ? null : DataManager.getJsonItem("JsonHangup", floor)?.fire_scene;
    if (scene) this.Background.skin = GameConfig.getBackgroundImagePath(`battle${scene}`, "jpg");
  }

  /** New players hear of the gift that waits for those who come back. */
  #teaseGift(): void {
    const { level, start_day } = DataManager.userValue;
    if (level >= 3 && start_day <= 7 && !isTutorialPending() && hasPopup("GiveGiftPopup"))
      void openPopup("GiveGiftPopup", 0);
  }
}

joinAreas(HangupThreeView, cardArea, challengeArea, guideArea, navigationArea, socialArea, yieldArea);
