import { GameConfig } from "@com/config/GameConfig.ts";
import { Logger } from "@com/utils/Logger.ts";
import { type Dialog, EventDispatcher, Node, Owner, stage, View } from "@engine";

/** What covers the game under a modal popup. */
export type OverlayFactory = () => Node;

export interface PopUpOptions {
  /** Nothing below can be touched. */
  modal?: boolean;
  overlay?: OverlayFactory;
}

export interface DialogOptions extends PopUpOptions {
  center?: boolean;
  /** Whether it plays its opening effect, if it has one. */
  effect?: boolean;
  /** Its `close` only removes it from the screen, for reuse; otherwise it is destroyed. */
  keep?: boolean;
}

interface Shown<T extends Node> {
  node: T;
  overlay: Node | null;
  listeners: Owner;
}

function overlay(color: string, alpha: number): OverlayFactory {
  return () => {
    const { gameWidth, gameHeight } = GameConfig;
    const node = new Node().size(gameWidth, gameHeight).drawRect(0, 0, gameWidth, gameHeight, color, alpha);
    node.touch = "area";
    return node;
  };
}

/** The popups and dialogs on the layers, by name. */
class Registry<T extends Node> {
  readonly #shown = new Map<string, Shown<T>>();

  /** What covers the game under its modal entries. */
  get overlays(): Node[] {
    return [...this.#shown.values()].flatMap(({ overlay }) => overlay ?? []);
  }

  get(name: string): T | undefined {
    return this.#shown.get(name)?.node;
  }

  /** From the oldest to the newest. */
  get all(): T[] {
    return [...this.#shown.values()].map(({ node }) => node);
  }

  add(node: T, parent: Node, makeOverlay: OverlayFactory | null, close: () => void): void {
    const { name } = node;
    this.forget(name);
    const below = makeOverlay ? parent.addChild(makeOverlay()) : null;
    parent.addChild(node);
    // However it is removed, its overlay goes too.
    const listeners = new Owner();
    listeners.listen(node as Node, "removed", () => this.forget(name));
    if (node instanceof View) listeners.listen(node as View, "Close", close);
    this.#shown.set(name, { node, overlay: below, listeners });
    CustomPopUpManager.changes.dispatchEvent("changed");
  }

  forget(name: string): void {
    const shown = this.#shown.get(name);
    if (!shown) return;
    this.#shown.delete(name);
    shown.listeners.releaseOwned();
    shown.overlay?.destroy();
    CustomPopUpManager.changes.dispatchEvent("changed");
  }
}

/** Whether a node is drawn after another one, neither of which holds the other. */
function isAbove(node: Node, other: Node): boolean {
  let child = node;
  while (child.parent && !child.parent.contains(other)) child = child.parent;
  const order = child.parent?.drawOrder ?? [];
  return order.indexOf(child) > order.findIndex((it) => it.contains(other));
}

/** Adds popups and dialogs to the layers and removes them. Without a parent they go above all layers. */
export class CustomPopUpManager {
  static readonly defaultOverlayFactory = overlay("#000000", 0);
  static readonly blackOverlayFactory = overlay("#000000", 0.7);
  static readonly whiteOverlayFactory = overlay("#ffffff", 0.5);

  /** Tells when a popup or dialog has opened or closed. */
  static readonly changes = new EventDispatcher<{ changed: [] }>();

  static readonly #popUps = new Registry<Node>();
  static readonly #dialogs = new Registry<Dialog>();

  /** The open dialogs, from the oldest to the newest. One that moves out is no longer among them. */
  static get dialogs(): Dialog[] {
    return CustomPopUpManager.#dialogs.all;
  }

  /** Whether a modal popup or dialog lies over a node. */
  static covers(node: Node): boolean {
    const overlays = [...CustomPopUpManager.#popUps.overlays, ...CustomPopUpManager.#dialogs.overlays];
    return overlays.some((it) => isAbove(it, node));
  }

  /** Does nothing if a popup of this name is already shown. */
  static addPopUp(popUp: Node, parent: Node | null, options: PopUpOptions = {}): void {
    const { modal = false, overlay = CustomPopUpManager.defaultOverlayFactory } = options;
    if (CustomPopUpManager.#popUps.get(popUp.name)?.onStage) return;
    CustomPopUpManager.#popUps.add(popUp, parent ?? stage, modal ? overlay : null, () =>
      CustomPopUpManager.doRemove(popUp),
    );
    GameConfig.refresh(popUp);
  }

  /** A dialog that is already shown moves to the top and opens again; another one of the same name is replaced. */
  static addDialog(dialog: Dialog, parent: Node | null, options: DialogOptions = {}): void {
    const { modal = true, center = true, effect = true, overlay = CustomPopUpManager.blackOverlayFactory } = options;
    const container = parent ?? stage;
    const namesake = CustomPopUpManager.#dialogs.get(dialog.name);
    if (namesake !== dialog) namesake?.removeSelf();
    if (center) CustomPopUpManager.setCenter(dialog, container);
    CustomPopUpManager.#dialogs.add(dialog, container, modal ? overlay : null, () =>
      CustomPopUpManager.removeDialog(dialog, !options.keep),
    );
    dialog.locked = false;
    // A battle may have hidden it.
    dialog.visible = true;
    if (effect && dialog.popupEffect) dialog.popupEffect(dialog);
    else dialog.onOpened();
  }

  static removePopUp(popUp: Node | null, dispose = false): void {
    if (!popUp) Logger.log("Display pop-up is null!");
    else if (CustomPopUpManager.#popUps.get(popUp.name) !== popUp) Logger.log("Display object is not a pop-up.");
    else CustomPopUpManager.doRemove(popUp, dispose);
  }

  /** Removes the overlay at once and the dialog after its closing effect, during which taps are ignored. */
  static removeDialog(dialog: Dialog | null, dispose = false, showEffect = true): void {
    if (!dialog) {
      Logger.log("Display dialog is null!");
      return;
    }
    if (CustomPopUpManager.#dialogs.get(dialog.name) !== dialog) {
      Logger.log("Display object is not a dialog.");
      return;
    }
    CustomPopUpManager.#dialogs.forget(dialog.name);
    dialog.locked = true;
    if (showEffect && dialog.closeEffect) dialog.closeEffect(dialog, dispose);
    else CustomPopUpManager.doRemove(dialog, dispose);
  }

  static doRemove(node: Node, dispose = false): void {
    if (dispose) node.destroy();
    else node.removeSelf();
  }

  static setCenter(node: Node, parent: Node): void {
    node.x = Math.round(Math.floor(Math.trunc(parent.width - node.width) / 2) + node.pivotX);
    node.y = Math.round(Math.floor(Math.trunc(parent.height - node.height) / 2) + node.pivotY);
  }

  /** Clears the screen down to the two oldest popups, which are the screens themselves. */
  static removeAllPopup(): void {
    for (const popUp of CustomPopUpManager.#popUps.all.slice(2).reverse()) {
      Logger.log(`移除Popup===>${popUp.name}`);
      CustomPopUpManager.removePopUp(popUp);
    }
    for (const dialog of CustomPopUpManager.#dialogs.all.reverse()) {
      Logger.log(`移除Dialog===>${dialog.name}`);
      CustomPopUpManager.removeDialog(dialog);
    }
  }
}
