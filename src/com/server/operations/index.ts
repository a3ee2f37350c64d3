// Every address of the game and chat servers with its messages: one table for each model, one entry for each service
// key. If an address is in two tables, a reply goes to the model that sent the request.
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
