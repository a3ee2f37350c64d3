// Daily tasks, achievements, officer ranks and what they reward.
import type { Deed } from "./deeds.ts";
import { JsonOpenConditions } from "./openings.ts";
import { byId, exp, food, gold, halo, item, list, neat, range, rune, silver, soul, table } from "./rows.ts";

const task = (
  deed: Deed,
  mission_info: string,
  mission_limit: number,
  main_reward: number,
  open: keyof typeof levels,
  minor_reward: string,
  module_name: string,
  module_type = 0,
) => ({
  deed,
  mission_info,
  mission_limit,
  level_limit: levels[open],
  main_reward,
  get_exp: exp(10),
  minor_reward,
  module_name,
  module_type,
  isHangUp: main_reward >= 10 ? 1 : 0,
});

const openAt = (id: number): number => JsonOpenConditions[id].open_point;
const levels = {
  start: openAt(48),
  treasure: openAt(42),
  arena: openAt(47),
  tower: openAt(36),
  explore: openAt(37),
  expedition: openAt(80),
  fitness: openAt(66),
  synthesis: openAt(12),
  halo: openAt(58),
  mine: openAt(52),
  food: openAt(49),
  relive: openAt(67),
  union: openAt(73),
  shop: openAt(8),
};

export const JsonEverydayTask = table({
  1: task("login", "登录游戏", 1, 5, "start", silver(5000), ""),
  2: task("winFloor", "挑战关卡5次", 5, 15, "start", item(12071, 100), "HangupThree"),
  3: task("mopUp", "快速挂机1次", 1, 10, "start", soul(5000), "HangupThree", 2),
  4: task("summonHero", "招募武将1次", 1, 10, "start", silver(10000), "Gashapon"),
  5: task("levelHero", "提升武将等级5次", 5, 10, "start", soul(5000), "Formation", 1),
  6: task("strengthen", "强化装备5次", 5, 10, "start", silver(10000), "Formation"),
  7: task("relive", "武将进阶1次", 1, 5, "relive", item(12071, 100), "Formation", 2),
  8: task("fightTower", "挑战试炼塔3次", 3, 10, "tower", item(12061, 10), "TrialTower"),
  9: task("train", "提升修为1次", 1, 5, "fitness", silver(10000), "Fitness"),
  10: task("fightArena", "竞技场挑战3次", 3, 15, "arena", item(19001, 1), "Arena"),
  11: task("explore", "探索3次", 3, 10, "explore", item(12071, 200), "Explore"),
  12: task("synthesize", "合成1次", 1, 5, "synthesis", silver(20000), "Synthesis"),
  13: task("fightTreasure", "挑战每日宝藏2次", 2, 10, "treasure", item(12061, 20), "DailyTreasure"),
  14: task("giveFood", "赠送美食3次", 3, 5, "food", food(30001, 5), "Formation", 3),
  15: task("donate", "军团捐献1次", 1, 10, "union", silver(20000), "Union"),
  16: task("expedition", "派遣远征2次", 2, 10, "expedition", item(12102, 1), "Expedition"),
  17: task("drawHalo", "占卜命格3次", 3, 10, "halo", halo(8902, 1), "Halo"),
  18: task("occupyMine", "占领矿洞1次", 1, 10, "mine", item(12094, 50), "Mine"),
  19: task("buySilver", "兑换银两1次", 1, 5, "shop", silver(20000), "Shop"),
});

export const JsonEverydayTaskGift = table({
  35: { vitality_reward: list(silver(20000), item(12071, 200)) },
  60: { vitality_reward: list(soul(30000), item(12082, 1)) },
  90: { vitality_reward: list(gold(50), item(12061, 50)) },
  140: { vitality_reward: list(gold(100), item(12130, 1)) },
});

/** Achievement lines: each has stages of rising goals. A line's first stage is the line's id times 100 plus one. */
const lines: [
  id: number,
  deed: Deed,
  name: string,
  desc: string,
  goals: number[],
  reward: (stage: number) => string,
][] = [
  [
    1,
    "reachLevel",
    "平步青云",
    "主公等级达到{0}级",
    [5, 10, 15, 20, 25, 30, 40, 50, 60, 80, 100, 120],
    (i) => gold(20 + 10 * i),
  ],
  [
    2,
    "reachFloor",
    "势如破竹",
    "通关第{0}关",
    [5, 10, 20, 30, 50, 80, 120, 200, 300, 500, 800, 1200, 2000],
    (i) => item(12071, 200 * i),
  ],
  [
    3,
    "reachPower",
    "兵强马壮",
    "战力达到{0}",
    [5000, 20000, 50000, 100000, 300000, 1000000, 3000000, 10000000],
    (i) => item(12061, 50 * i),
  ],
  [4, "ownHeroes", "求贤若渴", "拥有{0}位武将", [5, 10, 20, 30, 50, 80], (i) => item(12082, i)],
  [5, "summonHero", "礼贤下士", "累计招募{0}次", [10, 30, 60, 100, 200, 500, 1000], (i) => item(12130, i)],
  [6, "reachHeroStar", "星光璀璨", "拥有一位{0}星武将", [5, 6, 7, 8, 9, 10, 11, 12], (i) => item(12077, 50 * i)],
  [7, "reachRelive", "脱胎换骨", "一位武将进阶达到+{0}", [10, 20, 30, 40, 60, 80, 100], (i) => item(12071, 300 * i)],
  [
    8,
    "reachTower",
    "更上层楼",
    "试炼塔达到第{0}层",
    [5, 10, 20, 30, 50, 80, 100, 150, 200],
    (i) => item(12061, 40 * i),
  ],
  [9, "fightArena", "百战之将", "竞技场挑战{0}次", [10, 50, 100, 200, 500, 1000], (i) => item(19001, i)],
  [10, "strengthen", "千锤百炼", "强化装备{0}次", [20, 100, 300, 600, 1000, 3000], (i) => silver(neat(20000 * i))],
  [11, "drawHalo", "天命所归", "占卜命格{0}次", [10, 50, 100, 300, 600], (i) => item(12083, 50 * i)],
  [12, "reachFitness", "修身治国", "修为达到{0}阶", [10, 30, 60, 100, 200, 400, 627], (i) => silver(neat(30000 * i))],
  [13, "catchHero", "收服名将", "在天下大势中收服{0}位武将", [1, 5, 10, 30, 60], (i) => item(13012, i)],
];

const achievements = lines.flatMap(([ac_id, deed, achievement_name, desc, goals, reward]) =>
  goals.map((reach_times, i) => ({
    id: ac_id * 100 + i + 1,
    ac_id,
    ac_id_a: ac_id * 100 + 1,
    ac_id_b: 0,
    deed,
    achievement_name,
    desc,
    reach_times,
    reach_ac_rewards: reward(i + 1),
  })),
);

/** Tasks of the seven carnival days, two groups a day of three tasks each. */
const festivities: [name: string, deed: Deed, desc: string, goals: [number, number, number]][] = [
  ["闯关先锋", "reachFloor", "通关第{0}关", [10, 20, 30]],
  ["招兵买马", "summonHero", "累计招募{0}次", [5, 10, 20]],
  ["勤练武将", "reachHeroLevel", "一位武将达到{0}级", [15, 20, 25]],
  ["神兵利器", "strengthen", "强化装备{0}次", [20, 50, 100]],
  ["进阶之路", "reachRelive", "一位武将进阶达到+{0}", [5, 10, 15]],
  ["试炼勇士", "reachTower", "试炼塔达到第{0}层", [10, 15, 20]],
  ["竞技高手", "fightArena", "竞技场挑战{0}次", [5, 15, 30]],
  ["修为精进", "reachFitness", "修为达到{0}阶", [10, 20, 30]],
  ["聚沙成塔", "synthesize", "合成{0}次", [2, 5, 10]],
  ["寻幽探秘", "explore", "探索{0}次", [5, 10, 20]],
  ["宝藏猎人", "fightTreasure", "挑战每日宝藏{0}次", [3, 6, 10]],
  ["占卜天机", "drawHalo", "占卜命格{0}次", [5, 15, 30]],
  ["势不可当", "reachFloor", "通关第{0}关", [60, 90, 120]],
  ["登峰造极", "reachPower", "战力达到{0}", [100000, 200000, 300000]],
];
const groupId = (index: number): number => 501 + index;

const carnivalTasks = festivities.flatMap(([achievement_name, deed, desc, goals], index) =>
  goals.map((reach_times, i) => ({
    id: groupId(index) * 100 + i + 1,
    ac_id: groupId(index),
    ac_id_a: groupId(index) * 100 + 1,
    ac_id_b: i + 1,
    deed,
    achievement_name,
    desc,
    reach_times,
    reach_ac_rewards: list(
      silver(20000 * (i + 1)),
      [item(12071, 300 * (i + 1)), item(12061, 30 * (i + 1)), item(12082, i + 1)][index % 3],
    ),
  })),
);

export const JsonAchievement = byId([...achievements, ...carnivalTasks]);

/** The carnival's reward sets: 1 for the first week of a server, 2 when it returns. */
const featured = [
  item(12130, 5),
  item(12077, 200),
  item(13021, 1),
  item(12072, 30),
  item(12131, 5),
  rune(5001, 1),
  item(13022, 1),
];
const sets = [1, 2];
export const JsonSevenCarnival = byId(
  sets.flatMap((minor_type) =>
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
export const JsonSevenCarnivalLogingift = byId(
  range(1, 7).map((day) => ({
    id: day,
    up_rewards: list(gold(20 * day), silver(10000 * day), item(12071, 100 * day)),
    total_recharge: [600, 3000, 6800, 12800, 19800, 32800, 64800][day - 1],
    recharge_rewards: list(gold(100 * day), item(12130, day), item(12061, 50 * day)),
  })),
);

export const JsonSevenCarnivalSell = byId(
  range(1, 7).map((day) => ({
    id: day,
    sell_rewards: [
      item(12071, 2000),
      item(12082, 10),
      item(12061, 200),
      item(12130, 5),
      item(12077, 300),
      item(12131, 10),
      item(13022, 1),
    ][day - 1],
    price: [200, 600, 400, 1400, 1000, 2000, 5000][day - 1],
    half_price: [100, 300, 200, 700, 500, 1000, 2500][day - 1],
  })),
);

export const JsonSevenExchange = byId(
  (
    [
      [list(silver(50000)), item(12071, 300)],
      [list(gold(50)), item(12082, 1)],
      [list(item(12071, 500), silver(50000)), item(12061, 50)],
      [list(item(12061, 50), gold(100)), item(12130, 1)],
      [list(item(12082, 5)), item(12130, 2)],
      [list(item(12130, 10)), item(13022, 1)],
    ] as const
  ).map(([price, sell_rewards], i) => ({ id: i + 1, exchang_id: i + 1, price, sell_rewards })),
);

const contest = (id: number, name: string, value: string, desc: string, deed: Deed) => ({
  id,
  name,
  day_desc: `第${"一二三四五六七"[id - 1]}天`,
  desc: `活动期间比拼${desc}，当日24时结算，排名越高奖励越丰厚。`,
  value_lab: `我的${value}：{0}`,
  value_main: value,
  deed,
});

export const JsonActivitySevenContest = byId([
  contest(1, "等级竞赛", "等级", "主公等级", "reachLevel"),
  contest(2, "闯关竞赛", "关卡", "通关关卡数", "reachFloor"),
  contest(3, "试炼竞赛", "层数", "试炼塔层数", "reachTower"),
  contest(4, "招募竞赛", "招募次数", "招募武将次数", "summonHero"),
  contest(5, "修为竞赛", "修为", "修为阶数", "reachFitness"),
  contest(6, "消费竞赛", "消费元宝", "消费元宝数量", "spendGold"),
  contest(7, "战力竞赛", "战力", "队伍总战力", "reachPower"),
]);

const passLevels = [1, ...range(1, 40).map((i) => i * 5)];
export const JsonPassRew = table(
  Object.fromEntries(
    passLevels.map((level, i) => [
      level,
      {
        nRew:
          i === 0
            ? ""
            : [
                silver(10000 + 2000 * level),
                item(12071, 20 * level),
                soul(10000 + 2000 * level),
                item(12061, 2 * level),
              ][i % 4],
        sRew:
          i === 0
            ? gold(300)
            : [
                item(12130, 1 + Math.floor(level / 50)),
                gold(50 + level),
                item(12077, 4 * level),
                item(12131, 1 + Math.floor(level / 50)),
              ][i % 4],
      },
    ]),
  ),
);

/** Officer ranks with their four goals towards the next one: deed, count, text and where to go. */
type Goal = [deed: Deed, count: number, text: string, jump: string, type?: 0 | 1];
const ranks: [name: string, quality: number, opening: string, goals: Goal[]][] = [
  [
    "布衣",
    1,
    "",
    [
      ["reachFloor", 3, "通关第3关", "HangupThree"],
      ["summonHero", 1, "招募1次武将", "Formation"],
      ["reachLevel", 5, "主公达到5级", "HangupThree"],
      ["levelHero", 3, "提升武将等级3次", "FormationDevelopPopup", 0],
    ],
  ],
  [
    "里正",
    1,
    "一里之长，也要护好一方百姓。",
    [
      ["reachFloor", 10, "通关第10关", "HangupThree"],
      ["reachLevel", 10, "主公达到10级", "HangupThree"],
      ["strengthen", 10, "强化装备10次", "Formation"],
      ["reachTower", 3, "试炼塔达到第3层", "TrialTower"],
    ],
  ],
  [
    "亭长",
    2,
    "高祖皇帝，当年亦是亭长出身。",
    [
      ["reachFloor", 20, "通关第20关", "HangupThree"],
      ["reachFitness", 5, "修为达到5阶", "Fitness"],
      ["fightArena", 3, "竞技场挑战3次", "Arena"],
      ["relive", 5, "武将进阶5次", "FormationDevelopPopup", 0],
    ],
  ],
  [
    "县尉",
    2,
    "执掌一县兵马，剿匪安民。",
    [
      ["reachFloor", 35, "通关第35关", "HangupThree"],
      ["synthesize", 1, "合成1次", "Synthesis"],
      ["catchHero", 1, "在天下大势收服1位武将", "MapPopup", 0],
      ["reachTower", 10, "试炼塔达到第10层", "TrialTower"],
    ],
  ],
  [
    "县令",
    3,
    "百里之才，从此县始。",
    [
      ["reachFloor", 50, "通关第50关", "HangupThree"],
      ["reachLevel", 20, "主公达到20级", "HangupThree"],
      ["reachFitness", 15, "修为达到15阶", "Fitness"],
      ["fightArena", 20, "竞技场挑战20次", "Arena"],
    ],
  ],
  [
    "都尉",
    3,
    "统兵一郡，威名渐起。",
    [
      ["reachFloor", 70, "通关第70关", "HangupThree"],
      ["drawHalo", 10, "占卜命格10次", "Halo"],
      ["reachRelive", 20, "一位武将进阶达到+20", "FormationDevelopPopup", 0],
      ["occupyMine", 1, "占领1次矿洞", "Mine"],
    ],
  ],
  [
    "太守",
    4,
    "牧守一郡，民心所向。",
    [
      ["reachFloor", 100, "通关第100关", "HangupThree"],
      ["reachLevel", 30, "主公达到30级", "HangupThree"],
      ["ownHeroes", 30, "拥有30位武将", "Formation"],
      ["reachTower", 30, "试炼塔达到第30层", "TrialTower"],
    ],
  ],
  [
    "校尉",
    4,
    "典兵京畿，天子亲授。",
    [
      ["reachFloor", 130, "通关第130关", "HangupThree"],
      ["catchHero", 5, "在天下大势收服5位武将", "MapPopup", 0],
      ["reachFitness", 40, "修为达到40阶", "Fitness"],
      ["synthesize", 20, "合成20次", "Synthesis"],
    ],
  ],
  [
    "中郎将",
    4,
    "羽林虎贲，尽归麾下。",
    [
      ["reachFloor", 170, "通关第170关", "HangupThree"],
      ["reachHeroStar", 6, "拥有一位6星武将", "FormationDevelopPopup", 0],
      ["fightArena", 60, "竞技场挑战60次", "Arena"],
      ["reachLevel", 40, "主公达到40级", "HangupThree"],
    ],
  ],
  [
    "刺史",
    5,
    "监察一州，群雄侧目。",
    [
      ["reachFloor", 220, "通关第220关", "HangupThree"],
      ["drawHalo", 60, "占卜命格60次", "Halo"],
      ["reachTower", 60, "试炼塔达到第60层", "TrialTower"],
      ["occupyMine", 10, "占领10次矿洞", "Mine"],
    ],
  ],
  [
    "州牧",
    5,
    "坐拥一州，霸业初成。",
    [
      ["reachFloor", 300, "通关第300关", "HangupThree"],
      ["reachLevel", 50, "主公达到50级", "HangupThree"],
      ["reachRelive", 50, "一位武将进阶达到+50", "FormationDevelopPopup", 0],
      ["reachFitness", 100, "修为达到100阶", "Fitness"],
    ],
  ],
  [
    "前将军",
    5,
    "先锋所指，望风披靡。",
    [
      ["reachFloor", 400, "通关第400关", "HangupThree"],
      ["catchHero", 20, "在天下大势收服20位武将", "MapPopup", 0],
      ["fightArena", 150, "竞技场挑战150次", "Arena"],
      ["reachTower", 90, "试炼塔达到第90层", "TrialTower"],
    ],
  ],
  [
    "车骑将军",
    6,
    "车骑所至，四海宾服。",
    [
      ["reachFloor", 550, "通关第550关", "HangupThree"],
      ["reachLevel", 70, "主公达到70级", "HangupThree"],
      ["ownHeroes", 80, "拥有80位武将", "Formation"],
      ["reachHeroStar", 8, "拥有一位8星武将", "FormationDevelopPopup", 0],
    ],
  ],
  [
    "大将军",
    6,
    "总揽天下兵马。",
    [
      ["reachFloor", 750, "通关第750关", "HangupThree"],
      ["reachFitness", 250, "修为达到250阶", "Fitness"],
      ["drawHalo", 300, "占卜命格300次", "Halo"],
      ["reachTower", 130, "试炼塔达到第130层", "TrialTower"],
    ],
  ],
  [
    "丞相",
    6,
    "一人之下，万人之上。",
    [
      ["reachFloor", 1000, "通关第1000关", "HangupThree"],
      ["reachLevel", 95, "主公达到95级", "HangupThree"],
      ["reachRelive", 90, "一位武将进阶达到+90", "FormationDevelopPopup", 0],
      ["fightArena", 500, "竞技场挑战500次", "Arena"],
    ],
  ],
  [
    "王",
    7,
    "裂土封王，天下谁人不识君。",
    [
      ["reachFloor", 1500, "通关第1500关", "HangupThree"],
      ["reachTower", 200, "试炼塔达到第200层", "TrialTower"],
      ["reachHeroStar", 10, "拥有一位10星武将", "FormationDevelopPopup", 0],
      ["reachFitness", 450, "修为达到450阶", "Fitness"],
    ],
  ],
  [
    "天子",
    7,
    "九州一统，万民称颂。",
    [
      ["reachFloor", 2000, "通关第2000关", "HangupThree"],
      ["reachLevel", 130, "主公达到130级", "HangupThree"],
      ["reachHeroStar", 12, "拥有一位12星武将", "FormationDevelopPopup", 0],
      ["reachFitness", 627, "修为达到627阶", "Fitness"],
    ],
  ],
];
const goalId = (rank: number, goal: number): number => rank * 10 + goal;

export const JsonTarget = table(
  Object.fromEntries(
    ranks.map(([name, quality, target_info], i) => [
      i + 1,
      {
        name,
        quality,
        target_info,
        task1: goalId(i + 1, 1),
        task2: goalId(i + 1, 2),
        task3: goalId(i + 1, 3),
        task4: goalId(i + 1, 4),
      },
    ]),
  ),
);

export const JsonTargetTask = byId(
  ranks.flatMap(([, , , goals], i) =>
    goals.map(([deed, limit_1, task_info, jump, jump_type = 1], j) => ({
      id: goalId(i + 1, j + 1),
      task_info,
      limit_1,
      jump_type,
      // The home screen is where the player already is.
      jump_name: jump === "HangupThree" ? "" : jump,
      deed,
      reward: list(gold(10 + 5 * i), silver(neat(5000 * (i + 1) ** 1.5))),
    })),
  ),
);

/** Story told at the promotion to a rank. */
export const JsonPlot = table({
  1: { info: "东汉末年，朝纲不振，黄巾并起。#你本是一介布衣，却心怀天下。#乱世之中，且看你如何起于微末，终成大业！" },
  2: { info: "乡人感念你剿贼之功，推你为里正。#官虽小，却是霸业之始。" },
  3: { info: "盗匪闻名而遁，县令举你为亭长。" },
  4: { info: "朝廷诏令各郡募兵，你率部从军，因功授县尉。" },
  5: { info: "洛阳城中，何进与十常侍势同水火。#你远在外县，修城屯粮，静观其变。" },
  6: { info: "董卓入京，废立天子。#十八路诸侯会盟，你亦整军而动。" },
  7: { info: "联军各怀异心，不欢而散。#你收拢流民，牧守一郡。" },
  8: { info: "天子东归，授你校尉之职，共讨逆臣。" },
  9: { info: "昔日同袍，今成对手。#虎贲羽林，唯你马首是瞻。" },
  10: { info: "官渡烽烟起，天下局势一夜而变。#你坐观成败，取一州为基。" },
  11: { info: "一州既定，四方来投。#谋士如云，猛将如雨。" },
  12: { info: "大江之上，战船连营。#东风起时，谁主沉浮？" },
  13: { info: "车骑西征，羌胡震服。" },
  14: { info: "拜大将军，假节钺，总督天下兵马。" },
  15: { info: "入朝不趋，剑履上殿。#是汉之忠臣，还是另有大志？" },
  16: { info: "裂土封王，三分天下有其一。" },
  17: { info: "九州归一，四海升平。#布衣起于垄亩，终登九五之尊！" },
});
