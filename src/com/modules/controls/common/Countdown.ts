import { inSeconds, secondsUntil } from "@com/utils/time.ts";
import { type Node, ViewPart } from "@engine";

/**
 * Counts the seconds to an end time. It updates while its view is on the stage, and is still correct when the view
 * returns, because it stores the end time rather than the seconds left.
 */
export class Countdown extends ViewPart {
  readonly #show: (seconds: number) => void;
  readonly #ended: (() => void) | undefined;
  #end: number | null = null;

  /** `show` gets the whole seconds left, at once and then each second; `ended` is called once, at 0. */
  constructor(view: Node, show: (seconds: number) => void, ended?: () => void) {
    super(view);
    this.#show = show;
    this.#ended = ended;
    this.listen(view, "display", this.#run);
  }

  get secondsLeft(): number {
    return this.#end === null ? 0 : secondsUntil(this.#end);
  }

  start(seconds: number): void {
    this.#end = inSeconds(seconds);
    this.#run();
  }

  stop(): void {
    this.#end = null;
    this.stopTimers();
  }

  #run(): void {
    if (this.#end === null) return;
    this.every(1000, this.#tick);
    this.#tick();
  }

  #tick(): void {
    const left = this.secondsLeft;
    this.#show(left);
    if (left > 0) return;
    this.stop();
    this.#ended?.();
  }
}
