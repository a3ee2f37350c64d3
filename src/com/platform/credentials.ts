import { storage } from "@engine";

interface Sealed {
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
}

const cipher = "AES-GCM";

/** Runs one request on the browser's database, which can store a non-extractable key. */
async function vault<T>(mode: IDBTransactionMode, use: (store: IDBObjectStore) => IDBRequest<T>): Promise<T> {
  const settled = <R>(request: IDBRequest<R>) =>
    new Promise<R>((done, failed) => {
      request.onsuccess = () => done(request.result);
      request.onerror = () => failed(request.error);
    });
  const opening = indexedDB.open("vault", 1);
  opening.onupgradeneeded = () => opening.result.createObjectStore("vault");
  const database = await settled(opening);
  try {
    return await settled(use(database.transaction("vault", mode).objectStore("vault")));
  } finally {
    database.close();
  }
}

async function keyOf(): Promise<CryptoKey> {
  const known = await vault<CryptoKey | undefined>("readonly", (store) => store.get("key"));
  if (known) return known;
  const key = await crypto.subtle.generateKey({ name: cipher, length: 256 }, false, ["encrypt", "decrypt"]);
  await vault("readwrite", (store) => store.put(key, "key"));
  return key;
}

/**
 * Stores the player's password encrypted on the device. Where the browser can't (a page without HTTPS, a private
 * window), a new password is kept only until the page is closed.
 */
export class Credentials {
  #password: string | null = null;

  async save(password: string): Promise<void> {
    this.#password = password;
    const isSealed = await this.#seal(password).then(
      () => true,
      () => false,
    );
    // Older versions stored it as plain text. That stays where the player would otherwise lose it.
    if (isSealed || storage.get("password") !== password) storage.remove("password");
  }

  async load(): Promise<string | null> {
    const open = storage.get("password");
    if (open !== null) await this.save(open);
    this.#password ??= await this.#unseal().catch(() => null);
    return this.#password;
  }

  async #seal(password: string): Promise<void> {
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const data = await crypto.subtle.encrypt({ name: cipher, iv }, await keyOf(), new TextEncoder().encode(password));
    await vault("readwrite", (store) => store.put({ iv, data } satisfies Sealed, "password"));
  }

  async #unseal(): Promise<string | null> {
    const sealed = await vault<Sealed | undefined>("readonly", (store) => store.get("password"));
    if (!sealed) return null;
    return new TextDecoder().decode(
      await crypto.subtle.decrypt({ name: cipher, iv: sealed.iv }, await keyOf(), sealed.data),
    );
  }
}

export const credentials = new Credentials();
