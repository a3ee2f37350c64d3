import { DataManager } from "@com/data/DataManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { beyondView } from "@com/modules/controls/common/beyondView.ts";
import { HomeNavigation } from "@com/modules/controls/home/HomeNavigation.ts";
import { isEntryLit, isLocked, isOver, openLevel } from "@com/modules/controls/home/navigationEntry.ts";
import { clamp } from "@com/utils/Mathf.ts";
import { type List, type Node, Tween } from "@engine";
import type { HangupThreeView } from "../HangupThreeView.ts";
import { activityEntries, featureEntries, sideEntries } from "../navigationEntries.ts";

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
const openHeight = ({ array }: List): number => 80 * clamp(array.length, 1, 4) - 3;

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

/** The two lists of icons at the sides, and the buttons between them. */
export class SideLists extends HomeNavigation<HangupThreeView> {
  readonly arrayTop = activityEntries();
  readonly btnSubNav = sideEntries();

  constructor(view: HangupThreeView) {
    super(view, featureEntries());
    for (const list of [view.TopList, view.BottomList])
      Object.assign(list, { elasticBackTime: 300, elasticDistance: 100 });
    for (const [i, button] of [view.BtnRend1, view.BtnRend2, view.BtnRend3, view.BtnRend4, view.Btnzcdlb].entries()) {
      this.onTap(button, () => this.onClickModule(i + 1));
    }
    this.every(200, this.#markMore);
    this.onTap(view.CrossServiceArena, () => ModuleManager.openByClass("CrossServiceArena"));
    this.onTap(view.BtnChampionGame, () => ModuleManager.openByClass("ChampionGame"));
  }

  /** The lists show four icons. A red dot at their end tells of one further down. */
  #markMore(): void {
    this.view.TopMore.visible = beyondView(this.top).some((index) => isEntryLit(this.top.array[index]!));
    this.view.BottomMore.visible = beyondView(this.bottom).some((index) => isEntryLit(this.bottom.array[index]!));
  }

  limitImg(): void {
    this.clearActivity();
    const { level } = DataManager.userValue;
    this.view.CrossServiceArena.visible = openLevel({ id: 79 }) <= level;
    this.view.BtnChampionGame.visible = openLevel({ id: 83 }) <= level;
  }

  clearActivity(): void {
    this.activityGradeDisplay();
    this.view.BottomList.refresh();
    this.accRedClear();
  }

  /** Lists the activities that the player has unlocked, in the order in which they unlock. */
  activityGradeDisplay(): void {
    const open = this.arrayTop.filter((it) => !isLocked(it) && !isOver(it));
    this.top.array = open.sort((a, b) => openLevel(a) - openLevel(b));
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
}
