/*
 * Copies a message by encoding and decoding it, then clears the optional fields at their zero
 * value throughout the copy, so the caller's message stays unchanged.
 */
import { decode, type Message } from "@com/server/wire/index.ts";
import { kinds, type Layout } from "@com/server/wire/layout.ts";
import { layoutOf, type MessageClass } from "@com/server/wire/message.ts";

const isNothing = (value: unknown): boolean => value === 0 || value === 0n || value === "" || value === false;

function strip(message: Message, { fields }: Layout): void {
  for (const { slot, kind, repeated, required, nested } of fields) {
    const value = message.$values[slot];
    // Flattening lets one loop serve single and repeated messages; a nested message stays even
    // when its own fields are all cleared.
    if (kind === kinds.m) for (const it of [value].flat()) if (it) strip(it as Message, nested!);
    if (!repeated && !required && isNothing(value)) message.$values[slot] = undefined;
  }
}

/** The same message without the optional fields that hold 0 or an empty text. */
export function bare<T extends Message>(message: T): T {
  const type = message.constructor as MessageClass<T>;
  const copy = decode(type, message.toBytes());
  strip(copy, layoutOf(type as MessageClass));
  return copy;
}
