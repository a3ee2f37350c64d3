// Which feature unlocks at which player level, and the links that lead to it.

import * as ref from "./references.ts";
import { table } from "./rows.ts";

/**
 * `notice` is shown when the function opens; functions with an icon are also listed on the level-up screen. The icon is that
 * of a module.
 */
const opens = (
  open_point: number,
  name: string,
  module_name = "",
  index = 0,
  notice = "",
  icon = module_name || "Formation",
) => ({
  open_point,
  name,
  module_name,
  index,
  icon: notice && icon,
  display: notice ? 1 : 0,
  point_out_desc: notice,
});

/**
 * The keys are ids that other tables use, and the advice rows below read open_point from here
 * while the module loads, so this table has to come first and dropping a row they name makes
 * loading fail. A row without a notice gets display 0 and an empty icon. With a notice, the icon
 * falls back from the explicit argument to the module and then to "Formation": row 8 shows "Shop",
 * row 67 names no module and shows "Formation", row 28 passes "MapPopup" itself. Integer keys are
 * enumerated in ascending order, so the grouping here has no effect on the order of rows.
 */
export const JsonOpenConditions = table({
  // Home bar.
  33: opens(1, "阵容", "Formation"),
  30: opens(1, "背包", "Bag"),
  8: opens(5, "商铺", "Shop", 0, "商铺开张，各色宝物任君挑选。"),
  32: opens(8, "玩法", "Play"),
  81: opens(10, "征战", "Battlefield"),
  75: opens(2, "福利", "Courtesy"),
  73: opens(20, "军团", "Union", 0, "加入军团，与同袍共谋霸业。"),
  84: opens(24, "通商", "Campaign"),
  76: opens(10, "社交", "Contact"),

  // Play hub.
  36: opens(8, "试炼塔", "TrialTower", 0, "试炼塔开启，层层挑战，步步高升。"),
  37: opens(14, "探索", "Explore", 0, "派遣斥候探索四方，寻得奇珍。"),
  42: opens(18, "每日宝藏", "DailyTreasure", 0, "每日宝藏开启，材料满载而归。"),
  80: opens(24, "远征", "Expedition", 0, "派遣武将远征，坐收丰厚奖励。"),
  201: opens(18, "银币宝藏", "DailyTreasure", 1),
  202: opens(21, "将魂宝藏", "DailyTreasure", 2),
  203: opens(27, "进阶宝藏", "DailyTreasure", 3),
  204: opens(33, "精炼宝藏", "DailyTreasure", 4),
  205: opens(39, "升星宝藏", "DailyTreasure", 5),

  // Battle hub.
  28: opens(10, "天下大势", "", 0, "天下大势已开，收服名将，攻城略地。", "MapPopup"),
  47: opens(12, "竞技场", "Arena", 0, "竞技场开启，与天下英雄一较高下。"),
  52: opens(26, "矿战", "Mine", 0, "占领矿洞，坐享矿产。"),
  17: opens(40, "排位赛", "RankMatch", 0, "排位赛开启，冲击最强段位。"),
  83: opens(36, "冠军赛", "ChampionGame", 0, "冠军赛开启，且看谁主沉浮。"),
  79: opens(45, "跨服竞技场", "CrossServiceArena", 0, "跨服竞技场开启，会尽天下豪杰。"),
  69: opens(28, "集市", "Transaction", 0, "集市开张，互通有无。"),

  // Growth of heroes.
  34: opens(1, "武将升级"),
  67: opens(9, "武将进阶", "", 0, "进阶丹在手，武将战力飞升。"),
  40: opens(13, "武将升星", "", 0, "打开阵容的培养，为武将升星。"),
  49: opens(19, "武将好感", "", 0, "以美食相赠，武将情谊日深。"),
  53: opens(25, "武将成长", "", 0, "服用培元丹，成长永无止境。"),
  16: opens(32, "符石", "", 0, "符石系统开启，六石齐聚，威力倍增。"),

  // Beside the lineup.
  39: opens(1, "招募", "Gashapon"),
  12: opens(15, "祭坛", "Synthesis", 0, "五合一，化平凡为神奇。"),
  66: opens(11, "习武", "Fitness", 0, "勤加习武，全军同沐恩泽。"),
  45: opens(22, "阵法", "Temperament", 0, "研习阵法，运筹帷幄。"),
  58: opens(26, "猎命", "Halo", 0, "猎取命格，天命所归。"),
  5: opens(6, "图鉴", "Handbook", 0, "图鉴开启，收集名将领取奖励。"),
  27: opens(10, "排行榜", "Leaderboard"),

  // Activities and offers.
  21: opens(5, "充值活动", "PuList", 0),
  22: opens(2, "福利活动", "PuList", 1),
  51: opens(3, "一本万利", "PuList", 1063),
  2: opens(5, "等级礼包", "PuList", 1059),
  70: opens(9, "幸运转盘", "PuList", 1019),
  14: opens(10, "特权礼包", "PuList", 1056),
  23: opens(15, "月卡", "PuList", 1016),
  4: opens(20, "成长计划", "PuList", 1004),
  24: opens(1, "充值", "RechargePopup"),
  3: opens(1, "在线奖励", "OnlineRewardsPopup"),
  11: opens(5, "签到", "CheckIn"),
  48: opens(3, "任务", "Mission", 0, "每日任务开启，完成任务领取活跃奖励。"),
  25: opens(8, "七日狂欢", "SevenDayCarnival"),
  26: opens(8, "七日竞赛", "SevenDayCompetition"),
  72: opens(9, "超级首充", "SuperFirstRechargePopup", 1070),
  74: opens(1, "通行证", "Pass", 1072),
  71: opens(31, "通商令", "TradeCardPopup"),
  77: opens(5, "直冲大礼包", "Straight"),
});

/** Modes of the play hub in the order of its tabs. */
export const JsonPlay = table({
  1: { hide: 1, order: 1, module_name: "TrialTower" },
  2: { hide: 1, order: 2, module_name: "Explore" },
  3: { hide: 1, order: 3, module_name: "DailyTreasure" },
  4: { hide: 1, order: 4, module_name: "Expedition" },
});

/** Advice on growing stronger. */
const advice = (
  id: number,
  module_name: string,
  module: string,
  open_Id: number,
  sort_id: number,
  index = 0,
  level_sigh: 0 | 1 = 0,
) => ({
  id,
  module_name,
  module,
  index,
  open_Id,
  level_sigh,
  battle_sigh: 1,
  level_limit: JsonOpenConditions[open_Id].open_point,
  sort_id,
  moduleText: module,
  indexText: index,
});

/**
 * Each level_limit is copied from the opening row, so moving an opening level moves the advice
 * with it: row 6 names opening 67 and gets level 9. The sort_id values run from 1 to 13 without
 * repeats and differ from the ids, so a new row needs a free place in both. The id is written
 * twice, as key and as first argument, and the two must agree.
 */
export const JsonBecomeStrongthcom = table({
  1: advice(1, "挂机积累经验", "HangupThree", 33, 12, 0, 1),
  2: advice(2, "完成每日任务", "Mission", 48, 11, 0, 1),
  3: advice(3, "挑战下一关", "HangupThree", 33, 13, 0, 1),
  4: advice(4, "提升武将等级", "Formation", 34, 1, 1),
  5: advice(5, "穿戴更好的装备", "Formation", 33, 2),
  6: advice(6, "武将进阶", "Formation", 67, 3, 2),
  7: advice(7, "招募更强的武将", "Gashapon", 39, 4),
  8: advice(8, "勤加习武", "Fitness", 66, 5),
  9: advice(9, "合成高品质武将", "Synthesis", 12, 6),
  10: advice(10, "佩戴符石", "Formation", 16, 7, 4),
  11: advice(11, "激活命格", "Halo", 58, 8),
  12: advice(12, "研习阵法", "Temperament", 45, 9),
  13: advice(13, "收服天下名将", "MapPopup", 28, 10),
});

/**
 * The open_Id is a plain key, while the meaning of index depends on the module of its row and so
 * needs a form of its own.
 */
export const references: ref.References = {
  JsonBecomeStrongthcom: { open_Id: ref.key("JsonOpenConditions") },
  JsonOpenConditions: {
    // The value arrives as text, hence the comparison with "0" and the conversion by Number.
    index: (value, { module_name }) => {
      // The treasure's number is followed by a 1 to make the key: index 3 leads to row "31" of
      // JsonDayTreasure. Row 42 has index 0, opens the mode as a whole and refers to nothing.
      if (module_name === "DailyTreasure" && value !== "0") return [ref.to("JsonDayTreasure", `${value}1`)];
      // For PuList, 0 and 1 name no activity, as in rows 21 and 22; a larger number is the
      // activity's key, such as 1063. For other modules the index yields no reference.
      return module_name === "PuList" && Number(value) > 1 ? [ref.to("JsonActivity", value)] : [];
    },
  },
};
