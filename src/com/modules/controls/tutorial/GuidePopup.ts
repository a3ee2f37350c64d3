import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { moduleNames } from "@com/manager/ModuleName.ts";
import { goHome } from "@com/modules/controls/jumps.ts";
import { closePopups, popup } from "@com/modules/controls/popup.ts";
import { type List, Node, Tween } from "@engine";
import { GuidePopupUI } from "@generated/ui/controls/tutorial/GuidePopupUI.ts";
import { DialoguePopup } from "./DialoguePopup.ts";
import { GuideDescItemRender } from "./GuideDescItemRender.ts";
import { GuideLead } from "./GuideLead.ts";
import { darken, GuidePointer } from "./GuidePointer.ts";
import { type Guide, type Route, stepHandlers } from "./stepHandlers.ts";
import { noteInterruption } from "./tutorialHook.ts";

/** The steps before this one can't be left by the close mark, unless they lead nowhere. */
const FIRST_OPTIONAL_STEP = 10211;
/** From one description box to the next. */
const BOX_STEP = 210;
/** The state of a folded list of the home screen. */
const FOLDED = 2;

function showsRow(list: List, index: number): boolean {
  const cell = list.getCell(index);
  if (!cell) return false;
  return [0.1, 0.9].every((share) => {
    const onStage = cell.localToGlobal(cell.width * share, cell.height * share);
    const { x, y } = list.globalToLocal(onStage.x, onStage.y);
    return list.hitTest(x, y);
  });
}

/** Lies under the dark panels, and closes their hole to quick taps that come after its target has gone. */
class Plug extends Node {
  readonly #lead: GuideLead;

  constructor(lead: GuideLead) {
    super();
    this.#lead = lead;
    this.touch = "area";
  }

  override hitTest(): boolean {
    return !this.#lead.isAwaitingTap;
  }
}

/**
 * The overlay that leads through the steps of a guide. What a step shows is up to its handler; the screen on which the
 * awaited action happens reports it with `advanceTutorialAt`.
 */
export class GuidePopup
  extends popup("GuidePopup", GuidePopupUI, { modal: false, effect: false, stays: true })
  implements Guide
{
  readonly pointer = new GuidePointer(this);
  readonly #lead = new GuideLead(this);
  readonly #lockedLists = new Set<List>();
  /** The description entries that are still to come. */
  #entries: string[] = [];
  #step = 0;

  constructor() {
    super();
    this.size(GameConfig.gameWidth, GameConfig.gameHeight);
    this.zOrder = 2;
    if (GameConfig.usesPlainPictures) this.GuideBody.skin = GameConfig.getSpritePath("Controls", "guide_nv_v");
    this.BgBox.addChildAt(new Plug(this.#lead), 0);
    darken(this.GuideBox, 0, 0, this.width, this.height);
    this.onTap(this.GuideBox, this.#nextDesc);
    this.listen(this, "removed", this.#end);
  }

  /** A guide that is running keeps its step. */
  onShow(guideId: number): void {
    if (this.isOpen) return;
    this.isTiaoGuideId(guideId, false);
    this.after(0, this.#start);
  }

  get guideId(): number {
    return this.#step;
  }

  get isOptional(): boolean {
    return this.#step >= FIRST_OPTIONAL_STEP;
  }

  /** It leads a new player to the first fight, and goes on until then. */
  get isOpening(): boolean {
    return this.#step >= TutorialStep.SummonStart && !this.isOptional;
  }

  get #row() {
    return DataManager.getJsonItem("JsonGuideNewSteps", this.#step);
  }

  // From step to step

  isTiaoGuideId(step: number, start = true): void {
    this.#step = step;
    DataManager.userValue.step_point = step;
    if (start) this.#start();
  }

  nextGuide(): void {
    const { nextstep = 0, jump_id: story = 0 } = this.#row ?? {};
    if (nextstep > 0) {
      this.isTiaoGuideId(nextstep);
      return;
    }
    this.#step = 0;
    this.close();
    if (story <= 0) return;
    DataManager.initialDialogue = true;
    DialoguePopup.Show(story);
  }

  wait(ms: number, then: () => void): void {
    this.after(ms, () => this.attempt(then));
  }

  pause(): void {
    this.showNothing(false);
    this.#lead.pause();
  }

  resume(): void {
    this.visible = true;
  }

  #start(): void {
    this.stopTimers();
    this.#lead.stop();
    this.#liftLocking();
    // Until the step has found its target, a tap could lead away from it.
    this.showNothing(!GlobalModel.instance.isBattle);
    this.unblockHome();
    const handler = stepHandlers[this.#step];
    if (handler && this.#row) this.attempt(() => handler(this));
    else this.close();
  }

  /** A step that fails must not leave the screen locked. */
  attempt(work: () => void): void {
    try {
      work();
    } catch (error) {
      console.error(`The tutorial step ${this.#step} has failed:`, error);
      this.close();
    }
  }

  /** Takes hand and texts away, and either locks the whole screen or leaves it to the player. */
  showNothing(locks: boolean): void {
    this.#clearScreen();
    this.visible = this.Shield.visible = locks;
  }

  #clearScreen(): void {
    this.resume();
    this.pointer.hide();
    this.GuideBox.destroyChildren();
    for (const part of [this.Shield, this.GuideBox, this.GuideInfoBox, this.CloseRed]) part.visible = false;
  }

  #end(): void {
    this.#lead.stop();
    this.pointer.hide();
    this.#liftLocking();
    noteInterruption(this.#step);
    DataManager.userValue.step_point = this.#step = 0;
    this.unblockHome();
    // It may have scrolled to an icon, and nothing shows that there are others above.
    GlobalModel.instance.isUboThreeView()?.BottomList.scrollTo(0);
    GlobalModel.instance.dispatchEvent("tutorialEnded");
  }

  // Pointing

  playHand(route: Route): void {
    this.#lead.follow(route);
  }

  pointAt(target: Node, locks: boolean): void {
    this.#clearScreen();
    this.pointer.pointAt(target, locks);
  }

  playHandMove(from: Node, to: Node): void {
    this.#clearScreen();
    this.pointer.drag(from, to);
  }

  /** Places the tips and the close mark clear of a target at this height. */
  explain(y: number): void {
    const { tips = "", ui_offset = 0 } = this.#row ?? {};
    const { height } = this;
    this.GuideInfoBox.visible = Boolean(tips);
    this.GuideDesc.text = tips;
    // Above a target that is near the bottom, otherwise at the bottom. A low screen has no room for the step's offset.
    this.GuideInfoBox.y = height - (y >= height - 355 ? 595 : 315) + (height >= 855 ? ui_offset : 0);
    this.CloseRed.visible = this.isOptional || (this.#lead.isFree && !this.isOpening);
    // On the tips, where it hides nothing of the screen.
    this.CloseRed.y = this.GuideInfoBox.y + 28;
  }

  // Descriptions

  playDesc(): void {
    this.#clearScreen();
    this.#entries = (this.#row?.desc ?? "").split("|").filter(Boolean);
    this.GuideBox.visible = true;
    this.#nextDesc();
  }

  #nextDesc(): void {
    const entry = this.#entries.shift();
    if (entry === undefined) {
      this.nextGuide();
      return;
    }
    for (const it of this.GuideBox.children as GuideDescItemRender[]) it.Hint.visible = false;
    const box = this.GuideBox.addChild(new GuideDescItemRender()).pos(50, this.height);
    box.name = "GuideDescItemRender";
    box.Data = entry;
    for (const [i, it] of [...this.GuideBox.children].reverse().entries()) {
      Tween.clearAll(it);
      this.tween(it, { y: this.height - (i + 1) * BOX_STEP }, 180, { ease: "backOut" });
    }
  }

  // Other screens

  lockList(list: List, index?: number): void {
    if (index !== undefined && !showsRow(list, index)) list.scrollTo(index);
    if (list.scrollEnable) this.#lockedLists.add(list);
    list.scrollEnable = false;
  }

  openHangupView(): void {
    closePopups((it) => it.name !== "GuidePopup");
    goHome();
    // Modules that are shown as popups.
    const home = GlobalModel.instance.isUboThreeView();
    for (const view of moduleNames.map((it) => ModuleManager.getViewByName(it))) {
      if (view?.onStage && view !== home) view.close();
    }
  }

  /** A story or a fight may have left the home screen blocked. */
  unblockHome(): void {
    GlobalModel.instance.isUboThreeView()?.userInfoView?.isGuiBoxBool(false);
  }

  conversion(): void {
    const navigation = GlobalModel.instance.isUboThreeView()?.navigation;
    if (navigation?.bottomType === FOLDED) navigation.onClickChange();
  }

  #liftLocking(): void {
    for (const list of this.#lockedLists) if (!list.destroyed) list.scrollEnable = true;
    this.#lockedLists.clear();
  }
}
