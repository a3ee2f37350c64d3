// Emblems of the navigation bar and the home screen.
import * as props from "../props/index.ts";
import { at, colours, haze, propDefs, writing } from "../props/paint.ts";
import * as tokens from "../props/tokens.ts";
import { type Picture, svg } from "../style.ts";
import { badge, edged, small } from "../ui/badge.ts";

/** A button of the navigation bar, 80 x 80: the thing stands free. */
const emblem = (module: string, token: string): Picture => ({
  name: `nav_${module}`,
  svg: svg(80, 80, haze(40, 44, 40, 36, "#ffb554", 0.45) + edged(at(40, 43, token, 1.06)), propDefs),
});

/**
 * Taken out once because they serve as arguments throughout the list; `lacquer` is both the wall
 * of the pagoda and the ink of the scrolls.
 */
const { red, blue, jade, lacquer, steel } = colours;
/**
 * Built once and shared by the navigation bar, the home button and the trial tower, so a change
 * here shows in all three. The size passed to `small` is chosen for each prop: 225 here, but 58
 * for a jar.
 */
const pagoda = small(props.house({ width: 130, floors: 2, wall: lacquer }), 225);
/**
 * Shared by the shop's emblem in the bar and the `store_n` badge, which keeps the two recognisable
 * as one place.
 */
const stall = small(props.stall(red, "商"), 155);
/**
 * The extra -3 is given for this prop alone; the other calls of `small` rely on the default.
 */
const drum = small(props.drum(), 112, -3);
/**
 * Made with `true`, unlike the chests of the online and daily rewards, and shared by two badges on
 * different grounds, violet and red.
 */
const treasure = small(props.chest(true), 82);

/**
 * `emblem` puts "nav_" before its module, so "Bag" becomes "nav_Bag", while `badge` is given the
 * whole name. Names are plain strings that the compiler cannot check against their users, so their
 * uneven spelling and capitals must be kept. One token may stand for several things, told apart by
 * the ground or by its own colour: the helmet is free in the bar but on blue in `icon_formation`,
 * and the union's pennant is blue in the bar and red in its badge.
 */
export default [
  // The navigation bar, by module
  emblem("Formation", tokens.helmet),
  emblem("Bag", tokens.pouch),
  emblem("Play", pagoda),
  emblem("Battlefield", tokens.halberds + at(0, 6, tokens.shield, 0.62)),
  emblem("Shop", stall),
  emblem("Union", tokens.pennant("盟", blue)),
  emblem("Courtesy", tokens.gift()),
  emblem("Campaign", small(props.ship(), 230)),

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
  badge("icon_silver", at(0, 21, props.ingots(2, steel).svg, 1.2), "blue"),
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
  badge("icon_expedition", tokens.pennant("征"), "jade"),
  badge("icon_hangup", tokens.pennant("战", blue), "amber"),
  badge("icon_mine", tokens.pick, "night"),
  badge("icon_rankmatch", tokens.goblet(), "violet"),
  badge("icon_crossarena", tokens.swords, "red"),
  badge("icon_champion", tokens.crown, "violet"),
] satisfies Picture[];
