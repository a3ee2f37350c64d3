import type { List, Node } from "@engine";

/** A control; or the hint of a screen that any tap closes, which is pointed at without darkening the screen. */
export type Spot = Node | { anywhere: Node };
/** Looks for a control on the screen as it is now. */
export type Find = (guide: Guide) => Spot | false | null | undefined;

/** What a step points at. It is looked up again and again, since screens load, fill and move. */
export interface Route {
  /** The control whose action the step waits for. */
  at: Find;
  /** The controls that lead there, the nearest first. The hand points at the first one that a finger can reach. */
  via?: readonly Find[];
  /** Shows a drag from the control to this one, and locks nothing. */
  dragTo?: Find;
  /** For a step that no screen reports: a tap on the control ends it. */
  endsAt?: "click";
  /** The step is done, or needless. */
  done?(): unknown;
  /** The step can't be done, and the tutorial ends. */
  hopeless?(): unknown;
}

/** What a step may do with the overlay. Every handler ends in one of the calls of the first group. */
export interface Guide {
  /** Points along a route, and leaves only the control under the hand open to touches. */
  playHand(route: Route): void;
  /** Shows the `desc` of the step's row, box by box: `speaker#text|…`. */
  playDesc(): void;
  /** The step is done already. */
  nextGuide(): void;
  /** Goes on at another step. */
  isTiaoGuideId(step: number, start?: boolean): void;
  /** Ends the tutorial. */
  close(): void;

  /** Keeps the step but leaves the screen to the player for a while, as when a fight is about to begin. */
  pause(): void;
  /** The call is dropped when the step changes first. */
  wait(ms: number, then: () => void): void;
  /** Keeps a list from scrolling until the step ends, after scrolling it to a row. */
  lockList(list: List, index?: number): void;
  /** Closes all else and shows the home screen. */
  openHangupView(): void;
  /** Unfolds the home screen's lower list of features. */
  conversion(): void;
}

export type StepHandler = (guide: Guide) => void;
/** What the steps of some guides do, by `TutorialStep`. */
export type StepHandlers = Record<number, StepHandler>;

/** Each file in `steps` brings some as its default export. A step without a handler ends the tutorial. */
export const stepHandlers: StepHandlers = Object.assign(
  {},
  ...Object.values(
    import.meta.glob<StepHandlers>(["./steps/*.ts", "!**/*.test.ts"], { eager: true, import: "default" }),
  ),
);
