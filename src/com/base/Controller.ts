import { Owner } from "@engine";

/**
 * Handles the events of a module's view and model. Listeners added in `initialize` are active as long as the module
 * exists; those added with `this.view.listen(…)` only while the view is on the stage.
 */
export class Controller<View = unknown, Model = unknown> extends Owner {
  /** The module that the controller belongs to. */
  owner: unknown = null;
  declare view: View;
  declare model: Model;

  settle(view: View, model: Model): void {
    this.view = view;
    this.model = model;
    this.initialize();
  }

  initialize(): void {}

  destroy(): void {
    this.releaseOwned();
  }
}
