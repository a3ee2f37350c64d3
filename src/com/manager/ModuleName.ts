import { type Modules, modulePackages } from "@generated/modules.ts";

/** The features of the game find each other by these names. */
export type ModuleName = keyof Modules;

/** The type of a module, by which others use its model without importing it. */
export type ModuleOf<Name extends ModuleName> = Modules[Name];

export const moduleNames = Object.keys(modulePackages) as ModuleName[];

/** For names that come from a table, which the compiler can't check. */
export const isModuleName = (name: string): name is ModuleName => Object.hasOwn(modulePackages, name);
