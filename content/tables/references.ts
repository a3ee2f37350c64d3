// How a field of a table refers to rows of other tables. Each file of tables exports its `references` in these forms.
import type { Row } from "./rows.ts";

/** A key of another table, or what is wrong with the value. */
type Found = { table: string; key: string } | { fault: string };
type Form = (value: string, row: Row) => Found[];

/** Forms by table and field. Fields that share a form are joined by spaces. */
export type References = Record<string, Record<string, Form>>;

export const parts = (value: string, separator: string): string[] => (value === "" ? [] : value.split(separator));
export const to = (table: string, key: string | undefined): Found =>
  key ? { table, key } : { fault: `no key for ${table}` };

/** One key; 0 or nothing refers to nothing. */
export const key =
  (table: string): Form =>
  (value) =>
    value === "" || value === "0" ? [] : [to(table, value)];

/** Keys joined by a separator. */
export const keys =
  (table: string, separator = ","): Form =>
  (value) =>
    parts(value, separator).map((id) => to(table, id));

/** Entries joined by "|" whose part at `index` is a key. */
export const inEntries =
  (table: string, index: number, joint = ","): Form =>
  (value) =>
    parts(value, "|").map((entry) => to(table, entry.split(joint)[index]));

export const kinds: Record<string, string> = {
  1: "JsonItemArm",
  6: "JsonItemDirect",
  7: "JsonHero",
  9: "JsonResBase",
  12: "JsonZhenQi",
  13: "JsonTemperamentsFargment",
  14: "JsonFuShi",
  17: "JsonItemCatch",
  18: "JsonFood",
};

/** Rewards and prices: `kind,id,count` joined by "|". */
export const items: Form = (value) =>
  parts(value, "|").map((entry) => {
    const [kind, id, count, ...more] = entry.split(",");
    const known = kind in kinds && more.length <= 1 && /^\d+$/.test(id ?? "") && /^[1-9]\d*$/.test(count ?? "");
    return known ? to(kinds[kind]!, id) : { fault: `"${entry}" is no item` };
  });

/** Bonuses: `attribute,value` joined by "|". */
export const attrs: Form = (value) =>
  parts(value, "|").map((entry) => {
    const [attribute, amount] = entry.split(",");
    return /^-?\d+$/.test(amount ?? "") ? to("JsonNumericCell", attribute) : { fault: `"${entry}" is no bonus` };
  });

/** A form applied to each piece between separators; `pick` takes the piece's interesting part. */
export const each =
  (separator: string, form: Form, pick: (piece: string) => string = (piece) => piece): Form =>
  (value, row) =>
    parts(value, separator).flatMap((piece) => form(pick(piece), row));

export const after =
  (joint: string) =>
  (piece: string): string =>
    piece.slice(piece.indexOf(joint) + 1);

/** The speakers of a dialogue; a guide's own lines name no hero. */
export const talk: Form = (value, row) =>
  row.gtype === 0 || !value.includes("#") ? [] : inEntries("JsonHero", 1, "#")(value, row);
/** Gifts name an offer for money by the number at the end of its id. */
export const charge: Form = (value) => [to("JsonCharge", `com.ubo.${value}`)];
