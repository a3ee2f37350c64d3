import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { TypedText } from "@com/modules/controls/common/TypedText.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { isPopupOpen } from "@com/modules/controls/popups.ts";
import { replayBattle } from "@com/modules/controls/ranks/replayBattle.ts";
import { DialoguePopupUI } from "@generated/ui/controls/tutorial/DialoguePopupUI.ts";
import { noteInterruption, startTutorial, tutorialHook } from "./tutorialHook.ts";

const levelNews = ["UpgradeMainPopup", "UpgradePopup"] as const;
const Kind = { Talk: 1, Narration: 2, Replay: 3 } as const;
/** The value of `descDialogue` for the story before a floor's fight. */
const BEFORE_FIGHT = 1;

/** The fields of a row of `JsonGuideNewSteps` that make a scene. */
interface StoryScene {
  gtype: number;
  /** Entries joined by "|": `side#hero#text` in a talk, a text in a narration, a battle's key in a replay. */
  desc: string;
  background: string;
  nextstep: number;
  jump_id: number;
  skip: number;
}

const backgroundOf = (name: string): string => name && GameConfig.getSpritePath("Background", name, "jpg");
const home = () => GlobalModel.instance.isUboThreeView();

function floorScene(floor: number): StoryScene | null {
  const row = DataManager.getJsonItem("JsonHangupDrop", floor);
  if (!row) return null;
  const desc = DataManager.descDialogue === BEFORE_FIGHT ? row.desc_front : row.desc_after;
  return { gtype: Kind.Talk, desc, background: row.desc_background, nextstep: 0, jump_id: -1, skip: 1 };
}

/**
 * Plays a story: steps of the tutorial while `DataManager.initialDialogue` is set, otherwise what is said before or
 * after the fight for a floor.
 */
export class DialoguePopup extends popup("DialoguePopup", DialoguePopupUI, {
  layer: "top",
  modal: false,
  stays: true,
  effect: false,
}) {
  readonly #typed = new TypedText(this.DialogueContent);
  #isTutorial = true;
  #scene!: StoryScene;
  /** The entries that are still to come. */
  #entries: string[] = [];
  /** It was played to its end or skipped, and not just closed. */
  #isFinished = false;

  constructor() {
    super();
    this.onTap([this.DialogueFrame, this.Bg], () => (this.#typed.isFinished ? this.#next() : this.#typed.finish()));
    this.onTap(this.Skip, this.#skip);
    this.listen(GlobalModel.instance, ["battleFinish", "replayRefused"], this.#replayEnded);
    this.listen(this, "removed", this.#end);
    // The story waits, unseen, until the player has read what a new level brings.
    this.watch(CustomPopUpManager.changes, "changed", () => (this.visible = !levelNews.some(isPopupOpen)));
  }

  /** A step of the tutorial, or a floor. */
  onShow(id: number): void {
    this.#isTutorial = DataManager.initialDialogue;
    const scene = this.#isTutorial ? DataManager.getJsonItem("JsonGuideNewSteps", id) : floorScene(id);
    if (!scene?.desc) {
      // With nothing to say it would only stand in the way.
      this.#isFinished = true;
      if (!this.isOpen) this.#end();
      this.close();
      return;
    }
    home()?.userInfoView?.isGuiBoxBool(true);
    this.#scene = scene;
    this.#entries = scene.desc.split("|");
    this.Skip.visible = scene.skip !== 0;
    this.BottomBg.skin = backgroundOf(scene.background && "background");
    this.Bg.skin = backgroundOf(scene.background);
    if (this.#isTutorial) {
      DataManager.userValue.step_point = id;
      if (DataManager.getJsonItem("JsonGuideNewSteps", id - 1)?.background !== scene.background) {
        this.Bg.alpha = 0;
        this.tween(this.Bg, { alpha: 1 }, 350);
      }
    }
    this.#next();
  }

  #next(): void {
    const entry = this.#entries.shift();
    if (entry !== undefined) this.#show(entry);
    else if (this.#scene.nextstep > 0) this.onShow(this.#scene.nextstep);
    else this.#finish();
  }

  #show(entry: string): void {
    const { gtype } = this.#scene;
    const isReplay = gtype === Kind.Replay;
    // The battle plays below the dialogue, and must be seen.
    const showsBattle = isReplay && ModuleManager.getModelByName("Battle") !== null;
    this.Bg.visible = !showsBattle;
    this.BottomBg.visible = !showsBattle;
    // A tap on the scene must not close the story, and with it the guide or the fight that follows.
    this.Bg.touch = this.Bg.skin && !isReplay ? "area" : "none";
    this.Battling.visible = isReplay;
    this.DialogueFrame.visible = !isReplay;
    if (isReplay) {
      DataManager.dialogue = true;
      if (!showsBattle) return;
      GlobalConst.PlotBattle = 1;
      replayBattle(entry);
      return;
    }
    const [side, heroId, words] = gtype === Kind.Talk ? entry.split("#") : ["", "", entry];
    const hero = DataManager.getJsonItem("JsonHero", Number(heroId));
    for (const n of [1, 2] as const) {
      const speaker = Number(side) === n ? hero : null;
      this[`Plate${n}`].visible = Boolean(speaker);
      this[`Name${n}`].text = speaker?.name;
      this[`Icon${n}`].skin = speaker ? GameConfig.getSpritePath("Background", speaker.head_icon) : "";
    }
    this.#typed.type(words);
  }

  #skip(): void {
    if (!this.#isTutorial) this.#finish();
    else if (this.#scene.gtype !== Kind.Replay) this.onShow(this.#scene.skip);
    else ModuleManager.getViewByName("Battle")?.skipDialogue(true);
  }

  #replayEnded(): void {
    // The end of some other fight must not cut a talk short.
    if (this.#scene.gtype !== Kind.Replay) return;
    DataManager.dialogue = false;
    if (this.#scene.nextstep > 0) this.onShow(this.#scene.nextstep);
    else this.close();
  }

  #finish(): void {
    this.#isFinished = true;
    this.close();
    if (this.#scene.jump_id > 0) void startTutorial(this.#scene.jump_id);
  }

  #end(): void {
    DataManager.initialDialogue = true;
    DataManager.dialogue = false;
    GlobalConst.PlotBattle = 0;
    GlobalConst.PlotId = 0;
    home()?.userInfoView?.isGuiBoxBool(false);
    if (this.#isTutorial) {
      if (!tutorialHook.isShown()) {
        if (!this.#isFinished) noteInterruption(DataManager.userValue.step_point);
        DataManager.userValue.step_point = 0;
      }
      GlobalModel.instance.dispatchEvent("tutorialEnded");
    } else if (DataManager.descDialogue === BEFORE_FIGHT) {
      home()?.challenge.storyEnded(this.#isFinished);
    }
  }
}
