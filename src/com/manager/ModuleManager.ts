import type { Module, OpenOptions } from "@com/base/Module.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { settings } from "@com/config/settings.ts";
import { Logger } from "@com/utils/Logger.ts";
import { EventDispatcher, guarded, type View } from "@engine";
import { modulePackages } from "@generated/modules.ts";
import { loadFiles, offerReload, tellDelay, tellLoadFailure } from "./CodePackage.ts";
import { CustomPopUpManager } from "./CustomPopUpManager.ts";
import { JSManager } from "./JSManager.ts";
import { LayerManager } from "./LayerManager.ts";
import type { ModuleName, ModuleOf } from "./ModuleName.ts";

/** Creates the modules on first use, finds them by name, and shows their views. */
export class ModuleManager {
  /** The views that are shown now. */
  static showingWindow: View | null = null;
  static showingFullWindow: View | null = null;
  /** Tells when another window is shown, or none. */
  static readonly windows = new EventDispatcher<{ changed: [] }>();

  /** The views that were last shown as popups. */
  static readonly #popups = new Set<View>();
  static readonly #modules = new Map<ModuleName, Module>();
  static readonly #coming = new Map<ModuleName, Promise<Module | null>>();
  /** Those among them that the player has asked for. */
  static readonly #asked = new Set<ModuleName>();
  /** Counts the calls of `openByClass`, and tells which of them has led to the latest window. */
  static #calls = 0;
  static #latest = 0;

  /** Shows a module's view, creating the module if necessary. On failure it tells the player and returns false. */
  static async openByClass(name: ModuleName, options?: OpenOptions): Promise<boolean> {
    const call = ++ModuleManager.#calls;
    const known = ModuleManager.#modules.get(name);
    const module: Module | null = known ?? (await ModuleManager.registerModule(name));
    // A battle may have begun while the module was being loaded. Only full windows lie below it.
    const battle = (options?.as ?? module?.opens.as) === "full" ? null : hooks.battle();
    if (battle) await battle;
    if (module?.view && (options?.as ?? module.opens.as ?? "window") === "window") {
      // Meanwhile the player has gone on to another window, which it would close.
      if (ModuleManager.showingWindow && ModuleManager.#latest > call) return true;
      ModuleManager.#latest = call;
    }
    // The hub itself opens its content as a popup.
    const place = hooks.hubOf(name);
    if (module && place && options?.as !== "popup") return ModuleManager.#openHub(place.hub as "Play", place.tab);
    // A second tap while it loads must not close it again.
    if (module?.view && (known || !module.view.parent)) {
      ModuleManager.openByView(module.view, { ...module.opens, ...options });
    }
    return module !== null;
  }

  static openByView(view: View, { as = "window", layer, toggle = true, modal = false }: OpenOptions = {}): void {
    ModuleManager.#popups.delete(view);
    if (as === "popup") {
      ModuleManager.#popups.add(view);
      CustomPopUpManager.addPopUp(view, layer ?? LayerManager.top, {
        modal,
        overlay: CustomPopUpManager.blackOverlayFactory,
      });
      return;
    }
    const full = as === "full";
    const slot = full ? "showingFullWindow" : "showingWindow";
    const shown = ModuleManager[slot];
    if (shown === view) {
      if (toggle) CustomPopUpManager.removePopUp(view);
      return;
    }
    if (shown) CustomPopUpManager.removePopUp(shown);
    if (full) view.size(GameConfig.gameWidth, GameConfig.gameHeight);
    const overlay = CustomPopUpManager.whiteOverlayFactory;
    const home = full ? LayerManager.fullWindow : LayerManager.window;
    CustomPopUpManager.addPopUp(view, layer ?? home, { modal: modal && !full, overlay });
    ModuleManager[slot] = view;
    ModuleManager.windows.dispatchEvent("changed");
    // Views are also removed by their own buttons and by other code.
    const stop = view.subscribe("removed", () => {
      stop();
      if (ModuleManager[slot] === view) ModuleManager[slot] = null;
      ModuleManager.windows.dispatchEvent("changed");
    });
  }

  /**
   * The module of this name, created if necessary; null if it failed to load. The player is told of a failure only when
   * they asked for the module.
   */
  static registerModule<Name extends ModuleName>(name: Name, asked = true): Promise<ModuleOf<Name> | null> {
    const registered = ModuleManager.getModuleByName(name);
    if (registered) return Promise.resolve(registered);
    if (asked) ModuleManager.#asked.add(name);
    let coming = ModuleManager.#coming.get(name);
    if (!coming) {
      coming = ModuleManager.#create(name).finally(() => {
        ModuleManager.#coming.delete(name);
        ModuleManager.#asked.delete(name);
      });
      ModuleManager.#coming.set(name, coming);
    }
    if (asked) tellDelay(modulePackages[name]);
    return coming as Promise<ModuleOf<Name> | null>;
  }

  static removeModule(name: ModuleName): void {
    ModuleManager.#modules.get(name)?.destroy();
    ModuleManager.#modules.delete(name);
  }

  // Null while the module has not been opened.

  static getModuleByName<Name extends ModuleName>(name: Name): ModuleOf<Name> | null {
    return (ModuleManager.#modules.get(name) as ModuleOf<Name> | undefined) ?? null;
  }

  static getModelByName<Name extends ModuleName>(name: Name): ModuleOf<Name>["model"] | null {
    return ModuleManager.getModuleByName(name)?.model ?? null;
  }

  static getViewByName<Name extends ModuleName>(name: Name): ModuleOf<Name>["view"] | null {
    return ModuleManager.getModuleByName(name)?.view ?? null;
  }

  static getControllerByName<Name extends ModuleName>(name: Name): ModuleOf<Name>["controller"] | null {
    return ModuleManager.getModuleByName(name)?.controller ?? null;
  }

  /** Closes the window, if there is one. */
  static CloseShowView(): void {
    if (ModuleManager.showingWindow) CustomPopUpManager.removePopUp(ModuleManager.showingWindow);
  }

  /** Closes the views that are shown as popups, except the one that `stays`. */
  static closeModelPopup(stays: View | null = null): void {
    for (const popup of ModuleManager.#popups) {
      if (!popup.onStage || popup === stays) continue;
      CustomPopUpManager.removePopUp(popup);
      Logger.log(`关闭模块类型弹窗，Name:${popup.name}`);
    }
  }

  static async #openHub(name: "Play", tab: number): Promise<boolean> {
    const hub = await ModuleManager.registerModule(name);
    hub?.view.showTab(tab);
    return ModuleManager.openByClass(name, { toggle: false });
  }

  static async #create(name: ModuleName): Promise<Module | null> {
    let module: Module | null = null;
    let hasArrived = false;
    try {
      const ModuleClass = await JSManager.loadJS(name);
      await loadFiles(modulePackages[name], ModuleClass.files, name);
      hasArrived = true;
      module = new ModuleClass();
      module.name = name;
      ModuleManager.#modules.set(name, module);
      module.initialize();
      return module;
    } catch (error) {
      console.error(`The module ${name} has failed:`, error);
      ModuleManager.#modules.delete(name);
      // A half-initialized module must not keep the handlers that the next attempt registers.
      guarded(() => module?.destroy());
      if (!ModuleManager.#asked.has(name)) return null;
      // Without these there is nothing on the screen that the player could tap again.
      if (hasArrived || ["Login", settings.home, "CreateCharacter"].includes(name)) offerReload();
      else tellLoadFailure(error);
      return null;
    }
  }
}
