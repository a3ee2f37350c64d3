// The guild's banner, standards, tab badges and red envelopes.
import { good, goodPicture } from "../goods/index.ts";
import { chest, drum, flag, hoard, ingots, jar, standard } from "../props/index.ts";
import { at, colours, dot, fill, line, pole, propDefs, solid, sparkle, times, writing } from "../props/paint.ts";
import * as tokens from "../props/tokens.ts";
import { banner } from "../scenes/banner.ts";
import { centrepiece } from "../scenes/stage.ts";
import { type Sprite, spiral, svg } from "../style.ts";
import { badge, edged } from "../ui/badge.ts";

/**
 * Small drawings are composed from painted paths, props and goods, then gathered in one flat
 * array. Standards, tabs and gifts go through the sprite helper into the Guild folder, while
 * envelopes name their own path and the banner and centrepieces come finished from the scene
 * helpers.
 */
const { gold } = colours;
const sprite = (name: string, drawing: string): Sprite => ({ path: `sprites/Guild/${name}.png`, svg: drawing });

/** 84 x 100, with room for the first character of a guild's name. */
const standards = ["#b8322a", "#2f66b0", "#2f7d4c", "#7d4bb0", "#b8781e"].map((silk, i) => {
  // The silk lies 4 inside the gold on both sides and 5 above its tip, which leaves a gold rim.
  // Both start at 14, so the top has no rim and the bar closes it.
  const cloth = solid("M10 14H74V78L42 96 10 78Z", gold) + solid("M14 14H70V75L42 91 14 75Z", silk, "down");
  const bar =
    pole("M4 12H80", gold, 4) + dot(4, 12, 4, gold) + dot(80, 12, 4, gold) + line("M20 11L42 2 64 11", gold, 2);
  // Numbered from 0, unlike the gifts, which start at 1; reordering the silks renames the files.
  return sprite(`standard_${i}`, svg(84, 100, edged(cloth + bar), propDefs));
});

/** 180 x 250; the title goes on the flap, and a line of text below the seal. */
function envelope(name: string, paper: string, flap: string, prize: string): Sprite {
  // Four curls at x 30, 70, 110 and 150, turning alternately left and right.
  const clouds = times(4, (i) => line(spiral(30 + i * 40, 226, 11, 1.6, i % 2 ? 1 : -1), gold, 1.6, 0.45));
  // Order matters: the flap covers the upper part of its shadow and leaves a crescent about 9 deep
  // at the middle. The seal comes after the flap because it lies across its edge. The prize is 60
  // wide from (60, 78), so its centre is (90, 108), the same as the seal's.
  const body = `${solid("M14 4H166Q176 4 176 14V236Q176 246 166 246H14Q4 246 4 236V14Q4 4 14 4Z", paper, "down")}
    ${line("M12 12H168V238H12Z", gold, 1.2, 0.6)}${clouds}${fill("M4 76Q90 132 176 76V84Q90 142 4 84Z", "#000000", 0.3)}
    ${solid("M14 4H166Q176 4 176 14V76Q90 132 4 76V14Q4 4 14 4Z", flap, "down")}${line("M4 76Q90 132 176 76", gold, 3)}
    ${dot(90, 108, 37, "url(#gold)")}${dot(90, 108, 32, "#6d130e")}${good(prize, 60, 78, 60)}${sparkle(124, 80, 8)}`;
  return { path: `sprites/Background/${name}.png`, svg: svg(180, 250, body, propDefs) };
}

/**
 * Drawn around its own origin for at to place. The flap's curve reaches down to -5 at the middle,
 * just where the seal sits.
 */
const packet =
  solid("M-19-27H19V27H-19Z", "#d8382a") + solid("M-19-27H19V-12Q0 2-19-12Z", "#f0603c") + dot(0, -5, 7, gold);

/**
 * Each badge's name becomes its file name.
 */
const tabs = [
  badge("members", tokens.friends, "blue"),
  badge("log", tokens.scroll(writing("志", 0, 1, 31, colours.lacquer)), "night"),
  badge("ranking", tokens.scroll(writing("榜", 0, 1, 31, colours.lacquer)), "blue"),
  badge("donation", tokens.pouch, "jade"),
  badge("envelopes", at(0, 0, packet, 1, 10), "amber"),
  badge("boss", tokens.swords, "red"),
].map((it) => sprite(it.name, it.svg));

export default [
  banner("guild", { hero: "刘备", title: "歃血为盟", motto: "聚天下豪杰 共图大业", prize: jar("义") }),
  centrepiece("guild", [
    [standard("盟"), 0, -12],
    [drum(), -86, 0],
    [flag("义"), 70, -6],
    [jar(), 100, 6],
  ]),
  centrepiece("donation", [
    [hoard(190), 0, -6],
    [chest(true), -80, 6],
    [ingots(), 84, 8],
  ]),
  ...["coins_silver", "ingot_gold", "chest_gold"].map((name, i) => sprite(`gift_${i + 1}`, goodPicture(name))),
  ...standards,
  ...tabs,
  envelope("union_red_3", "#b82a22", "#dc4430", "ingot_gold"),
  envelope("union_red_2", "#a01c4a", "#cc3466", "ingot_silver"),
  envelope("union_red_1", "#a83a10", "#e07a1c", "chest_silver"),
];
