// The first week: carnival, competition; and the battle pass.

import type { Deed } from "./deeds.ts";
import * as ref from "./references.ts";
import { byId, gold, hero, item, list, range, rune, silver, soul, table } from "./rows.ts";
import { runeId } from "./runes.ts";
import { achievements, stages } from "./tasks.ts";

/** Two groups of tasks for each of the seven days. */
const festivities: [name: string, deed: Deed, goals: [number, number, number]][] = [
  ["闯关先锋", "reachFloor", [10, 20, 30]],
  ["招兵买马", "summonHero", [5, 10, 20]],
  ["勤练武将", "reachHeroLevel", [15, 20, 25]],
  ["神兵利器", "strengthen", [20, 50, 100]],
  ["进阶之路", "reachRelive", [5, 10, 15]],
  ["试炼勇士", "reachTower", [10, 15, 20]],
  ["竞技高手", "fightArena", [5, 15, 30]],
  ["习武精进", "reachFitness", [10, 20, 30]],
  ["聚沙成塔", "synthesize", [2, 5, 10]],
  ["寻幽探秘", "explore", [5, 10, 20]],
  ["宝藏猎人", "fightTreasure", [3, 6, 10]],
  ["占卜天机", "drawHalo", [5, 15, 30]],
  ["势不可当", "reachFloor", [60, 90, 120]],
  ["登峰造极", "reachPower", [100000, 200000, 300000]],
];
/**
 * Festivity rows count from 0, so the fourteen take groups 501 to 514. JsonSevenCarnival finds its
 * groups by the same formula, so moving a row moves it to another day.
 */
const groupId = (index: number): number => 501 + index;
/**
 * The row is fixed first and the stage is left for stages to fill in. Row 4 at stage 2 gives 40000
 * silver and, as 4 % 3 is 1, 60 of item 12061.
 */
const prize = (index: number) => (stage: number) =>
  list(silver(20000 * stage), [item(12071, 300 * stage), item(12061, 30 * stage), item(12082, stage)][index % 3]);

export const JsonAchievement = {
  ...achievements,
  ...byId(festivities.flatMap(([name, deed, goals], i) => stages(groupId(i), name, deed, goals, prize(i), true))),
};

/** Reward sets: 1 for the first week of a server, 2 when the carnival returns. The letter of the first day names the hero. */
const featured = [
  item(12130, 5),
  hero(10103, 1),
  item(13021, 1),
  item(12072, 30),
  item(12131, 5),
  rune(runeId(5, 11, 1), 1),
  item(13022, 1),
];
/**
 * Ids join set and day: 11 to 17, then 21 to 27. Both sets share the task groups, two neighbouring
 * rows a day, so day 3 has 505 and 506. The second set starts three places further on in the
 * featured prizes and wraps round, which moves the hero from day 2 to day 6.
 */
export const JsonSevenCarnival = byId(
  [1, 2].flatMap((minor_type) =>
    range(1, 7).map((day) => ({
      id: minor_type * 10 + day,
      day,
      minor_type,
      id3: groupId(2 * day - 2),
      id4: groupId(2 * day - 1),
      id6: featured[(day - 1 + (minor_type - 1) * 3) % 7],
    })),
  ),
);

/** Login and recharge rewards of a day; the total counts in hundredths of a yuan. */
const totals = [600, 3000, 6800, 12800, 19800, 32800, 64800];
export const JsonSevenCarnivalLogingift = byId(
  totals.map((total_recharge, i) => ({
    id: i + 1,
    up_rewards: list(gold(20 * (i + 1)), silver(10000 * (i + 1)), item(12071, 100 * (i + 1))),
    total_recharge,
    recharge_rewards: list(gold(100 * (i + 1)), item(12130, i + 1), item(12061, 50 * (i + 1))),
  })),
);

/**
 * Half the price is not rounded, so prices must be even to keep it whole.
 */
const sale = (id: number, sell_rewards: string, price: number) => ({ id, sell_rewards, price, half_price: price / 2 });
export const JsonSevenCarnivalSell = byId([
  sale(1, item(12071, 2000), 200),
  sale(2, item(12082, 10), 600),
  sale(3, item(12061, 200), 400),
  sale(4, item(12130, 5), 1400),
  sale(5, item(12077, 300), 1000),
  sale(6, item(12131, 10), 2000),
  sale(7, item(13022, 1), 5000),
]);

/**
 * Cost comes before reward here, the reverse of sale. Both are strings, so the compiler does not
 * notice a swap.
 */
const exchange = (id: number, price: string, sell_rewards: string) => ({ id, exchang_id: id, price, sell_rewards });
export const JsonSevenExchange = byId([
  exchange(1, silver(50000), item(12071, 300)),
  exchange(2, gold(50), item(12082, 1)),
  exchange(3, list(item(12071, 500), silver(50000)), item(12061, 50)),
  exchange(4, list(item(12061, 50), gold(100)), item(12130, 1)),
  exchange(5, item(12082, 5), item(12130, 2)),
  exchange(6, item(12130, 10), item(13022, 1)),
]);

/**
 * The id also picks the numeral of the day, so it must stay within 1 to 7; an 8 would print
 * "undefined". The {0} is kept in the label as a placeholder for the player's own value.
 */
const contest = (id: number, name: string, value: string, what: string, deed: Deed) => ({
  id,
  name,
  day_desc: `第${"一二三四五六七"[id - 1]}天`,
  desc: `活动期间比拼${what}，当日24时结算，排名越高奖励越丰厚。`,
  value_lab: `我的${value}：{0}`,
  value_main: value,
  deed,
});
export const JsonActivitySevenContest = byId([
  contest(1, "等级竞赛", "等级", "主公等级", "reachLevel"),
  contest(2, "闯关竞赛", "关卡", "通关关卡数", "reachFloor"),
  contest(3, "试炼竞赛", "层数", "试炼塔层数", "reachTower"),
  contest(4, "招募竞赛", "招募次数", "招募武将次数", "summonHero"),
  contest(5, "习武竞赛", "习武", "习武阶数", "reachFitness"),
  contest(6, "消费竞赛", "消费元宝", "消费元宝数量", "spendGold"),
  contest(7, "战力竞赛", "战力", "队伍总战力", "reachPower"),
]);

/** The pass gives the first paid reward at once, then both kinds every five levels. */
const freeRewards = [
  (level: number) => item(12061, 2 * level),
  (level: number) => silver(10000 + 2000 * level),
  (level: number) => item(12071, 20 * level),
  (level: number) => soul(10000 + 2000 * level),
];
/**
 * Needs as many entries as freeRewards, since one index picks from both.
 */
const paidRewards = [
  (level: number) => item(12131, 1 + Math.floor(level / 50)),
  (level: number) => item(12130, 1 + Math.floor(level / 50)),
  (level: number) => gold(50 + level),
  (level: number) => item(12077, 4 * level),
];
/**
 * Forty steps cover levels 5 to 200. As i starts at 1, the cycle begins with the second entry of
 * each list: level 5 gives 20000 silver free and one of item 12130 paid. The first entries come up
 * at level 20, then every 20 levels.
 */
const steps = range(1, 40).map(
  (i) => [i * 5, { nRew: freeRewards[i % 4](i * 5), sRew: paidRewards[i % 4](i * 5) }] as const,
);
export const JsonPassRew = table({ 1: { nRew: "", sRew: gold(300) }, ...Object.fromEntries(steps) });

/**
 * The columns id3 and id4 hold a group, not a single task, so the link is made to the group's
 * first task: 501 leads to achievement 50101.
 */
export const references: ref.References = {
  JsonAchievement: { ac_id_a: ref.key("JsonAchievement"), reach_ac_rewards: ref.items },
  JsonPassRew: { "nRew sRew": ref.items },
  JsonSevenCarnival: { "id3 id4": (value) => [ref.to("JsonAchievement", `${value}01`)], id6: ref.items },
  JsonSevenCarnivalLogingift: { "up_rewards recharge_rewards": ref.items },
  JsonSevenCarnivalSell: { sell_rewards: ref.items },
  JsonSevenExchange: { "price sell_rewards": ref.items },
};
