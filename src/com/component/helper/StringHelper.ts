import { DataManager } from "@com/data/DataManager.ts";
import { DAY_SECONDS, HOUR_SECONDS } from "@com/utils/durations.ts";
import { unicodeDecode, unicodeEncode } from "@com/utils/escapes.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { TextKey, TextSeries } from "@generated/texts.ts";
import { givenNames, surnames } from "./names.ts";
import { readRewards } from "./rewardString.ts";

const pad = (value: number): string => String(value).padStart(2, "0");

/** Days, hours of the day, minutes of the hour and seconds of the minute. */
function parts(seconds: number): [days: number, hours: number, minutes: number, seconds: number] {
  const whole = Math.max(0, Math.floor(seconds));
  const [inDay, inHour] = [whole % DAY_SECONDS, whole % HOUR_SECONDS];
  return [Math.floor(whole / DAY_SECONDS), Math.floor(inDay / HOUR_SECONDS), Math.floor(inHour / 60), whole % 60];
}

function date(seconds: number): { year: number; month: string; day: string; hour: string; minute: string } {
  const local = new Date(seconds * 1000);
  return {
    year: local.getFullYear(),
    month: pad(local.getMonth() + 1),
    day: pad(local.getDate()),
    hour: pad(local.getHours()),
    minute: pad(local.getMinutes()),
  };
}

/** At most one decimal, truncated rather than rounded, so that it never shows more than the player owns. */
const tenths = (value: number, unit: number): string => String(Math.floor((value / unit) * 10) / 10);

function abbreviate(value: number, from: number): string {
  if (value < from) return String(value);
  if (value < 1e8) return tenths(value, 1e4) + text("common_wanlabel");
  return tenths(value, 1e8) + text("common_yilabel");
}

/** Characters that no name may hold. */
const forbidden = new Set("`~!@#$^&*()=|{}':;,[].<>/?《》！￥…（）—【】‘；：”“。，、？");

export type { TextKey };

/** A text of the language table with its placeholders filled: `text("limitLevel_djbz", level)`. */
export function text(key: TextKey, ...args: unknown[]): string {
  return StringHelper.stringFormat(DataManager.GetLanguage(key), args);
}

/** One of a series of keys that end in a number: `numberedText("restraint_race", 2)`. Empty when there is none. */
export function numberedText(series: TextSeries, number: number, ...args: unknown[]): string {
  return text(`${series}${number}` as TextKey, ...args);
}

/** Texts, numbers and times as the player reads them. Times and lengths are given in seconds. */
export class StringHelper {
  static readonly surname = surnames;
  static readonly oname = givenNames;

  /** Fills {0} to {9}. A placeholder inside an argument is left as it is. */
  static stringFormat(format: string | null, args: readonly unknown[]): string {
    return (format ?? "").replaceAll(/\{(\d)\}/g, (place, digit: string) => {
      const value = args[Number(digit)];
      return value === null || value === undefined ? place : String(value);
    });
  }

  /** 12345 → 1.2万 */
  static formatNumber(value: number): string {
    return abbreviate(value, 1e4);
  }

  /** 999999, then 123.4万: for powers and attributes */
  static formatNumber7(value: number): string {
    return abbreviate(value, 1e6);
  }

  /** 01:02:05, with hours above 24 */
  static formatTime1(seconds: number): string {
    const [days, hours, minutes, rest] = parts(seconds);
    return `${pad(days * 24 + hours)}:${pad(minutes)}:${pad(rest)}`;
  }

  /** 1天2小时3分4秒 */
  static formatTime2(seconds: number): string {
    return StringHelper.formatTime3(seconds) + parts(seconds)[3] + text("common_seclabel");
  }

  /** 1天2小时3分 */
  static formatTime3(seconds: number): string {
    const [days, hours, minutes] = parts(seconds);
    return days + text("common_daylabel") + hours + text("common_hourlabel") + minutes + text("common_minlabel");
  }

  /** 02:05, without hours */
  static formatTime4(seconds: number): string {
    const [, , minutes, rest] = parts(seconds);
    return `${pad(minutes)}:${pad(rest)}`;
  }

  /** 2020-06-18 11:06 */
  static formatTime5(time: number): string {
    return `${StringHelper.formatTime6(time)} ${StringHelper.formatTime10(time)}`;
  }

  /** 2020-06-18 */
  static formatTime6(time: number): string {
    const { year, month, day } = date(time);
    return `${year}-${month}-${day}`;
  }

  /** 3天 */
  static formatTime7(seconds: number): string {
    return parts(seconds)[0] + text("common_daylabel");
  }

  /** 59分钟, 23小时 or 3天: only the largest unit */
  static formatTime8(seconds: number): string {
    const [days, hours, minutes] = parts(seconds);
    if (seconds < HOUR_SECONDS) return minutes + text("common_minlabel");
    if (seconds < DAY_SECONDS) return hours + text("common_hourlabel");
    return days + text("common_daylabel");
  }

  /** 06-18 */
  static formatTime9(time: number): string {
    const { month, day } = date(time);
    return `${month}-${day}`;
  }

  /** 11:06 of the day */
  static formatTime10(time: number): string {
    const { hour, minute } = date(time);
    return `${hour}:${minute}`;
  }

  /** 01:02, hours and minutes of a length */
  static formatTime11(seconds: number): string {
    return StringHelper.formatTime1(seconds).slice(0, -3);
  }

  /** 01小时02分钟 */
  static formatTime13(seconds: number): string {
    return StringHelper.stringFormat("{0}小时{1}分钟", StringHelper.formatTime1(seconds).split(":"));
  }

  /** 01时02分05秒 */
  static formatTime14(seconds: number): string {
    return StringHelper.stringFormat("{0}时{1}分{2}秒", StringHelper.formatTime1(seconds).split(":"));
  }

  /** 25小时, also of more than a day */
  static formatTime1H(seconds: number): string {
    return Math.floor(seconds / HOUR_SECONDS) + text("common_hourlabel");
  }

  /** 2分钟, the minutes of the hour */
  static formatTime1M(seconds: number): string {
    return parts(seconds)[2] + text("common_minlabel");
  }

  /** 5秒, the seconds of the minute */
  static formatTime1S(seconds: number): string {
    return parts(seconds)[3] + text("common_seclabel");
  }

  /** Tables are decoded when they are stored; this is for texts from elsewhere. */
  static unicodeDecode(text: string | number | null | undefined): string {
    return unicodeDecode(String(text ?? ""));
  }

  static unicodeEncode(text: string): string {
    return unicodeEncode(text);
  }

  /** The things of a reward string, none for an empty one; nothing to do with time. */
  static formatTimeRew(items: string | null | undefined): ResourceValue[] {
    return readRewards(items);
  }

  /** Whether a text may be a name. */
  static isCompareStr(text: string): boolean {
    return !Array.from(text).some((it) => forbidden.has(it));
  }

  /** Where to go and where to return to, as `GlobalModel.modelNameAndIndex` reads it. */
  static stringModuleName(target: string, tab: number, subTab: number, back = "", backTab = 0, backSubTab = 0): string {
    return `${target},${tab},${subTab}|${back},${backTab},${backSubTab}`;
  }
}
