import { Node } from "../node.ts";
import { buildScene } from "../scene/scenes.ts";
import { Button } from "./button.ts";
import { Image } from "./image.ts";

// biome-ignore lint/suspicious/noExplicitAny: TypeScript asks this of the base of a mixin.
type Constructor<T> = new (...args: any[]) => T;

/** What every screen, popup and cell has on top of being a node: its scene, its data and its model. */
function asView<Base extends Constructor<Node>>(base: Base) {
  return class extends base {
    // Subclasses narrow these: `declare readonly model: ArenaModel;`

    /** The module that the view belongs to. */
    owner: unknown = null;
    model: unknown = null;
    /** What was last set as `Data`. */
    mData: unknown = null;
    /** The entry of a list that this cell stands for. */
    dataSource: unknown = null;

    override get Data(): unknown {
      return this.mData;
    }
    /** Stores the value and shows it, also when it is the same again. */
    override set Data(value: unknown) {
      this.mData = value;
      this.commitData();
    }

    settle(model: unknown): void {
      this.model = model;
    }

    /** Shows the data; subclasses write it. */
    commitData(): void {}

    invalidNow(): void {
      this.commitData();
    }

    /** The view stands on the stage, after its opening effect. */
    onOpened(): void {}

    /** Builds all nodes from a loaded scene file; named ones become members. */
    protected createView(scene: string): void {
      this.name = scene.slice(scene.lastIndexOf("/") + 1, scene.lastIndexOf("."));
      buildScene(this, scene);
    }
  };
}

/** The base of screens and cells. */
export class View extends asView(Node) {}
/** A view whose root is a picture. */
export class ImageView extends asView(Image) {}
/** A view whose root is a button. */
export class ButtonView extends asView(Button) {}

/** A view that opens and closes with an effect. */
export class Dialog extends View {
  /** Shows the dialog moving in; it must call `onOpened` at its end. */
  popupEffect: ((dialog: Dialog) => void) | null = null;
  /** Shows it moving out; it must take it off, and destroy it when told so. */
  closeEffect: ((dialog: Dialog, dispose: boolean) => void) | null = null;
}
