/*
 * Takes the player from the login to the home screen, each stage set off by an event from the one
 * before. `start` prepares the layers and opens the login; its success event leads to the global
 * model's data request, and the completion of that request opens the next module and completes the
 * connection state.
 */
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { AnnouncementPopup } from "@com/modules/controls/alerts/AnnouncementPopup.ts";
import { startPreload } from "@com/modules/controls/loading/preload.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { Node, stage } from "@engine";

/** The root of everything that is shown once the loading is done: from the login to the home screen. */
export class Game extends Node {
  constructor() {
    super();
    this.name = "Game";
    this.touch = "through";
    this.size(GameConfig.gameWidth, GameConfig.gameHeight);
  }

  async start(): Promise<void> {
    LayerManager.layerInitialize(this);
    const login = await ModuleManager.registerModule("Login");
    // Subscribed before the login opens, so an event raised during the opening is not missed.
    if (login) this.listenOnce(login, "StartEnterGameEvent", this.#onLoginSuccess);
    await ModuleManager.openByClass("Login");
    performance.mark("login screen");
    GlobalModel.instance.initialize();
    startPreload();
  }

  /** Runs once, so a reconnect finds everything in place. */
  #onLoginSuccess(): void {
    const global = GlobalModel.instance;
    global.startHeartbeat();
    // The listener has to exist before `DoInitializeData` runs, or a completion announced early
    // would go unheard.
    this.listenOnce(global, "EnterGameRequestCompleteEvent", this.#onEnterGameRequestComplete);
    global.DoInitializeData();
  }

  async #onEnterGameRequestComplete(): Promise<void> {
    await ModuleManager.openByClass(GlobalModel.instance.isUboThreeName());
    // Waits for the opening above, so a module that fails to open leaves the state uncompleted.
    connectionState.complete();
    const announces = ["zeq_web", "sokim_qq"].includes(GameConfig.LOGIN_PLATFORM);
    if (announces && DataManager.Notice) AnnouncementPopup.Show(DataManager.Notice, LayerManager.modal);
    if (GameConfig.isPlainPage) this.listen(stage, "visibilitychange", this.#onVisibilityChange);
  }

  #onVisibilityChange(): void {
    GlobalModel.instance.OnApplicationPause(stage.hidden);
  }
}
