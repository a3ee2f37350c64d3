import type { List, Node } from "@engine";

/** What a step may do with the overlay. Every handler ends in one of the calls of the first group. */
export interface Guide {
  /** Leaves only this control open to touches, and points at it. A missing one ends the tutorial. */
  playHand(target: Node | null | undefined): void;
  /** Shows a drag from one control to another, and locks nothing. */
  playHandMove(from: Node | null | undefined, to: Node | null | undefined): void;
  /** Shows the `desc` of the step's row, box by box: `speaker#text|…`. */
  playDesc(): void;
  /** The step is done already. */
  nextGuide(): void;
  /** Goes on at another step. */
  isTiaoGuideId(step: number, start?: boolean): void;
  /** Keeps the step but leaves the screen to the player, as during a fight. */
  pause(): void;
  /** Ends the tutorial. */
  close(): void;

  /** Waits for a screen. The call is dropped when the step changes first. */
  wait(ms: number, then: () => void): void;
  /** Keeps a list from scrolling until the tutorial ends or returns home, after scrolling it to a row. */
  lockList(list: List, index?: number): void;
  /** Closes all else and shows the home screen. */
  openHangupView(): void;
  /** Unfolds the home screen's lower list of features. */
  conversion(): void;
}

/** What the steps of one guide do, by `TutorialStep`. */
export type StepHandlers = Record<number, (guide: Guide) => void>;

/** Each file in `steps` brings those of one guide as its default export. A step without a handler ends the tutorial. */
export const stepHandlers: StepHandlers = Object.assign(
  {},
  ...Object.values(
    import.meta.glob<StepHandlers>(["./steps/*.ts", "!**/*.test.ts"], { eager: true, import: "default" }),
  ),
);
