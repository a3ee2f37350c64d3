// The idle campaign: floors with their yields, gifts of every five floors, star rewards and short stories.

import { FLOORS, floorExp, playerExp, STARS_A_FLOOR } from "./growth.ts";
import { says } from "./guides.ts";
import * as ref from "./references.ts";
import { equip, exp, gold, item, list, neat, range, rune, silver, soul, table } from "./rows.ts";
import { runeId } from "./runes.ts";

/**
 * Added to the floor, this makes the keys of both JsonHangup and JsonHangupDrop, so the two rows
 * of a floor are found by the same number. The gifts are keyed by the bare floor.
 */
const FLOOR_ID = 661000;
const floors = range(0, FLOORS);

/** Regions of the land; each is fought for in ten groups of five floors. */
const regions = (
  "涿郡 大兴山 青州 广宗 颍川 洛阳 汜水关 虎牢关 长安 北海 濮阳 徐州 小沛 宛城 寿春 下邳 白马 延津 汝南 官渡 " +
  "仓亭 邺城 柳城 新野 博望坡 襄阳 长坂坡 夏口 柴桑 赤壁 华容道 南郡 桂阳 长沙 合肥 潼关 葭萌关 成都 定军山 汉中"
).split(" ");
const stages = "初探 前哨 哨塔 外营 粮道 中营 辕门 大帐 坚壁 决战".split(" ");
/**
 * Floors 1 to 5 are group 1 and floor 6 opens group 2. Floor 0 falls into group 0, outside the
 * regions.
 */
const groupOf = (floor: number): number => Math.ceil(floor / 5);
/**
 * Ten groups of five make 50 floors a region: floor 50 is still 涿郡, floor 51 is 大兴山. After the 40
 * regions, from floor 2001, the names would start over. Floor 0 would give -1, which names no
 * region, so callers have to handle it apart.
 */
const regionOf = (floor: number): number => Math.floor((groupOf(floor) - 1) / stages.length) % regions.length;

const scouts = [
  "斥候来报：前方发现敌军踪迹，请主公定夺。",
  "村民哭诉：贼兵抢走了过冬的粮食！",
  "探子回报：敌营守备松懈，正是良机。",
  "军士：山道狭窄，须防伏兵。",
  "老者：将军，过了这座桥便是敌营。",
  "信使：友军被围，请速速驰援！",
  "猎户：林中有鼓声，怕是来者不善。",
];

export const JsonHangup = table(
  Object.fromEntries(
    floors.map((floor) => {
      // Floor 0 is divisible by 5 too, and without the first condition it would become a boss
      // floor with no region to name.
      const boss = floor > 0 && floor % 5 === 0;
      return [
        FLOOR_ID + floor,
        {
          name: floor === 0 ? "初阵" : `第${floor}关`,
          floor_desc: boss
            ? `${regions[regionOf(floor)]}守将：想过此关，先问过我手中兵刃！`
            : scouts[floor % scouts.length],
          isboss: boss ? 1 : 0,
          fire_scene: floor === 0 ? 1 : (regionOf(floor) % 7) + 1,
        },
      ];
    }),
  ),
);

interface Story {
  place: string;
  before: string[];
  after: string[];
}

/**
 * Keyed by floor; a floor without an entry gets empty texts in JsonHangupDrop. Several opponents,
 * such as those of floors 5, 10 and 30, are commanders whose armies end on that floor in
 * armies.ts, so change the two together.
 */
const stories: Record<number, Story> = {
  1: {
    place: "battle1",
    before: [
      says("left", "刘备", "前方村庄火光冲天，定是黄巾贼作乱！"),
      says("right", "张飞", "大哥莫急，看俺去会会他们！"),
    ],
    after: [says("left", "刘备", "百姓得救了，诸位辛苦。"), says("right", "关羽", "贼众未远，当乘胜追击。")],
  },
  5: {
    place: "battle1",
    before: [says("right", "管亥", "区区乡勇，也敢拦我黄巾大军？"), says("left", "关羽", "插标卖首之辈，何足道哉！")],
    after: [says("left", "刘备", "涿郡既定，前路尚远。")],
  },
  10: {
    place: "battle2",
    before: [says("right", "张梁", "苍天已死，黄天当立！"), says("left", "卢植", "妖言惑众，今日便是你的末日。")],
    after: [says("left", "卢植", "玄德有勇有谋，他日必成大器。")],
  },
  20: {
    place: "battle4",
    before: [says("right", "张宝", "且看我妖雾弥天！"), says("left", "皇甫嵩", "传令，火攻！")],
    after: [says("left", "皇甫嵩", "妖术破矣，张角已是孤军。")],
  },
  30: {
    place: "battle4",
    before: [says("right", "张角", "大贤良师在此，谁敢上前！"), says("left", "曹操", "天下大乱，正是英雄用武之时。")],
    after: [says("left", "曹操", "黄巾已平，然乱世方才开始。")],
  },
  50: {
    place: "battle2",
    before: [says("right", "华雄", "十八路诸侯，可有敢战之人？"), says("left", "关羽", "酒且斟下，某去便来。")],
    after: [says("left", "曹操", "酒尚温时斩华雄，真神人也！")],
  },
  75: {
    place: "battle7",
    before: [says("right", "吕布", "虎牢关前，谁敢与我一战！"), says("left", "张飞", "三姓家奴休走，燕人张飞在此！")],
    after: [says("right", "吕布", "今日以多胜少，来日再战！"), says("left", "刘备", "吕布骁勇，诸君不可轻敌。")],
  },
  100: {
    place: "battle7",
    before: [says("right", "董卓", "天子在我手中，谁敢不从！"), says("left", "袁绍", "吾剑未尝不利！")],
    after: [says("left", "貂蝉", "董贼已除，愿天下再无战火。")],
  },
  150: {
    place: "battle6",
    before: [says("right", "张绣", "宛城已布下天罗地网。"), says("left", "典韦", "主公快走，典韦断后！")],
    after: [says("left", "曹操", "痛失恶来，孤之过也！")],
  },
  200: {
    place: "battle1",
    before: [says("right", "颜良", "河北颜良在此，曹军谁来送死？"), says("left", "张辽", "有请云长出战！")],
    after: [says("left", "关羽", "吾弟张翼德，于百万军中取上将首级如探囊取物。")],
  },
  300: {
    place: "battle3",
    before: [
      says("left", "刘备", "备欲伸大义于天下，愿先生教我。"),
      says("right", "诸葛亮", "将军既不弃，亮愿效犬马之劳。"),
    ],
    after: [says("right", "诸葛亮", "博望初用兵，且看火起。")],
  },
  400: {
    place: "battle5",
    before: [says("right", "曹操", "孤有百万雄师，何愁江东不平？"), says("left", "周瑜", "万事俱备，只欠东风。")],
    after: [says("left", "诸葛亮", "东风已至，赤壁火起！")],
  },
  500: {
    place: "battle6",
    before: [says("right", "孟获", "南中之地，岂容汉人撒野！"), says("left", "诸葛亮", "攻心为上，且擒且纵。")],
    after: [says("right", "孟获", "丞相天威，南人不复反矣。")],
  },
};

/** Items that idling on a floor may find. */
function finds(floor: number): string {
  // Quality rises by one every 40 floors and stops at 5 from floor 160 on. The remainder walks
  // through six pieces: floor 85 has quality 3 and remainder 1, which makes equipment 3012.
  const quality = Math.min(5, 1 + Math.floor(floor / 40));
  return list(
    item(12071, 1),
    equip(quality * 1000 + 11 + (floor % 6), 1),
    floor >= 20 ? item(12061, 1) : "",
    floor >= 100 ? rune(runeId(1, 11, 1 + (floor % 6)), 1) : "",
    floor >= 150 ? item(12094, 1) : "",
  );
}

/** Each of the first floors brings exactly one level, so that no level's guide is passed over. */
const GUIDED_FLOORS = 6;
/**
 * Floors 0 to 5 pay playerExp(1) to playerExp(6); from floor 6 on, floorExp takes over.
 */
const expOf = (floor: number): number => (floor < GUIDED_FLOORS ? playerExp(floor + 1) : floorExp(floor));

/** What an hour of idling brings; it never falls from one floor to the next. */
const idleExp: number[] = [];
// A running maximum covers dips, such as one where the two formulas meet: 100, 80, 120 would
// become 100, 100, 120. It relies on the floors being walked upwards from 0, which also makes the
// index of the list the floor itself.
for (const floor of floors) idleExp.push(Math.max(idleExp.at(-1) ?? 0, neat(expOf(floor) * 2)));

export const JsonHangupDrop = table(
  Object.fromEntries(
    floors.map((floor) => {
      // Floor 0 yields silver, souls and finds as floor 1 does, while experience still goes by the
      // real floor. On floor 10 an hour brings silver of 3000 + 1500 and souls of 1500 + 900, each
      // passed through neat.
      const won = Math.max(1, floor);
      const boss = floor > 0 && floor % 5 === 0;
      const story = stories[floor];
      return [
        FLOOR_ID + floor,
        {
          drop_fix_hour: list(silver(neat(3000 + 150 * won)), exp(idleExp[floor]), soul(neat(1500 + 90 * won))),
          rand_drop: finds(won),
          floor_drop_fix_1: list(
            exp(expOf(floor)),
            silver(neat(1000 + 80 * won)),
            item(12071, neat(20 + 12 * won)),
            boss ? item(12082, 1) : "",
            boss && floor % 25 === 0 ? gold(50) : "",
          ),
          desc_front: story?.before.join("|") ?? "",
          desc_after: story?.after.join("|") ?? "",
          desc_background: story?.place ?? "",
        },
      ];
    }),
  ),
);

const bossFloors = range(1, FLOORS / 5).map((group) => group * 5);

export const JsonHangupGift = table(
  Object.fromEntries(
    bossFloors.map((floor) => [
      floor,
      {
        floor_name: `${regions[regionOf(floor)]}·${stages[(groupOf(floor) - 1) % stages.length]}`,
        gift: list(
          gold(20 + 10 * Math.floor(floor / 100)),
          soul(neat(3000 + 200 * floor)),
          floor % 10 === 0 ? item(12130, 1) : item(12077, 5 + Math.floor(floor / 50)),
          // A keepsake, for the end of the first war of the story.
          floor === 30 ? item(13054, 1) : "",
        ),
        star: floor,
      },
    ]),
  ),
);

/** The star counts that have a reward: every 20 at first, then every 60. */
const thresholds = [
  ...range(1, 15).map((i) => i * 20),
  ...range(6, Math.floor((FLOORS * STARS_A_FLOOR) / 60)).map((i) => i * 60),
];

export const JsonHangupStar = table(
  Object.fromEntries(
    thresholds.map((star, i) => {
      // The same remainder picks the item and the currency, so the gold price always goes with
      // item 12077.
      const paidInGold = i % 3 === 2;
      const [id, count] = (
        [
          [12071, 100 + 20 * i],
          [12061, 20 + 2 * i],
          [12077, 10 + i],
        ] as const
      )[i % 3];
      // The fourth step, i = 3, stands at 80 stars: it gives 160 of item 12071, or 480 as reward2,
      // at a price of neat(11000). The first step has upgrad_can 0, although its price is filled
      // in, and the last has 0 as next_star.
      return [
        star,
        {
          next_star: thresholds[i + 1] ?? 0,
          star_need: star,
          reward1: item(id, count),
          reward2: item(id, count * 3),
          upgrad_can: i === 0 ? 0 : 1,
          upgrad_type: paidInGold ? 1 : 3,
          upgrad_price: paidInGold ? 20 + 2 * i : neat(5000 + 2000 * i),
        },
      ];
    }),
  ),
);

/**
 * A step names its successor by star count, which is the key of this same table, so next_star is
 * looked up in JsonHangupStar itself.
 */
export const references: ref.References = {
  JsonHangupDrop: { "drop_fix_hour rand_drop floor_drop_fix_1": ref.items, "desc_front desc_after": ref.talk },
  JsonHangupGift: { gift: ref.each("#", ref.items) },
  JsonHangupStar: { next_star: ref.key("JsonHangupStar"), "reward1 reward2": ref.items },
};
