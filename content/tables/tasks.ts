// Daily tasks and achievements.

import { type Deed, kindOf } from "./deeds.ts";
import { JsonOpenConditions } from "./openings.ts";
import * as ref from "./references.ts";
import { byId, exp, food, gold, item, list, neat, silver, soul, table } from "./rows.ts";

/** A task opens with the function of this id in `JsonOpenConditions`; 48 are the tasks themselves. */
const task = (deed: Deed, mission_limit: number, main_reward: number, open: number, minor_reward: string) => {
  // Text, module and tab belong to the kind of deed, so tasks with the same deed share them. A
  // deed that names no module or tab gets "" and 0.
  const { says, module = "", tab = 0 } = kindOf(deed);
  // The limit is written into the first "{0}" of the text, so the number shown and the number in
  // `mission_limit` cannot differ. `open` must be an id in `JsonOpenConditions`, otherwise reading
  // `open_point` throws while the module loads. `isHangUp` follows from the reward: "winFloor"
  // with 15 gets 1 and "login" with 5 gets 0, so moving a reward across 10 also flips this flag.
  return {
    deed,
    mission_info: says.replace("{0}", `${mission_limit}`),
    mission_limit,
    level_limit: JsonOpenConditions[open].open_point,
    main_reward,
    get_exp: exp(10),
    minor_reward,
    module_name: module,
    module_type: tab,
    isHangUp: main_reward >= 10 ? 1 : 0,
  };
};

/**
 * The keys are the ids of the tasks, so a new task takes the next free number instead of shifting
 * the others. In row 3 the fixed `level_limit` stands after the spread, because it has to replace
 * the level that `task` took from the opening with id 48.
 */
export const JsonEverydayTask = table({
  1: task("login", 1, 5, 48, silver(5000)),
  2: task("winFloor", 5, 15, 48, item(12071, 100)),
  // Its screen asks for this level.
  3: { ...task("mopUp", 1, 10, 48, soul(5000)), level_limit: 25 },
  4: task("summonHero", 1, 10, 48, silver(10000)),
  5: task("levelHero", 5, 10, 48, soul(5000)),
  6: task("strengthen", 5, 10, 48, silver(10000)),
  7: task("relive", 1, 5, 67, item(12071, 100)),
  8: task("fightTower", 3, 10, 36, item(12061, 10)),
  9: task("train", 1, 5, 66, silver(10000)),
  10: task("fightArena", 3, 15, 47, item(19001, 1)),
  11: task("explore", 3, 10, 37, item(12071, 200)),
  12: task("synthesize", 1, 5, 12, silver(20000)),
  13: task("fightTreasure", 2, 10, 42, item(12061, 20)),
  14: task("giveFood", 3, 5, 49, food(30001, 5)),
  15: task("donate", 1, 10, 73, silver(20000)),
  16: task("expedition", 2, 10, 80, item(12102, 1)),
  17: task("drawHalo", 3, 10, 58, item(12083, 20)),
  18: task("occupyMine", 1, 10, 52, item(12094, 50)),
  19: task("buySilver", 1, 5, 8, silver(20000)),
});

export const JsonEverydayTaskGift = table({
  35: { vitality_reward: list(silver(20000), item(12071, 200)) },
  60: { vitality_reward: list(soul(30000), item(12082, 1)) },
  90: { vitality_reward: list(gold(50), item(12061, 50)) },
  140: { vitality_reward: list(gold(100), item(12130, 1)) },
});

/** Lines of achievements: the goals of their stages, and what the n-th stage gives. */
// biome-ignore format: one line of achievements a line
const lines: [name: string, deed: Deed, goals: number[], reward: (stage: number) => string][] = [
  ["平步青云", "reachLevel", [5, 10, 15, 20, 25, 30, 40, 50, 60, 80, 100, 120], (i) => gold(20 + 10 * i)],
  ["势如破竹", "reachFloor", [5, 10, 20, 30, 50, 80, 120, 200, 300, 500, 800, 1200, 2000], (i) => item(12071, 200 * i)],
  ["兵强马壮", "reachPower", [5000, 20000, 50000, 100000, 300000, 1000000, 3000000, 10000000], (i) => item(12061, 50 * i)],
  ["求贤若渴", "ownHeroes", [5, 10, 20, 30, 50, 80], (i) => item(12082, i)],
  ["礼贤下士", "summonHero", [10, 30, 60, 100, 200, 500, 1000], (i) => item(12130, i)],
  ["星光璀璨", "reachHeroStar", [5, 6, 7, 8, 9, 10, 11, 12], (i) => item(12077, 50 * i)],
  ["脱胎换骨", "reachRelive", [10, 20, 30, 40, 60, 80, 100], (i) => item(12071, 300 * i)],
  ["更上层楼", "reachTower", [5, 10, 20, 30, 50, 80, 100, 150, 200], (i) => item(12061, 40 * i)],
  ["百战之将", "fightArena", [10, 50, 100, 200, 500, 1000], (i) => item(19001, i)],
  ["千锤百炼", "strengthen", [20, 100, 300, 600, 1000, 3000], (i) => silver(neat(20000 * i))],
  ["天命所归", "drawHalo", [10, 50, 100, 300, 600], (i) => item(12083, 50 * i)],
  ["修身治国", "reachFitness", [10, 30, 60, 100, 200, 400, 627], (i) => silver(neat(30000 * i))],
  ["收服名将", "catchHero", [1, 5, 10, 30, 60], (i) => item(13012, i)],
];

/** Stages of one line have the keys that follow the line's number times 100; `task` counts within a carnival group. */
export const stages = (
  line: number,
  name: string,
  deed: Deed,
  goals: number[],
  reward: (stage: number) => string,
  task = false,
) =>
  goals.map((reach_times, i) => ({
    id: line * 100 + i + 1,
    ac_id: line,
    ac_id_a: line * 100 + 1,
    ac_id_b: task ? i + 1 : 0,
    deed,
    achievement_name: name,
    desc: kindOf(deed).says,
    reach_times,
    reach_ac_rewards: reward(i + 1),
  }));

/**
 * The place in `lines` is the line's number, so the first line has ids 101 to 112 and the second
 * 201 to 213. Append new lines at the end, since inserting one renumbers those after it, and keep
 * a line below 100 stages so that it does not run into the next. Rewards count stages from 1: the
 * third goal of the first line, level 15, is id 103 and gives gold(50). `task` is left out here,
 * so `ac_id_b` is 0.
 */
export const achievements = byId(
  lines.flatMap(([name, deed, goals, reward], i) => stages(i + 1, name, deed, goals, reward)),
);

/**
 * `main_reward` is a bare number and not an item, so it is not listed.
 */
export const references: ref.References = {
  JsonEverydayTask: { "get_exp minor_reward": ref.items },
  JsonEverydayTaskGift: { vitality_reward: ref.items },
};
