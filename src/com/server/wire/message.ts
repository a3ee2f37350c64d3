import { encode } from "./encode.ts";
import { buildLayout, kinds, type Layout } from "./layout.ts";

// biome-ignore lint/suspicious/noExplicitAny: only tells methods from fields
type Method = (...args: any[]) => unknown;

/** The fields of a message, all of them optional: what its constructor takes. */
export type Init<T> = {
  [K in keyof T as K extends `$${string}` ? never : T[K] extends Method ? never : K]?: T[K] | null;
};

export interface MessageClass<T extends Message = Message> {
  new (init?: Init<T>): T;
  readonly prototype: T;
  /** Name and fields, as `buildLayout` reads them. */
  readonly schema: string;
  /** The classes of the message fields, in the order of the fields. */
  readonly nested?: () => MessageClass[];
  /** Built from the two fields above when the class's first message is created. */
  $layout?: Layout;
}

/** Fields that a body brought and its class does not know: key and raw value of each, as they came. */
export interface UnknownField {
  key: number;
  bytes: Uint8Array;
}

/**
 * Base of all messages of the game and chat servers. The generated classes name their fields; accessors, reading and
 * writing are made here from that list.
 *
 * A field without a value reads 0, false, null (text, message, 64-bit number) or an empty list. `hasX()` tells an
 * optional field that is absent from one that holds 0. Fields that the server must fill are typed without null.
 *
 * 64-bit numbers are bigint, so that none loses a digit. `Number(hero.hp)` is the way to count with one: it makes 0 of
 * an absent one as well.
 */
export abstract class Message<Self = unknown> {
  /** One value a field, in the order of the layout; undefined = not set. */
  declare readonly $values: unknown[];
  declare $unknown?: UnknownField[];

  constructor(init?: Init<Self>) {
    const { blank, lists } = layoutOf(new.target as unknown as MessageClass);
    this.$values = blank.slice();
    for (const slot of lists) this.$values[slot] = [];
    if (init) Object.assign(this, init);
  }

  /** Copies the values of another message of the same kind. */
  $assign(from: this): this {
    Object.assign(this.$values, from.$values);
    return this;
  }

  toBytes(): Uint8Array {
    return encode(this, layoutOf(this.constructor as unknown as MessageClass));
  }
}

export function layoutOf(type: MessageClass): Layout {
  if (type.$layout) return type.$layout;
  const layout = buildLayout(type);
  type.$layout = layout;
  const nested = type.nested?.() ?? [];
  for (const field of layout.fields) {
    if (field.kind === kinds.m) field.nested = layoutOf(nested.shift()!);
  }
  return layout;
}
