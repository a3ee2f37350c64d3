import { UICustomEffect } from "@com/component/ui/UICustomEffect.ts";
import { CustomPopUpManager, type DialogOptions } from "@com/manager/CustomPopUpManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import type { Dialog, Node } from "@engine";

export interface SinglePopupOptions extends DialogOptions {
  /** Keeps the popup after it was closed, for the next time; else a new one is built then. */
  keep?: boolean;
  /** Where it stands; on the topmost layer unless said otherwise. */
  layer?: () => Node | null;
}

/**
 * A popup of which one at most stands. Its class offers it through `Show` and `Hide`:
 *
 *     export class ExplainPopup extends ExplainPopupUI {
 *       static readonly #only = new SinglePopup(() => new ExplainPopup());
 *       static Show(text: string): void {
 *         ExplainPopup.#only.show((it) => it.fill(text));
 *       }
 *       static Hide(): void {
 *         ExplainPopup.#only.hide();
 *       }
 *     }
 */
export class SinglePopup<T extends Dialog> {
  #popup: T | null = null;
  #shown = false;
  readonly #create: () => T;
  readonly #options: SinglePopupOptions;

  constructor(create: () => T, options: SinglePopupOptions = {}) {
    this.#create = create;
    this.#options = options;
  }

  /** The popup while it stands. */
  get current(): T | null {
    return this.#shown ? this.#popup : null;
  }

  /** Shows the popup, filled; one that stands already is only filled again. */
  show(fill?: (popup: T) => void): T {
    const popup = this.#popup ?? this.#build();
    fill?.(popup);
    if (!this.#shown) {
      this.#shown = true;
      const layer = this.#options.layer?.() ?? LayerManager.modal;
      CustomPopUpManager.addDialog(popup, layer, this.#options);
    }
    return popup;
  }

  hide(): void {
    const popup = this.#popup;
    if (!popup || !this.#shown) return;
    CustomPopUpManager.removeDialog(popup, !this.#options.keep);
    this.#closed();
  }

  #build(): T {
    const popup = this.#create();
    popup.popupEffect ??= UICustomEffect.scalePopupEffect;
    popup.closeEffect ??= UICustomEffect.scaleCloseEffect;
    (popup as Dialog).subscribe("removed", () => this.#removed(popup));
    this.#popup = popup;
    return popup;
  }

  /** Also by others, who clear the screen and know nothing of its end. */
  #removed(popup: T): void {
    if (popup === this.#popup) this.#closed();
    if (!this.#options.keep) popup.destroyLater();
  }

  /** However it went: the next `show` opens it again. */
  #closed(): void {
    this.#shown = false;
    if (!this.#options.keep) this.#popup = null;
  }
}
