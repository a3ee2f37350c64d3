// The whole kit of props.
export * from "./buildings.ts";
export * from "./furnishings.ts";
export * from "./nature.ts";
export { colours, type Prop } from "./paint.ts";
export * from "./war.ts";
