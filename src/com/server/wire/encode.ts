import { MessageError } from "./error.ts";
import type { Field, Layout } from "./layout.ts";
import type { Message, UnknownField } from "./message.ts";

/** All messages are written here first: it grows with the longest and is used again. */
let out = new Uint8Array(4096);

export function encode(message: Message, layout: Layout): Uint8Array {
  return out.slice(0, writeMessage(message, layout, 0));
}

function reserve(end: number): void {
  if (end <= out.length) return;
  const grown = new Uint8Array(Math.max(end, out.length * 2));
  grown.set(out);
  out = grown;
}

/** Writes from `pos` on and answers where it ended, as all writers here do. */
function writeMessage(message: Message, layout: Layout, start: number): number {
  let pos = start;
  const values = message.$values;
  for (const field of layout.fields) {
    const value = values[field.slot];
    if (field.repeated) {
      for (const element of value as unknown[]) pos = writeField(field, element, layout, pos);
    } else if (value !== undefined || field.required) {
      pos = writeField(field, value, layout, pos);
    }
  }
  return message.$unknown ? writeUnknown(message.$unknown, pos) : pos;
}

function writeField(field: Field, value: unknown, layout: Layout, start: number): number {
  reserve(start + 20);
  const pos = writeVarint(field.key, start);
  switch (field.kind) {
    case "i":
      return writeInt32((value as number | undefined) ?? 0, pos);
    case "b":
      out[pos] = value ? 1 : 0;
      return pos + 1;
    case "l":
      return writeInt64((value as bigint | undefined) ?? 0n, pos);
    case "s":
      return writeText((value as string | undefined) ?? "", pos);
    default: {
      if (!value) throw new MessageError(`${layout.name}.${field.name} is missing.`);
      const end = writeMessage(value as Message, field.nested!, pos + 1);
      return insertLength(pos, end);
    }
  }
}

/** One byte was left free for the length; a longer length pushes the content back. */
function insertLength(pos: number, end: number): number {
  const length = end - pos - 1;
  if (length < 128) {
    out[pos] = length;
    return end;
  }
  const extra = length < 1 << 14 ? 1 : length < 1 << 21 ? 2 : length < 1 << 28 ? 3 : 4;
  reserve(end + extra);
  out.copyWithin(pos + 1 + extra, pos + 1, end);
  writeVarint(length, pos);
  return end + extra;
}

function writeVarint(value: number, start: number): number {
  let pos = start;
  let rest = value;
  while (rest > 127) {
    out[pos++] = (rest & 127) | 128;
    rest >>>= 7;
  }
  out[pos++] = rest;
  return pos;
}

function writeInt32(value: number, pos: number): number {
  if (value >= 0) return writeVarint(value, pos);
  return writeInt64(BigInt(value), pos);
}

function writeInt64(value: bigint, start: number): number {
  let pos = start;
  let rest = BigInt.asUintN(64, value);
  while (rest > 127n) {
    out[pos++] = Number(rest & 127n) | 128;
    rest >>= 7n;
  }
  out[pos++] = Number(rest);
  return pos;
}

const utf8 = new TextEncoder();

function writeText(text: string, pos: number): number {
  const bytes = utf8.encode(text);
  reserve(pos + 5 + bytes.length);
  const start = writeVarint(bytes.length, pos);
  out.set(bytes, start);
  return start + bytes.length;
}

function writeUnknown(fields: UnknownField[], start: number): number {
  let pos = start;
  for (const { key, bytes } of [...fields].sort((a, b) => a.key - b.key)) {
    reserve(pos + 5 + bytes.length);
    pos = writeVarint(key, pos);
    out.set(bytes, pos);
    pos += bytes.length;
  }
  return pos;
}
