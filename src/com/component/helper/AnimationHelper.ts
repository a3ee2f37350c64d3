import { backOut } from "@engine";

const range = (from: number, to: number): number[] => Array.from({ length: to - from + 1 }, (_, i) => from + i);

/** Frame pictures of small figures. */
export class AnimationHelper {
  /** Walking in a direction: "up", "down", "left" or "right". */
  static getAnimationUrls(figure: string | number, direction: string, count: number): string[] {
    return range(1, count).map((i) => `animation/${figure}/${figure}_${direction}_move_000${i}.png`);
  }

  /** An action such as "stand" or "attack1". */
  static getAnimationUrlsAttack(figure: string | number, action: string, count: number): string[] {
    return range(0, count - 1).map((i) => `animation/${figure}/${action}_000${i}.png`);
  }

  /** An ease that overshoots so far that it can be seen. */
  static backOut(time: number, begin: number, change: number, duration: number, overshoot = 5.00158): number {
    return backOut(time, begin, change, duration, overshoot);
  }
}
