// Emblems of the home screen: each leads to a part of the game. One family: a thing on a lacquer disc in a gold ring.
import * as props from "../props/index.ts";
import { at, colours, darker, dot, fill, haze, line, mirrored, oval, type Prop, propDefs, times, writing } from "../props/paint.ts";
import * as tokens from "../props/tokens.ts";
import { linear, type Picture, plate, radial, svg } from "../style.ts";

/** Lacquers of the disc, from its lit middle to its edge: activities are warm, features cool, greetings dark. */
const lacquers = {
  red: ["#f0784a", "#9c2418", "#3a0a08"],
  amber: ["#f0b050", "#9c5216", "#3b1906"],
  jade: ["#5cc0a4", "#1c625a", "#08211f"],
  blue: ["#68aede", "#215284", "#0a1c30"],
  violet: ["#b086dc", "#532e80", "#1b0d30"],
  night: ["#6f7f8a", "#2e3a44", "#0e1316"],
} as const;

/** A dark edge and a shadow, which keep a small drawing apart from what is behind it. */
const edged = (body: string): string =>
  `<filter id="edged" x="-20%" y="-20%" width="140%" height="140%" color-interpolation-filters="sRGB"><feMorphology in="SourceAlpha" operator="dilate" radius="0.8"/><feColorMatrix values="0 0 0 0 .13  0 0 0 0 .06  0 0 0 0 .04  0 0 0 1 0" result="edge"/><feDropShadow dx="0.5" dy="1.5" stdDeviation="1" flood-opacity=".6"/><feMerge><feMergeNode/><feMergeNode in="SourceGraphic"/></feMerge></filter><g filter="url(#edged)">${body}</g>`;

/** A prop of the given height, shrunk to the size of a token. */
const small = (prop: Prop, height: number, x = 0): string => at(x, 28, prop.svg, 58 / height);

/** 80 x 80. `token` is a drawing of about 60 x 60 around (0, 0). */
export function badge(name: string, token: string, lacquer: keyof typeof lacquers): Picture {
  const [light, middle, dark] = lacquers[lacquer];
  const disc = radial("disc", [[0, light], [0.7, middle], [1, dark]], "50%,42%", "58%");
  const body = `${haze(0, 3, 40, 37, "#000000", 1)}${dot(0, 0, 35.5, "#2b120a")}${dot(0, 0, 34.5, "url(#gold)")}${dot(0, 0, 31.4, "#2b120a")}${dot(0, 0, 30.6, "url(#disc)")}
    ${times(12, (i) => at(0, 0, fill("M0 0L-4-30H4Z", light, 0.2), 1, i * 30))}${edged(at(0, -2, token, 0.92))}`;
  return { name, svg: svg(80, 80, at(40, 40, body), disc + propDefs) };
}

/** A button of the navigation bar, 80 x 80: the thing stands free. */
const emblem = (module: string, token: string): Picture => ({
  name: `nav_${module}`,
  svg: svg(80, 80, haze(40, 44, 40, 36, "#ffb554", 0.45) + edged(at(40, 43, token, 1.1)), propDefs),
});

const { red, gold, blue, jade, lacquer, cloth } = colours;
const pagoda = small(props.house({ width: 130, floors: 2, wall: lacquer }), 225);
const stall = small(props.stall(red, "商"), 155);
const drum = small(props.drum(), 112, -3);
const treasure = small(props.chest(true), 82);

export const city: Picture[] = [
  // The navigation bar, by module
  emblem("Formation", tokens.helmet),
  emblem("Bag", tokens.pouch),
  emblem("Play", pagoda),
  emblem("Battlefield", tokens.halberds + at(0, 6, tokens.shield, 0.62)),
  emblem("Shop", stall),
  emblem("Union", tokens.pennant("盟", blue)),
  emblem("Courtesy", tokens.gift()),
  emblem("Campaign", tokens.chart),

  // The home screen's own buttons
  badge("home_n", pagoda, "night"),
  badge("mail_n", tokens.letter, "night"),
  badge("icon_friend", tokens.friends, "night"),
  badge("icon_chat", at(0, 2, tokens.speech, 0.85), "night"),
  badge("add_n", at(0, 2, tokens.plus), "night"),
  badge("icon_active_02", at(0, -36, props.lantern(6, "庆").svg, 1.15), "violet"),
  badge("icon_active_05", tokens.gift(), "amber"),
  badge("Activity_Icon_46", treasure, "violet"),
  badge("recommendNumber_icon", tokens.scroll(writing("荐", 0, 1, 31, lacquer)), "jade"),
  badge("pass_icon", tokens.tally("令"), "blue"),

  // Activities and offers
  badge("icon_recharge", at(0, 21, props.ingots(2).svg, 1.2), "red"),
  badge("icon_onlinerewards", small(props.chest(), 85), "amber"),
  badge("icon_fund", at(11, -7, tokens.coin, 0.85) + at(-7, 6, tokens.coin), "red"),
  badge("icon_active_08", tokens.calendar("签"), "amber"),
  badge("icon_levelgift", tokens.gift(jade), "amber"),
  badge("icon_carnival", tokens.calendar("七"), "red"),
  badge("icon_competition", tokens.goblet(), "red"),
  badge("icon_firstrecharge", treasure, "red"),
  badge("icon_wheel", tokens.wheel, "amber"),
  badge("icon_vipgift", tokens.gift("#8a4ac0"), "red"),
  badge("icon_monthcard", tokens.tally("月", blue), "amber"),
  badge("icon_growth", small(props.tree(props.foliage.ginkgo), 200), "jade"),
  badge("icon_tradecard", tokens.tally("商", jade), "red"),

  // Features
  badge("icon_summon", small(props.jar("贤", "#b87838"), 58), "violet"),
  badge("icon_handbook", tokens.book("鉴", red), "blue"),
  badge("icon_leaderboard", tokens.scroll(writing("榜", 0, 1, 31, lacquer)), "blue"),
  badge("icon_mission", tokens.book("务"), "jade"),
  badge("icon_world", tokens.chart, "jade"),
  badge("fate_n", small(props.target(), 84), "jade"),
  badge("synthesis_n", small(props.cauldron(), 78), "violet"),
  badge("yuanli_n", tokens.fan, "blue"),
  badge("icon_halo", tokens.taiji, "violet"),
  badge("icon_jy", tokens.scales, "jade"),
  badge("store_n", stall, "amber"),
  badge("icon_formation", tokens.helmet, "blue"),
  badge("icon_trialtower", pagoda, "blue"),
  badge("icon_battlefield", tokens.halberds, "blue"),
  badge("icon_arena", drum, "amber"),
  badge("icon_explore", tokens.compass, "jade"),
  badge("icon_dailytreasure", small(props.chest(false, blue), 85), "amber"),
  badge("icon_union", tokens.pennant("盟", red), "blue"),
  badge("icon_mine", tokens.pick, "night"),
  badge("icon_rankmatch", tokens.goblet(), "violet"),
  badge("icon_crossarena", tokens.swords, "red"),
  badge("icon_champion", tokens.crown, "violet"),
];

/** The main button of the home screen: a war drum before crossed halberds. */
const fight: Picture = {
  name: "fight",
  svg: svg(
    200,
    170,
    at(100, 96, edged(`${mirrored(at(14, -14, tokens.halberd, 2.3, 44))}${oval(0, 0, 68, 68, gold)}${oval(0, 0, 63, 63, red)}
      ${times(24, (i) => at(0, 0, oval(0, -56.5, 2.600, 2.600, gold), 1, i * 15))}${oval(0, 0, 50, 50, gold, "flat")}${dot(0, 0, 47, "url(#skin)")}${line("M-42 0a42 42 0 1 0 0-.1", red, 1.200, 0.6)}
      <g stroke="${darker(red, 0.2)}" stroke-width="1.500">${writing("战", 0, -3, 74, red)}</g>`)),
    propDefs + radial("skin", [[0, "#fffbe8"], [0.7, cloth], [1, "#d8b478"]], "42%,36%", "65%"),
  ),
};

/** What the lists of emblems lie on: the landscape shows through. */
const rail: Picture = {
  name: "rail",
  slice: [24, 24, 24, 24],
  svg: svg(92, 120, fill(plate(2, 2, 88, 116, 9), "url(#rail)") + line(plate(2, 2, 88, 116, 9), gold, 1.200, 0.55), linear("rail", [[0, "#160d0c", 0.62], [1, "#160d0c", 0.4]])),
};

/** The idle campaign. */
export const hangup: Picture[] = [
  badge("CollectStar", tokens.star, "blue"),
  badge("arrow_right", tokens.arrows, "jade"),
  badge("lineup", tokens.pennant("阵", red), "blue"),
  badge("passReward", tokens.goblet(), "red"),
  badge("chest", treasure, "jade"),
  fight,
  rail,
];
