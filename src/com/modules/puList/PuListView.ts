import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { type CodePackage, loadClass, tellLoadFailure } from "@com/manager/CodePackage.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import type { ActivityValue } from "@generated/proto/com/data/vo/pulist.ts";
import { PuListHeadUI } from "@generated/ui/puList/PuListHeadUI.ts";
import { PuListModuleUI } from "@generated/ui/puList/PuListModuleUI.ts";
import { type Activity, type ActivityId, isSame } from "./ActivityId.ts";
import { Category } from "./ActivityTabsModel.ts";
import type { PuListModel } from "./PuListModel.ts";
import type { ActivityScreen } from "./screens/ActivityScreen.ts";
import type { activityScreens } from "./screens/index.ts";

const screensCode: CodePackage = {
  className: "activityScreens",
  load: () => import("./screens/index.ts"),
  atlases: [],
};

/** A tab, named `Tab<activity id>`. */
class PuListHead extends PuListHeadUI<ActivityValue> {
  draw(isSelected: boolean): void {
    const { activityId, name, red } = this.Data;
    this.name = `Tab${activityId}`;
    this.title.text = name;
    this.title.color = isSelected ? ColorHelper.GreenString : "#ffffff";
    this.Avatar.selected = isSelected;
    this.Red.visible = red === 1;
    AnimHelper.planAndStopAnim("LabAmin", red === 1, this);
  }
}

/** A strip of tabs above the screen of the selected activity: a window of its own, or a page of the welfare hub. */
export class PuListView extends PuListModuleUI {
  declare readonly model: PuListModel;
  showAcvitiyView: ActivityScreen | null = null;
  #screens: typeof activityScreens | null = null;
  readonly #tabs = this.PuList.of(PuListHead, {
    render: (cell) => cell.draw(cell.Data === this.model.current),
    tap: (tab) => this.onSelectTab(tab),
  });
  #isTapping = false;

  override initialize(): void {
    this.More.follow(this.PuList, (index) => this.model.activityOrRecharges[index]!.red === 1);
    this.listen(this, "display", this.#enter);
    this.listen(this, "undisplay", this.closeShowActivityView);
    this.listen(this.model, "tabsChanged", this.commitData);
    this.listen(this.model, "activityEnded", () => LabelAlert.Show(text("puList_hdyjs")));
  }

  /** Redraws the tabs. The screen is replaced only when another activity is selected. */
  override commitData(): void {
    const { activityOrRecharges, category, current, sott } = this.model;
    this.Title.text = text(category === Category.Recharge ? "common_jchd" : "common_welfareactivitylabel");
    this.#tabs.array = activityOrRecharges;
    if (current && this.screenOf(current)) return;
    // One tab before it stays in view, so that the player sees that there are more.
    if (!this.#isTapping) this.#tabs.scrollTo(Math.max(0, sott - 1));
    this.transferModule();
  }

  /** The strip stays where it is: another tab must not slip under the finger. */
  onSelectTab({ activityId, pid }: Activity): void {
    this.#isTapping = true;
    this.model.deafultIdAndPid(activityId, pid);
    this.#isTapping = false;
  }

  /** The screen of this activity, while it is shown. */
  screenOf(activity: Activity): ActivityScreen | null {
    return isSame(this.showAcvitiyView?.activity ?? null, activity) ? this.showAcvitiyView : null;
  }

  /** Opens the screen of the selected activity. */
  transferModule(): void {
    const { current, isMissing } = this.model;
    this.closeShowActivityView();
    if (!current) this.#hint(isMissing ? "puList_hdyjs" : "puList_none");
    else if (!this.#screens) void this.#loadScreens();
    else {
      const screen = new this.#screens[current.activityId as ActivityId](this.model, current);
      this.showAcvitiyView = screen;
      this.Nothing.visible = false;
      this.baSkin.skin = GameConfig.getSpritePath("Place", screen.place, "jpg");
      this.Render.addChild(screen);
    }
  }

  closeShowActivityView(): void {
    const screen = this.showAcvitiyView;
    this.showAcvitiyView = null;
    screen?.clear();
  }

  closeCurrentPopup(): void {
    this.close();
  }

  #enter(): void {
    this.OwnBar.visible = this.parent === LayerManager.window;
    // The server tells only the home icons what has become claimable; the tabs learn it from the list.
    this.model.consciousRed();
    this.commitData();
  }

  async #loadScreens(): Promise<void> {
    this.#hint("list_waiting");
    try {
      this.#screens = await loadClass<typeof activityScreens>(screensCode);
    } catch (error) {
      console.warn("The screens of the activities could not be loaded:", error);
      tellLoadFailure(error);
      this.#hint("hub_choose");
      return;
    }
    if (this.onStage) this.commitData();
  }

  #hint(key: TextKey): void {
    // Not in the scene, which is built at the start.
    this.baSkin.skin ||= GameConfig.getSpritePath("Place", "treasury", "jpg");
    this.Nothing.visible = true;
    this.NothingText.text = text(key);
  }
}
