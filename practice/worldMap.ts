import { HOUR_MS } from "@com/utils/durations.ts";
import { anyOf, readNumbers } from "@com/utils/lists.ts";
import { clamp, GetDistance } from "@com/utils/Mathf.ts";
import { people } from "@content/tables/heroes.ts";
import { EventValue } from "@generated/proto/com/data/vo/map.ts";
import { floorOf } from "./areas/campaign.ts";
import { happens } from "./chance.ts";
import { newId } from "./ids.ts";
import { neighbours } from "./neighbours.ts";
import { refuse } from "./operations.ts";
import { goodsOf, type Player } from "./player.ts";
import { row } from "./tables.ts";
import { perPlayer } from "./world.ts";

/** An object on the world map, and its distance in metres from the player when it was placed. */
export interface Thing {
  value: EventValue;
  distance: number;
}

/** The default position, for a player who reports none: 洛阳. */
const capital = { lat: 34.6197, lng: 112.454, adcode: "156,41,4103,410302", addesc: "中国,河南省,洛阳市,老城区" };
export const placeOf = perPlayer(() => ({ ...capital }));

const METRES_A_DEGREE = 111_194.9;
/** How far the map reaches on each of its levels, in metres. */
const reaches = [150, 650, 20_000, 200_000, 900_000];
const RENEWAL = HOUR_MS;
/** Towns have the highest types. Those of the first have another market. */
export const FIRST_TOWN = 7001;

const bandits = ["黄巾余党", "黑山贼", "流寇", "乌桓游骑", "江贼"];
const events = ["路边宝匣", "隐士草庐", "流民营地", "山贼劫道", "古井残碑"];
const heroNamed = (quality: number) => anyOf(people.filter((it) => it.quality === quality));

let placed = 0;

/** Objects that follow each other stand on a ring, near and far in turn, so that their markers don't overlap. */
function thing(player: Player, level: number, type: number, about: Partial<EventValue>): Thing {
  const turn = ++placed;
  const distance = Math.round(reaches[level - 1] * (0.62 + 0.32 * (turn % 2) + 0.06 * Math.random()));
  const direction = (0.3 * turn + 0.02 * Math.random() + level / 7) * 2 * Math.PI;
  const { lat, lng } = placeOf(player);
  const north = (distance * Math.cos(direction)) / METRES_A_DEGREE;
  const east = (distance * Math.sin(direction)) / (METRES_A_DEGREE * Math.cos((lat * Math.PI) / 180));
  const latlng = [lat + north, lng + east].map((it) => Number(it.toFixed(6))).join();
  return {
    distance,
    value: new EventValue({
      id: newId(),
      pid: newId(),
      type,
      latlng,
      level: Math.min(7, level + 1),
      desc: "",
      ...about,
    }),
  };
}

/** The farther the level reaches, the rarer the heroes and the stronger the bandits. */
function populate(player: Player, level: number): Thing[] {
  const variant = (first: number) => first + Math.floor(Math.random() * 5);
  const wild = (first: number, quality: number) => {
    const { id: otherId, name } = heroNamed(quality);
    return thing(player, level, variant(first), { otherId, name, level: quality });
  };
  const bandit = (first: number) => thing(player, level, variant(first), { name: anyOf(bandits) });
  const event = variant(3001);
  const { id: bossId, name } = heroNamed(6);
  return [
    // None of the lowest quality, which a guide soon has the player merge.
    ...[1, 2, 3].map((more) => wild(more === 3 ? 4001 : 1001, clamp(level + more, 3, 6))),
    ...[2001, 2001, 5001].map(bandit),
    thing(player, level, event, { name: events[event - 3001] }),
    thing(player, level, variant(6001), { otherId: bossId, name, level: 7 }),
    ...[0, 1].map((i) => {
      const owner = neighbours(player.world)[((level - 1) * 7 + i * 3) % neighbours(player.world).length];
      return thing(player, level, FIRST_TOWN + i, { pid: owner.id, name: owner.record.nickname });
    }),
  ];
}

const maps = perPlayer(() => new Map<number, { things: Thing[]; madeAt: number }>());

/** The objects on one level of the player's map; they are regenerated periodically. */
export function thingsOn(player: Player, level: number): Thing[] {
  if (!reaches[level - 1]) refuse("55_2_1");
  const { now } = player.world;
  const known = maps(player).get(level);
  if (known && now < known.madeAt + RENEWAL) return known.things;
  const things = populate(player, level);
  maps(player).set(level, { things, madeAt: now });
  return things;
}

const mapOf = (player: Player): Thing[][] => [...maps(player).values()].map((it) => it.things);

/** The object that a request names by both of its ids, if it is of one of the kinds (the thousands of its type). */
export function thingOf(player: Player, { mapPid, pid }: { mapPid: number; pid: number }, ...kinds: number[]): Thing {
  const found = mapOf(player)
    .flat()
    .find((it) => it.value.id === mapPid && it.value.pid === pid);
  return found && kinds.includes(Math.floor((found.value.type - 1) / 1000)) ? found : refuse("55_2_1");
}

/** The towns that the player has seen. */
export const townsOn = (player: Player): EventValue[] =>
  mapOf(player)
    .flat()
    .map((it) => it.value)
    .filter((it) => it.type >= FIRST_TOWN);

export const townOf = (player: Player, pid: number, type: number): Thing =>
  mapOf(player)
    .flat()
    .find((it) => it.value.pid === pid && it.value.type === type) ?? refuse("55_2_1");

/** A player who has left the nearest level behind finds new surroundings. */
export function moveTo(player: Player, place: typeof capital): void {
  if (GetDistance(placeOf(player), place) > reaches[0]) maps(player).clear();
  Object.assign(placeOf(player), place);
}

export function removeThing(player: Player, gone: Thing): void {
  for (const things of mapOf(player)) if (things.includes(gone)) things.splice(things.indexOf(gone), 1);
}

/** The share lost over a distance in metres, in tenths. */
const losses = [180, 700, 25_000, 250_000];

/** The rewards for beating an object. */
export function dropOf(player: Player, { value, distance }: Thing): string {
  const lost = losses.filter((it) => distance > it).length;
  const drops = row("JsonWorldDrop", value.type)!.drops.split("|");
  return drops
    .flatMap((drop) => {
      const [group, chance] = readNumbers(drop);
      const { type, reduce_type, rewards } = row("JsonWorldRewardGroup", group)!;
      if (!happens(reduce_type === 2 ? 90 - 10 * lost : chance)) return [];
      const goods = goodsOf(type === 1 ? byFloor(rewards, floorOf(player)) : rewards);
      const share = reduce_type === 1 ? 1 - lost / 10 : 1;
      return goods.map(({ bid, id, num }) => `${bid},${id},${Math.max(1, Math.floor(num * share))}`);
    })
    .join("|");
}

/** Rewards that grow with the campaign are those of the player's floor. */
function byFloor(steps: string, floor: number): string {
  const rewards = steps.split("_").map((it) => it.split(":"));
  return rewards.find(([highest]) => floor <= Number(highest))?.[1] ?? "";
}
