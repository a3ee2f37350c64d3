// The banners of the welfare hub's own screens, and that of gifts that have none of their own.
import { goodPicture } from "../goods/index.ts";
import { chest, flag, hoard, ingots } from "../props/index.ts";
import { asPrize, type Banner, banner } from "../scenes/banner.ts";
import { centrepiece } from "../scenes/stage.ts";
import { linear, type Sprite, svg } from "../style.ts";

/**
 * Makes the welfare hub's banners, the centrepiece of its pass and three small sprites. Each key
 * of the table becomes a banner's name, and the export list turns its row into a banner call, with
 * the prize looked up by goodPicture. The prize is typed as a plain string, so the compiler won't
 * catch a misspelt one, whereas silk is tied to the Banner type.
 */
const banners: Record<string, [hero: string, title: string, motto: string, prize: string, silk: Banner["silk"]]> = {
  checkIn: ["诸葛亮", "每日签到", "日日点卯 天天有赏", "gold-pouch_gold", "blue"],
  achievements: ["曹操", "功勋成就", "建功立业 青史留名", "seal_jade", "blue"],
  pass: ["关羽", "通行证", "每升五级 双份军赏", "token-general_gold", "jade"],
  carnival: ["貂蝉", "七日狂欢", "七天七重礼", "gift-box_orange", "red"],
  competition: ["吕布", "七日竞赛", "一日一赛 谁与争锋", "crown_gold", "amber"],
};

/**
 * There is no x, so a box starts at the left edge. Two boxes 20 high, at y 0 and 20, fill the 40
 * units of way.png exactly.
 */
const box = (y: number, width: number, height: number, paint: string, radius = 0): string =>
  `<rect y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${paint}"/>`;

/**
 * The id must match the url(#glow) that fills super.png, and svg has to receive the gradient
 * together with that shape.
 */
const glow = linear("glow", [
  [0, "#ffb554", 0.08],
  [1, "#ffb554", 0.32],
]);

export default [
  banner("welfare", { hero: "貂蝉", title: "福利活动", motto: "每日登录 好礼相赠", prize: chest(true) }),
  ...Object.entries(banners).map(([name, [hero, title, motto, prize, silk]]) =>
    banner(name, { hero, title, motto, prize: asPrize(goodPicture(prize)), silk }),
  ),
  centrepiece("pass", [
    [flag("令"), -96, -24, 0.9],
    [flag("赏"), 76, -24, 0.9],
    [hoard(240), 0, -10],
    [asPrize(goodPicture("token-general_gold")), 0, 8, 1.8],
    [ingots(), -100, 14, 0.9],
    [ingots(2), 104, 16, 0.9],
  ]),
  // The way between two rows of the pass: the empty track above the full bar.
  { path: "sprites/Welfare/way.png", svg: svg(10, 40, box(0, 10, 20, "#17110c") + box(20, 10, 20, "#f2c45a")) },
  { path: "sprites/Welfare/super.png", svg: svg(148, 88, box(0, 148, 88, "url(#glow)", 8), glow) },
  { path: "sprites/Welfare/strike.png", svg: svg(16, 4, box(0, 16, 4, "#ff5f4a")) },
] satisfies Sprite[];
