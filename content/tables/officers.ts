// Officer ranks, from a commoner to the throne: the goals that lead to the next, and the story told there.

import { type Deed, kindOf } from "./deeds.ts";
import * as ref from "./references.ts";
import { byId, gold, list, neat, silver, table } from "./rows.ts";

/** Name, quality, opening line of the ceremony, and the four deeds that lead on. */
// biome-ignore format: one rank a line
const ranks: [name: string, quality: number, opening: string, goals: [Deed, number][]][] = [
  ["布衣", 1, "", [["reachFloor", 3], ["summonHero", 1], ["reachLevel", 5], ["levelHero", 3]]],
  ["里正", 1, "一里之长，也要护好一方百姓。", [["reachFloor", 10], ["reachLevel", 10], ["strengthen", 10], ["reachTower", 3]]],
  ["亭长", 2, "高祖皇帝，当年亦是亭长出身。", [["reachFloor", 20], ["reachFitness", 5], ["fightArena", 3], ["relive", 5]]],
  ["县尉", 2, "执掌一县兵马，剿匪安民。", [["reachFloor", 35], ["synthesize", 1], ["catchHero", 1], ["reachTower", 10]]],
  ["县令", 3, "百里之才，从此县始。", [["reachFloor", 50], ["reachLevel", 20], ["reachFitness", 15], ["fightArena", 20]]],
  ["都尉", 3, "统兵一郡，威名渐起。", [["reachFloor", 75], ["drawHalo", 10], ["reachRelive", 20], ["occupyMine", 1]]],
  ["太守", 4, "牧守一郡，民心所向。", [["reachFloor", 100], ["reachLevel", 30], ["ownHeroes", 30], ["reachTower", 30]]],
  ["校尉", 4, "典兵京畿，天子亲授。", [["reachFloor", 130], ["catchHero", 5], ["reachFitness", 40], ["synthesize", 20]]],
  ["中郎将", 4, "羽林虎贲，尽归麾下。", [["reachFloor", 170], ["reachHeroStar", 6], ["fightArena", 60], ["reachLevel", 40]]],
  ["刺史", 5, "监察一州，群雄侧目。", [["reachFloor", 220], ["drawHalo", 60], ["reachTower", 60], ["occupyMine", 10]]],
  ["州牧", 5, "坐拥一州，霸业初成。", [["reachFloor", 300], ["reachLevel", 50], ["reachRelive", 50], ["reachFitness", 100]]],
  ["前将军", 5, "先锋所指，望风披靡。", [["reachFloor", 400], ["catchHero", 20], ["fightArena", 150], ["reachTower", 90]]],
  ["车骑将军", 6, "车骑所至，四海宾服。", [["reachFloor", 550], ["reachLevel", 70], ["ownHeroes", 80], ["reachHeroStar", 8]]],
  ["大将军", 6, "总揽天下兵马。", [["reachFloor", 750], ["reachFitness", 250], ["drawHalo", 300], ["reachTower", 130]]],
  ["丞相", 6, "一人之下，万人之上。", [["reachFloor", 1000], ["reachLevel", 95], ["reachRelive", 90], ["fightArena", 500]]],
  ["王", 7, "裂土封王，天下谁人不识君。", [["reachFloor", 1500], ["reachTower", 200], ["reachHeroStar", 10], ["reachFitness", 450]]],
  ["天子", 7, "九州一统，万民称颂。", [["reachFloor", 2000], ["reachLevel", 130], ["reachHeroStar", 12], ["reachFitness", 627]]],
];

/**
 * Both tables below number goals through this function, which is what keeps them in step. Rank 12,
 * goal 3 is 123. Both numbers count from 1, and a rank can have at most nine goals: a tenth would
 * be 130 for rank 12, running into the numbers of rank 13.
 */
const goalId = (rank: number, goal: number): number => rank * 10 + goal;

/**
 * The key is the position in `ranks`, from 1 to 17, and `JsonPlot` uses the same numbers for its
 * stories. Inserting a rank shifts all later ones along with their goals, so the stories must move
 * too. Four task columns are written whatever the length of `goals`: with three goals `task4`
 * would point to no row, and a fifth would get a row that no rank names.
 */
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

/**
 * The reward depends on the rank alone, so its four goals pay the same. Gold counts from the
 * zero-based `i`, silver from the rank itself: rank 4 pays 10 + 5 × 3 = 25 gold and 5000 × 4^1.5 =
 * 40000 silver, the latter before `neat` rounds it.
 */
export const JsonTargetTask = byId(
  ranks.flatMap(([, , , goals], i) =>
    goals.map(([deed, limit_1], j) => {
      // The deed decides the wording and where the goal's button leads. A deed with a popup gets
      // `jump_type` 0 and the popup's name; otherwise the type is 1 and the name is its module, or
      // "HangupThree" if it has none. Only the first "{0}" in `says` is replaced by the target
      // number.
      const { says, module = "HangupThree", popup } = kindOf(deed);
      return {
        id: goalId(i + 1, j + 1),
        task_info: says.replace("{0}", `${limit_1}`),
        limit_1,
        jump_type: popup ? 0 : 1,
        jump_name: popup ?? module,
        deed,
        reward: list(gold(10 + 5 * i), silver(neat(5000 * (i + 1) ** 1.5))),
      };
    }),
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

/**
 * All four task columns must name a row of `JsonTargetTask`, so a rank with too few goals breaks
 * this rule.
 */
export const references: ref.References = {
  JsonTarget: { "task1 task2 task3 task4": ref.key("JsonTargetTask") },
  JsonTargetTask: { reward: ref.items },
};
