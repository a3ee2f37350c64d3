import { allTables } from "@content/tables/index.ts";
import type { Tables } from "@generated/tables.ts";

type TableName = keyof Tables;

/** The rows of one of the client's static tables, by their keys. */
export const table = <T extends TableName>(name: T): Record<string, Tables[T]> =>
  allTables()[name] as unknown as Record<string, Tables[T]>;

export const row = <T extends TableName>(name: T, key: string | number): Tables[T] | undefined => table(name)[key];

/** Whether the player's level reaches a row of `JsonOpenConditions`. */
export const hasOpened = ({ record }: { record: { level: number } }, condition: number): boolean =>
  record.level >= row("JsonOpenConditions", condition)!.open_point;

/** What the player's VIP level allows. */
export const vipOf = ({ record }: { record: { vipLv: number } }) => row("JsonVip", record.vipLv)!;
