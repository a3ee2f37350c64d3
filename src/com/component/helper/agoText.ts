import { DAY_SECONDS, HOUR_SECONDS, MINUTE_SECONDS } from "@com/utils/durations.ts";
import { text } from "./StringHelper.ts";

const units = [
  ["day", DAY_SECONDS],
  ["hour", HOUR_SECONDS],
  ["minute", MINUTE_SECONDS],
  ["second", 1],
] as const;

/** How long ago something was, in its largest unit and in a feature's words: "3小时前". */
export function agoText(feature: "friend" | "rankmatch", seconds: number): string {
  const [unit, length] = units.find(([, length]) => seconds >= length) ?? (["second", 1] as const);
  return Math.floor(seconds / length) + text(`${feature}_${unit}`);
}
