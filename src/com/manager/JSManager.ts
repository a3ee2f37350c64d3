import type { ModuleClass } from "@com/base/Module.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { retry } from "@com/utils/retry.ts";
import { host, loader } from "@engine";
import { modulePackages } from "@generated/modules.ts";
import { loadClass } from "./CodePackage.ts";
import type { ModuleName } from "./ModuleName.ts";

/** Fetches the code of modules. */
export class JSManager {
  static isBuilt(name: ModuleName): boolean {
    return modulePackages[name] !== undefined;
  }

  /** The class of a module, or null when it is not built yet. Fails when it can't be had. */
  static async loadJS(name: ModuleName): Promise<ModuleClass | null> {
    const code = modulePackages[name];
    if (!code) return null;
    await retry(() => host.loadCodePackage(name));
    return loadClass(code);
  }

  /** Fetches the code and the files of a module ahead of its use, with nothing shown and no failure told. */
  static async prefetch(name: ModuleName): Promise<void> {
    const atlases = modulePackages[name]?.atlases.map((atlas) => GameConfig.getAtlasPath(atlas)) ?? [];
    const load = (paths: readonly string[]) => loader.load(paths.map((url) => ({ url, group: name })));
    await Promise.allSettled([load(atlases), JSManager.loadJS(name).then((it) => load(it?.files ?? []))]);
  }
}
