import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { EventDispatcher, type EventMap, type LoadEntry, loader, type NoEvents, type View } from "@engine";
import type { Controller } from "./Controller.ts";
import type { Model } from "./Model.ts";

export interface ModuleFiles {
  /** Whether the module has an atlas of its own, named after it. */
  atlas?: boolean;
  /** The scenes of its views, popups and cells. */
  scenes?: readonly string[];
  /** Paths of anything else, such as sounds. */
  files?: readonly string[];
}

/**
 * A feature of the game: a model, a view and a controller, and the files that they need. The registry constructs it,
 * loads the files and calls `initialize`, where a subclass makes its three parts:
 *
 *     override initialize(): void {
 *       this.model = new ArenaModel();
 *       this.view = new ArenaView();
 *       this.controller = new ArenaController();
 *       super.initialize();
 *       ModuleManager.openByView(this.view, …);
 *     }
 */
export abstract class Module<
  M extends Model | null = Model | null,
  V extends View | null = View | null,
  C extends Controller | null = Controller | null,
  Events extends EventMap = NoEvents,
> extends EventDispatcher<Events> {
  readonly name: string;
  declare model: M;
  declare view: V;
  declare controller: C;
  readonly #files: LoadEntry[];

  constructor(name: string, { atlas = false, scenes = [], files = [] }: ModuleFiles = {}) {
    super();
    this.name = name;
    const paths = [...scenes.map((scene) => GameConfig.getUIJsonPath(name, scene)), ...files];
    if (atlas) paths.push(GameConfig.getAtlasPath(name));
    // Files are kept under the module's name, so that they can be given up with it.
    this.#files = paths.map((url) => ({ url, group: name }));
  }

  /** Loads what the module needs. False when something could not be had; the next time it is asked for again. */
  async load(): Promise<boolean> {
    if (this.#files.length === 0) return true;
    const { failed } = await hooks.load(this.#files);
    return failed.length === 0;
  }

  /** Joins the parts, which the subclass has made: the model's services first, then the view, then the controller. */
  initialize(): void {
    const { model, view, controller } = this;
    if (model) {
      model.owner = this;
      model.initialize();
    }
    if (view) {
      view.owner = this;
      view.settle(model);
    }
    if (controller) {
      controller.owner = this;
      controller.settle(view, model);
    }
  }

  destroy(): void {
    this.view?.destroy();
    this.controller?.destroy();
    this.model?.destroy();
    loader.releaseGroup(this.name);
    this.releaseOwned();
    this.removeEventListeners();
  }
}
