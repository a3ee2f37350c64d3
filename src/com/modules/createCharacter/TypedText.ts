/*
 * A repeating timer adds one letter per tick until the text is complete or finish cuts it short,
 * which also stops the timer.
 */
import { type Label, timer } from "@engine";

/** Writes a text into a label, letter by letter. */
export class TypedText {
  readonly #label: Label;
  #letters: string[] = [];
  #shown = 0;

  constructor(label: Label) {
    this.#label = label;
  }

  get isFinished(): boolean {
    return this.#shown >= this.#letters.length;
  }

  type(text: string): void {
    // Spreading splits by code point, so a surrogate pair stays one letter and is never shown
    // half.
    this.#letters = [...text];
    this.#shown = 0;
    this.#label.text = "";
    timer.loop(100, this, this.#next);
  }

  /** Shows the rest at once. */
  finish(): void {
    timer.clear(this, this.#next);
    this.#shown = this.#letters.length;
    this.#label.text = this.#letters.join("");
  }

  #next(): void {
    this.#shown++;
    this.#label.text = this.#letters.slice(0, this.#shown).join("");
    if (this.isFinished) this.finish();
  }
}
