type Row = Record<string, string | number | undefined>;
type Tables = Record<string, Record<string, Row>>;

const found = import.meta.glob<{ allTables(): Tables }>("../content/tables/index.ts", { eager: true });
const tables: Tables = Object.values(found)[0]?.allTables() ?? {};

/** A row of one of the client's static tables. */
export const row = (table: string, key: string | number): Row | undefined => tables[table]?.[key];

export const rows = (table: string): Row[] => Object.values(tables[table] ?? {});

/** A field of numbers joined by commas. */
export const numbers = (value: string | number | undefined): number[] =>
  value === undefined || value === "" ? [] : String(value).split(",").map(Number);
