// The goals of a rank.
import { goodPicture } from "../goods/index.ts";
import type { Picture } from "../style.ts";

export default [{ name: "seal", svg: goodPicture("seal_gold", 160) }] satisfies Picture[];
