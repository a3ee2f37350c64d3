import { Controller } from "@com/base/Controller.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { accompaniesBattles } from "@com/modules/controls/popups.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { Logger } from "@com/utils/Logger.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { randRange } from "@com/utils/Mathf.ts";
import { type Node, sound, storage } from "@engine";
import type { BattleModel } from "./BattleModel.ts";
import type { BattleView } from "./BattleView.ts";
import { closeResultScreen, leaveResult } from "./results/index.ts";

/** Milliseconds after entering the game at which an interrupted battle is offered. */
const RECOVERY_DELAY = 3000;
/** Milliseconds for which a level-up waits for the next fight to begin. */
const NEXT_FIGHT_DELAY = 2000;

/**
 * Where the device keeps the level that a character had when the present battle began: the news of a higher one waits
 * for the battle's end, also if the page is reloaded meanwhile.
 */
const LEVEL_BEFORE = "level_before_battle";

function notedLevel(): number | null {
  const [id, level] = readNumbers(storage.get(LEVEL_BEFORE) ?? "");
  return id === DataManager.userValue.id ? level! : null;
}

/** Of several fights in a row, the first tells where the player came from. */
function noteLevel(): void {
  const { id, level } = DataManager.userValue;
  if (notedLevel() === null) storage.set(LEVEL_BEFORE, `${id},${level}`);
}

/** Enters and leaves battles, and passes on to the playback what the server sends meanwhile. */
export class BattleController extends Controller<BattleView, BattleModel> {
  /** Jumps to other screens begin with it. */
  readonly leaveResult = leaveResult;
  #interruptedKey = "";
  /** A battle that the player doesn't want back is offered once, and not after each reconnection. */
  #declinedKey = "";
  /** The offer to take up the interrupted battle. */
  #offer: CustomAlert | null = null;
  /** The screens that were hidden for this battle. */
  #hidden: Node[] = [];

  override initialize(): void {
    const { model, view } = this;
    this.listen(model, "EnterBattleEvent", this.#enter);
    this.listen(model, "BattleNewsEvent", () => view.playback?.goOn());
    this.listen(model, "BattleErrorEvent", this.#fail);
    this.listen(model, "ExitBattleEvent", this.#leave);

    const global = GlobalModel.instance;
    this.listen(global, "EnterGameRequestCompleteEvent", () => {
      this.#withdrawOffer();
      // A battle that a reload has ended may have brought a level.
      this.after(RECOVERY_DELAY, this.#celebrate);
    });
    this.listen(global, "RecoverBattleReadyTips", (battleKey) => {
      if (battleKey === this.#declinedKey) return;
      this.#interruptedKey = battleKey;
      global.isInterrupted = true;
      this.off(this.#celebrate);
      this.after(RECOVERY_DELAY, this.#offerRecovery);
    });
    // The home screen tells of it at once.
    this.listen(global, "playerLevelUp", () => {
      if (!global.isBattle) storage.remove(LEVEL_BEFORE);
    });
  }

  #enter(): void {
    const { model, view } = this;
    const global = GlobalModel.instance;
    global.dispatchEvent("battleStart", model.BattleKey, model.battleType);
    GameConfig.curMusic = sound.musicPath;
    sound.playMusic(GameConfig.getMusicPath(`fight_bg${randRange(1, 3)}`));
    this.off(this.#celebrate);
    // The server gives up an interrupted battle for this one.
    this.#withdrawOffer();
    model.goesOn = false;
    noteLevel();
    global.isUboThreeView()?.isShowyHangupBattle(false);
    this.#hideScreens();
    CustomPopUpManager.addPopUp(view, LayerManager.battle);
    view.invalidNow();
  }

  #leave(): void {
    const { model, view } = this;
    if (!view.parent) return;
    const global = GlobalModel.instance;
    sound.playMusic(GameConfig.curMusic || GameConfig.getMusicPath("main_bg"));
    for (const screen of this.#hidden.splice(0)) if (!screen.destroyed) screen.visible = true;
    // Off the stage first, so that a listener which leaves the battle as well changes nothing.
    view.playback?.stop();
    CustomPopUpManager.removePopUp(view);
    global.dispatchEvent("battleFinish", model.rewardValue?.isWin ?? null, model.BattleKey);
    closeResultScreen(model);
    if (model.goesOn) this.after(NEXT_FIGHT_DELAY, this.#celebrate);
    else this.#celebrate();
    view.clear();
    model.clear();
    global.isUboThreeModel()?.iscloseHandler();
  }

  #celebrate(): void {
    this.model.goesOn = false;
    const home = GlobalModel.instance.isUboThreeView();
    const oldLevel = notedLevel();
    if (!home || oldLevel === null) return;
    storage.remove(LEVEL_BEFORE);
    if (oldLevel < DataManager.userValue.level) home.cards.playLevelUpAnim(oldLevel);
  }

  #fail(): void {
    GlobalModel.instance.dispatchEvent("battleError", this.model.BattleKey);
    this.#leave();
    // A lost connection has told the player already.
    if (connectionState.now !== "ended") CustomAlert.Show(text("battle_errorlabel"));
  }

  /** Whatever lies over the battle layer would cover the fight, and comes back after it; the home screen costs time. */
  #hideScreens(): void {
    const { fullWindow, scene, ui, window, user, top, chat, modal } = LayerManager;
    const screens = [fullWindow, scene, ui, window, user, top, chat, modal].flatMap((layer) => layer?.children ?? []);
    this.#hidden = screens.filter((it) => it.visible && !accompaniesBattles(it.name));
    for (const screen of this.#hidden) screen.visible = false;
  }

  #withdrawOffer(): void {
    GlobalModel.instance.isInterrupted = false;
    this.off(this.#offerRecovery);
    this.#offer?.close();
    this.#offer = null;
  }

  #offerRecovery(): void {
    this.#withdrawOffer();
    const battleKey = this.#interruptedKey;
    this.#offer = CustomAlert.Show(text("battle_canrecoverbattlelabel"), {
      title: text("battle_recoverbattlelabel"),
      ask: true,
      closable: false,
      onClose: (yes) => {
        if (yes) {
          this.model.doRecoverBattle(battleKey);
          return;
        }
        this.#declinedKey = battleKey;
        Logger.log("玩家不恢复战斗，战斗取消！");
        this.#celebrate();
      },
    });
  }
}
