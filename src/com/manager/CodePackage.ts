import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { retry } from "@com/utils/retry.ts";
import { host, type LoadEntry, loader } from "@engine";

type Exports = Record<string, unknown>;

/** A module or popup that is downloaded when it is first wanted. The generator lists them. */
export interface CodePackage {
  className: string;
  /** Its code, with the scenes and widgets that it imports. */
  load(): Promise<Exports>;
  /** Names of the atlases that it shows. */
  atlases: readonly string[];
}

/** The browser has cached the failed download of an imported file: only a page reload fetches it again. */
export class ReloadNeeded extends Error {}

const classes = new WeakMap<CodePackage, Promise<unknown>>();
let attempts = 0;
/** Later attempts by their file's address. A feature's popups share its file, which must run only once. */
const retried = new Map<string, Promise<Exports>>();

/** Browsers cache a failed import and never fetch its URL again, so this retries under a new URL. */
async function importCode({ load }: CodePackage): Promise<Exports> {
  try {
    return await load();
  } catch (error) {
    const address = error instanceof TypeError && /\bhttps?:\/\/\S+/.exec(error.message)?.[0];
    if (!address) throw error;
    const url = new URL(address);
    url.searchParams.set("attempt", String(++attempts));
    const coming = retried.get(address) ?? import(/* @vite-ignore */ url.href);
    retried.set(address, coming);
    return coming.catch(async () => {
      if (retried.get(address) === coming) retried.delete(address);
      throw (await fetch(url)).ok ? new ReloadNeeded(error.message) : error;
    });
  }
}

async function importClass(code: CodePackage): Promise<unknown> {
  const exports = await retry(() => importCode(code), 3);
  // A bundled file that holds more than this code exports it as one object under a short name.
  const places = [exports, ...Object.values(exports)] as (Exports | null)[];
  const found = places.find((it) => it?.[code.className])?.[code.className];
  if (!found) throw new ReloadNeeded(`${code.className} is not in its file.`);
  return found;
}

/** Loads the class of a package. Rejects if the download fails; the next call tries again. */
export function loadClass<Class>(code: CodePackage): Promise<Class> {
  let coming = classes.get(code);
  if (!coming) {
    coming = importClass(code);
    classes.set(code, coming);
    coming.catch(() => classes.delete(code));
  }
  return coming as Promise<Class>;
}

/** Loads the atlases of a package and further files, behind the loading bar if any is missing. Fails like `loadClass`. */
export async function loadFiles(
  code: Omit<CodePackage, "load">,
  files: readonly string[] = [],
  group?: string,
): Promise<void> {
  const paths = [...code.atlases.map((name) => GameConfig.getAtlasPath(name)), ...files];
  const entries = paths.map((url): LoadEntry => ({ url, group }));
  const { failed } = await (paths.every((path) => loader.get(path)) ? loader.load(entries) : hooks.load(entries));
  if (failed.length > 0) throw new Error(`Files of ${code.className} are missing: ${failed.join(", ")}`);
}

/** Asks the player to enter the game again. */
export function offerReload(): void {
  const message = hooks.language("common_badnetreenter") ?? "网络异常，请重新进入游戏";
  hooks.alert(message, hooks.language("common_netlabel") ?? "网络提示", () => host.reload());
}

/** Tells the player that something could not be opened. Another tap tries again, where that can help. */
export function tellLoadFailure(error: unknown): void {
  if (error instanceof ReloadNeeded) offerReload();
  else hooks.notice(hooks.language("common_loadfailed") ?? "加载失败，请检查网络后重试", 2000);
}
