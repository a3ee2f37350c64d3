// Every address of the game and chat servers with its messages: one table for each model that speaks to them, one entry
// for each service key. An address that stands in two tables answers whoever asked.
export * from "./activities.ts";
export * from "./adventures.ts";
export * from "./contests.ts";
export * from "./core.ts";
export * from "./heroes.ts";
export * from "./login.ts";
export type { Operation, Push } from "./operation.ts";
export * from "./shops.ts";
export * from "./social.ts";
export * from "./welfare.ts";
