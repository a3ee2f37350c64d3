import type { Module } from "@com/base/Module.ts";
import { retry } from "@com/utils/retry.ts";
import { host } from "@engine";
import { getModuleClass, type ModuleName } from "./ModuleName.ts";

type ModuleClass = new () => Module;

/** The bundler makes a package of each module, which is fetched on first use. */
const packages = import.meta.glob<Record<string, ModuleClass>>("../modules/*/*Module.ts");

const fileOf = (name: ModuleName): string => `../modules/${getModuleClass(name)}.ts`;

/** Fetches the code of modules. */
export class JSManager {
  static readonly #missing = new Set<ModuleName>();

  static isBuilt(name: ModuleName): boolean {
    return packages[fileOf(name)] !== undefined;
  }

  /** The class of a module, or null when it is not built yet. Fails when it can't be had. */
  static async loadJS(name: ModuleName): Promise<ModuleClass | null> {
    const file = getModuleClass(name);
    const fetchCode = packages[fileOf(name)];
    if (!fetchCode) {
      if (!JSManager.#missing.has(name)) console.info(`The module ${name} is not built yet.`);
      JSManager.#missing.add(name);
      return null;
    }
    await retry(() => host.loadCodePackage(name));
    const code = await retry(fetchCode);
    return code[file.slice(file.indexOf("/") + 1)] ?? null;
  }
}
