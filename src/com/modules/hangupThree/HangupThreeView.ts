import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { UIFullAnchor } from "@com/component/ui/UIFullAnchor.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isTutorialPending } from "@com/data/tutorial.ts";
import { type GuideLook, GuidePanel } from "@com/modules/controls/home/GuidePanel.ts";
import { CityUserInfoView } from "@com/modules/controls/hud/CityUserInfoView.ts";
import { TOP_VIP } from "@com/modules/controls/people/Person.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { resumeTutorial } from "@com/modules/controls/tutorial/tutorialHook.ts";
import { sound } from "@engine";
import { HangupThreeModuleUI } from "@generated/ui/hangupThree/HangupThreeModuleUI.ts";
import type { HangupThreeModel } from "./HangupThreeModel.ts";
import { HangupThreeMapView } from "./map/HangupThreeMapView.ts";
import { CampaignCards } from "./view/CampaignCards.ts";
import { FloorChallenge } from "./view/FloorChallenge.ts";
import { SideLists } from "./view/SideLists.ts";
import { SocialBar } from "./view/SocialBar.ts";
import { YieldPanel } from "./view/YieldPanel.ts";

/** Channels that give a gift for the highest VIP level. */
const fullVipChannels = ["brennik_android_bt_fv", "brennik_ios_bt_fv"];

const guideLook: GuideLook = {
  ready: "#00820f",
  plain: "#51413c",
  shown: { right: 210, rotation: -90 },
  out: { right: 0, rotation: 90 },
};

/**
 * The home screen: the team fights through the floors automatically, and every other feature is reached from here.
 * Other screens find it through `GlobalModel.isUboThreeView()`. Its parts are in `view/` and `controls/home`.
 */
export class HangupThreeView extends HangupThreeModuleUI {
  declare readonly model: HangupThreeModel;
  /** The idle battle. */
  mapView: HangupThreeMapView | null = null;
  /** The player's bar and the navigation; created when the screen is first shown. */
  userInfoView: CityUserInfoView | null = null;
  readonly cards: CampaignCards = new CampaignCards(this);
  readonly challenge = new FloorChallenge(this);
  readonly guide: GuidePanel = new GuidePanel(this, guideLook);
  readonly navigation: SideLists = new SideLists(this);
  readonly social = new SocialBar(this);
  readonly yields = new YieldPanel(this);

  constructor() {
    super();
    this.size(GameConfig.gameWidth, GameConfig.gameHeight);
    UIFullAnchor.SetSizeFull(this.Background);
    this.BtnBattle.visible = GameConfig.isDebugger;
    void this.FightEffect.load(GameConfig.getAnimationPath("fight"));
    this.onTap(this.BtnFullVIP, () => openPopup("ActivityTipsPopup"));
    this.onTap(this.BtnBattle, () => openPopup("DebugPopup"));
    this.every(1000, this.showIdleTime);
  }

  /** On first display, builds the parts that need a signed-in player; later, refreshes the screen. */
  init(): void {
    this.userInfoView ??= this.addChild(new CityUserInfoView());
    if (!this.mapView) {
      this.mapView = new HangupThreeMapView();
      this.mapView.settle(this.model);
      this.BattleBox.addChildAt(this.mapView, 0);
      resumeTutorial();
      this.#teaseGift();
    }
    sound.playMusic(GameConfig.getMusicPath("main_bg"));
    this.looplight.play();
    this.ani2.play(this.ani2.frame);
    this.motes.play();
    this.navigation.limitImg();
    this.commitData();
  }

  /** The screen is hidden: stop its animations. */
  rest(): void {
    this.looplight.stop();
    this.ani2.stop();
    this.motes.stop();
  }

  /** Shows the server's data. */
  override commitData(): void {
    this.yields.showYields();
    this.yields.starReward();
    const { vip } = DataManager.userValue;
    this.BtnFullVIP.visible = GameConfig.isPay && fullVipChannels.includes(GameConfig.LOGIN_PLATFORM) && vip < TOP_VIP;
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

  /** The idle battle pauses while another battle covers it. */
  isShowyHangupBattle(shown: boolean): void {
    if (!this.mapView || this.mapView.visible === shown) return;
    this.mapView.visible = shown;
    if (shown) this.mapView.isShowPan();
    else this.mapView.itemClear2(3);
  }

  /** The background matches the floor's region. */
  #showLand(): void {
    const { floor } = this.model;
    const scene = floor === null ? null : DataManager.getJsonItem("JsonHangup", floor)?.fire_scene;
    if (scene) this.Background.skin = GameConfig.getBackgroundImagePath(`battle${scene}`, "jpg");
  }

  /** Reminds new players of the gift for returning. */
  #teaseGift(): void {
    const { level, start_day } = DataManager.userValue;
    if (level >= 3 && start_day <= 7 && !isTutorialPending()) void openPopup("GiveGiftPopup");
  }
}
