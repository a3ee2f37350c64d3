import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { retry } from "@com/utils/retry.ts";
import { host, type LoadEntry, loader, Owner, timer } from "@engine";

type Exports = Record<string, unknown>;

/** A module or popup that is downloaded when it is first wanted. The generator lists them. */
export interface CodePackage {
  className: string;
  /** Its code, with the scenes and widgets that it imports. */
  load(): Promise<Exports>;
  /** Names of the atlases that it shows. */
  atlases: readonly string[];
}

/** Milliseconds without any news from the server after which a download hangs. */
const LONGEST_SILENCE = 20_000;
const SECOND = 1000;
/** Milliseconds after which the player is told that code is on its way. */
const PATIENCE = 2000;

/** The browser holds on to a download that has failed or hangs: only a page reload fetches the file again. */
export class ReloadNeeded extends Error {}

interface Download {
  coming: Promise<unknown>;
  isComing: boolean;
  /** Milliseconds for which somebody has waited for it. */
  waited: number;
}

const downloads = new WeakMap<CodePackage, Download>();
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

/**
 * Rejects if the class doesn't come while nothing else arrives either, as other files do over a slow line. Its download goes
 * on, so the next try may find it there; after several the player is asked to reload. A device that has slept meanwhile
 * counts as one second, since neither the download nor the player has waited.
 */
function inTime<Class>(download: Download, { className }: CodePackage): Promise<Class> {
  return new Promise((done, failed) => {
    const watch = new Owner();
    let { heardAt } = loader;
    let silence = 0;
    watch.every(SECOND, () => {
      silence = heardAt === loader.heardAt ? silence + SECOND : 0;
      heardAt = loader.heardAt;
      download.waited += SECOND;
      const message = `${className} doesn't come.`;
      if (silence < LONGEST_SILENCE) return;
      failed(download.waited < 3 * LONGEST_SILENCE ? new Error(message) : new ReloadNeeded(message));
      watch.releaseOwned();
    });
    void (download.coming as Promise<Class>).then(done, failed).finally(() => watch.releaseOwned());
  });
}

/** Loads the class of a package. Rejects if the download fails or hangs; the next call tries again. */
export function loadClass<Class>(code: CodePackage): Promise<Class> {
  let download = downloads.get(code);
  if (!download) {
    const started = { coming: importClass(code), isComing: true, waited: 0 };
    downloads.set(code, started);
    started.coming.then(
      () => (started.isComing = false),
      () => downloads.delete(code),
    );
    download = started;
  }
  return inTime(download, code);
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

/** Tells whoever has asked for this if its code is slow to come. Files have the loading bar. */
export function tellDelay(code: CodePackage): void {
  const tell = (): void => {
    if (downloads.get(code)?.isComing) hooks.notice(hooks.language("list_waiting") ?? "加载中……", 2000);
  };
  timer.once(PATIENCE, {}, tell);
}

/** Asks the player to enter the game again. */
export function offerReload(): void {
  const message = hooks.language("common_badnetreenter") ?? "网络异常，请重新进入游戏";
  hooks.alert(message, hooks.language("common_netlabel") ?? "网络提示", () => {
    host.reload();
    // It may take a while, or be impossible without a network.
    offerReload();
  });
}

/** Tells the player that something could not be opened. Another tap tries again, where that can help. */
export function tellLoadFailure(error: unknown): void {
  if (error instanceof ReloadNeeded) offerReload();
  else hooks.notice(hooks.language("common_loadfailed") ?? "加载失败，请检查网络后重试", 2000);
}
