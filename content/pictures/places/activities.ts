// The banners of the activity hub, by activity id, and what its screens show. All are loose pictures: an atlas would be
// loaded with the hub's model, at every start.
import { good, goodPicture } from "../goods/index.ts";
import { cauldron, chest, foliage, hoard, ingots, jar, lantern, rock, table, tree } from "../props/index.ts";
import { at, colours, dot, fill, haze, line, propDefs, solid, sparkle, times, writing } from "../props/paint.ts";
import { asPrize, type Banner, banner } from "../scenes/banner.ts";
import { centrepiece, type Placed } from "../scenes/stage.ts";
import { linear, plate, type Sprite, svg } from "../style.ts";

/**
 * The key ends up in the name of the picture: 1002 becomes `activity1002`. Title and motto are
 * both plain strings, so only their order tells them apart. The prize is a name for `goodPicture`,
 * made of a thing and its colour or material.
 */
const banners: Record<number, [hero: string, title: string, motto: string, prize: string, silk: Banner["silk"]]> = {
  1002: ["孙策", "首充好礼", "任意充值 即得厚礼", "royal-sword_gold", "red"],
  1003: ["姜维", "成长基金", "步步成长 级级有礼", "gold-pouch_gold", "jade"],
  1004: ["陆逊", "成长计划", "一次投入 步步有礼", "map_gold", "blue"],
  1005: ["董卓", "消费返利", "花得越多 好礼越多", "coins_gold", "violet"],
  1006: ["夏侯惇", "七日续充", "持之以恒 终得大礼", "open-chest_blue", "blue"],
  1016: ["甄姬", "月卡福利", "日日有俸 月月有余", "token-general_gold", "violet"],
  1019: ["左慈", "幸运转盘", "时来运转 一转定乾坤", "compass_gold", "violet"],
  1022: ["贾诩", "限时折扣", "精打细算 物超所值", "brocade_red", "amber"],
  1023: ["大乔", "七日签到", "每日一见 好礼相伴", "book_red", "jade"],
  1026: ["袁绍", "累计充值", "积少成多 厚礼相酬", "chest_red", "amber"],
  1034: ["太史慈", "每日充值", "今日之礼 今日领取", "ingot_gold", "red"],
  1040: ["邹氏", "聚宝盆", "投入元宝 静待回礼", "cauldron_gold", "amber"],
  1047: ["典韦", "单笔五倍", "一笔充值 一份厚礼", "twin-halberds_gold", "red"],
  1056: ["司马懿", "特权礼包", "身份越贵 礼遇越厚", "crown_gold", "violet"],
  1057: ["蔡文姬", "青梅祈愿", "一盏心灯 一份机缘", "wine-cup_jade", "jade"],
  1058: ["黄忠", "百将来投", "集齐名将 再领厚赏", "banner_red", "red"],
  1059: ["吕蒙", "等级礼包", "士别三日 刮目相看", "bamboo-scroll_jade", "blue"],
  1061: ["许褚", "超值礼包", "量大管饱 每日限购", "feast_red", "amber"],
  1063: ["荀彧", "一本万利", "过关斩将 元宝自来", "silver-chest_gold", "blue"],
  1066: ["甘宁", "每日消费", "千金一掷 自有厚礼", "bell_gold", "jade"],
  1068: ["张辽", "直购礼包", "兵贵神速 即买即得", "letter-freight_red", "blue"],
  1069: ["张角", "黄金礼包", "岁在甲子 天下大吉", "talisman_gold", "amber"],
  1071: ["庞统", "推荐有礼", "举贤荐能 同享好礼", "letter-name_red", "jade"],
  1073: ["孙坚", "永久累充", "永不清零 终身有效", "seal_jade", "red"],
  1074: ["郭嘉", "充值返利", "累计充值 好礼相酬", "pearl_blue", "violet"],
  1081: ["黄月英", "每日礼包", "每日上新 零点补货", "gift-box_jade", "jade"],
  1082: ["祝融夫人", "每周礼包", "七日一补 莫要错过", "gift-box_orange", "red"],
  1083: ["华佗", "每月礼包", "灵丹妙药 一月一炉", "gourd_orange", "blue"],
  1084: ["魏延", "日充有礼", "当日充值 当日有礼", "chest_jade", "jade"],
  1085: ["张郃", "周充有礼", "一周累计 层层加码", "chest_blue", "blue"],
  1086: ["孟获", "月充有礼", "整月累计 奇珍尽得", "horn_gold", "amber"],
};

/**
 * The name is also the file name under `sprites/Activity/`, so renaming a sprite here moves its
 * picture.
 */
const sprite = (name: string, drawing: string): Sprite => ({ path: `sprites/Activity/${name}.png`, svg: drawing });
/**
 * Arranges props as one centrepiece and keeps just its drawing; the name serves both the piece and
 * the file.
 */
const group = (name: string, props: Placed[]): Sprite => sprite(name, centrepiece(name, props).svg);

/** A tenth of a circle of this radius, pointing up from (0, 0). */
function sector(radius: number): string {
  // Half of the tenth is 18 degrees, to either side of straight up. A radius of 204 gives x 63.0
  // and y 194.0.
  const [x, y] = [Math.sin, Math.cos].map((it) => (radius * it(Math.PI / 10)).toFixed(1));
  // From the centre to the left corner, along the arc clockwise to the right corner, and back. Ten
  // of these, each turned by 36 degrees, close the circle without a gap.
  return `M0 0L-${x} -${y}A${radius} ${radius} 0 0 1 ${x} -${y}Z`;
}

const ring = (radius: number, colour: string, width: number): string =>
  `<circle r="${radius}" fill="none" stroke="${colour}" stroke-width="${width}"/>`;

/**
 * Painted from the bottom up around the middle of a picture of 440. The lacquer rim covers radius
 * 203 to 217, and a gold ring lies over each of its borders. The 30 lamps sit on its middle line
 * at 210, one every 12 degrees. Both 10 sectors and 30 lamps are even numbers, so the two
 * alternating colours also meet correctly where the circle closes.
 */
const wheel = at(
  220,
  220,
  dot(0, 0, 218, colours.ink) +
    times(10, (i) =>
      at(0, 0, fill(sector(204), i % 2 ? "#5a1712" : "#96281a") + line(sector(204), colours.gold, 1.6), 1, i * 36),
    ) +
    haze(0, 0, 150, 150, "#ffb554", 0.55) +
    ring(210, colours.lacquer, 14) +
    ring(203, colours.gold, 3) +
    ring(217, colours.gold, 3) +
    ring(96, colours.gold, 2) +
    times(30, (i) => at(0, 0, dot(0, -210, 4, i % 2 ? "#fff6c8" : colours.fire), 1, i * 12)),
);

/**
 * Centred in a picture of 200, so that it can turn about its middle; the tip ends 2 short of the
 * upper border. The discs come after the pointer and hide its base. Their radii 52, 50 and 44
 * leave a thin dark rim and a gold ring around the lacquer.
 */
const needle = at(
  100,
  100,
  solid("M0-98L22-40H-22Z", colours.gold, "round") +
    dot(0, 0, 52, colours.ink) +
    dot(0, 0, 50, colours.gold) +
    dot(0, 0, 44, colours.lacquer) +
    good("yin-yang-disc_gold", -42, -42, 84),
);

/**
 * One pass card. The emblem is 78 wide and starts at 19, which puts its middle at 58, half the
 * card's width, right above the word.
 */
const card = (name: string, word: string, colour: string, emblem: string): Sprite => {
  // The order is the order of painting: the glow has to lie over the card and under the emblem.
  // Words of more than two characters are set smaller, so "终身卡" gets 29 where "月卡" gets 34.
  const body =
    solid(plate(3, 3, 110, 142, 10), colour, "down") +
    line(plate(9, 9, 98, 130, 7), colours.gold, 2) +
    haze(58, 58, 50, 50, "#ffe9a0", 0.8) +
    good(emblem, 19, 16, 78) +
    writing(word, 58, 114, word.length > 2 ? 29 : 34, "#fff3d6") +
    sparkle(94, 26, 8);
  return sprite(`card_${name}`, svg(116, 148, body, propDefs));
};

/**
 * `wheel_light` fills its sector with `url(#beam)`, so this id and that reference must stay the
 * same, and the definition has to be passed along with that picture. The sector there has radius
 * 202 and its point at the bottom centre, the point to turn it about on the wheel.
 */
const beam = linear("beam", [
  [0, "#fff6c8", 0.95],
  [1, "#ffb554", 0.2],
]);

/**
 * These are sprites with paths of their own, not pictures for an atlas. The cards, `wheel`,
 * `needle` and the rest are all built while the module loads, so a wrong icon name shows up at
 * import.
 */
export default [
  ...Object.entries(banners).map(([id, [hero, title, motto, prize, silk]]) =>
    banner(`activity${id}`, { hero, title, motto, prize: asPrize(goodPicture(prize)), silk }),
  ),
  sprite("wheel", svg(440, 440, wheel, propDefs)),
  sprite("wheel_light", svg(140, 204, at(70, 204, fill(sector(202), "url(#beam)")), beam)),
  sprite("needle", svg(200, 200, needle, propDefs)),
  sprite("ingot", goodPicture("ingot_gold", 64)),
  sprite(
    "lantern",
    svg(64, 64, haze(32, 32, 32, 32, colours.fire, 0.9) + at(32, 2, lantern(4, "愿").svg, 0.9), propDefs),
  ),
  sprite("arrow", svg(44, 40, solid("M3 13H22V3L41 20L22 37V27H3Z", colours.gold, "down"), propDefs)),
  card("month", "月卡", colours.blue, "token-general_silver"),
  card("permanent", "终身卡", colours.red, "crown_gold"),
  card("week", "周卡", colours.jade, "jade-disc_jade"),
  group("bowl", [
    [hoard(280), 0, -6],
    [asPrize(goodPicture("cauldron_gold")), 0, 8, 2],
    [ingots(), -104, 14, 0.9],
    [ingots(2), 108, 16, 0.9],
  ]),
  group("savings", [
    [hoard(260), 0, -14, 1.1],
    [chest(true), 0, 10, 1.8],
    [ingots(), 104, 14],
    [ingots(2), -106, 14],
  ]),
  group("plum_tree", [
    [tree(foliage.peach, 3), 0, -14, 0.95],
    [rock(), -104, -4, 0.7],
    [table(), 0, 10, 0.8],
    [cauldron(), 84, 12, 0.55],
    [jar(), -66, 14, 0.7],
  ]),
] satisfies Sprite[];
