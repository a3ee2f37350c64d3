/** Strings stored on the player's device. If the browser has no storage, they last until the page is closed. */
class TextStorage {
  readonly #unsaved = new Map<string, string>();

  /** Null when the key was never set, which an empty text is not. */
  get(key: string): string | null {
    return this.#unsaved.get(key) ?? this.#try((storage) => storage.getItem(key)) ?? null;
  }

  set(key: string, value: string): void {
    this.#unsaved.set(key, value);
    this.#try((storage) => {
      storage.setItem(key, value);
      this.#unsaved.delete(key);
    });
  }

  remove(key: string): void {
    this.#unsaved.delete(key);
    this.#try((storage) => storage.removeItem(key));
  }

  /** Browsers refuse when storing is forbidden or full; Node has none. */
  #try<T>(use: (storage: Storage) => T): T | undefined {
    try {
      return use(localStorage);
    } catch {
      return undefined;
    }
  }
}

export const storage = new TextStorage();

/** A page cookie's value; the empty text when there is none. */
export function getCookie(name: string): string {
  const cookies = typeof document === "undefined" ? [] : document.cookie.split(/;\s*/);
  const value = cookies.find((it) => it.startsWith(`${name}=`))?.slice(name.length + 1) ?? "";
  try {
    return decodeURIComponent(value);
  } catch {
    return value;
  }
}

/** Keeps a cookie for some days; 0 deletes it. */
export function setCookie(name: string, value: string, days: number): void {
  if (typeof document === "undefined") return;
  // Only what would end the value early, or be taken for an escape, is escaped.
  const safe = value.replace(/[;%]/g, encodeURIComponent);
  // biome-ignore lint/suspicious/noDocumentCookie: the newer interface is missing in many app shells.
  document.cookie = `${name}=${safe};max-age=${days * 86_400}`;
}
