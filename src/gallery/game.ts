import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { parseList } from "@com/modules/controls/loading/startUpSteps.ts";
import { loader, type Node, stage } from "@engine";

/**
 * Brings tables, texts, layers and the shared requests: what widgets and popups need of a running game. Gives the layer on
 * which widgets stand below popups. After `boot`.
 */
export async function startGame(): Promise<Node> {
  const lists = [GameConfig.getJsonPath("Config", "txt"), GameConfig.getLangPath("Config", "txt")];
  await loader.load(lists);
  const tables = [
    ...parseList(loader.get<string>(lists[0]!) ?? "", (name) => GameConfig.getJsonPath(name)),
    ...parseList(loader.get<string>(lists[1]!) ?? "", (name) => GameConfig.getLangPath(name)),
  ];
  const fonts = ["greennumfont", "rednumfont", "yellownumfont"].map((name) => GameConfig.getFntPath(name));
  await loader.load([...tables.map(({ path }) => path), ...fonts]);
  for (const { name, path } of tables) DataManager.addJson(name, loader.get<Record<string, unknown>>(path) ?? {});
  if (!LayerManager.root) {
    LayerManager.layerInitialize(stage);
    GlobalModel.instance.initialize();
  }
  return LayerManager.window!;
}
