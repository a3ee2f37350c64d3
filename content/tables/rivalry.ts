// Rewards of ladders and the guild.

import { people } from "./heroes.ts";
import * as ref from "./references.ts";
import { byId, duelSoul, gold, hero, item, list, medals, neat, prestige, range, silver, table } from "./rows.ts";

/** Rank bands of the ladders; a band of one rank is written as that rank. */
const ladder: [first: number, last: number][] = [
  [1, 1],
  [2, 2],
  [3, 3],
  [4, 10],
  [11, 20],
  [21, 50],
  [51, 100],
  [101, 200],
  [201, 500],
  [501, 1000],
];
/**
 * The joint differs by table: [4, 10] becomes "4~10" in JsonArena and "4,10" in the season and
 * cross-server rewards, while [1, 1] is "1" in both.
 */
const band = ([first, last]: [number, number], joint: string): string =>
  first === last ? `${first}` : `${first}${joint}${last}`;

/** The screen leaves out the last two rows of this table and the last one of the next. */
const beyond: [number, number][] = [
  [1001, 5000],
  [5001, 99999],
];

/**
 * Twelve rows, as both bands of `beyond` are added. Ranks 4 to 10 have i = 3 and get 760 prestige,
 * 105 gold and 25000 silver. The floor of 10 gold is needed at the end, where 150 - 15 * 11 would
 * give -15. Prestige has no floor and turns negative at i = 13.
 */
export const JsonArena = byId(
  [...ladder, ...beyond].map((ranks, i) => ({
    id: i + 1,
    ranking_limits: band(ranks, "~"),
    rewards_item: list(prestige(1000 - 80 * i), gold(Math.max(10, 150 - 15 * i)), silver(neat(100000 / (i + 1)))),
    rewards_level: i + 1,
  })),
);

/**
 * The first three ranks get a hero in place of prestige. The amounts fall in straight lines
 * without a floor and end at i = 10 with 1000 prestige, 200 gold and 2000 of the item; two more
 * bands would make the gold negative.
 */
export const JsonArenaSeasonReward = byId(
  [...ladder, beyond[0]].map((ranks, i) => ({
    id: i + 1,
    ranking: band(ranks, ","),
    rewards_item: list(
      i < 3 ? hero([10178, 10181, 10187][i], 1) : prestige(5000 - 400 * i),
      gold(1500 - 130 * i),
      item(12071, 12_000 - 1000 * i),
    ),
  })),
);

/**
 * The gold reaches its floor of 20 exactly in the last row, since 300 - 28 * 10 = 20.
 */
export const JsonCrossArenaRankReward = byId(
  [...ladder, beyond[0]].map((ranks, i) => ({
    id: i + 1,
    ranking: band(ranks, ","),
    rewards_item: list(duelSoul(2000 - 160 * i), gold(Math.max(20, 300 - 28 * i))),
  })),
);

/**
 * The four boxes together give 550 duel souls, against 200 for the cheapest offer of the duel
 * shop.
 */
export const JsonCrossArenaDailyBox = table({
  1: { reward: list(duelSoul(50), silver(30000)) },
  2: { reward: list(duelSoul(100), item(12061, 50)) },
  3: { reward: list(duelSoul(150), item(12130, 1)) },
  4: { reward: list(duelSoul(250), gold(100)) },
});

/**
 * The position decides both id and reward, so a new placing in the middle renumbers those after
 * it.
 */
const placings = ["冠军", "亚军", "四强", "八强", "十六强", "三十二强", "六十四强", "参与奖"];
/**
 * The champion gets 5000 medals, 3000 gold and 16 of the item, the eighth row 630, 380 and 2. A
 * ninth placing would bring the item to 0, which the reference form for items rejects.
 */
export const JsonPinnacleReward = byId(
  placings.map((desc, i) => ({
    id: i + 1,
    desc,
    rewards_item: list(medals(neat(5000 / (i + 1))), gold(neat(3000 / (i + 1))), item(12130, 16 - 2 * i)),
  })),
);

/** Grades of the ranked match: name, quality, divisions and the stars of each; one grade has no division. */
const grades: [name: string, quality: number, divisions: number, stars: number][] = [
  ["士卒", 2, 3, 3],
  ["什长", 3, 3, 4],
  ["百夫长", 4, 4, 5],
  ["都尉", 5, 4, 5],
  ["上将军", 6, 4, 5],
];
/**
 * Read from the end: a grade with three divisions skips the first numeral and starts at Ⅲ.
 */
const numerals = ["Ⅳ", "Ⅲ", "Ⅱ", "Ⅰ"];
/**
 * One entry per star, from lowest to highest, because the position becomes the key of the level.
 * The five grades give 9 + 12 + 20 + 20 + 20 = 81 entries.
 */
const rankLevels = grades.flatMap(([name, quality, divisions, star_max]) =>
  range(0, divisions - 1).flatMap((division) =>
    range(1, star_max).map((star) => ({
      name: `${name}${numerals[division + 4 - divisions]}`,
      quality,
      star,
      star_max,
    })),
  ),
);
/**
 * The top grade is added by hand as row 82, with no numeral and no stars. Rewards grow with the
 * position, from 20 duel souls in row 1 to 425 in row 82, so another star or division also shifts
 * the rewards of the rows after it.
 */
export const JsonRankMatchLevel = table(
  Object.fromEntries(
    [...rankLevels, { name: "天下无双", quality: 7, star: 0, star_max: 0 }].map((level, i) => [
      i + 1,
      { ...level, rewards: list(duelSoul(20 + 5 * i), gold(20 + 4 * i), item(12061, 20 + 5 * i)) },
    ]),
  ),
);

/** Boards in the order of the server's types; the seventh shows the same as the eighth. */
export const JsonRankList = table({
  1: { id: 1, name: "等级榜", isShow: 1 },
  2: { id: 2, name: "战力榜", isShow: 1 },
  3: { id: 3, name: "灵力榜", isShow: 1 },
  4: { id: 4, name: "关卡榜", isShow: 1 },
  5: { id: 5, name: "试炼榜", isShow: 1 },
  6: { id: 6, name: "排位榜", isShow: 1 },
  7: { id: 7, name: "积分榜", isShow: 0 },
  8: { id: 8, name: "官阶榜", isShow: 1 },
});

/**
 * Sets both the length of the table and the row that counts as the last.
 */
const GUILD_LEVELS = 20;
/**
 * The last level has exp_max 0 as there is no further one. Level 2 needs 1000 * 2 ** 2.2, about
 * 4595, which neat turns into 4600.
 */
export const JsonGuildLevelup = byId(
  range(1, GUILD_LEVELS).map((level) => ({
    id: level,
    exp_max: level === GUILD_LEVELS ? 0 : neat(1000 * level ** 2.2),
    num: 20 + 2 * level,
  })),
);

/**
 * The two types count donate_num on different scales: type 1 gives 1 family_exp for 2000, type 2
 * gives 1 for 1.
 */
export const JsonFamilyDonate = byId([
  { id: 1, type: 1, donate_num: 20000, donate: "初级捐献", family_exp: 10, activity: 10 },
  { id: 2, type: 2, donate_num: 50, donate: "中级捐献", family_exp: 50, activity: 50 },
  { id: 3, type: 2, donate_num: 200, donate: "高级捐献", family_exp: 200, activity: 200 },
]);

/** Chests for what all members have donated today. */
export const JsonFamilyDonateRew = byId([
  { id: 1, donate_today: 200, rewards: list(medals(50), silver(20000)) },
  { id: 2, donate_today: 600, rewards: list(medals(100), item(12071, 500)) },
  { id: 3, donate_today: 1200, rewards: list(medals(200), item(12130, 1)) },
]);

/**
 * Keeps the order of `people`, so adding or moving a hero of quality 4 or more changes which boss
 * stands on which floor.
 */
const strong = people.filter(({ quality }) => quality >= 4);
/**
 * Parallel to Reward1 to Reward5 below: the text and the reward of a band share their number.
 */
const bands = ["第1名", "第2名", "第3名", "第4-10名", "其余成员"];
/**
 * The best band has step 5, the last step 1. On floor 10 that is 120 medals and 30000 silver
 * against 40 and 10000.
 */
const damageReward = (floor: number, step: number): string =>
  list(medals(20 * step + 2 * floor), silver(neat(5000 * step + 500 * floor)));
/**
 * The quality rises by one every five floors, from 1 to 12 at floor 55; the cap matters at floor
 * 60, which would reach 13.
 */
export const JsonFamilyBOSS = byId(
  range(1, 60).map((floor) => {
    // Floors start at 1 and the list at 0, hence the subtraction; after the last strong hero the
    // first returns. An empty list would leave no boss and make loading fail.
    const boss = strong[(floor - 1) % strong.length];
    return {
      id: floor,
      name: boss.name,
      heros_Id: boss.id,
      boss_quality: Math.min(12, 1 + Math.floor(floor / 5)),
      hero_level: 20 + floor * 2,
      battleRew: list(medals(10 + floor), silver(5000 + 500 * floor)),
      killRew: list(medals(100 + 10 * floor), gold(20 + floor)),
      ReankNum1: bands[0],
      ReankNum2: bands[1],
      ReankNum3: bands[2],
      ReankNum4: bands[3],
      ReankNum5: bands[4],
      Reward1: damageReward(floor, 5),
      Reward2: damageReward(floor, 4),
      Reward3: damageReward(floor, 3),
      Reward4: damageReward(floor, 2),
      Reward5: damageReward(floor, 1),
    };
  }),
);

/**
 * Each red_index has to be a key of JsonChargeGift.
 */
export const JsonFamilyRed = byId([
  {
    id: 1,
    name: "锦绣红包",
    name_vicd: "小小心意",
    red_message: "恭喜发财，大吉大利！",
    red_glod: 200,
    red_num: 10,
    type: 1,
    red_index: 8001,
  },
  {
    id: 2,
    name: "富贵红包",
    name_vicd: "富贵吉祥",
    red_message: "同袍同泽，共富贵！",
    red_glod: 500000,
    red_num: 20,
    type: 2,
    red_index: 8002,
  },
  {
    id: 3,
    name: "鸿运红包",
    name_vicd: "鸿运当头",
    red_message: "军团昌盛，鸿运当头！",
    red_glod: 1500000,
    red_num: 30,
    type: 2,
    red_index: 8003,
  },
]);

/**
 * The form for items accepts just whole counts from 1 up, so the formulas above must stay positive
 * in their last rows.
 */
export const references: ref.References = {
  JsonArena: { rewards_item: ref.items },
  JsonArenaSeasonReward: { rewards_item: ref.items },
  JsonCrossArenaDailyBox: { reward: ref.items },
  JsonCrossArenaRankReward: { rewards_item: ref.items },
  JsonFamilyBOSS: {
    heros_Id: ref.key("JsonHero"),
    "battleRew killRew Reward1 Reward2 Reward3 Reward4 Reward5": ref.items,
  },
  JsonFamilyDonateRew: { rewards: ref.items },
  JsonFamilyRed: { red_index: ref.key("JsonChargeGift") },
  JsonPinnacleReward: { rewards_item: ref.items },
  JsonRankMatchLevel: { rewards: ref.items },
};
