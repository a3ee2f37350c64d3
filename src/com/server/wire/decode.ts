import { MessageError } from "./error.ts";
import { type Field, kinds, type Layout } from "./layout.ts";
import { layoutOf, type Message, type MessageClass } from "./message.ts";
import { readText } from "./text.ts";

/** No message of the game nests nearly as deep; a hostile one must not use up the stack. */
const maxDepth = 64;

/** Far more than can be chosen here. */
const LONGEST_NAME = 20;

/** Both are the same eight bytes: a 64-bit number is put together from its halves. */
const int64 = new BigInt64Array(1);
const halves = new Int32Array(int64.buffer);

/** Reads a whole body into a new message. A malformed one ends in a `MessageError`. */
export function decode<T extends Message>(type: MessageClass<T>, bytes: Uint8Array): T {
  return new Reader(bytes).message(layoutOf(type), bytes.length, 0) as T;
}

/**
 * A number may run past the end of the message that holds it: that is noticed when the message ends, which is cheaper
 * than a look at each byte. Past the body there is nothing to read: bytes there count as 0.
 */
class Reader {
  private readonly bytes: Uint8Array;
  private pos = 0;

  constructor(bytes: Uint8Array) {
    this.bytes = bytes;
  }

  /** Most of the time of a large reply goes here: hence the local position, and the two numbers read in place. */
  message(layout: Layout, end: number, depth: number): Message {
    if (depth > maxDepth) throw malformed();
    const message = new layout.type();
    const values = message.$values;
    const { byKey } = layout;
    const { bytes } = this;
    let { pos } = this;
    while (pos < end) {
      let byte = bytes[pos++];
      let key = byte & 127;
      for (let shift = 7; byte > 127; shift += 7) {
        byte = bytes[pos++];
        if (shift > 28 || (shift === 28 && byte > 15)) throw malformed();
        key = (key | ((byte & 127) << shift)) >>> 0;
      }
      const field = key < byKey.length ? byKey[key] : undefined;
      if (field === undefined) {
        this.pos = pos;
        this.otherField(message, layout, key, end);
        pos = this.pos;
        continue;
      }
      let value: unknown;
      if (field.kind === kinds.i) {
        byte = bytes[pos++];
        let low = byte & 127;
        for (let shift = 7; byte > 127; shift += 7) {
          if (shift > 63) throw malformed();
          byte = bytes[pos++];
          if (shift < 32) low |= (byte & 127) << shift;
        }
        value = low;
      } else {
        this.pos = pos;
        value = this.value(field, end, depth);
        pos = this.pos;
      }
      const { slot } = field;
      if (field.repeated) (values[slot] as unknown[]).push(value);
      else if (values[slot] === undefined) values[slot] = value;
      else throw new MessageError(`Bad data format: ${layout.name}.${field.name} cannot be set twice.`);
    }
    if (pos > end) throw malformed();
    this.pos = pos;
    return message;
  }

  private value(field: Field, end: number, depth: number): unknown {
    switch (field.kind) {
      case kinds.l:
        return this.int64();
      case kinds.b:
        return this.int64() !== 0n;
      case kinds.s: {
        const stop = this.length(end);
        const text = readText(this.bytes, this.pos, stop);
        this.pos = stop;
        return field.isName ? asName(text) : text;
      }
      default:
        return this.message(field.nested!, this.length(end), depth + 1);
    }
  }

  /** A packed list of numbers, or a field that the class does not know, or not with this wire type: kept as it is. */
  private otherField(message: Message, layout: Layout, key: number, end: number): void {
    const wireType = key & 7;
    const list = wireType === 2 ? layout.byKey[key - 2] : undefined;
    if (list?.repeated) {
      const numbers = message.$values[list.slot] as number[];
      const stop = this.length(end);
      while (this.pos < stop) numbers.push(Number(BigInt.asIntN(32, this.int64())));
      if (this.pos > stop) throw malformed();
      return;
    }
    const start = this.pos;
    if (wireType === 0) this.int64();
    else if (wireType === 1) this.pos += 8;
    else if (wireType === 2) this.pos = this.length(end);
    else if (wireType === 5) this.pos += 4;
    else throw malformed();
    if (key < 8) throw malformed();
    message.$unknown ??= [];
    message.$unknown.push({ key, bytes: this.bytes.slice(start, this.pos) });
  }

  /** Reads a length prefix and returns where its text, message or list ends. */
  private length(end: number): number {
    const { bytes } = this;
    let byte = bytes[this.pos++];
    let length = byte & 127;
    for (let shift = 7; byte > 127; shift += 7) {
      byte = bytes[this.pos++];
      if (shift > 21) throw malformed();
      length |= (byte & 127) << shift;
    }
    if (length > end - this.pos) throw malformed();
    return this.pos + length;
  }

  private int64(): bigint {
    const { bytes } = this;
    let { pos } = this;
    let byte = bytes[pos++];
    let low = byte & 127;
    let high = 0;
    for (let shift = 7; byte > 127; shift += 7) {
      if (shift > 63) throw malformed();
      byte = bytes[pos++];
      if (shift < 32) low |= (byte & 127) << shift;
      if (shift > 27) high |= shift === 28 ? (byte & 127) >> 4 : (byte & 127) << (shift - 32);
    }
    this.pos = pos;
    halves[0] = low;
    halves[1] = high;
    return int64[0];
  }
}

/**
 * Players choose names, and another one's client may be a changed one. A line break would put a name over its neighbours,
 * and one without end would push the buttons of a question off the screen.
 */
function asName(text: string): string {
  const line = text.replace(/[\n-\r\u2028\u2029]+/g, " ");
  return line.length > LONGEST_NAME ? [...line.slice(0, 2 * LONGEST_NAME)].slice(0, LONGEST_NAME).join("") : line;
}

function malformed(): MessageError {
  return new MessageError("Bad data format: the body is cut or garbled.");
}
