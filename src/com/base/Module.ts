import { EventDispatcher, type EventMap, loader, type Node, type NoEvents, type View } from "@engine";
import type { Controller } from "./Controller.ts";
import type { Model } from "./Model.ts";

export interface OpenOptions {
  /**
   * - window: one at a time, over the home screen
   * - full: one at a time, in place of the login or home screen
   * - popup: beside everything else
   */
  as?: "window" | "full" | "popup";
  /** The view's parent; by default the layer for its kind. */
  layer?: Node | null;
  /** Opening the module while it is open closes it. */
  toggle?: boolean;
  /** Covers what lies below. */
  modal?: boolean;
}

export interface ModuleClass {
  new (): Module;
  readonly files: readonly string[];
}

/**
 * A feature of the game: a model, a view and a controller. It has the name of its folder, and is constructed when its
 * code and pictures have arrived:
 *
 *     export class ArenaModule extends Module {
 *       readonly model = new ArenaModel();
 *       readonly view = new ArenaView();
 *       override readonly controller = new ArenaController();
 *     }
 */
export abstract class Module<Events extends EventMap = NoEvents> extends EventDispatcher<Events> {
  /** Files to load, besides its atlases, before it is constructed, such as sounds. */
  static readonly files: readonly string[] = [];

  name = "";
  abstract readonly model: Model | null;
  abstract readonly view: View | null;
  /** A view that only shows its model and asks it for things needs none. */
  readonly controller: Controller | null = null;
  /** How its view is shown, where the caller of `openByClass` doesn't say otherwise. */
  readonly opens: OpenOptions = {};

  /** Initializes the model first, then the view, then the controller. */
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
    // Its files were loaded under its name.
    loader.releaseGroup(this.name);
    this.releaseOwned();
  }
}
