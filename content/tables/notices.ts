// System messages: mails, marquee lines, notifications; and the list of activities.
import { byId, table } from "./rows.ts";

/** Activities that have a page of their own. */
export const JsonActivity = table({
  1002: { name: "首充好礼" },
  1003: { name: "成长基金" },
  1004: { name: "成长计划" },
  1005: { name: "消费返利" },
  1006: { name: "七日续充" },
  1016: { name: "月卡福利" },
  1019: { name: "幸运转盘" },
  1022: { name: "限时折扣" },
  1023: { name: "七日签到" },
  1026: { name: "累计充值" },
  1034: { name: "每日充值" },
  1040: { name: "聚宝盆" },
  1047: { name: "单笔五倍" },
  1056: { name: "特权礼包" },
  1057: { name: "青梅祈愿" },
  1058: { name: "百将来投" },
  1059: { name: "等级礼包" },
  1061: { name: "超值礼包" },
  1063: { name: "一本万利" },
  1066: { name: "每日消费" },
  1068: { name: "直购礼包" },
  1069: { name: "黄金礼包" },
  1070: { name: "超级首充" },
  1071: { name: "推荐有礼" },
  1073: { name: "永久累充" },
  1074: { name: "充值返利" },
  1081: { name: "每日礼包" },
  1082: { name: "每周礼包" },
  1083: { name: "每月礼包" },
  1084: { name: "日充有礼" },
  1085: { name: "周充有礼" },
  1086: { name: "月充有礼" },
});

/** Templates of mails that the server sends. */
export const JsonMail = table({
  1: { name: "系统公告" },
  2: { name: "系统补偿" },
  3: { name: "竞技场排名奖励" },
  4: { name: "竞技场赛季奖励" },
  5: { name: "集市交易" },
  6: { name: "军团奖励" },
  7: { name: "排位赛赛季奖励" },
  8: { name: "跨服竞技场奖励" },
  9: { name: "冠军赛奖励" },
  10: { name: "活动奖励" },
  11: { name: "七日竞赛奖励" },
  12: { name: "矿战收益" },
  13: { name: "攻城奖励" },
  14: { name: "背包已满" },
  15: { name: "充值到账" },
  16: { name: "世界首领奖励" },
  17: { name: "活跃度宝箱" },
});

/**
 * Six hex digits without a leading #. In this file `gold` is a text colour; the reward helper of
 * the same name in `rows.ts` is not imported here.
 */
const gold = "FFD502";
const white = "FFFFFF";
/**
 * Joins each text to its colour with a comma, and the parts with a bar. Row 4 starts
 * "每日任务,FFD502|". A text must therefore contain neither an ASCII comma nor a bar; the full-width
 * "，" used in the messages is a different character and does no harm.
 */
const line = (...parts: [text: string, colour: string][]) => ({
  index: 0,
  name: parts.map((part) => part.join(",")).join("|"),
});
/**
 * Row 6 promises a reward every five floors, which matches the `floor % 5` milestones of
 * `JsonTower`. Change the two together.
 */
export const JsonMarquee = table({
  1: line(["乱世出英雄，", white], ["三国群英", gold], ["等你来战！", white]),
  2: line(["将魂不足？", white], ["挂机关卡越高", gold], ["，收益越丰厚。", white]),
  3: line(["上阵有", white], ["羁绊", gold], ["的武将，战力大增。", white]),
  4: line(["每日任务", gold], ["可领取大量元宝，切莫错过。", white]),
  5: line(["加入", white], ["军团", gold], ["，与同袍一起挑战首领。", white]),
  6: line(["试炼塔", gold], ["每五层有丰厚的阶段奖励。", white]),
});

/**
 * Time comes before text in the arguments, though the row lists them the other way round. Both are
 * strings, so the compiler would not notice a swap.
 */
const remind = (id: number, push_time: string, push_desc: string) => ({
  id,
  push_desc,
  push_rule: 1,
  push_time,
  push_everyday: 1,
  push_until_time: "",
});
/**
 * Here the rows carry their own `id`, hence `byId`, where the other tables of this file are keyed
 * by hand.
 */
export const JsonNotification = byId([
  remind(1, "12:00", "主公，挂机宝箱已满，快来领取！"),
  remind(2, "18:30", "武将们正在等候主公的号令！"),
  remind(3, "21:00", "竞技场即将结算，快来冲击排名！"),
]);
