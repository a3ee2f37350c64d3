import type { ModuleClass } from "@com/base/Module.ts";
import { retry } from "@com/utils/retry.ts";
import { host } from "@engine";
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
}
