import { type LoadEntry, type LoadReport, loader } from "@engine";

/** A shortage for which the game has a dialog of its own. */
export type Shortage = "gold" | "heroSoul";

/** What the frame needs from the rooms above it, which it doesn't import. */
export interface Above {
  /** Text of a language key, or null. */
  language(key: string): string | null;
  /** Shows a short notice that goes by itself. */
  notice(text: string): void;
  /** Tells where to get more of something. */
  shortage(what: Shortage): void;
  /** Shows a message that stays until its one button is pressed. */
  alert(text: string, title: string, confirm: () => void): void;
  /** Shows or hides the mark that covers the screen while the server is asked. */
  busy(shown: boolean): void;
  /** An answer of the game server is overdue or its connection has ended. */
  connectionLost(): void;
  /** Loads files behind a veil that shows the progress. */
  load(entries: readonly LoadEntry[]): Promise<LoadReport>;
}

const page = (text: string, title: string, confirm: () => void): void => {
  if (globalThis.confirm?.(`${title}\n\n${text}`)) confirm();
};

/** Plain stand-ins until the rooms above hand in their own: `Object.assign(above, { notice: … })`. */
export const above: Above = {
  language: () => null,
  notice: (text) => console.info(text),
  shortage: (what) => console.info(`Not enough ${what}.`),
  alert: page,
  busy: () => {},
  connectionLost: () => {},
  load: (entries) => loader.load(entries),
};
