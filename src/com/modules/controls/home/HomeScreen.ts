import type { Components } from "@com/component/components.ts";
import type { CityUserInfoView } from "@com/modules/controls/hud/CityUserInfoView.ts";
import type { Node, Timeline, View } from "@engine";
import type { GuidePanel } from "./GuidePanel.ts";
import type { HomeCards } from "./HomeCards.ts";
import type { HomeModel } from "./HomeModel.ts";
import type { HomeNavigation } from "./HomeNavigation.ts";

type Buttons = "BtnCollectStar" | "BtnFast" | "BtnTop" | "BtnChange" | "BtnMap" | "BtnGuideText" | "BtnDetailed";
type Labels = "Silver" | "Exp" | "Herosoul" | "Mcard" | "JyNum" | "FloorLabel" | "GuideDesc" | "GuideReward";

/** What the code of this folder needs of a home's view. */
export interface HomeScreen
  extends View,
    Record<Buttons | "AdminImg", Node>,
    Record<Labels, Components["Label"]>,
    Record<"TopList" | "BottomList", Components["List"]> {
  readonly model: HomeModel;
  readonly ImgAdmin: Timeline;
  /** The player's bar and the navigation bar; created when the screen is first shown. */
  readonly userInfoView: CityUserInfoView | null;
  readonly cards: Pick<HomeCards, "onBtnzcdlb" | "playLevelUpAnim">;
  readonly guide: GuidePanel;
  readonly navigation: Pick<HomeNavigation, "limitImg" | "clearActivity" | "unfoldForRedDots">;
  /** Builds on first display what needs a signed-in player; later, refreshes the screen. */
  init(): void;
  /** The screen is hidden: stops its animations. */
  rest(): void;
}
