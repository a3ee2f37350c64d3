import { unicodeDecode } from "@com/utils/escapes.ts";
import { Logger } from "@com/utils/Logger.ts";
import type { Tables } from "@generated/tables.ts";
import type { KnownKey } from "@generated/texts.ts";
import { store } from "./store.ts";

export type TableName = keyof Tables;
export type Row<T extends TableName> = Tables[T];
type AnyTable = Record<string, unknown>;

/** Texts may be stored with escapes. */
function decodeTexts(table: AnyTable): void {
  for (const [key, value] of Object.entries(table)) {
    if (typeof value === "object" && value) decodeTexts(value as AnyTable);
    else if (typeof value === "string") table[key] = unicodeDecode(value);
  }
}

/** One entry of a table list: the table's name and path. */
export interface JsonData {
  name: string;
  path: string;
  data: AnyTable | null;
}

/** Rows with a whole number as key come first, ascending; the others keep the order of the file. */
const tables = new Map<string, AnyTable>();

/** All static tables of the game, and its texts. Filled by the loading screen, only read afterwards. */
export const tableStore = store({
  /** Adds the tables of a list; one that fails is logged and skipped. Returns the names of those that failed. */
  parseJson(list: readonly JsonData[], progress?: (done: number, count: number) => void): string[] {
    const failed: string[] = [];
    list.forEach(({ name, data }, i) => {
      try {
        if (data === null || typeof data !== "object") throw new Error("no table");
        this.addJson(name, data);
      } catch {
        Logger.log(`Error: Load ${name}.json failed!`);
        failed.push(name);
      }
      progress?.(i + 1, list.length);
    });
    return failed;
  },

  addJson(name: string, data: AnyTable): void {
    decodeTexts(data);
    tables.set(name, data);
  },

  /** One row, or null with a line in the log. */
  getJsonItem<T extends TableName>(name: T, key: string | number): Row<T> | null {
    const row = tables.get(name);
    if (row && Object.hasOwn(row, key)) return row[key] as Row<T>;
    Logger.log(`Warning:${name}.json is not found key '${key}'`);
    return null;
  },

  /** The whole table, or null when it was not loaded. */
  getJson<T extends TableName>(name: T): Readonly<Record<string, Row<T>>> | null {
    return (tables.get(name) as Record<string, Row<T>> | undefined) ?? null;
  },

  /** All rows of a table in their order; none when it was not loaded. */
  getRows<T extends TableName>(name: T): Row<T>[] {
    return Object.values(this.getJson(name) ?? {});
  },

  /** The text of a key that comes from the server or a table; null when there is none. Code that knows its key calls `text`. */
  GetLanguage<Key extends string>(key: KnownKey<Key>): string | null {
    const texts = tables.get("JsonLanguage");
    return texts && Object.hasOwn(texts, key) ? String(texts[key]) : null;
  },
});
