import { Node } from "../node.ts";

/** A container with a position and a size, which draws nothing itself. */
export class Box extends Node {}
