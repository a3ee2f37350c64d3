import { UICustomEffect } from "@com/component/ui/UICustomEffect.ts";
import { CustomPopUpManager, type DialogOptions } from "@com/manager/CustomPopUpManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import type { ModuleName, ModuleOf } from "@com/manager/ModuleName.ts";
import type { Dialog, Node } from "@engine";

export interface PopupOptions<Owner extends ModuleName = ModuleName> extends DialogOptions {
  /** The module whose model it gets as `this.model`. `openPopup` creates the module if need be. */
  module?: Owner;
  /** By default "modal", which covers everything; popups of features mostly stand on "top". */
  layer?: "ui" | "battle" | "window" | "user" | "top" | "chat" | "modal";
  /** Every `Show` opens another one. Otherwise an open popup is filled anew. */
  many?: boolean;
  /** It stays when the player jumps elsewhere, since it covers nothing or has yet to be answered. */
  stays?: boolean;
  /** It shows a price, or what is left to buy, as it was when it opened. It closes when that may have changed. */
  quotes?: boolean;
}

/** What `Show` and `openPopup` take: the parameters of the popup's `onShow`. */
export type ShowArguments<Popup> = Popup extends { onShow(...args: infer Args): unknown } ? Args : [];

type ModelOf<Owner extends ModuleName> = [Owner] extends [never] ? unknown : ModuleOf<Owner>["model"];

// biome-ignore lint/suspicious/noExplicitAny: TypeScript asks this of the base of a mixin.
type DialogClass = new (...args: any[]) => Dialog;

const definitions = new WeakMap<Dialog, PopupOptions & { name: string }>();
let count = 0;

/** Closes the open popups that match, the newest first. */
export function closePopups(matches: (popup: PopupOptions & { name: string }) => boolean | undefined): void {
  for (const dialog of CustomPopUpManager.dialogs.reverse()) {
    const definition = definitions.get(dialog);
    if (definition && matches(definition)) dialog.close();
  }
}

/**
 * The base of every popup. `name` is what other features pass to `openPopup`; it is unique in the game.
 *
 *     export class ArenaLogPopup extends popup("ArenaLogPopup", ArenaLogPopupUI, { module: "Arena", layer: "top" }) {
 *       onShow(page: number): void {
 *         this.LogList.array = this.model.logs[page];
 *       }
 *     }
 *
 * `onShow` runs at every `Show`, before the popup is on the stage; if it calls `close`, the popup doesn't open.
 */
export function popup<Base extends DialogClass, Owner extends ModuleName = never>(
  name: string,
  base: Base,
  options: PopupOptions<Owner> = {},
) {
  const { module, layer = "modal", many = false, keep = false, effect = true } = options;
  let last: Popup | null = null;

  class Popup extends base {
    static readonly module: ModuleName | undefined = module;

    /** Opens it, and returns it unless it has declined. */
    static Show<T>(this: new () => T, ...args: NoInfer<ShowArguments<T>>): T | null {
      const it = Popup.instance.call(this) as Popup;
      return it.#show(args) ? (it as T) : null;
    }

    /** The popup that the next `Show` opens or fills, built if need be. */
    static instance<T>(this: new () => T): T {
      const isSpent = !last || last.destroyed || (last.#wasShown && (many || !(keep || last.isOpen)));
      if (isSpent) {
        last = new this() as Popup;
        // Not in the constructor, where the members of the subclass don't exist yet.
        if (last.model) last.initialize();
      }
      return last as T;
    }

    static Hide(): void {
      closePopups((it) => it.name === name);
    }

    /** The popup while it is open. */
    static current<T>(this: new () => T): T | null {
      return last?.isOpen ? (last as T) : null;
    }

    declare readonly model: ModelOf<Owner>;
    /** Where it opens; `onShow` may choose another place, or null for one above all layers. */
    layer: Node | null = null;
    /** As the option; `onShow` may decide otherwise. */
    quotes = options.quotes ?? false;
    /** Likewise. */
    stays = options.stays ?? false;
    #declined = false;
    #wasShown = false;

    // biome-ignore lint/suspicious/noExplicitAny: as above.
    constructor(...args: any[]) {
      super(...args);
      // Dialogs are told apart by their names.
      this.name = many ? `${name}${count++}` : name;
      definitions.set(this, { ...options, name });
      if (module) (this as Dialog).model = ModuleManager.getModelByName(module);
      if (effect) {
        this.popupEffect = UICustomEffect.scalePopupEffect;
        this.closeEffect = UICustomEffect.scaleCloseEffect;
      }
      // Whoever clears the screen only takes it off.
      if (!keep) (this as Dialog).subscribe("removed", () => this.destroyLater());
    }

    /** False from the moment at which it begins to close. */
    get isOpen(): boolean {
      return CustomPopUpManager.dialogs.includes(this);
    }

    override close(): void {
      this.#declined = true;
      if (this.isOpen) super.close();
    }

    #show(args: readonly unknown[]): boolean {
      // A kept popup may outlive its module.
      if (module) this.settle(ModuleManager.getModelByName(module));
      this.layer = LayerManager[layer];
      this.#declined = false;
      this.#wasShown = true;
      (this as { onShow?(...args: unknown[]): unknown }).onShow?.(...args);
      if (!this.#declined && !(this.isOpen && this.visible)) CustomPopUpManager.addDialog(this, this.layer, options);
      if (!keep && !this.parent) this.destroy();
      return this.isOpen;
    }
  }
  return Popup;
}
