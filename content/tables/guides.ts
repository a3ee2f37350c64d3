// Tutorials. A step's id is its guide's number times 100 plus its place; a guide is known by its first step.

import { people } from "./heroes.ts";
import * as ref from "./references.ts";
import { item, list, silver, soul } from "./rows.ts";

const hero = (name: string): number => {
  const found = people.find((person) => person.name === name);
  if (!found) throw new Error(`A story needs ${name}, whom nobody knows`);
  return found.id;
};

/** One line of a dialogue: the speaker's side, the speaker and the text. */
export const says = (side: "left" | "right", name: string, text: string): string =>
  `${side === "left" ? 1 : 2}#${hero(name)}#${text}`;

const row = (more: Partial<ReturnType<typeof blank>>) => ({ ...blank(), ...more });
const blank = () => ({
  nextstep: 0,
  jump_id: -1,
  tips: "",
  ui_offset: 0,
  name: "",
  picture: "",
  gtype: 0,
  skip: 0,
  background: "",
  desc: "",
});

/** Steps that follow one another, each with the tip beside the pointing hand. */
const chain = (steps: Record<number, string>, jump_id = -1) => {
  const ids = Object.keys(steps).map(Number);
  return Object.fromEntries(
    ids.map((id, i) => [
      id,
      row({ tips: steps[id], nextstep: ids[i + 1] ?? 0, jump_id: i === ids.length - 1 ? jump_id : -1 }),
    ]),
  );
};

export const JsonGuideNewSteps: Record<string, ReturnType<typeof blank>> = {
  ...chain({
    10001: "点击武将头像。",
    10003: "打开天下大势。",
    10007: "选择一件招降道具。",
    10008: "点击招降武将。",
    10009: "",
    10013: "",
    10020: "",
  }),

  // The first minutes: summon somebody, hear the oath, win a floor.
  ...chain(
    { 10101: "主公，先来招募一位武将吧！", 10103: "", 10104: "点击空白处继续。", 10105: "关闭招募，让新武将上阵。" },
    10191,
  ),
  10191: row({
    gtype: 1,
    background: "battle1",
    nextstep: 10192,
    skip: 10192,
    desc: [
      says("left", "刘备", "黄巾四起，百姓流离，备愿与诸位共扶汉室！"),
      says("right", "关羽", "关某愿随兄长，赴汤蹈火。"),
      says("left", "张飞", "俺老张的蛇矛早就痒了！"),
    ].join("|"),
  }),
  10192: row({
    gtype: 2,
    background: "battle1",
    jump_id: 10301,
    desc: "桃花树下，三人结为兄弟。前方黄巾贼正在劫掠村庄……",
  }),

  ...chain({
    10201: "前往天下大势。",
    10202: "点击地图上的敌人。",
    10203: "选择出战武将。",
    10204: "确认阵容，开始战斗。",
    10205: "等待我方武将行动。",
    10206: "点击可开启自动战斗。",
    10207: "选择一个技能。",
    10208: "拖动技能到敌人身上。",
    10209: "施放技能！",
  }),
  ...chain({ 10301: "挑战关卡，击退黄巾贼！" }),
  ...chain({ 10401: "领取新手大礼。", 10402: "收下奖励。", 10403: "用将魂提升武将等级。" }),
  ...chain({ 10502: "打开阵容。", 10503: "选择武将上阵。", 10504: "再战一关！" }),
  ...chain({ 10601: "挑战下一关，夺取装备。", 10602: "点击一键穿戴。", 10603: "选择一件装备。", 10604: "穿上它。" }),
  ...chain({ 10611: "打开阵容。", 10612: "点击一键穿戴。", 10613: "装备在身，再战一关！", 10614: "挑战关卡。" }),
  ...chain({
    10621: "打开阵容。",
    10622: "点击一键强化。",
    10623: "查看装备大师。",
    10624: "点击强化。",
    10625: "关闭界面。",
  }),
  ...chain({
    10701: "打开阵容。",
    10702: "点击培养。",
    10703: "提升武将等级。",
    10704: "关闭界面。",
    10705: "挑战关卡，检验成果！",
  }),
  ...chain({
    10801: "打开福利。",
    10802: "查看签到。",
    10803: "领取今日奖励。",
    10804: "收下奖励。",
    10805: "继续挑战关卡！",
  }),
  ...chain({
    10851: "打开通关奖励。",
    10852: "领取通关奖励。",
    10853: "收下奖励。",
    10854: "关闭界面。",
    10855: "打开阵容。",
    10856: "查看官阶目标。",
    10857: "点击晋升。",
  }),
  ...chain({ 10902: "点击征战。", 10903: "选择天下大势。", 10904: "挑战占山为王的贼寇。", 10906: "点击打开地图。" }),
  ...chain({ 10954: "挑战关卡。" }),
  ...chain({ 11002: "查看关卡。", 11004: "挑战关卡。" }),
  ...chain({ 11102: "打开修为。", 11103: "点击修为。", 11104: "提升一阶修为。" }),
  ...chain({ 11203: "选择升级。", 11204: "先将武将升至8级。", 11205: "选择进阶。", 11206: "点击进阶。" }),
  ...chain({ 11303: "解锁新的队伍。" }),
  ...chain({ 11401: "打开玩法。", 11402: "选择试炼塔。", 11403: "挑战这一层。" }),
  ...chain({ 11501: "打开阵容。", 11503: "点击合成。", 11504: "一键放入五位武将。" }),
  ...chain({ 11602: "打开探索。", 11603: "点击探索。" }),
  ...chain({ 11702: "挑战世界首领。" }),
  ...chain({ 11803: "打开招募。", 11804: "高级招募一次。" }),
  ...chain({ 11902: "选择进化。", 11903: "点击查看进化说明。" }),
  ...chain({ 12002: "选择性格。", 12003: "点击重塑性格。" }),
  ...chain({ 12102: "打开银两宝藏。", 12103: "查看宝藏。", 12104: "点击挑战。" }),
  ...chain({ 12202: "打开将魂宝藏。", 12203: "点击挑战。" }),
  ...chain({ 12302: "打开进阶宝藏。", 12303: "点击挑战。" }),
  ...chain({ 12402: "打开精炼宝藏。", 12403: "点击挑战。" }),
  ...chain({ 12503: "打开阵法。" }),
  ...chain({ 12603: "挑战一位对手。" }),
  ...chain({ 12701: "查看每日任务。" }),
  ...chain({ 12802: "选择好感。", 12803: "赠送美食。" }),
  ...chain({ 12902: "打开矿战。", 12903: "查看矿洞。", 12904: "选择无主的矿洞。", 12905: "占领它！" }),
  ...chain({ 13002: "选择成长。", 13003: "服用培元丹。" }),
  ...chain({ 13102: "打开升星宝藏。", 13103: "点击挑战。" }),
  ...chain({ 13203: "打开命格。" }),
  ...chain({ 13302: "选择命格。", 13303: "前往占卜。", 13304: "占卜一次。" }),
  ...chain({
    13401: "打开商铺。",
    13403: "选择一件宝物。",
    13407: "在背包中使用它。",
    13412: "选择符石。",
    13413: "一键佩戴。",
  }),
  ...chain({ 13502: "点击匹配对手。" }),
  ...chain({ 13603: "一键穿戴装备。", 13604: "打开装备大师。", 13605: "选择一件装备。", 13607: "点击精炼。" }),
  ...chain({
    13703: "打开集市。",
    13704: "查看货物。",
    13707: "选择蜀锦。",
    13708: "点击购买。",
    13709: "确认购买。",
    13710: "关闭货架。",
    13711: "离开集市。",
    13712: "打开邮件。",
    13713: "一键领取货物。",
  }),
  ...chain({ 13801: "打开阵容。", 13802: "点击助阵。", 13803: "" }),
  ...chain({ 13901: "返回主城。", 13902: "点击军团。", 13903: "" }),
};
Object.assign(JsonGuideNewSteps[13803], {
  desc: "2#助阵的武将虽不上场，却能激活上阵武将的缘分。|2#缘分越多，战力越强，主公切莫忘记！",
});
Object.assign(JsonGuideNewSteps[13903], {
  desc: "2#军团中可与同袍一起捐献、挑战首领。|2#创建或加入一个军团，共图大业吧！",
});

/** Pictures of the atlas "City" that the home screen's own entries use. */
const cityIcons: Record<string, string> = {
  CheckIn: "icon_active_08",
  Fitness: "fate_n",
  Gashapon: "icon_summon",
  Halo: "icon_halo",
  Shop: "store_n",
  Synthesis: "synthesis_n",
  Temperament: "yuanli_n",
  Transaction: "icon_jy",
};

/** `told` guides are started by the game itself and are not listed. */
const guide = (
  id: number,
  oepn_level: number,
  mission_desc: string,
  modules_name: string,
  module: string,
  plot_reward: string,
  told = false,
) => ({
  id,
  oepn_level,
  plot: told ? 1 : 0,
  isShow: told ? 0 : 1,
  mission_desc,
  pro_num: 1,
  plot_reward,
  modules_name,
  modules_icon: module && (cityIcons[module] ?? `icon_${module.toLowerCase()}`),
});

const small = list(silver(5000), soul(2000));
const pills = list(silver(10000), item(12071, 100));
const stones = list(silver(20000), item(12061, 30));
const orders = list(silver(20000), item(12082, 2));

export const JsonGuideNews = Object.fromEntries(
  [
    guide(10101, 1, "招募一位武将", "招募", "Gashapon", small, true),
    guide(10301, 1, "击退黄巾贼", "挂机", "World", small),
    guide(10401, 2, "领取新手大礼", "武将升级", "Formation", small),
    guide(10502, 3, "派遣武将上阵", "阵容", "Formation", small),
    guide(10611, 4, "穿戴装备", "装备", "Formation", small),
    guide(10801, 5, "领取签到奖励", "签到", "CheckIn", orders),
    guide(10621, 6, "强化装备", "强化", "Formation", pills),
    guide(10851, 7, "晋升官阶", "官阶", "Formation", orders),
    guide(11401, 8, "挑战试炼塔", "试炼塔", "TrialTower", pills),
    guide(11203, 9, "武将进阶", "进阶", "Formation", pills),
    guide(10902, 10, "讨伐山贼", "天下大势", "Battlefield", orders),
    guide(11102, 11, "提升修为", "修为", "Fitness", pills),
    guide(12603, 12, "竞技场比试", "竞技场", "Arena", orders),
    guide(11602, 14, "派遣探索", "探索", "Explore", pills),
    guide(11501, 15, "合成武将", "合成", "Synthesis", orders),
    guide(12102, 18, "夺取银两宝藏", "银两宝藏", "DailyTreasure", stones),
    guide(12802, 19, "赠送美食", "好感", "Formation", pills),
    guide(13901, 20, "加入军团", "军团", "Union", orders),
    guide(12202, 21, "夺取将魂宝藏", "将魂宝藏", "DailyTreasure", stones),
    guide(12503, 22, "研习阵法", "阵法", "Temperament", stones),
    guide(13002, 25, "提升武将成长", "成长", "Formation", stones),
    guide(13203, 26, "占卜命格", "命格", "Halo", stones),
    guide(12302, 27, "夺取进阶宝藏", "进阶宝藏", "DailyTreasure", stones),
    guide(13703, 28, "集市购物", "集市", "Transaction", stones),
    guide(12902, 29, "占领矿洞", "矿战", "Mine", stones),
    guide(13801, 30, "派遣武将助阵", "助阵", "Formation", orders),
    guide(13401, 32, "佩戴符石", "符石", "Shop", stones),
    guide(12402, 33, "夺取精炼宝藏", "精炼宝藏", "DailyTreasure", stones),
    guide(13603, 34, "精炼装备", "精炼", "Formation", stones),
    guide(13302, 35, "激活命格", "命格", "Halo", stones),
    guide(13102, 39, "夺取升星宝藏", "升星宝藏", "DailyTreasure", stones),
    guide(13502, 40, "参加排位赛", "排位赛", "RankMatch", stones),
    guide(11902, 40, "武将进化", "进化", "Formation", stones),
    guide(12002, 41, "重塑性格", "性格", "Formation", stones),
  ].map((row) => [row.id, row]),
);

export const references: ref.References = {
  JsonGuideNews: { id: ref.key("JsonGuideNewSteps"), plot_reward: ref.items },
  JsonGuideNewSteps: {
    "nextstep skip": ref.key("JsonGuideNewSteps"),
    jump_id: (value) => (value === "-1" ? [] : [ref.to("JsonGuideNewSteps", value)]),
    desc: ref.talk,
  },
};
