import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { type GuideLook, GuidePanel } from "@com/modules/controls/home/GuidePanel.ts";
import { showHourlyYields } from "@com/modules/controls/home/yields.ts";
import { CityUserInfoView } from "@com/modules/controls/hud/CityUserInfoView.ts";
import { resumeTutorial } from "@com/modules/controls/tutorial/tutorialHook.ts";
import { sound } from "@engine";
import { HangupModuleUI } from "@generated/ui/hangup/HangupModuleUI.ts";
import type { HangupModel } from "./HangupModel.ts";
import { HangupMapView } from "./map/HangupMapView.ts";
import { GiftCards } from "./view/GiftCards.ts";
import { GoalChallenge } from "./view/GoalChallenge.ts";
import { IconGrids } from "./view/IconGrids.ts";

/** Screens below this height get smaller activity icons, and the guide panel higher up. */
const LOW_SCREEN = 855;

const guideLook: GuideLook = {
  ready: ColorHelper.GreenString,
  plain: "#ffb700",
  shown: { right: 250, rotation: 0 },
  out: { right: 0, rotation: 540 },
};

/** The older home screen. Other screens find it through `GlobalModel.isUboThreeView()`, and use it like the newer one. */
export class HangupView extends HangupModuleUI {
  declare readonly model: HangupModel;
  /** The map on which the team walks. */
  mapView: HangupMapView | null = null;
  /** The player's bar and the navigation bar; created when the screen is first shown. */
  userInfoView: CityUserInfoView | null = null;
  readonly cards: GiftCards = new GiftCards(this);
  readonly challenge: GoalChallenge = new GoalChallenge(this);
  readonly guide: GuidePanel = new GuidePanel(this, guideLook);
  readonly navigation: IconGrids = new IconGrids(this);

  constructor() {
    super();
    this.size(GameConfig.gameWidth, GameConfig.gameHeight);
    // The opening floor belongs to no chapter, and must not leave the heading empty.
    this.FloorLabel.text = text("hangup_floornumberlabel", 1);
    this.onTap(this.Friend, () => ModuleManager.openByClass("Friend"));
    this.onTap(this.Mail, () => ModuleManager.openByClass("Mail"));
    this.onTap(this.ChatFrame, () => ModuleManager.openByClass("Chat"));
    if (GameConfig.gameHeight >= LOW_SCREEN) return;
    this.TopList.scale = 0.8;
    this.BtnMap.bottom = 345;
    this.BtnDetailed.bottom = 435;
    this.AdminImg.bottom = 340;
    this.BtnGuideText.bottom = 340;
  }

  /** On first display, builds the parts that need a signed-in player; later, refreshes the screen. */
  init(): void {
    this.userInfoView ??= this.addChild(new CityUserInfoView());
    if (!this.mapView) {
      this.mapView = new HangupMapView();
      this.mapView.settle(this.model);
      this.mapView.init();
      this.addChildAt(this.mapView, 0);
      resumeTutorial();
      this.cards.announceFullVip();
    }
    sound.playMusic(GameConfig.getMusicPath("main_bg"));
    this.rotate.play(this.rotate.frame);
    this.ani2.play();
    this.navigation.limitImg();
    this.commitData();
  }

  /** The screen is hidden: stop its animations. */
  rest(): void {
    this.rotate.stop();
    this.ani2.stop();
  }

  /** Shows the server's data. */
  override commitData(): void {
    showHourlyYields(this);
    this.cards.showGifts();
  }

  /** Battles announce themselves here, but the team walks on behind them. */
  isShowyHangupBattle(_shown: boolean): void {}
}
