import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { JsonData } from "@com/data/stores/tables.ts";
import { JSManager } from "@com/manager/JSManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import type { ModuleName } from "@com/manager/ModuleName.ts";
import { type LoadEntry, type LoadReport, loader, sound } from "@engine";

/** What a step tells the loading screen while it runs: its share done, and a text for the player. */
export type Tell = (share: number, text?: string) => void;

export interface StartUpStep {
  /** The bar stands here, in percent, when the step is done. */
  until: number;
  text: () => string;
  /** Names the files that could not be had; the step then runs again. What has arrived is not fetched twice. */
  run: (tell: Tell) => Promise<string[]>;
}

const isMiniGame = (): boolean => GameConfig.os === "wx" || GameConfig.os === "qq";

/** Hosts that write with a font of their own. */
export const bringsOwnFont = (): boolean =>
  isMiniGame() || ["runvel_ios", "runvel_android"].includes(GameConfig.LOGIN_PLATFORM);

const sounds = ["normal_button", "levelup", "get_award", "qianghua", "evolution", "battle_buttom"];

/** Modules that the player meets at once. */
const firstModules = (): ModuleName[] =>
  isMiniGame()
    ? ["Login", "Battle", "PuList"]
    : ["Login", "Battle", "PuList", "Formation", "Shop", "HangupThree", "Chat"];

/** The pictures and sounds of every screen. */
function firstFiles(): LoadEntry[] {
  const atlases = ["Common", "City", "Hangup"].map((name) => GameConfig.getAtlasPath(name));
  return [...atlases, ...sounds.map((name) => GameConfig.getSoundPath(name))].map((url) => ({ url }));
}

/** `path=any.prefix.JsonHero` in a line: the file `path` holds the table "JsonHero". */
export function parseList(text: string, pathOf: (name: string) => string): JsonData[] {
  return text.split(isMiniGame() ? /[\n,]/ : "\n").flatMap((line) => {
    const [path, name] = line.split("=");
    if (!path || name === undefined) return [];
    return [{ name: name.slice(name.lastIndexOf(".") + 1).trim(), path: pathOf(path.trim()), data: null }];
  });
}

const languageList = (): string => GameConfig.getLangPath("Config", "txt");
const tableList = (): string => GameConfig.getJsonPath("Config", "txt");

const load = (entries: readonly LoadEntry[], tell?: Tell): Promise<LoadReport> =>
  loader.load(entries, { progress: (share) => tell?.(share) });

/** Fetches all tables of a list and stores them; the second half of the share is for storing. */
async function loadTables(
  list: string,
  pathOf: (name: string) => string,
  tell: Tell,
  storing: (done: number, count: number) => string,
): Promise<string[]> {
  const tables = parseList(loader.get<string>(list) ?? "", pathOf);
  const entries = tables.map(({ path }) => ({ url: path, type: "json" as const }));
  const { failed } = await load(entries, (share) => tell(share / 2));
  const present = tables.filter(({ path }) => !failed.includes(path));
  for (const table of present) table.data = loader.get(table.path);
  const unreadable = DataManager.parseJson(present, (done, count) =>
    tell(0.5 + done / count / 2, storing(done, count)),
  );
  return [...failed, ...unreadable];
}

/** Everything that must be there before the game begins, in its order. */
export const startUpSteps: readonly StartUpStep[] = [
  {
    until: 5,
    text: () => "快准备好，即将穿越到三国的平行世界",
    run: async () => {
      const numberFonts = ["greennumfont", "rednumfont", "yellownumfont"];
      void load(numberFonts.map((name) => ({ url: GameConfig.getFntPath(name) })));
      return bringsOwnFont() ? [] : (await load([{ url: "py.ttf" }])).failed;
    },
  },
  {
    until: 10,
    text: () => "您会说古汉语吗？",
    run: async () => (await load([languageList(), tableList()].map((url) => ({ url, type: "text" })))).failed,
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
      const { failed } = await load(firstFiles(), tell);
      if (failed.length === 0) sound.playMusic(GameConfig.getMusicPath("loadin_bg"));
      return failed;
    },
  },
  {
    until: 80,
    text: () => "您知道吗？双击上阵武将可直接培养哦！",
    run: async (tell) => {
      const names = firstModules();
      const missing: ModuleName[] = [];
      for (const [i, name] of names.entries()) {
        await JSManager.loadJS(name).catch((error) => {
          console.error(`The code of the module ${name} has failed:`, error);
          missing.push(name);
        });
        tell((i + 1) / names.length);
      }
      // The others are asked for again when they are opened.
      return missing.filter((name) => name === "Login");
    },
  },
  {
    until: 100,
    text: () => text("load_loadingjsonlabel"),
    run: async (tell) => {
      const failed = await loadTables(
        tableList(),
        (name) => GameConfig.getJsonPath(name),
        tell,
        (done, count) => text("load_parsingjsonlabel", done, count),
      );
      // Their models read the tables. One that fails keeps nobody from the others.
      if (failed.length === 0) for (const name of firstModules()) await ModuleManager.registerModule(name, false);
      return failed;
    },
  },
];
