/*
 * Turns a quality number into a colour, a word or a marker style, and supplies fixed text colours
 * and picture filters. The lookups by quality share one helper that forces the number into the
 * range of its list, so they return an entry for odd input too.
 */
import { clamp } from "@com/utils/Mathf.ts";
import { type Filter, greyFilter, tintFilter } from "@engine";

/** By quality. Only heroes reach the last one. */
const qualityColors = [
  "#b9b2a4",
  "#f4efe2",
  "#7ed957",
  "#5bb8ff",
  "#c77dff",
  "#ffa53d",
  "#ffd84a",
  "#ff5f4a",
  "#ff7ad9",
];
/**
 * Both word lists run parallel to the colours: index 4 is "#c77dff", "紫" and "史诗". A new quality
 * needs an entry in all three, or the shorter list repeats its last one.
 */
const colorWords = ["灰", "白", "绿", "蓝", "紫", "橙", "金", "红", "彩"];
const qualityWords = ["凡品", "普通", "优秀", "精良", "史诗", "传说", "神话", "无双", "绝世"];

/**
 * Rounds down, then clamps: 3.7 gives entry 3, 12 gives entry 8, and a negative number or NaN
 * gives entry 0.
 */
const at = (list: readonly string[], quality: number): string =>
  list[clamp(Math.floor(Number(quality) || 0), 0, list.length - 1)]!;

/** Colours with a meaning. */
export class ColorHelper {
  /** Enough, gained, chosen. */
  static readonly GreenString = "#7ed957";
  /** Not enough, lost. */
  static readonly RedString = "#ff5f4a";
  /**
   * These are separate literals, though white, yellow and orange equal entries 1, 6 and 5 of the
   * quality colours; changing one leaves the other as it was.
   */
  static readonly WhiteString = "#f4efe2";
  static readonly UIGreen = "#8fe968";
  static readonly UIRed = "#ff7a66";
  static readonly GrayString = "#8f8a80";
  static readonly YellowString = "#ffd84a";
  static readonly BlackString = "#2a211a";
  static readonly GrownString = "#6b4a2b";
  static readonly OrangeString = "#ffa53d";

  static GetColorStr(quality: number): string {
    return at(qualityColors, quality);
  }

  /** 紫色 */
  static GetColourQualityName(quality: number): string {
    return `${at(colorWords, quality)}色`;
  }

  /** 紫 */
  static GetColourQualityNames(quality: number): string {
    return at(colorWords, quality);
  }

  static GetQualityName(quality: number): string {
    return at(qualityWords, quality);
  }

  /** Colour of a marker on the host's own map. */
  static GetColor(level: number): string {
    return at(qualityColors, level);
  }

  /** Look of a marker's name on the web map. */
  static GetStyle(level: number): { color: string; fontSize: string; fontWeight: string; textShadow: string } {
    return { color: at(qualityColors, level), fontSize: "14px", fontWeight: "bold", textShadow: "0 0 2px #000" };
  }

  static GetGrayScaleFilter(): Filter[] {
    return [greyFilter()];
  }

  static GetRedScaleFilter(): Filter[] {
    return [tintFilter(1.2, 0.45, 0.4)];
  }

  static GetGreenScaleFilter(): Filter[] {
    return [tintFilter(0.5, 1.15, 0.5)];
  }
}
