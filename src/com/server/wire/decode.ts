import { MessageError } from "./error.ts";
import type { Field, Layout } from "./layout.ts";
import { layoutOf, type Message, type MessageClass } from "./message.ts";

const maxDepth = 100;
const utf8 = new TextDecoder("utf-8", { ignoreBOM: true });

/** Reads a whole body into a new message. A malformed one ends in a `MessageError`. */
export function decode<T extends Message>(type: MessageClass<T>, bytes: Uint8Array): T {
  return new Reader(bytes).message(layoutOf(type as unknown as MessageClass), bytes.length, 0) as T;
}

class Reader {
  private readonly bytes: Uint8Array;
  private pos = 0;

  constructor(bytes: Uint8Array) {
    this.bytes = bytes;
  }

  message(layout: Layout, end: number, depth: number): Message {
    if (depth > maxDepth) throw malformed(layout);
    const message = new layout.type();
    while (this.pos < end) {
      const key = Number(this.varint(layout, end));
      const number = key >>> 3;
      if (number === 0 || key > 0xffffffff) throw malformed(layout);
      const field = layout.byNumber[number];
      if (field && key === field.key) this.field(message, field, layout, end, depth);
      else if (field?.repeated && field.kind === "i" && (key & 7) === 2) {
        const stop = this.length(layout, end);
        while (this.pos < stop) (message.$values[field.slot] as number[]).push(this.int32(layout, stop));
      } else this.unknown(message, key, layout, end);
    }
    return message;
  }

  private field(message: Message, field: Field, layout: Layout, end: number, depth: number): void {
    const values = message.$values;
    if (!field.repeated && values[field.slot] !== undefined) {
      throw new MessageError(`Bad data format: ${layout.name}.${field.name} cannot be set twice.`);
    }
    const value = this.value(field, layout, end, depth);
    if (field.repeated) (values[field.slot] as unknown[]).push(value);
    else values[field.slot] = value;
  }

  private value(field: Field, layout: Layout, end: number, depth: number): unknown {
    switch (field.kind) {
      case "i":
        return this.int32(layout, end);
      case "l":
        return BigInt.asIntN(64, this.varint(layout, end));
      case "b":
        return this.varint(layout, end) !== 0n;
      case "s": {
        const stop = this.length(layout, end);
        const text = utf8.decode(this.bytes.subarray(this.pos, stop));
        this.pos = stop;
        return text;
      }
      default:
        return this.message(field.nested!, this.length(layout, end), depth + 1);
    }
  }

  private unknown(message: Message, key: number, layout: Layout, end: number): void {
    const start = this.pos;
    const wireType = key & 7;
    if (wireType === 0) this.varint(layout, end);
    else if (wireType === 1) this.pos += 8;
    else if (wireType === 2) this.pos = this.length(layout, end);
    else if (wireType === 5) this.pos += 4;
    else throw malformed(layout);
    if (this.pos > end) throw malformed(layout);
    message.$unknown ??= [];
    message.$unknown.push({ key, bytes: this.bytes.slice(start, this.pos) });
  }

  private int32(layout: Layout, end: number): number {
    return Number(BigInt.asIntN(32, this.varint(layout, end)));
  }

  /** Where the length-delimited value ends that starts here. */
  private length(layout: Layout, end: number): number {
    const length = Number(this.varint(layout, end));
    if (length > end - this.pos) throw malformed(layout);
    return this.pos + length;
  }

  private varint(layout: Layout, end: number): bigint {
    let value = 0n;
    for (let shift = 0n; shift < 70n; shift += 7n) {
      if (this.pos >= end) break;
      const byte = this.bytes[this.pos++];
      value |= BigInt(byte & 127) << shift;
      if (byte < 128) return BigInt.asUintN(64, value);
    }
    throw malformed(layout);
  }
}

function malformed(layout: Layout): MessageError {
  return new MessageError(`Bad data format: ${layout.name} is cut or garbled.`);
}
