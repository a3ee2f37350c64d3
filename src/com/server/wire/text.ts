// UTF-8. Most texts of the game are short and plain numbers or lists of them: for those, a call to the platform's coder
// costs more than the work itself.

const decoder = new TextDecoder("utf-8", { ignoreBOM: true });
const encoder = new TextEncoder();

export function readText(bytes: Uint8Array, start: number, end: number): string {
  let text = "";
  let pos = start;
  for (; pos + 7 < end; pos += 8) {
    const a = bytes[pos];
    const b = bytes[pos + 1];
    const c = bytes[pos + 2];
    const d = bytes[pos + 3];
    const e = bytes[pos + 4];
    const f = bytes[pos + 5];
    const g = bytes[pos + 6];
    const h = bytes[pos + 7];
    if ((a | b | c | d | e | f | g | h) > 127) break;
    text += String.fromCharCode(a, b, c, d, e, f, g, h);
  }
  for (; pos < end; pos++) {
    if (bytes[pos] > 127) return text + decoder.decode(bytes.subarray(pos, end));
    text += String.fromCharCode(bytes[pos]);
  }
  return text;
}

/** Writes at `pos` and returns the end position. The buffer must have three bytes free for each character. */
export function writeText(text: string, bytes: Uint8Array, start: number): number {
  for (let i = 0; i < text.length; i++) {
    const code = text.charCodeAt(i);
    if (code > 127) return start + i + encoder.encodeInto(text.slice(i), bytes.subarray(start + i)).written;
    bytes[start + i] = code;
  }
  return start + text.length;
}
