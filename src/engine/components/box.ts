import { Node } from "../node.ts";

/** A group with a place and a size, and no look of its own. */
export class Box extends Node {}
