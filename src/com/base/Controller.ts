import { Owner } from "@engine";

/**
 * Reacts to what the view and the model of a module tell. What it listens to in `initialize` is heard for as long as the
 * module exists; `this.view.listen(…)` is heard only while the view is on the stage.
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
