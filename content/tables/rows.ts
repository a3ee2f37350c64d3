// Small helpers with which the tables are written.
import { ResourceType } from "@com/data/ResourceType.ts";

/** One row of a table, as the client reads it. */
export type Row = Record<string, string | number | undefined | number[][]>;

/** Gives a table written as a literal its common row type. */
export const table = <T extends Row>(rows: Record<string | number, T>): Record<string, T> => rows;

/** A table of computed rows, keyed by their `id`. */
export function byId<T extends Row & { id: number | string }>(rows: T[]): Record<string, T> {
  const keyed = new Map(rows.map((row) => [row.id, row]));
  if (keyed.size < rows.length) {
    const twice = rows.filter((row, i) => rows.findIndex(({ id }) => id === row.id) < i);
    throw new Error(`Several rows have the id ${twice.map(({ id }) => id).join(", ")}`);
  }
  return Object.fromEntries(keyed);
}

export const range = (from: number, to: number): number[] =>
  Array.from({ length: Math.max(0, to - from + 1) }, (_, i) => from + i);

// Rewards and prices: `kind,id,count`, several joined by "|".
const of = (kind: number) => (id: number, count: number) => `${kind},${id},${Math.round(count)}`;
export const equip = of(1);
export const item = of(6);
export const hero = of(7);
export const resource = of(9);
export const halo = of(12);
export const fragment = of(13);
export const rune = of(14);
export const catcher = of(17);
export const food = of(18);
export const silver = (count: number): string => resource(ResourceType.SilverID, count);
export const gold = (count: number): string => resource(ResourceType.GoldID, count);
/** The client counts what has been paid in this unit too. */
export const GOLD_PER_YUAN = 100;
/** As much gold as so many yuan buy. */
export const goldFor = (yuan: number): string => gold(GOLD_PER_YUAN * yuan);
export const soul = (count: number): string => resource(ResourceType.HeroSoulID, count);
export const provisions = (count: number): string => resource(ResourceType.FoodID, count);
export const catchSoul = (count: number): string => resource(ResourceType.CatchSoulID, count);
export const prestige = (count: number): string => resource(ResourceType.PrestigeID, count);
export const exp = (count: number): string => resource(ResourceType.ExpID, count);
export const medals = (count: number): string => resource(ResourceType.MedalID, count);
export const duelSoul = (count: number): string => resource(ResourceType.DuelSoulID, count);
export const businessCurrency = (count: number): string => resource(ResourceType.BusinessCurrencyID, count);
export const friendPoints = (count: number): string => resource(ResourceType.FriendPointID, count);
export const list = (...rewards: string[]): string => rewards.filter(Boolean).join("|");

/** A whole number with two or three leading digits, which looks chosen rather than computed. */
export function neat(value: number): number {
  const step = 10 ** Math.max(0, Math.floor(Math.log10(Math.max(1, value))) - 1);
  return Math.round(value / step) * step;
}
