import { allTables } from "@content/tables/index.ts";
import type { Tables } from "@generated/tables.ts";

type TableName = keyof Tables;

/** The rows of one of the client's static tables, by their keys. */
export const table = <T extends TableName>(name: T): Record<string, Tables[T]> =>
  allTables()[name] as unknown as Record<string, Tables[T]>;

export const row = <T extends TableName>(name: T, key: string | number): Tables[T] | undefined => table(name)[key];

/** A field of numbers joined by commas. */
export const numbers = (text: string | null | undefined): number[] => (text ? text.split(",").map(Number) : []);

/** Whether the player's level reaches a row of `JsonOpenConditions`. */
export const hasOpened = ({ record }: { record: { level: number } }, condition: number): boolean =>
  record.level >= row("JsonOpenConditions", condition)!.open_point;
