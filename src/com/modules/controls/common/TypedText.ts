import { type Label, lettersOf, ViewPart } from "@engine";

/** Writes a text into a label, letter by letter. */
export class TypedText extends ViewPart<Label> {
  #letters: string[] = [];
  #shown = 0;

  get isFinished(): boolean {
    return this.#shown >= this.#letters.length;
  }

  type(text: string): void {
    this.#letters = lettersOf(text);
    this.#shown = 0;
    this.view.text = "";
    this.every(100, this.#next);
  }

  /** Shows the rest at once. */
  finish(): void {
    this.off(this.#next);
    this.#shown = this.#letters.length;
    this.view.text = this.#letters.join("");
  }

  #next(): void {
    this.#shown++;
    this.view.text = this.#letters.slice(0, this.#shown).join("");
    if (this.isFinished) this.finish();
  }
}
