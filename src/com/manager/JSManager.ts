import type { ModuleClass } from "@com/base/Module.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { retry } from "@com/utils/retry.ts";
import { host, loader } from "@engine";
import { modulePackages } from "@generated/modules.ts";
import { loadClass } from "./CodePackage.ts";
import type { ModuleName } from "./ModuleName.ts";

/** Fetches the code of modules. */
export class JSManager {
  /** Loads a module's class. Rejects if the download fails. */
  static async loadJS(name: ModuleName): Promise<ModuleClass> {
    await retry(() => host.loadCodePackage(name));
    return loadClass(modulePackages[name]);
  }

  /** Fetches the code and the files of a module ahead of its use, with nothing shown and no failure told. */
  static async prefetch(name: ModuleName): Promise<void> {
    const atlases = modulePackages[name].atlases.map((atlas) => GameConfig.getAtlasPath(atlas));
    const load = (paths: readonly string[]) => loader.load(paths.map((url) => ({ url, group: name })));
    await Promise.allSettled([load(atlases), JSManager.loadJS(name).then((it) => load(it.files))]);
  }
}
