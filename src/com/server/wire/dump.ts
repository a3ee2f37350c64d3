/*
 * Log text is built by recursion: a value is split into named members, and a member that is an
 * object or bigint goes back through `dump` under its own heading. Lists count as objects, with
 * their indexes as names.
 */
import { layoutOf, Message, type MessageClass } from "./message.ts";

/** Fields that hold credentials or signatures, which must never be logged. */
const secret = /token$|^sign$|^password$|^(private|refresh)key$/i;

/** Any message, list or decoded JSON as lines for the log. */
export function dump(value: unknown): string {
  if (typeof value === "string") return value;
  if (typeof value === "bigint") return `${value}\n`;
  if (typeof value !== "object" || value === null) return "";
  return membersOf(value)
    .map(([name, member]) => dumpMember(name, member))
    .join("");
}

function membersOf(value: object): [string, unknown][] {
  if (!(value instanceof Message)) return Object.entries(value);
  const { fields } = layoutOf(value.constructor as unknown as MessageClass);
  // Read through the accessors, so an unset number shows as 0, while an unset text gives null and
  // is dropped.
  return fields.map(({ name, protoName }) => [protoName, value[name as keyof Message]]);
}

function dumpMember(name: string, value: unknown): string {
  if (value === undefined || value === null || typeof value === "function") return "";
  if (Array.isArray(value) && value.length === 0) return "";
  // Tested before the recursion, so a matching name also hides a whole object or list.
  if (secret.test(name)) return `${name} = ***\n`;
  if (typeof value === "object" || typeof value === "bigint") return `\n${name} : \n${dump(value)}`;
  return `${name} = ${value}\n`;
}
