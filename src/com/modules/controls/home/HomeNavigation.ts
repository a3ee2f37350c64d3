import { hooks } from "@com/config/hooks.ts";
import { isHome } from "@com/config/settings.ts";
import { isTutorialPending } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { isModuleName } from "@com/manager/ModuleName.ts";
import { openActivity, openWorldMap } from "@com/modules/controls/jumps.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { inSeconds } from "@com/utils/time.ts";
import { type List, noteChange, ViewPart } from "@engine";
import { HomeNavigationItemRender } from "./HomeNavigationItemRender.ts";
import type { HomeScreen } from "./HomeScreen.ts";
import { isEntryLit, isLocked, type NavigationEntry } from "./navigationEntry.ts";

/** A row of a table that leads somewhere. */
export interface Jump {
  moduleText: string;
  indexText: number;
}

/** The lists of activities and of features, and the jumps that other screens ask for. A home arranges and folds them. */
export abstract class HomeNavigation<V extends HomeScreen = HomeScreen> extends ViewPart<V> {
  protected readonly top = this.#icons(this.view.TopList);
  protected readonly bottom = this.#icons(this.view.BottomList);
  /** 1 unfolded, 2 folded. */
  _topType: 1 | 2 = 1;
  bottomType: 1 | 2 = 1;
  /** Whether a feature had a red dot when the list last followed; null before that. */
  #wasLit: boolean | null = null;

  constructor(view: V, features: NavigationEntry[]) {
    super(view);
    this.bottom.array = features;
    this.onTap(view.BtnTop, this.onClickTop);
    this.onTap(view.BtnChange, this.onClickChange);
    // They move what lies beside them under the finger.
    for (const button of [view.BtnTop, view.BtnChange, view.BtnMap])
      this.listen(button, "click", () => noteChange(view));
    this.listen(GlobalModel.instance, "TypeRedDisplay", this.clearActivity);
  }

  /** Fits the icons to the player's level. */
  abstract limitImg(): void;
  /** Removes ended activities and refreshes the red dots. */
  abstract clearActivity(): void;
  /** Folds or unfolds the activities. */
  abstract onClickTop(): void;
  /** Folds or unfolds the features. */
  abstract onClickChange(): void;

  #icons(list: List) {
    return list.of(HomeNavigationItemRender, {
      setUp: (cell) => this.onTap(cell.button, () => this.onClickNavigatons(cell.Data)),
    });
  }

  onClickNavigatons(entry: NavigationEntry): void {
    if (isLocked(entry)) {
      void openPopup("BStrongerPopup", 1);
      return;
    }
    const { name, value } = entry;
    if (name === "PuList") void openActivity(value);
    else if (name === "Straight") void this.view.cards.onBtnzcdlb();
    else if (name === "Transaction") void openPopup("TransactionPopup");
    else if (name === "OnlineRewardsPopup") void openPopup("PuListOnlineRewardsPopup");
    else if (isModuleName(name)) void ModuleManager.openByClass(name);
    else void openPopup(name);
  }

  // Jumps of other screens

  gotoTypeModel({ moduleText, indexText }: Jump): void {
    if (!this.view.userInfoView || isHome(moduleText) || moduleText === "Transaction") return;
    if (moduleText === "SilverTreasurePopup") void openPopup("SilverTreasurePopup");
    else if (moduleText === "MapPopup") openWorldMap();
    else this.view.userInfoView.gotoModel({ moduleText, indexText });
  }

  /** Opens an entry of the navigation bar, or the contact hub, at one of its tabs. */
  ordinaryGotoModel(name: string, index: number): void {
    if (name === "Contact") {
      GlobalModel.instance.gotoModuleType = index;
      ModuleManager.getViewByName("Contact")?.showTab(index);
      void ModuleManager.openByClass("Contact");
      return;
    }
    this.view.userInfoView?.ordinaryGotoModel(name, index);
  }

  /** Sets the seconds until an icon has its reward: 0 has it now, -1 has none. */
  timeCountdown(type: number, name: string, value: number, time: number): void {
    const list = [undefined, this.top, this.bottom][type];
    if (!list || isTutorialPending()) return;
    for (const it of list.array) {
      if (it.name === name && it.value === value) it.ends = time < 0 ? null : inSeconds(time);
    }
    list.refresh();
  }

  /** Unfolds the features when one of them gets a red dot, and folds them when none has one any more. */
  unfoldForRedDots(): void {
    if (hooks.tutorial.isShown()) return;
    const isLit = this.bottom.array.some(isEntryLit);
    // Until then the list stays as the player has left it.
    if (isLit !== this.#wasLit && isLit === (this.bottomType === 2)) this.onClickChange();
    this.#wasLit = isLit;
  }
}
