/*
 * Runs the last start-up step twice against a stubbed fetch, first with one table unavailable,
 * then with it there. The step takes its list of tables from the loader, so the list is put there
 * beforehand.
 */
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { loader } from "@engine";
import { expect, test, vi } from "vitest";
import { startUpSteps } from "./startUpSteps.ts";

test("a table that hasn't arrived is asked for again; one that can't be stored is left out", async () => {
  const files: Record<string, string> = { none: "null", cut: '{"1":', vip: '{"1":{"id":1}}' };
  loader.put(
    GameConfig.getJsonPath("Config", "txt"),
    "none=a.JsonShop\ncut=a.JsonMail\nhero=a.JsonHero\nvip=a.JsonVip",
  );
  vi.spyOn(console, "warn").mockReturnValue();
  vi.stubGlobal("fetch", async (url: string) => {
    // No entry for "hero" yet means a 503, while "none" and "cut" arrive with status 200 and fail
    // only when read.
    const file = files[/(\w+)\.json$/.exec(url)![1]!];
    return new Response(file, { status: file ? 200 : 503 });
  });
  const loadTables = () => startUpSteps.at(-1)!.run(() => {});
  // A failed download ends the step before any table is stored.
  expect(await loadTables()).toEqual([GameConfig.getJsonPath("hero")]);

  files.hero = '{"7":{"id":7}}';
  expect(await loadTables()).toEqual([]);
  const tables = (["JsonShop", "JsonMail", "JsonHero", "JsonVip"] as const).map((name) => DataManager.getJson(name));
  expect(tables).toEqual([null, null, { 7: { id: 7 } }, { 1: { id: 1 } }]);
});
