import type { Message, MessageClass } from "./message.ts";

/** What a field holds. The letters are those of the generated field lists. */
export type Kind = "i" | "l" | "b" | "s" | "m";

export interface Field {
  /** Where its value lies in a message. */
  slot: number;
  number: number;
  /** The accessor's name. */
  name: string;
  /** The name in the schema. */
  protoName: string;
  kind: Kind;
  required: boolean;
  repeated: boolean;
  /** Field number and wire type, as they precede each value. */
  key: number;
  /** Layout of a nested message. */
  nested: Layout | undefined;
}

/** What reading, writing and dumping need to know about a message class. */
export interface Layout {
  /** Short name of the message. */
  name: string;
  type: MessageClass<Message>;
  /** By ascending field number, which is also the order of the slots. */
  fields: Field[];
  /** The same fields by number. */
  byNumber: (Field | undefined)[];
}

/**
 * The generated classes carry their fields as one short text, "Name 1!i:level 2?s:hero_name 3*m:heroes": number,
 * label (! required, ? optional, * repeated), kind and schema name. It is taken apart when the first message of the
 * class is made, and the accessors are put on the class then.
 */
export function buildLayout(type: MessageClass<Message>): Layout {
  const [name, ...texts] = type.schema.split(" ");
  const fields = texts.map((text, slot): Field => {
    const [, digits, label, kind, protoName] = /^(\d+)(.)(.):(.+)$/.exec(text)!;
    const number = Number(digits);
    return {
      slot,
      number,
      name: protoName.replace(/_+(.)/g, (_, letter: string) => letter.toUpperCase()),
      protoName,
      kind: kind as Kind,
      required: label === "!",
      repeated: label === "*",
      key: ((number << 3) | (kind === "s" || kind === "m" ? 2 : 0)) >>> 0,
      nested: undefined,
    };
  });
  const byNumber: (Field | undefined)[] = [];
  for (const field of fields) {
    byNumber[field.number] = field;
    addAccessors(type.prototype, field);
  }
  return { name, type, fields, byNumber };
}

function addAccessors(prototype: Message, { slot, name, kind, required, repeated }: Field): void {
  const fallback = kind === "i" ? 0 : kind === "b" ? false : null;
  Object.defineProperty(prototype, name, {
    get(this: Message) {
      return this.$values[slot] ?? fallback;
    },
    set(this: Message, value: unknown) {
      this.$values[slot] = value ?? undefined;
    },
  });
  if (required || repeated) return;
  const suffix = name[0].toUpperCase() + name.slice(1);
  Object.defineProperty(prototype, `has${suffix}`, {
    value(this: Message) {
      return this.$values[slot] !== undefined;
    },
  });
  Object.defineProperty(prototype, `clear${suffix}`, {
    value(this: Message) {
      this.$values[slot] = undefined;
    },
  });
}
