import { Owner } from "@engine";

/** The glue of a module: reacts to what its view and its model tell. Subclasses attach their listeners in `initialize`. */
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
