import type { Message, MessageClass } from "./message.ts";

/** What a field holds, by the letters of the generated field lists. */
export const kinds = { i: 0, l: 1, b: 2, s: 3, m: 4 } as const;

export type Kind = (typeof kinds)[keyof typeof kinds];

export interface Field {
  /** The index of its value in a message. */
  slot: number;
  /** The accessor's name. */
  name: string;
  /** The name in the schema. */
  protoName: string;
  kind: Kind;
  required: boolean;
  repeated: boolean;
  /** The name of a player, a guild or a thing, which stands on one line. */
  isName: boolean;
  /** Field number and wire type, as they precede each value. */
  key: number;
  /** Layout of a nested message. */
  nested: Layout | undefined;
}

/** What reading, writing and dumping need to know about a message class. */
export interface Layout {
  /** Short name of the message. */
  name: string;
  type: MessageClass;
  /** By ascending field number, which is also the order of the slots. */
  fields: Field[];
  /** The same fields by their key. */
  byKey: (Field | undefined)[];
  /** The values of a new message, except its lists. */
  blank: undefined[];
  /** The slots of the lists. */
  lists: number[];
}

/** "max_exp" of the schema is `maxExp` in code. */
export const accessorName = (protoName: string): string =>
  protoName.replace(/_+(.)/g, (_, letter: string) => letter.toUpperCase());

/** `hasMaxExp` and `clearMaxExp` belong to the optional field `maxExp`. */
export const withPrefix = (prefix: "has" | "clear", name: string): string =>
  prefix + name[0].toUpperCase() + name.slice(1);

/**
 * The generated classes carry their fields as one short text, "Name 1!i:level 2?s:hero_name 3*m:heroes": number,
 * label (! required, ? optional, * repeated), kind and schema name. It is taken apart when the class is first used,
 * and the accessors are put on the class then.
 */
export function buildLayout(type: MessageClass): Layout {
  const [name, ...texts] = type.schema.split(" ");
  const fields = texts.map((text, slot): Field => {
    const [, number, label, letter, protoName] = /^(\d+)(.)(.):(.+)$/.exec(text)!;
    const kind = kinds[letter as keyof typeof kinds];
    return {
      slot,
      name: accessorName(protoName),
      protoName,
      kind,
      required: label === "!",
      repeated: label === "*",
      isName: /name$/i.test(protoName),
      key: Number(number) * 8 + (kind >= kinds.s ? 2 : 0),
      nested: undefined,
    };
  });
  const byKey: (Field | undefined)[] = new Array(fields.at(-1)?.key ?? 0).fill(undefined);
  for (const field of fields) {
    byKey[field.key] = field;
    addAccessors(type.prototype, field);
  }
  const lists = fields.filter(({ repeated }) => repeated).map(({ slot }) => slot);
  return { name, type, fields, byKey, blank: fields.map(() => undefined), lists };
}

function addAccessors(prototype: Message, { slot, name, kind, required, repeated }: Field): void {
  const fallback = kind === kinds.i ? 0 : kind === kinds.b ? false : null;
  Object.defineProperty(prototype, name, {
    get(this: Message) {
      return this.$values[slot] ?? fallback;
    },
    set(this: Message, value: unknown) {
      this.$values[slot] = value ?? (repeated ? [] : undefined);
    },
  });
  if (required || repeated) return;
  Object.defineProperty(prototype, withPrefix("has", name), {
    value(this: Message) {
      return this.$values[slot] !== undefined;
    },
  });
  Object.defineProperty(prototype, withPrefix("clear", name), {
    value(this: Message) {
      this.$values[slot] = undefined;
    },
  });
}
