import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { JsonData } from "@com/data/stores/tables.ts";
import { offerReload, ReloadNeeded } from "@com/manager/CodePackage.ts";
import { JSManager } from "@com/manager/JSManager.ts";
import { type LoadEntry, type LoadReport, loader, sound } from "@engine";

/** How a step reports its progress to the loading screen: its share done, and a text for the player. */
export type Tell = (share: number, text?: string) => void;

export interface StartUpStep {
  /** The bar's value in percent when the step is done. */
  until: number;
  text: () => string;
  /** Returns the files that failed to load; the step then runs again. Loaded files are not fetched twice. */
  run: (tell: Tell) => Promise<string[]>;
}

/** Hosts that provide their own font. */
export const bringsOwnFont = (): boolean =>
  GameConfig.isMiniGame || ["runvel_ios", "runvel_android"].includes(GameConfig.LOGIN_PLATFORM);

/** The characters of the first two screens; the whole font follows later. */
const firstFonts = (): string[] => (bringsOwnFont() ? [] : ["first/py.ttf"]);

const commonAtlas = (): string => GameConfig.getAtlasPath("Common");

/** `path=any.prefix.JsonHero` in a line: the file `path` holds the table "JsonHero". */
export function parseList(text: string, pathOf: (name: string) => string): JsonData[] {
  return text.split(GameConfig.isMiniGame ? /[\n,]/ : "\n").flatMap((line) => {
    const [path, name] = line.split("=");
    if (!path || name === undefined) return [];
    return [{ name: name.slice(name.lastIndexOf(".") + 1).trim(), path: pathOf(path.trim()), data: null }];
  });
}

const languageList = (): string => GameConfig.getLangPath("Config", "txt");
const tableList = (): string => GameConfig.getJsonPath("Config", "txt");

const load = (entries: readonly (string | LoadEntry)[], tell?: Tell): Promise<LoadReport> =>
  loader.load(entries, { progress: (share) => tell?.(share) });

function readTable(path: string): JsonData["data"] {
  const file = loader.get<string>(path) ?? "";
  loader.release(path);
  try {
    return JSON.parse(file);
  } catch {
    return null;
  }
}

/**
 * Fetches all tables of a list and stores them; the second half of the share is for storing. A table that has arrived
 * and can't be stored is logged and left out: asking again would bring the same file.
 */
async function loadTables(
  list: string,
  pathOf: (name: string) => string,
  tell: Tell,
  storing: (done: number, count: number) => string,
): Promise<string[]> {
  const tables = parseList(loader.get<string>(list) ?? "", pathOf);
  const entries = tables.map(({ path }) => ({ url: path, type: "text" as const }));
  const { failed } = await load(entries, (share) => tell(share / 2));
  if (failed.length > 0) return failed;
  for (const table of tables) table.data = readTable(table.path);
  DataManager.parseJson(tables, (done, count) => tell(0.5 + done / count / 2, storing(done, count)));
  return [];
}

/** Begins the downloads of all steps: the steps wait for one another, and their files need not. */
export function requestFirstFiles(): void {
  void load([...firstFonts(), commonAtlas(), languageList(), tableList()]);
  void JSManager.prefetch("Login");
}

/** What the login screen needs, in its order. All else belongs in `preload.ts`, or is loaded when it is opened. */
export const startUpSteps: readonly StartUpStep[] = [
  {
    until: 5,
    text: () => "快准备好，即将穿越到三国的平行世界",
    run: async () => {
      const { failed } = await load(firstFonts());
      if (failed.length === 0) hooks.location.loadGeoLocation();
      return failed;
    },
  },
  {
    until: 10,
    text: () => "您会说古汉语吗？",
    run: async () => (await load([languageList(), tableList()])).failed,
  },
  {
    until: 30,
    text: () => "莫方，我们会为您翻译好",
    run: (tell) =>
      loadTables(
        languageList(),
        (name) => GameConfig.getLangPath(name),
        tell,
        (done, count) => StringHelper.stringFormat("翻译中，请稍后({0}/{1})", [done, count]),
      ),
  },
  {
    until: 70,
    text: () => "您知道吗？双击上阵武将可直接培养哦！",
    run: async (tell) => {
      const { failed } = await load([commonAtlas()], tell);
      if (failed.length === 0) sound.playMusic(GameConfig.getMusicPath("loadin_bg"));
      return failed;
    },
  },
  {
    until: 80,
    text: () => "您知道吗？双击上阵武将可直接培养哦！",
    run: () =>
      JSManager.loadJS("Login").then(
        () => [],
        (error) => {
          console.error("The code of the module Login has failed:", error);
          if (!(error instanceof ReloadNeeded)) return ["Login"];
          // Another try on this page would fail as well, so the step never ends.
          offerReload();
          return new Promise<never>(() => {});
        },
      ),
  },
  {
    until: 100,
    text: () => text("load_loadingjsonlabel"),
    run: (tell) =>
      loadTables(
        tableList(),
        (name) => GameConfig.getJsonPath(name),
        tell,
        (done, count) => text("load_parsingjsonlabel", done, count),
      ),
  },
];
