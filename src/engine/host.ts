/** An answer from native code; it may come many times. */
export type Answer = (text: string) => void;

export interface NativeObject {
  call(method: string, ...args: (string | Answer)[]): void;
}

/** A class of the native shell: its own methods, and those of the objects that it makes. */
export interface NativeClass extends NativeObject {
  create(): NativeObject;
}

/** The API that a native app embedding the page provides as `window.nativeShell`. */
export interface NativeShell {
  /**
   * Starts one of the shell's services, such as a login or a payment. A store may answer again: its dialog has closed, and
   * then the payment succeeds.
   */
  request(service: string, text: string, answer: Answer): void;
  findClass(name: string): NativeClass | null;
}

/** Milliseconds that the page may take to answer. */
const PAGE_LIMIT = 10_000;

/** The environment that the game runs in. Only the browser page is built in; others are installed with `useHost`. */
export interface Host {
  /** Asks a service of the shell around the page; null when there is no shell. `again` takes what follows the answer. */
  request(service: string, text: string, again?: Answer): Promise<string | null>;
  /** A class of the shell by its full name, or null. */
  nativeClass(name: string): NativeClass | null;
  /** Fetches the package that holds a module's code, on hosts that deliver code so. */
  loadCodePackage(name: string): Promise<void>;
  /** Starts the game afresh. Nothing happens while that is impossible. */
  reload(): void;
  /** The page's query string, not decoded. */
  readonly parameters: string;
  /** Whether this is an iPhone's or iPad's browser. */
  readonly isAppleMobile: boolean;
}

/** Whether the server gives a page now, or tells the browser where else it is. */
function canLoad(address: string): Promise<boolean> {
  const options = { cache: "no-store", redirect: "manual", signal: AbortSignal.timeout(PAGE_LIMIT) } as const;
  return fetch(address, options).then(
    ({ ok, type }) => ok || type === "opaqueredirect",
    () => false,
  );
}

class PageHost implements Host {
  #isReloading = false;

  get #shell(): NativeShell | undefined {
    return (globalThis as { nativeShell?: NativeShell }).nativeShell;
  }

  request(service: string, text: string, again?: Answer): Promise<string | null> {
    return new Promise((answer) => {
      let take: Answer = (reply) => {
        take = again ?? (() => {});
        answer(reply);
      };
      if (this.#shell) this.#shell.request(service, text, (reply) => take(reply));
      else answer(null);
    });
  }

  nativeClass(name: string): NativeClass | null {
    return this.#shell?.findClass(name) ?? null;
  }

  /** A page fetches code by itself when it is imported. */
  async loadCodePackage(): Promise<void> {}

  /** Without a network the browser would show its own error page in place of the game, and stay there. */
  reload(): void {
    const { location } = globalThis;
    if (!location || this.#isReloading) return;
    this.#isReloading = true;
    const { protocol, href } = location;
    // Downloads that hang may hold all connections that a browser opens to one host.
    globalThis.stop?.();
    // Other pages come from the device.
    const arrival = protocol.startsWith("http") ? canLoad(href) : Promise.resolve(true);
    void arrival.then((isThere) => {
      this.#isReloading = isThere;
      if (isThere) location.reload();
    });
  }

  get parameters(): string {
    return globalThis.location?.search.slice(1) ?? "";
  }

  get isAppleMobile(): boolean {
    const { userAgent = "", maxTouchPoints = 0 } = globalThis.navigator ?? {};
    // Newer iPads call themselves Macs, but no Mac has a touch screen.
    return /iPhone|iPad/.test(userAgent) || (userAgent.includes("Macintosh") && maxTouchPoints > 1);
  }
}

export let host: Host = new PageHost();

/** Replaces the page host with another one, or with a fake for tests. */
export function useHost(other: Host | null): void {
  host = other ?? new PageHost();
}
