/*
 * Builds the window's elements once and refills them for each message, handing both taps to the
 * callbacks from its owner, which must also place and remove `element`.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { plainText } from "@engine";
import { box, button } from "./elements.ts";
import type { CommonWindow } from "./MapSurface.ts";

/** A plain message on the web map, with one button. */
export class MapCommonView {
  readonly element: HTMLElement;
  readonly #title = box("map-title");
  readonly #text = box("map-text");
  readonly #button: HTMLButtonElement;

  /**
   * `usesPlainPictures` is read only here, so a later change doesn't restyle an existing window.
   */
  constructor(pressed: () => void, closed: () => void) {
    this.#button = button("map-button map-action", pressed);
    const close = button("map-close", closed, "×");
    this.element = box("map-window map-common", this.#title, close, this.#text, this.#button);
    this.element.classList.toggle("map-plain", GameConfig.usesPlainPictures);
  }

  /**
   * Each type but 1 gets the second label: 2 gives `common_wjzm`. `textContent` keeps markup
   * inert.
   */
  commitData({ title, text: words, type }: CommonWindow): void {
    this.#title.textContent = plainText(title);
    this.#text.textContent = plainText(words);
    this.#button.textContent = text(type === 1 ? "common_wjzx" : "common_wjzm");
  }
}
