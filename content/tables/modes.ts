// Modes against the computer: tower, daily treasures, exploration, expeditions, mines and the board of checkpoints.

import { type Enemy, FLOORS, floorEnemies, teamPower, towerFloor } from "./growth.ts";
import { people } from "./heroes.ts";
import * as ref from "./references.ts";
import {
  businessCurrency,
  byId,
  catchSoul,
  exp,
  food,
  fragment,
  gold,
  item,
  list,
  neat,
  provisions,
  range,
  rune,
  silver,
  soul,
  table,
} from "./rows.ts";
import { runeId } from "./runes.ts";

const TOWER_FLOORS = 300;
const towerBosses = people.filter(({ id, quality }) => id <= 10162 && quality >= 3);
/** Better ones towards the top, and different ones on neighbouring floors. */
const towerBoss = (floor: number): number =>
  towerBosses[Math.floor((floor * (towerBosses.length - 16)) / TOWER_FLOORS) + 5 * (floor % 4)].id;

/** The boss of a tower floor, and who stands by him. */
export function towerEnemies(floor: number): Enemy[] {
  const [captain, ...others] = floorEnemies(towerFloor(floor));
  return [{ ...captain, heroId: towerBoss(floor) }, ...others];
}

/** What is recommended for a floor is never less than for the one before. */
const towerPower = range(1, TOWER_FLOORS).map((floor) => teamPower(towerEnemies(floor)));
const recommended = towerPower.map((_, i) => neat(1.05 * Math.max(...towerPower.slice(0, i + 1))));

export const JsonTower = table(
  Object.fromEntries(
    range(1, TOWER_FLOORS).map((floor) => {
      const milestone = floor % 5 === 0;
      return [
        floor,
        {
          tower_floor: floor,
          tower_name: `第${floor}层`,
          recommend: recommended[floor - 1],
          image: towerBoss(floor),
          first_reward: list(gold(5 + Math.floor(floor / 10)), item(12061, 5 + floor)),
          base_rewards: list(silver(neat(2000 + 500 * floor)), item(12061, 2 + Math.floor(floor / 5))),
          special_rewardsq: milestone
            ? list(
                item(12077, 10 + Math.floor(floor / 2)),
                item(floor % 10 ? 12078 : 12079, 1 + Math.floor(floor / 20)),
              )
            : "",
          display_reward: milestone
            ? floor % 25 === 0
              ? item(12131, 1 + Math.floor(floor / 50))
              : item(12186, 1 + Math.floor(floor / 50))
            : "",
        },
      ];
    }),
  ),
);

const treasures: [name: string, levels: number, show: (step: number) => string][] = [
  ["银币宝藏", 18, (step) => list(silver(50000 * step ** 2), item(13001, step))],
  ["将魂宝藏", 21, (step) => list(soul(30000 * step ** 2), item(13003, step))],
  ["进阶宝藏", 27, (step) => list(item(12071, 500 * step ** 2), silver(10000 * step))],
  ["精炼宝藏", 33, (step) => list(item(12061, 40 * step ** 2), silver(10000 * step))],
  ["升星宝藏", 39, (step) => list(item(12077, 20 * step ** 2), silver(10000 * step))],
];

export const JsonDayTreasure = byId(
  treasures.flatMap(([name, opens, show], i) =>
    range(1, 5).map((step) => ({
      id: (i + 1) * 10 + step,
      name,
      new_type: i + 1,
      difficulty_lv: step,
      open_lv: opens + (step - 1) * 15,
      gift_show: show(step),
      isSort: i + 1,
      fight_times: 2,
      cover_image: `treasure_${i + 1}`,
    })),
  ),
);

const FLOOR_ID = 661000;
/** Rewards of an exploration by the floor reached; up to the last floor. */
const bands = [0, 10, 30, 60, 100, 160, 240, 350, 500, 700, 1000, 1500, FLOORS + 1];
export const JsonExploreQrew = byId(
  bands.slice(1).map((end, i) => ({
    id: i + 1,
    range: `${FLOOR_ID + bands[i]},${FLOOR_ID + end - 1}`,
    reward: list(
      item(12071, 100 * (i + 1)),
      silver(10000 * (i + 1)),
      food(30001 + Math.min(5, Math.floor(i / 2)), 1),
      // Of the tactic that opens next; the first is known from the start.
      fragment(4100 + Math.min(10, Math.max(2, i)), 1),
    ),
  })),
);

const expedition = (
  id: number,
  name: string,
  quality: number,
  hours: number,
  max: number,
  limit: string,
  ...rewards: string[]
) => ({
  id,
  name,
  quality,
  rewards: list(...rewards),
  need_stamina: 500 * quality,
  need_time: hours * 3600,
  gold: 10 + 10 * hours,
  max,
  limit,
});

/** Tasks; `limit` asks for a hero of so many stars and for camps. */
export const JsonExpedition = byId([
  expedition(1, "巡视乡里", 2, 1, 2, "1|1", silver(20000), item(13005, 1)),
  expedition(2, "剿灭山贼", 2, 1, 2, "1|2", soul(15000), item(13051, 1)),
  expedition(3, "护送商队", 2, 1, 2, "1|3", businessCurrency(50)),
  expedition(4, "征募新兵", 2, 2, 3, "2|4", item(12082, 1)),
  expedition(5, "打探军情", 3, 2, 3, "2|1,2", item(12071, 500), silver(20000)),
  expedition(6, "押运粮草", 3, 2, 3, "2|3,4", provisions(500), soul(20000)),
  expedition(7, "修筑城防", 3, 3, 3, "3|2,5", item(12061, 40)),
  expedition(8, "采买战马", 3, 3, 3, "3|4,5", silver(80000)),
  expedition(9, "奇袭敌营", 4, 4, 4, "4|1,3", item(12130, 1), soul(30000)),
  expedition(10, "出使邻国", 4, 4, 4, "4|1,2,3", item(13007, 1), item(12077, 30)),
  expedition(11, "寻访隐士", 4, 4, 4, "4|4", fragment(4104, 2), item(12083, 50)),
  expedition(12, "平定叛乱", 5, 6, 5, "5|2,4,5", item(12130, 2), item(12071, 2000)),
  expedition(13, "火烧粮仓", 5, 6, 5, "5|1,3,5", item(12131, 2), item(12061, 150)),
  expedition(14, "北伐中原", 6, 8, 6, "5|1,2,3,4", gold(150), item(12072, 10)),
  expedition(15, "远征西域", 6, 8, 6, "6|2,3,4,5", gold(150), item(12073, 5), item(13006, 1)),
]);

const ores = ["铁矿", "铜矿", "金矿"];
/** The pages of a region, the best first. The tutorial needs the single hole of the first. */
const minePages = [
  ["王者", 1],
  ["富饶", 5],
  ["优质", 5],
  ["普通", 5],
  ["贫瘠", 3],
] as const;
/** The holes of the three regions. `output` is silver an hour, `stones` refining stones an hour; both are optional. */
export const JsonOreholeCreate = byId(
  ores.flatMap((ore, region) =>
    minePages.flatMap(([quality, holes], i) =>
      range(1, holes).map((pos) => {
        const type = minePages.length - i;
        return {
          id: (region + 1) * 100 + (i + 1) * 10 + pos,
          r_id: region + 1,
          page: i + 1,
          pos,
          name: quality + ore,
          type,
          output: 3600 * (type + 2 * region),
          stones: 2 * (type + 2 * region),
        };
      }),
    ),
  ),
);

/** Events of the 19 checkpoints of a layer: fight, choice of rewards, of bonuses, shop, recovery, resurrection. */
const events = [1, 2, 1, 3, 1, 5, 1, 4, 1, 2, 1, 6, 1, 3, 1, 5, 1, 2, 1];
const eventNames = ["", "遭遇战", "战利品", "锦囊", "行商", "营地", "医馆"];
const LAYERS = 5;
export const JsonSpaceBattle = table(
  Object.fromEntries(
    range(0, LAYERS - 1).flatMap((layer) =>
      events.map((type, i) => [
        layer * events.length + i + 1,
        { name: i === events.length - 1 ? "守关大将" : eventNames[type], type },
      ]),
    ),
  ),
);

// The world map.
const openWorld = (gifts: [floor: number, rewards: string][]): string =>
  gifts.map(([floor, rewards]) => `${floor}:${rewards}`).join("_");

export const JsonWorldRewardGroup = table({
  1: {
    type: 1,
    reduce_type: 0,
    rewards: openWorld([
      [30, silver(5000)],
      [100, silver(20000)],
      [300, silver(60000)],
      [FLOORS, silver(200000)],
    ]),
  },
  2: {
    type: 1,
    reduce_type: 0,
    rewards: openWorld([
      [30, exp(50)],
      [100, exp(200)],
      [300, exp(800)],
      [FLOORS, exp(3000)],
    ]),
  },
  3: { type: 0, reduce_type: 2, rewards: catchSoul(10) },
  4: { type: 0, reduce_type: 1, rewards: list(soul(10000), item(12077, 5)) },
  5: { type: 0, reduce_type: 0, rewards: list(gold(20), item(13011, 1)) },
  6: { type: 0, reduce_type: 1, rewards: list(item(12130, 1), rune(runeId(4, 31, 1), 1)) },
  7: { type: 0, reduce_type: 0, rewards: list(silver(50000), item(12061, 20), item(13031, 1)) },
});

/** Objects of the map by type: wild heroes, people, events, bosses and towns. */
const objects: [type: number, ...groups: number[]][] = [
  ...range(1001, 1005).map((type): [number, ...number[]] => [type, 3]),
  // After a victory over bandits only experience and silver are shown.
  ...range(2001, 2005).map((type): [number, ...number[]] => [type, 1, 2]),
  ...range(3001, 3005).map((type): [number, ...number[]] => [type, 5]),
  ...range(4001, 4005).map((type): [number, ...number[]] => [type, 3, 4]),
  ...range(5001, 5005).map((type): [number, ...number[]] => [type, 1, 2]),
  ...range(6001, 6005).map((type): [number, ...number[]] => [type, 6]),
  ...range(7001, 7007).map((type): [number, ...number[]] => [type, 7]),
];
export const JsonWorldDrop = table(
  Object.fromEntries(
    objects.map(([type, ...groups]) => [type, { drops: groups.map((group) => `${group},100`).join("|") }]),
  ),
);

export const JsonWorldActivity = table({
  1: { activity_name: "黄巾余党四处作乱，剿灭可得双倍银币", activity_icon: "activity_1" },
  2: { activity_name: "名将云游四方，收服几率提升", activity_icon: "activity_2" },
  3: { activity_name: "天降祥瑞，宝匣遍地", activity_icon: "activity_3" },
});

const line = (type: 0 | 1 | 2, desc: string) => ({ type, desc });
/** What wild heroes say on meeting, on being won and on refusing. */
export const JsonMapConversation = table({
  1: line(0, "来者何人？报上名来！"),
  2: line(0, "某家在此修行，不问世事。"),
  3: line(0, "想让我效力，先拿出诚意。"),
  4: line(0, "乱世之中，良禽择木而栖。"),
  5: line(1, "承蒙厚爱，愿效犬马之劳！"),
  6: line(1, "主公在上，请受末将一拜。"),
  7: line(1, "好！今后同生共死。"),
  8: line(2, "道不同，不相为谋。"),
  9: line(2, "区区薄礼，也想收买我？"),
  10: line(2, "改日再会，告辞！"),
});

export const references: ref.References = {
  JsonDayTreasure: { gift_show: ref.items },
  JsonExpedition: { rewards: ref.items },
  JsonExploreQrew: { reward: ref.items, range: ref.each(",", ref.key("JsonHangup")) },
  JsonTower: { image: ref.key("JsonHero"), "first_reward base_rewards special_rewardsq display_reward": ref.items },
  JsonWorldDrop: { drops: ref.inEntries("JsonWorldRewardGroup", 0) },
};
