import { ticker } from "./ticker.ts";

/** A request without any new data for this long has failed. */
const LONGEST_SILENCE = 20_000;
/** Browsers queue all but a few requests anyway; queueing here keeps that wait out of the timeout above. */
const MOST_AT_ONCE = 8;

/** When any file last made progress, by the engine's clock. */
export let heardAt = 0;

let running = 0;
const waiting: (() => void)[] = [];

/** The server answered, and has no such file. Trying again is no use. */
export class FileMissing extends Error {}

function join(parts: readonly Uint8Array[]): ArrayBuffer {
  const whole = new Uint8Array(parts.reduce((sum, it) => sum + it.length, 0));
  let at = 0;
  for (const part of parts) {
    whole.set(part, at);
    at += part.length;
  }
  return whole.buffer;
}

async function fetchFile(url: string): Promise<ArrayBuffer> {
  const abort = new AbortController();
  let silence: ReturnType<typeof setTimeout> | undefined;
  const awaitData = () => {
    clearTimeout(silence);
    silence = setTimeout(() => abort.abort(new Error("no answer")), LONGEST_SILENCE);
  };
  awaitData();
  try {
    const response = await fetch(url, { signal: abort.signal });
    // Some servers answer for every unknown path with their start page.
    const isPage = response.headers.get("content-type")?.startsWith("text/html") && !url.endsWith(".html");
    if (isPage || response.status === 404) throw new FileMissing("no such file");
    if (!response.ok) throw new Error(`status ${response.status}`);
    const parts: Uint8Array[] = [];
    const reader = response.body?.getReader();
    while (reader) {
      awaitData();
      const { done, value } = await reader.read();
      heardAt = ticker.now;
      if (done) break;
      parts.push(value);
    }
    return join(parts);
  } finally {
    clearTimeout(silence);
  }
}

/** Fetches a file, a few at a time. Always settles. */
export async function download(url: string): Promise<ArrayBuffer> {
  if (running >= MOST_AT_ONCE) await new Promise<void>((go) => waiting.push(go));
  else running++;
  try {
    return await fetchFile(url);
  } finally {
    // The next waiting download takes over this slot.
    const next = waiting.shift();
    if (next) next();
    else running--;
  }
}
