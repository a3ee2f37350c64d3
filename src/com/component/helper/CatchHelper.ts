import { clamp } from "@com/utils/Mathf.ts";

const chances = ["招降概率低", "招降概率中", "招降概率高", "招降率极高"];

export class CatchHelper {
  /** How likely an item of this quality is to catch a wild hero. */
  static GetRangeStr(quality: number): string {
    return Number.isFinite(quality) ? chances[clamp(quality, 3, 6) - 3]! : "";
  }
}
