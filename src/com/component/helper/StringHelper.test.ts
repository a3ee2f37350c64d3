/*
 * Checks the texts that players read: filled placeholders, shortened numbers, lengths and moments
 * of time, names, jump strings and escaped markup. The language table has to be stored before the
 * cases run, because the unit words are looked up there on each call.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { expect, test } from "vitest";
import { HtmlTranslator } from "./HtmlTranslator.ts";
import type { TextKey } from "./StringHelper.ts";
import { StringHelper, text } from "./StringHelper.ts";

DataManager.addJson("JsonLanguage", {
  common_wanlabel: "万",
  common_yilabel: "亿",
  common_daylabel: "天",
  common_hourlabel: "小时",
  common_minlabel: "分钟",
  common_seclabel: "秒",
  greeting: "{0}，{1}！",
});

// Filling is one pass with a replacer function, so neither a placeholder nor `$&` inside an
// argument is expanded. The pattern takes a single digit, which leaves `{10}` standing, and a null
// argument keeps its placeholder.
test.each<[format: string | null, args: unknown[], text: string]>([
  ["{0}/{1}", [3, 10], "3/10"],
  ["{0}/{1}", [3], "3/{1}"],
  ["{0}{0}", [null], "{0}{0}"],
  ["{1}{0}{1}", ["a", 0.5], "0.5a0.5"],
  // A player's name may look like a placeholder.
  ["{0}{1}", ["{1}", "$&"], "{1}$&"],
  ["{9}{10}", [0, 1, 2, 3, 4, 5, 6, 7, 8, 9], "9{10}"],
  ["", ["a"], ""],
  [null, ["a"], ""],
])("%j filled with %j is %j", (format, args, text) => {
  expect(StringHelper.stringFormat(format, args)).toBe(text);
});

test("a language text is filled, an unknown one is empty", () => {
  expect([text("greeting" as TextKey, "主公", "早"), text("gone" as TextKey, 1)]).toEqual(["主公，早！", ""]);
});

// 19999 / 10000 is 1.9999, cut to 1.9 rather than rounded to 2. The two formats differ only from
// 10000 up to 999999, where powers stay in full.
test.each([
  [0, "0", "0"],
  [-12345, "-12345", "-12345"],
  [1.5, "1.5", "1.5"],
  [9999, "9999", "9999"],
  [10_000, "1万", "10000"],
  [19_999, "1.9万", "19999"],
  [999_999, "99.9万", "999999"],
  [1_234_567, "123.4万", "123.4万"],
  [99_999_999, "9999.9万", "9999.9万"],
  [100_000_000, "1亿", "1亿"],
  [123_456_789, "1.2亿", "1.2亿"],
  [1_290_000_000_000, "12900亿", "12900亿"],
])("%d is shown as %s, as a power %s", (value, short, power) => {
  const { formatNumber, formatNumber7 } = StringHelper;
  expect([formatNumber(value), formatNumber7(value)]).toEqual([short, power]);
});

/**
 * `formatTimeRew` shares the prefix but takes a reward string, so it must stay out of the table of
 * seconds.
 */
type Formats = Exclude<keyof typeof StringHelper & `formatTime${string}`, "formatTimeRew">;

// 3725 seconds are 1 hour, 2 minutes and 5 seconds; 360000 are 4 days and 4 hours, shown as 100
// hours.
test.each<[Formats, ...[seconds: number, text: string][]]>([
  ["formatTime1", [0, "00:00:00"], [3725, "01:02:05"], [3725.9, "01:02:05"], [360_000, "100:00:00"], [-5, "00:00:00"]],
  ["formatTime2", [3725, "0天1小时2分钟5秒"], [90_061, "1天1小时1分钟1秒"]],
  ["formatTime3", [3725, "0天1小时2分钟"]],
  ["formatTime4", [3725, "02:05"], [3600, "00:00"]],
  ["formatTime7", [86_399, "0天"], [259_200, "3天"]],
  ["formatTime8", [59, "0分钟"], [3599, "59分钟"], [3600, "1小时"], [86_399, "23小时"], [86_400, "1天"]],
  ["formatTime11", [3725, "01:02"], [360_000, "100:00"]],
  ["formatTime13", [3725, "01小时02分钟"]],
  ["formatTime14", [3725, "01时02分05秒"]],
  ["formatTime1H", [90_061, "25小时"]],
  ["formatTime1M", [3725, "2分钟"]],
  ["formatTime1S", [3725, "5秒"]],
])("lengths of time by %s", (format, ...cases) => {
  for (const [seconds, text] of cases) expect(StringHelper[format](seconds)).toBe(text);
});

test("moments are told in the player's own time", () => {
  const { formatTime5, formatTime6, formatTime9, formatTime10 } = StringHelper;
  // Month 2 is March. Building the date in local time makes the expected texts hold in any time
  // zone.
  const time = new Date(2020, 2, 5, 9, 7, 59).getTime() / 1000;
  const texts = [formatTime5, formatTime6, formatTime9, formatTime10].map((format) => format(time));
  expect(texts).toEqual(["2020-03-05 09:07", "2020-03-05", "03-05", "09:07"]);
});

test("names may not hold punctuation", () => {
  expect(["关羽_1", "a-b+c%", "赵云 "].map(StringHelper.isCompareStr)).toEqual([true, true, true]);
  // One mark per name, so a failure lists exactly the marks that got through.
  expect(
    [..."`~!@#$^&*()=|{}':;,[].<>/?《》！￥…（）—【】‘；：”“。，、？"]
      .map((it) => `a${it}`)
      .filter(StringHelper.isCompareStr),
  ).toEqual([]);
});

test("jumps are written as they are read, and players' texts are never markup", () => {
  // Without a way back the second half is still written, with an empty name and zeros.
  expect(StringHelper.stringModuleName("Formation", 2, 0)).toBe("Formation,2,0|,0,0");
  expect(StringHelper.stringModuleName("Shop", 1, 0, "Arena", 3, 1)).toBe("Shop,1,0|Arena,3,1");
  expect(HtmlTranslator.escape(`<b>"&'`)).toBe("&lt;b&gt;&quot;&amp;&#39;");
});
