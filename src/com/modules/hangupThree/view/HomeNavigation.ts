import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isTutorialPending } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import type { ModuleName } from "@com/manager/ModuleName.ts";
import { openActivity, openWorldMap } from "@com/modules/controls/jumps.ts";
import { openPopup, openPopupUnchecked } from "@com/modules/controls/popups.ts";
import { type List, type Node, Tween, ticker, ViewPart } from "@engine";
import { HangupThreeNavigationItemRender } from "../HangupThreeNavigationItemRender.ts";
import type { HangupThreeView } from "../HangupThreeView.ts";
import {
  activityEntries,
  featureEntries,
  hasRedDot,
  isLocked,
  isOver,
  type NavigationEntry,
  openLevel,
  sideEntries,
} from "../navigationEntries.ts";

/** A row of a table that leads somewhere. */
export interface Jump {
  moduleText: string;
  indexText: number;
}

/** Features whose red dot unfolds the list of features. */
const announced: readonly string[] = ["Fitness", "Temperament", "Handbook", "Gashapon", "Leaderboard"];

/** One of the two panels with its parts. */
interface Folding {
  panel: Node;
  window: Node;
  list: List;
  button: Node;
  /** Where the button stands beside the middle while the panel is open. */
  aside: number;
}

/** Height of an open list: four icons, or as many as there are. */
const openHeight = ({ array }: List): number => 80 * Math.max(1, Math.min(4, array.length)) - 3;

/** Shows one row of a panel, or as many as fit. */
function fold({ panel, window, list, button, aside }: Folding, open: boolean): void {
  const height = openHeight(list);
  if (open) list.height = height;
  Object.assign(button, { rotation: open ? 180 : 0 });
  button.anchorTo({ bottom: open ? -10 : -20, centerX: open ? aside : 0 });
  const complete = (): void => {
    window.bottom = open ? 30 : 13;
    if (!open) list.height = 80;
  };
  Tween.clearAll(panel);
  panel.tween(panel, { height: open ? height + 43 : 105 }, 200, { ease: "backOut", complete });
}

/** The two lists of icons at the sides, the buttons between them, and the jumps that other screens ask for. */
export class HomeNavigation extends ViewPart<HangupThreeView> {
  readonly arrayTop = activityEntries();
  readonly arrayBottom = featureEntries();
  readonly btnSubNav = sideEntries();
  readonly #top = this.#icons(this.view.TopList);
  readonly #bottom = this.#icons(this.view.BottomList);
  /** 1 unfolded, 2 folded. */
  _topType: 1 | 2 = 1;
  bottomType: 1 | 2 = 1;

  constructor(view: HangupThreeView) {
    super(view);
    for (const list of [view.TopList, view.BottomList])
      Object.assign(list, { elasticBackTime: 300, elasticDistance: 100 });
    this.#bottom.array = this.arrayBottom;
    this.onTap(view.BtnTop, this.onClickTop);
    this.onTap(view.BtnChange, this.onClickChange);
    for (const [i, button] of [view.BtnRend1, view.BtnRend2, view.BtnRend3, view.BtnRend4, view.Btnzcdlb].entries()) {
      this.onTap(button, () => this.onClickModule(i + 1));
    }
    this.onTap(view.CrossServiceArena, () => ModuleManager.openByClass("CrossServiceArena"));
    this.onTap(view.BtnChampionGame, () => ModuleManager.openByClass("ChampionGame"));
    this.listen(GlobalModel.instance, "TypeRedDisplay", this.clearActivity);
  }

  #icons(list: List) {
    return list.of(HangupThreeNavigationItemRender, {
      setUp: (cell) => this.onTap(cell.button, () => this.onClickNavigatons(cell.Data)),
    });
  }

  /** Fits the icons to the player's level. */
  limitImg(): void {
    this.clearActivity();
    const { level } = DataManager.userValue;
    this.view.CrossServiceArena.visible = openLevel({ id: 79 }) <= level;
    this.view.BtnChampionGame.visible = openLevel({ id: 83 }) <= level;
  }

  /** Removes ended activities and refreshes the red dots. */
  clearActivity(): void {
    this.activityGradeDisplay();
    this.view.BottomList.refresh();
    this.accRedClear();
  }

  /** The activities that are open at the player's level, the first ones on top. */
  activityGradeDisplay(): void {
    const open = this.arrayTop.filter((it) => !isLocked(it) && !isOver(it));
    this.#top.array = open.sort((a, b) => openLevel(a) - openLevel(b));
    if (this._topType === 1 && this.view.TopList.height !== openHeight(this.view.TopList)) this.foldTop();
  }

  /** The buttons between the lists. Packages that can't be bought yet are hidden. */
  accRedClear(): void {
    const buttons = [
      this.view.BtnRend1,
      this.view.BtnRend2,
      this.view.BtnRend3,
      this.view.BtnRend4,
      this.view.Btnzcdlb,
    ];
    for (const [i, button] of buttons.entries()) button.visible = !isOver(this.btnSubNav[i]!);
    if (isLocked(this.btnSubNav[4]!)) this.view.Btnzcdlb.visible = false;
  }

  onClickModule(number: number): void {
    const entry = this.btnSubNav[number - 1];
    if (entry) this.onClickNavigatons(entry);
  }

  onClickNavigatons(entry: NavigationEntry): void {
    if (isLocked(entry)) {
      void openPopup("BStrongerPopup", 1);
      return;
    }
    const { name, value } = entry;
    // From here these two lead back to the home screen.
    if (name === "PuList" || name === "Pass") GlobalModel.instance.isCityHuang = 2;
    if (name === "PuList") void openActivity(value);
    else if (name === "Straight") void this.view.cards.onBtnzcdlb();
    else if (name === "Transaction") void openPopup("TransactionPopup");
    else if (name === "OnlineRewardsPopup") void openPopup("PuListOnlineRewardsPopup");
    else if (name.endsWith("Popup")) void openPopupUnchecked(name);
    else void ModuleManager.openByClass(name as ModuleName);
  }

  // Jumps of other screens

  gotoTypeModel({ moduleText, indexText }: Jump): void {
    if (!this.view.userInfoView || moduleText === "HangupThree" || moduleText === "Transaction") return;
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
    const list = [undefined, this.#top, this.#bottom][type];
    if (!list || isTutorialPending()) return;
    for (const it of list.array) {
      if (it.name === name && it.value === value) it.ends = time < 0 ? null : ticker.now + time * 1000;
    }
    list.refresh();
  }

  // Folding

  onClickTop(): void {
    this._topType = this._topType === 1 ? 2 : 1;
    this.foldTop();
  }

  foldTop(): void {
    const { TopImg: panel, TopP: window, TopList: list, BtnTop: button } = this.view;
    fold({ panel, window, list, button, aside: -5 }, this._topType === 1);
  }

  onClickChange(): void {
    this.bottomType = this.bottomType === 1 ? 2 : 1;
    const { BottomImg: panel, BottomP: window, BottomList: list, BtnChange: button } = this.view;
    fold({ panel, window, list, button, aside: -2 }, this.bottomType === 1);
  }

  /** Unfolds the features while one of them has a red dot. */
  unfoldForRedDots(): void {
    if (hooks.tutorial.isShown()) return;
    const isLit = this.arrayBottom.some((it) => announced.includes(it.name) && !isLocked(it) && hasRedDot(it));
    if (isLit === (this.bottomType === 2)) this.onClickChange();
  }
}
