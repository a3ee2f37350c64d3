/*
 * Checks the static tables against rules that the types can't express: references, gapless
 * numbering, chains that end, unique lookups and characters that can be written. The tests share
 * one loaded copy of the tables and only read it. Many gather the offenders in a list and compare
 * it with an empty one, so that a failure names them all.
 */
import { TutorialStep } from "@com/data/TutorialStep.ts";
import { allReferences, allTables, type Row } from "@content/tables/index.ts";
import { allTexts } from "@content/texts/index.ts";
import { expect, test } from "vitest";
import { commonCharacters } from "../fonts/text.ts";
import { brokenReferences } from "./brokenReferences.ts";

const tables = allTables();
const rows = (table: string): [string, Row][] => Object.entries(tables[table]!);
const values = (table: string): Row[] => Object.values(tables[table]!);
/**
 * Both ends are included, and the numbers are strings because `Object.keys` gives strings.
 */
const range = (from: number, to: number): string[] => Array.from({ length: to - from + 1 }, (_, i) => `${from + i}`);

test("no field refers to a row that is missing", () => {
  expect(brokenReferences(tables, allReferences())).toEqual([]);
});

test("no list ends with a separator or holds an empty entry", () => {
  // Finds a separator at the end, a "|" at the start or doubled, and the words that a failed
  // calculation leaves in a string.
  const faults = Object.entries(tables).flatMap(([table, all]) =>
    Object.entries(all).flatMap(([key, row]) =>
      Object.entries(row)
        .filter(([, value]) => typeof value === "string" && /[|,#]$|\|\||^\||NaN|undefined|Infinity/.test(value))
        .map(([field, value]) => `${table}[${key}].${field}: ${value}`),
    ),
  );
  expect(faults).toEqual([]);
});

test("a hero's three tellings of quality agree, and forms of one person follow each other", () => {
  for (const { id, hero_quality, quality, base_sum, base_value_all, evolve_stage, union_realid } of values(
    "JsonHero",
  )) {
    const sum = String(base_value_all)
      .split(",")
      .map(Number)
      .reduce((a, b) => a + b);
    // The id stands on both sides only so that a failure names the hero.
    expect([id, quality, base_sum]).toEqual([id, hero_quality, sum]);
    // One step of quality per hundred, held between 2 and 8: a sum of 350 gives 3 + 1 = 4, one of
    // 90 is raised to 2, and one of 900 is lowered to 8.
    expect([id, Math.max(2, Math.min(8, Math.floor(sum / 100) + 1))]).toEqual([id, quality]);
    // Forms have successive ids, and each names the first: id 12 at stage 3 must name 10.
    if (Number(evolve_stage) > 0) expect(union_realid).toBe(Number(id) - Number(evolve_stage) + 1);
  }
});

test("tables that are counted through have no gaps", () => {
  // JsonHangupDrop is measured by the length of JsonHangup, so the two must have the same ids.
  const counted: [table: string, from: number, to: number][] = [
    ["JsonVip", 0, 21],
    ["JsonVipLevelup", 0, 21],
    ["JsonFitness", 1, 627],
    ["JsonRankMatchLevel", 1, 82],
    ["JsonTarget", 1, 17],
    ["JsonHeroUpStar", 1, 12],
    ["JsonTower", 1, values("JsonTower").length],
    ["JsonSpaceBattle", 1, values("JsonSpaceBattle").length],
    ["JsonFamilyBOSS", 1, values("JsonFamilyBOSS").length],
    ["JsonHangup", 661000, 661000 + values("JsonHangup").length - 1],
    ["JsonHangupDrop", 661000, 661000 + values("JsonHangup").length - 1],
  ];
  for (const [table, from, to] of counted)
    expect([table, ...Object.keys(tables[table]!)]).toEqual([table, ...range(from, to)]);
  // Gifts are numbered by the distance from the first level: a boss at 661010 needs the gift "10",
  // and no other level may have one.
  const bosses = rows("JsonHangup").filter(([, row]) => row.isboss === 1);
  expect(Object.keys(tables.JsonHangupGift!)).toEqual(bosses.map(([id]) => `${Number(id) - 661000}`));
});

test("tutorial chains and achievement lines run to their end", () => {
  for (const [id, row] of rows("JsonGuideNewSteps")) {
    const seen = new Set([id]);
    // A `nextstep` of 0 or nothing ends the chain. Without the check for steps already seen, a
    // circle would keep this loop running for ever.
    for (let next = row.nextstep; next; next = tables.JsonGuideNewSteps![`${next}`]!.nextstep) {
      expect(seen, `the tutorial ${id} runs in a circle`).not.toContain(`${next}`);
      seen.add(`${next}`);
    }
  }
  for (const [id, { ac_id, ac_id_a }] of rows("JsonAchievement")) {
    // With the id 105 and `ac_id_a` 101, the rows 101 to 104 must exist and share its `ac_id`.
    for (let stage = Number(ac_id_a); stage < Number(id); stage++)
      expect(tables.JsonAchievement![stage]?.ac_id).toBe(ac_id);
  }
});

test("every step of the tutorial has one name and one row", () => {
  // `sort` compares as text, which matches the ascending keys as long as all ids have equally many
  // digits. Two names for one step would fail, as a key occurs once.
  expect(Object.values(TutorialStep).sort().map(String)).toEqual(Object.keys(tables.JsonGuideNewSteps!));
});

test("what a level brings is told: no gift stands on a level with a guide, and idling never earns less", () => {
  const guided = values("JsonGuideNews").flatMap((it) => (it.isShow ? Number(it.oepn_level) : []));
  expect(values("JsonUpgradeGift").filter(({ level }) => guided.includes(Number(level)))).toEqual([]);
  const hourly = values("JsonHangupDrop").map(({ drop_fix_hour }) =>
    String(drop_fix_hour)
      .split("|")
      .map((it) => Number(it.split(",")[2])),
  );
  // Compares counts by position, so entries must keep their order from level to level. The first
  // level is measured against 0.
  const falls = hourly.filter((it, floor) => it.some((count, i) => count < (hourly[floor - 1]?.[i] ?? 0)));
  expect(falls).toEqual([]);
});

test("lookups by something else than the key find one row", () => {
  const once = (table: string, ...fields: string[]) => {
    const keys = values(table).map((row) => fields.map((field) => row[field]).join());
    // Keeps the second and later occurrences, so each repeated key shows up in the failure.
    expect([table, keys.filter((key, i) => keys.indexOf(key) < i)]).toEqual([table, []]);
  };
  once("JsonCharge", "charge_id");
  once("JsonOreholeCreate", "r_id", "page", "pos");
  once("JsonSevenCarnival", "minor_type", "day");
  // Rows without a module are left out; a module may recur with another index.
  const modules = values("JsonOpenConditions")
    .filter(({ module_name }) => module_name)
    .map(({ module_name, index }) => `${module_name} ${index}`);
  expect(modules.filter((name, i) => modules.indexOf(name) < i)).toEqual([]);
});

test("every character of tables and texts can be written", () => {
  const known = new Set(`${commonCharacters()}\n`);
  const written = [
    ...Object.values(tables).flatMap((table) => Object.values(table).flatMap((row) => Object.values(row))),
    ...Object.values(allTexts()),
  ];
  // Spreading a string splits it by code points, so a character outside the basic plane isn't torn
  // in two.
  const unknown = new Set(
    written.flatMap((text) => (typeof text === "string" ? [...text].filter((character) => !known.has(character)) : [])),
  );
  expect([...unknown]).toEqual([]);
});
