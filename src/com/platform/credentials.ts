import { storage } from "@engine";

const key = "password";
const database = "credentials";

/**
 * Keeps the player's password on the device, encrypted with a key that the browser never hands out. Pages without a
 * secure origin have no such keys; there nothing is kept.
 */
class Credentials {
  async save(password: string): Promise<void> {
    const secret = await deviceKey();
    if (!secret) return;
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const text = await crypto.subtle.encrypt({ name: "AES-GCM", iv }, secret, new TextEncoder().encode(password));
    const bytes = [...iv, ...new Uint8Array(text)];
    storage.set(`${key}_kept`, btoa(String.fromCharCode(...bytes)));
  }

  async load(): Promise<string | null> {
    await this.#moveOld();
    const kept = storage.get(`${key}_kept`);
    const secret = kept && (await deviceKey());
    if (!kept || !secret) return null;
    const bytes = Uint8Array.from(atob(kept), (it) => it.charCodeAt(0));
    try {
      const iv = bytes.slice(0, 12);
      const text = await crypto.subtle.decrypt({ name: "AES-GCM", iv }, secret, bytes.slice(12));
      return new TextDecoder().decode(text);
    } catch {
      return null;
    }
  }

  forget(): void {
    storage.remove(`${key}_kept`);
  }

  /** Earlier versions kept it as it was typed. */
  async #moveOld(): Promise<void> {
    const old = storage.get(key);
    if (old === null) return;
    storage.remove(key);
    if (old) await this.save(old);
  }
}

const done = <T>(request: IDBRequest<T>): Promise<T> =>
  new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

/** This device's key; null where the browser has no place for one. */
async function deviceKey(): Promise<CryptoKey | null> {
  if (!globalThis.crypto?.subtle || !globalThis.indexedDB) return null;
  try {
    const opening = indexedDB.open(database, 1);
    opening.onupgradeneeded = () => opening.result.createObjectStore("keys");
    const store = (await done(opening)).transaction("keys", "readwrite").objectStore("keys");
    const known = await done<CryptoKey | undefined>(store.get("device"));
    if (known) return known;
    const made = await crypto.subtle.generateKey({ name: "AES-GCM", length: 256 }, false, ["encrypt", "decrypt"]);
    // Waiting for the key has closed the first transaction.
    const again = (await done(indexedDB.open(database, 1))).transaction("keys", "readwrite").objectStore("keys");
    await done(again.put(made, "device"));
    return made;
  } catch {
    return null;
  }
}

export const credentials = new Credentials();
