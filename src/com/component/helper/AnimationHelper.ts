import { GameConfig } from "@com/config/GameConfig.ts";
import { backOut } from "@engine";

/** Frame pictures of small figures. */
export class AnimationHelper {
  /** Walking in a direction: "up", "down", "left" or "right". */
  static getAnimationUrls(figure: string | number, direction: string, count: number): string[] {
    return Array.from({ length: count }, (_, i) => GameConfig.getPixelRoleImagePath(figure, direction, i + 1));
  }

  /** An action such as "stand" or "attack1". */
  static getAnimationUrlsAttack(figure: string | number, action: string, count: number): string[] {
    return Array.from({ length: count }, (_, i) => GameConfig.getRoleImagePath(figure, action, i));
  }

  /** An ease that overshoots so far that it can be seen. */
  static backOut(time: number, begin: number, change: number, duration: number, overshoot = 5.00158): number {
    return backOut(time, begin, change, duration, overshoot);
  }
}
