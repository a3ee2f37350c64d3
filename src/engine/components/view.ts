import type { EventMap, NoEvents } from "../events.ts";
import { Node, type NodeEvents } from "../node.ts";
import { buildScene, type Scene } from "../scene/scenes.ts";
import { Button } from "./button.ts";
import { Image } from "./image.ts";

// biome-ignore lint/suspicious/noExplicitAny: TypeScript asks this of the base of a mixin.
type Constructor<T> = new (...args: any[]) => T;

/** A window or dialog fires "Close" to ask to be removed. */
type ViewEvents = NodeEvents & { Close: [] };

/** What every screen, popup and cell has on top of being a node: its scene and its model. */
function asView<Base extends Constructor<Node>>(base: Base) {
  return class extends base {
    // Subclasses narrow these: `declare readonly model: ArenaModel;`

    /** The module that the view belongs to. */
    owner: unknown = null;
    model: unknown = null;

    settle(model: unknown): void {
      if (model === this.model) return;
      this.model = model;
      this.initialize();
    }

    /** Runs once the model is set: add its listeners here. */
    initialize(): void {}

    /** Shows the data; subclasses override it. */
    commitData(): void {}

    invalidNow(): void {
      this.commitData();
    }

    /** Called when the view is on the stage, after its opening effect. */
    onOpened(): void {}

    /** Asks whoever showed this window or dialog to remove it. Does nothing while it isn't shown. */
    close(): void {
      (this as unknown as View).dispatchEvent("Close");
    }

    /** Builds all nodes of a scene; named ones become members. */
    protected createView(scene: Scene): void {
      this.name = scene.path.slice(scene.path.lastIndexOf("/") + 1);
      buildScene(this, scene);
    }
  };
}

/**
 * The base of screens and cells. `Data` is the type of what it shows, `Events` what it fires beyond a node's events; the
 * class of a scene passes both on: `class RankCell extends RankCellUI<RankValue>`. Until it is first set, `Data` is
 * null: a view that may be drawn before says so in its type.
 */
export class View<Data = unknown, Events extends EventMap = NoEvents> extends asView(Node) {
  declare readonly eventTypes: ViewEvents & Events;
  /** `Data`, stored without being shown: a list sets it before its cell is drawn. */
  dataSource = null as Data;

  get Data(): Data {
    return this.dataSource;
  }
  /** Stores the value and shows it, also when it is the same again. */
  set Data(value: Data) {
    this.dataSource = value;
    this.commitData();
  }
}

/** A view whose root is a picture. */
export class ImageView<Data = unknown, Events extends EventMap = NoEvents> extends asView(Image) {
  declare readonly eventTypes: Image["eventTypes"] & Events;
  /** `Data`, stored without being shown: a list sets it before its cell is drawn. */
  dataSource = null as Data;

  get Data(): Data {
    return this.dataSource;
  }
  /** Stores the value and shows it, also when it is the same again. */
  set Data(value: Data) {
    this.dataSource = value;
    this.commitData();
  }
}

/** A view whose root is a button. */
export class ButtonView<Data = unknown, Events extends EventMap = NoEvents> extends asView(Button) {
  declare readonly eventTypes: NodeEvents & Events;
  /** `Data`, stored without being shown: a list sets it before its cell is drawn. */
  dataSource = null as Data;

  get Data(): Data {
    return this.dataSource;
  }
  /** Stores the value and shows it, also when it is the same again. */
  set Data(value: Data) {
    this.dataSource = value;
    this.commitData();
  }
}

/** A view that opens and closes with an effect. */
export class Dialog<Data = unknown, Events extends EventMap = NoEvents> extends View<Data, Events> {
  /** The opening effect; it must call `onOpened` at its end. */
  popupEffect: ((dialog: Dialog) => void) | null = null;
  /** The closing effect; it must remove the dialog, and destroy it if `dispose` is set. */
  closeEffect: ((dialog: Dialog, dispose: boolean) => void) | null = null;
}
