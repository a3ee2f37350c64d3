// The championship.
import { goodPicture } from "../goods/index.ts";
import { at, colours, dot, fill, propDefs, writing } from "../props/paint.ts";
import * as tokens from "../props/tokens.ts";
import { type Picture, svg } from "../style.ts";
import { badge, edged } from "../ui/badge.ts";
import { seal } from "../ui/marks.ts";

/**
 * Gold of radius 30 under red of radius 26 leaves a rim of 4. The gold is a reference by id, so a
 * picture that shows the disc must bring that definition along.
 */
const disc = dot(0, 0, 30, "url(#gold)") + dot(0, 0, 26, colours.red) + writing("战", 0, 1, 38, "#ffe9b8");

/**
 * In `versus` the disc comes after the swords to cover their middle. Tokens are centred on the
 * origin, so they are moved to the middle of the canvas and then enlarged, 70 of 140 or 80 of 160.
 */
export default [
  { name: "versus", svg: svg(140, 140, edged(at(70, 70, tokens.swords, 2.2) + at(70, 70, disc)), propDefs) },
  { name: "cup", svg: svg(160, 160, edged(at(80, 80, tokens.goblet(), 2.6)), propDefs) },
  { name: "coins", svg: goodPicture("coins_gold", 48) },
  { name: "unfold", svg: svg(26, 26, fill("M8 5L20 13 8 21Z", "#f3dcae")) },
  seal("defeat", "败", "#4b5560", 60),
  badge("schedule", tokens.calendar("赛"), "violet"),
  badge("lineup", tokens.helmet, "jade"),
  badge("rules", tokens.book("规"), "blue"),
  badge("barrage", tokens.speech, "jade"),
  badge("send", tokens.letter, "amber"),
] satisfies Picture[];
