// The emblems of functions that a new level opens, and of the advice on becoming stronger.
import type { Emblem } from "@com/modules/controls/progress/emblems.ts";
import { goodPicture } from "../goods/index.ts";
import * as props from "../props/index.ts";
import { colours } from "../props/paint.ts";
import * as tokens from "../props/tokens.ts";
import type { Picture } from "../style.ts";
import { badge, small } from "../ui/badge.ts";

const emblems: Record<Emblem, [token: string, lacquer: Parameters<typeof badge>[2]]> = {
  Arena: [tokens.swords, "red"],
  ChampionGame: [tokens.crown, "red"],
  CrossServiceArena: [tokens.goblet(), "violet"],
  DailyTreasure: [tokens.gift(), "amber"],
  Expedition: [tokens.chart, "jade"],
  Explore: [tokens.compass, "jade"],
  Fitness: [tokens.book("武"), "jade"],
  Formation: [tokens.helmet, "blue"],
  Gashapon: [tokens.tally("招"), "amber"],
  Halo: [tokens.star, "violet"],
  Handbook: [tokens.book("鉴"), "amber"],
  HangupThree: [tokens.pennant("战"), "blue"],
  MapPopup: [tokens.chart, "blue"],
  Mine: [tokens.pick, "amber"],
  Mission: [tokens.calendar("任"), "jade"],
  PuList: [tokens.gift(), "red"],
  RankMatch: [tokens.halberds, "violet"],
  Shop: [small(props.stall(colours.red, "商"), 155), "amber"],
  SilverTreasurePopup: [tokens.coin, "blue"],
  Synthesis: [tokens.wheel, "violet"],
  Temperament: [tokens.taiji, "blue"],
  Transaction: [tokens.scales, "jade"],
  TrialTower: [tokens.shield, "blue"],
  Union: [tokens.pennant("盟"), "amber"],
};

export default [
  ...Object.entries(emblems).map(([name, [token, lacquer]]) => badge(name, token, lacquer)),
  { name: "seal", svg: goodPicture("seal_gold", 160) },
] satisfies Picture[];
