/*
 * Writes a message in protobuf's wire format, in one pass over its layout. Each value goes behind
 * its key at `pos` in the shared buffer; nested messages recurse into the same buffer, so their
 * length is put in front once their bytes are there. Unknown fields follow the known ones.
 * `writeVarint` and `writeInt64` don't check for room, so a `reserve` has to come first.
 */
import { MessageError } from "./error.ts";
import { type Field, kinds, type Layout } from "./layout.ts";
import type { Message, UnknownField } from "./message.ts";
import { writeText } from "./text.ts";

/** A shared buffer that all messages are written to first; it grows as needed. */
let out = new Uint8Array(4096);
let pos = 0;

const int64 = new BigInt64Array(1);
const halves = new Int32Array(int64.buffer);

export function encode(message: Message, layout: Layout): Uint8Array {
  pos = 0;
  writeMessage(message, layout);
  // A copy, since the next call overwrites the buffer.
  return out.slice(0, pos);
}

/** Makes room for `length` bytes more. */
function reserve(length: number): void {
  if (pos + length <= out.length) return;
  const grown = new Uint8Array(Math.max(pos + length, out.length * 2));
  grown.set(out);
  out = grown;
}

function writeMessage(message: Message, layout: Layout): void {
  const values = message.$values;
  for (const field of layout.fields) {
    const value = values[field.slot];
    if (field.repeated) {
      for (const element of value as unknown[]) writeField(field, element, layout);
    } else if (value !== undefined || field.required) {
      writeField(field, value, layout);
    }
  }
  if (message.$unknown) writeUnknown(message.$unknown);
}

function writeField(field: Field, value: unknown, layout: Layout): void {
  // Enough for a key of up to 5 bytes and a number of up to 10, or the length byte.
  reserve(20);
  writeVarint(field.key);
  switch (field.kind) {
    case kinds.i:
      writeInt32((value as number | undefined) ?? 0);
      break;
    case kinds.l:
      int64[0] = (value as bigint | undefined) ?? 0n;
      writeInt64();
      break;
    case kinds.b:
      out[pos++] = value ? 1 : 0;
      break;
    case kinds.s: {
      const text = (value as string | undefined) ?? "";
      const start = ++pos;
      // A UTF-16 unit takes at most 3 bytes in UTF-8. This may replace `out`, so it must come
      // before `out` is passed on.
      reserve(text.length * 3);
      pos = writeText(text, out, start);
      insertLength(start);
      break;
    }
    default: {
      if (!value) throw new MessageError(`${layout.name}.${field.name} is missing.`);
      const start = ++pos;
      writeMessage(value as Message, field.nested!);
      insertLength(start);
    }
  }
}

/** Writes the length before the bytes from `start` on. One byte is reserved for it; a longer length shifts them. */
function insertLength(start: number): void {
  const length = pos - start;
  if (length < 128) {
    out[start - 1] = length;
    return;
  }
  reserve(4);
  const extra = length < 1 << 14 ? 1 : length < 1 << 21 ? 2 : length < 1 << 28 ? 3 : 4;
  // For 300 bytes `extra` is 1: they move up by one, and the length ac 02 fills the two bytes
  // before them.
  out.copyWithin(start + extra, start, pos);
  pos = start - 1;
  writeVarint(length);
  pos += length;
}

function writeVarint(value: number): void {
  let rest = value;
  while (rest > 127) {
    out[pos++] = (rest & 127) | 128;
    rest >>>= 7;
  }
  out[pos++] = rest;
}

function writeInt32(value: number): void {
  const whole = value | 0;
  if (whole >= 0) {
    writeVarint(whole);
  } else {
    halves[0] = whole;
    // The sign fills the upper half, so a negative int32 takes ten bytes, as an int64 does.
    halves[1] = -1;
    writeInt64();
  }
}

/** Writes the number stored in `int64`. */
function writeInt64(): void {
  let low = halves[0] >>> 0;
  let high = halves[1] >>> 0;
  while (high > 0) {
    out[pos++] = (low & 127) | 128;
    low = ((low >>> 7) | (high << 25)) >>> 0;
    high >>>= 7;
  }
  writeVarint(low);
}

function writeUnknown(fields: UnknownField[]): void {
  // Sorts a copy, which leaves the message's own list alone; the sort is stable, so equal keys
  // keep their order.
  for (const { key, bytes } of [...fields].sort((a, b) => a.key - b.key)) {
    reserve(5 + bytes.length);
    writeVarint(key);
    out.set(bytes, pos);
    pos += bytes.length;
  }
}
