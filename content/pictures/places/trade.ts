// The two sides of trade, the trading pass and the player's stall.
import { colours, crate, hoard, ingots, jar, sack, stall } from "../props/index.ts";
import { banner } from "../scenes/banner.ts";
import { centrepiece } from "../scenes/stage.ts";
import { svg } from "../style.ts";

export default [
  banner("tradeBuy", { hero: "小乔", title: "集市寻珍", motto: "走遍城池 货比三家", prize: jar("宝"), silk: "amber" }),
  banner("tradeSell", { hero: "鲁肃", title: "开店售货", motto: "互通有无 日进斗金", prize: ingots() }),
  banner("tradePass", { hero: "孙权", title: "通商令", motto: "一令在手 货通天下", prize: hoard() }),
  centrepiece("stall", [
    [stall(colours.red, "货", "#e8c04a"), 0, -4],
    [sack("财"), -112, 4],
    [crate(), 112, 2],
    [ingots(), 70, 14],
  ]),
  // Strikes out a former price.
  { path: "sprites/Transaction/strike.png", svg: svg(8, 2, '<rect width="8" height="2" fill="#ff4a3a"/>') },
];
