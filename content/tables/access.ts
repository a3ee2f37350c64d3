// Where things come from. The links are worked out from what each place gives, so that none leads astray.

import { ResourceType } from "@com/data/ResourceType.ts";
import { JsonHangupDrop, JsonHangupGift, JsonHangupStar } from "./campaign.ts";
import { JsonAchievement } from "./carnival.ts";
import { JsonItemArm } from "./equipment.ts";
import { JsonZhenQi } from "./halos.ts";
import { people } from "./heroes.ts";
import { JsonHero } from "./heroTables.ts";
import { JsonItemDirect } from "./items.ts";
import { JsonDayTreasure, JsonExpedition, JsonExploreQrew, JsonTower, JsonWorldRewardGroup } from "./modes.ts";
import * as ref from "./references.ts";
import * as rivalry from "./rivalry.ts";
import type { Row } from "./rows.ts";
import { equip, friendPoints, gold, halo, hero, item, prestige, rune, silver, table } from "./rows.ts";
import { JsonFuShi } from "./runes.ts";
import { JsonShop, shops } from "./shops.ts";
import { JsonShopSummon } from "./summons.ts";
import { JsonEverydayTask, JsonEverydayTaskGift } from "./tasks.ts";

const { GenuineEnergyBid, HeroBid, ResourceBid, MedalID, MedalTokenID } = ResourceType;

/** What the fields of a table give. */
const from = (rows: Record<string, Row>, ...fields: string[]): string[] =>
  Object.values(rows).flatMap((row) => fields.map((field) => `${row[field]}`));

/**
 * Both bounds are inclusive. The count of 1 is a filler, since the index built from the places
 * keeps just kind and id.
 */
const ofQuality = (things: { id: number; quality: number }[], from: number, to: number, as: typeof item): string[] =>
  things.filter(({ quality }) => quality >= from && quality <= to).map(({ id }) => as(id, 1));

const sold = (shop: keyof typeof shops): string[] =>
  from(
    Object.fromEntries(Object.entries(JsonShop).filter(([, it]) => it.purchase_type === shops[shop])),
    "purchase_things",
  );

/**
 * A preview entry carries the id before its "#", and the size of the id decides the kind: 10001
 * would be read as a hero, 5011 as a piece of equipment. Equipment ids must therefore stay at 9999
 * or below.
 */
const summoned = Object.values(JsonShopSummon).flatMap(({ preview, get_res }) => [
  get_res,
  ...preview.split(",").map((entry) => {
    const [id] = entry.split("#").map(Number);
    return id > 9999 ? hero(id, 1) : equip(id, 1);
  }),
]);

/**
 * Things that cannot be handed in leave an empty string, which the pattern that reads the places
 * passes over.
 */
const traded = [
  ...Object.values(JsonItemDirect).map((it) => (it.isSubmit ? item(it.id, 1) : "")),
  ...Object.values(JsonItemArm).map((it) => (it.isSubmit ? equip(it.id, 1) : "")),
];

/**
 * A place is known by its position in the list plus one, in the icon table as well as in the ways.
 * Moving an entry renumbers both together, and it also changes which ways come first.
 */
type Place = [name: string, module: string, tab: number, gives: string[]];

/** Name, module, tab and rewards, also those that only the server's rules name. A dialog lists the first that fit. */
const places: Place[] = [
  ["购买银币", "SilverTreasurePopup", 0, [silver(1)]],
  ["每日宝藏", "DailyTreasure", 0, from(JsonDayTreasure, "gift_show")],
  ["招募寻宝", "Gashapon", 0, summoned],
  [
    "挂机闯关",
    "HangupThree",
    0,
    [
      ...from(JsonHangupDrop, "drop_fix_hour", "rand_drop", "floor_drop_fix_1"),
      ...from(JsonHangupGift, "gift"),
      ...from(JsonHangupStar, "reward1"),
    ],
  ],
  ["试炼塔", "TrialTower", 0, from(JsonTower, "first_reward", "base_rewards", "special_rewardsq", "display_reward")],
  ["探索", "Explore", 0, from(JsonExploreQrew, "reward")],
  [
    "天下大势",
    "MapPopup",
    0,
    [...from(JsonWorldRewardGroup, "rewards"), ...ofQuality(people, 2, 6, hero), ...sold("lures")],
  ],
  ["猎命", "Halo", 0, ofQuality(Object.values(JsonZhenQi), 1, 5, halo)],
  [
    "竞技场",
    "Arena",
    0,
    [
      ...from(rivalry.JsonArena, "rewards_item"),
      ...from(rivalry.JsonArenaSeasonReward, "rewards_item"),
      prestige(1),
      item(12071, 1),
    ],
  ],
  ["矿战", "Mine", 0, [silver(1), item(12061, 1), ...sold("mine")]],
  ["远征", "Expedition", 0, from(JsonExpedition, "rewards")],
  [
    "军团",
    "Union",
    0,
    [
      ...from(rivalry.JsonFamilyBOSS, "battleRew", "killRew", "Reward1"),
      ...from(rivalry.JsonFamilyDonateRew, "rewards"),
    ],
  ],
  [
    "跨服竞技场",
    "CrossServiceArena",
    0,
    [...from(rivalry.JsonCrossArenaRankReward, "rewards_item"), ...from(rivalry.JsonCrossArenaDailyBox, "reward")],
  ],
  ["排位赛", "RankMatch", 0, from(rivalry.JsonRankMatchLevel, "rewards")],
  [
    "每日任务",
    "Mission",
    0,
    [
      ...from(JsonEverydayTask, "get_exp", "minor_reward"),
      ...from(JsonEverydayTaskGift, "vitality_reward"),
      ...from(JsonAchievement, "reach_ac_rewards"),
    ],
  ],
  ["道具商店", "Shop", 0, sold("goods")],
  ["军备商店", "Shop", 1, sold("arms")],
  ["特惠商店", "Shop", 2, sold("daily")],
  ["声望商店", "Shop", 3, sold("prestige")],
  ["战魂商店", "Shop", 4, sold("duel")],
  ["符石商店", "Shop", 5, sold("runes")],
  ["命格商店", "Shop", 6, sold("halos")],
  ["威望商店", "Shop", 7, sold("medals")],
  ["碎片商店", "Shop", 8, sold("fragments")],
  [
    "祭坛",
    "Synthesis",
    0,
    [
      ...ofQuality(people, 3, 7, hero),
      ...ofQuality(Object.values(JsonItemArm), 2, 7, equip),
      ...ofQuality(Object.values(JsonFuShi), 2, 7, rune),
    ],
  ],
  ["集市", "MapPopup", 0, traded],
  ["好友互赠", "Friend", 0, [friendPoints(1)]],
  // The daily gifts of the cards; every payment brings fragments besides.
  ["月卡福利", "PuList", 1016, [gold(1), item(12082, 1), item(20001, 1)]],
];

/**
 * The tab goes to a different field depending on the module: "PuList" puts 1016 into module_ID2,
 * which has to be a key of JsonActivity, while the shops repeat theirs in indexText. Elsewhere
 * both are 0.
 */
export const JsonAccessIcon = table(
  Object.fromEntries(
    places.map(([module_name, module_ID, index], i) => [
      i + 1,
      {
        module_name,
        module_ID,
        index,
        module_ID2: module_ID === "PuList" ? index : 0,
        moduleText: module_ID,
        indexText: module_ID === "Shop" ? index : 0,
      },
    ]),
  ),
);

/** Dialogs list no more ways than this. */
const MOST_WAYS = 4;

/** The places that give each thing, as "kind,id". */
const ways = new Map<string, number[]>();
for (const [i, [, , , gives]] of places.entries()) {
  // Triples are picked out whatever separates them, so "6,12071,20|9,5,1" gives "6,12071" and
  // "9,5". The "|" of the join keeps the last number of one string from running into the first of
  // the next.
  const given = [...gives.join("|").matchAll(/(\d+),(\d+),\d+/g)].map(([, kind, id]) => `${kind},${id}`);
  // The set counts a place once for a thing it gives several times. As places are walked in order,
  // the numbers of a thing ascend, and the earlier places survive when the list is cut.
  for (const thing of new Set(given)) ways.set(thing, [...(ways.get(thing) ?? []), i + 1]);
}
const waysTo = (kind: number, id: number): number[] => ways.get(`${kind},${id}`) ?? [];

// What only grows out of another thing comes from where that does. The merit token is the same counter as the medals.
for (const { id, union_realid } of Object.values(JsonHero)) {
  // A hero whose union_realid is another hero takes over that hero's ways, replacing those found
  // for his own id.
  if (id !== union_realid) ways.set(`${HeroBid},${id}`, waysTo(HeroBid, union_realid));
}
for (const { id, quality_up } of Object.values(JsonZhenQi)) {
  // Ways are handed up one step at a time. In a chain a, b, c the row of a has to come before that
  // of b, because c copies what b holds at that moment.
  if (quality_up) ways.set(`${GenuineEnergyBid},${quality_up}`, waysTo(GenuineEnergyBid, id));
}
ways.set(`${ResourceBid},${MedalTokenID}`, waysTo(ResourceBid, MedalID));

/** The ways to any of these things, the most frequent first. */
function waysToAny(kind: number, ids: number[]): number[] {
  // Duplicates are kept here on purpose, as they are the votes. Ways 3,7 and 7 and 3,7,9 of three
  // things count 7 three times, 3 twice and 9 once, which gives 7,3,9. Equal counts stay in the
  // order they were met, because the sort is stable.
  const all = ids.flatMap((id) => waysTo(kind, id));
  const timesOf = (way: number) => all.filter((it) => it === way).length;
  return [...new Set(all)].sort((a, b) => timesOf(b) - timesOf(a));
}

const rows: { major_type: number; item_id: string; Access_ID: string; Access_ID2: string }[] = [];
/**
 * Cutting happens here, so callers may pass a list of any length. An empty one leaves Access_ID
 * empty.
 */
const add = (major_type: number, ids: number[], to: number[]) =>
  rows.push({ major_type, item_id: ids.join(","), Access_ID: to.slice(0, MOST_WAYS).join(","), Access_ID2: "" });

/** Heroes are also asked for by their quality alone. */
for (const quality of [2, 3, 4, 5, 6, 7]) {
  // The quality stands where an id would, so 2 to 7 must not be ids of heroes. The check of
  // references below skips values under 10 for the same reason.
  add(
    HeroBid,
    [quality],
    waysToAny(
      HeroBid,
      people.filter((it) => it.quality === quality).map(({ id }) => id),
    ),
  );
}
for (const kind of Object.keys(ref.kinds).map(Number)) {
  // The comma in the prefix matters: without it, kind 1 would also collect the things of kind 10.
  const ids = [...ways.keys()].flatMap((thing) => (thing.startsWith(`${kind},`) ? Number(thing.split(",")[1]) : []));
  // Things are compared by the ways that remain after the cut, so two that differ from the fifth
  // way on share a row.
  const likely = (id: number) => waysTo(kind, id).slice(0, MOST_WAYS).join(",");
  for (const to of new Set(ids.map(likely))) {
    const same = ids.filter((id) => likely(id) === to);
    // One member can speak for the group, since the others have the same ways once they are cut.
    // The group is not empty, as its key was made from these ids.
    add(kind, same, waysTo(kind, same[0]));
  }
  // Some dialogs ask for anything of a kind.
  add(kind, [0], waysToAny(kind, ids));
}
/** What the stall trades in. */
add(999, [999], [places.findIndex(([name]) => name === "集市") + 1]);

export const JsonAccess = table(Object.fromEntries(rows.map((row, i) => [i + 1, row])));

/**
 * Not each item_id is an id: 0 asks for a whole kind, 2 to 7 for a quality of hero, and 999 for
 * the stall. These yield no reference, and the rest are looked up in the table that belongs to
 * their major_type.
 */
export const references: ref.References = {
  JsonAccess: {
    Access_ID: ref.keys("JsonAccessIcon"),
    item_id: ref.each(",", (value, { major_type }) =>
      value === "0" || Number(value) < 10 || major_type === 999 ? [] : [ref.to(ref.kinds[`${major_type}`]!, value)],
    ),
  },
  JsonAccessIcon: { module_ID2: ref.key("JsonActivity") },
};
