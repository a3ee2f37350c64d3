// The leaderboards, computed from all players of the world.
import { leaderboardSlots } from "@com/data/RedSlot.ts";
import { leaderboard } from "@com/server/operations/index.ts";
import { gold, list, silver } from "@content/tables/rows.ts";
import { RankValue } from "@generated/proto/com/modules/leaderboard/data/vo.ts";
import { heroPower } from "../heroes.ts";
import { everybody, roleOf } from "../neighbours.ts";
import { handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { followRedDots } from "../redDots.ts";
import { hasOpened } from "../tables.ts";
import { perDay, perPlayer, type World } from "../world.ts";
import { powerOf } from "./formation.ts";
import { levelOf } from "./rankMatch.ts";

const OPENING = 27;
const LENGTH = 30;

type Measure = (player: Player) => number;

/** Simulated players don't play, so their progress follows from their level. */
const progress =
  (real: Measure, simulated: (level: number) => number): Measure =>
  (player) =>
    player.world.players.has(player.id) ? real(player) : Math.ceil(simulated(player.record.level));

/** In the order of the board types, from 1. */
const measures: Measure[] = [
  ({ record }) => record.level,
  powerOf,
  ({ own }) => Math.max(0, ...own.heroes.all.map((it) => heroPower(it.heroValue!))),
  progress(
    ({ deeds }) => deeds.count("reachFloor"),
    (level) => level ** 2 / 12,
  ),
  progress(
    ({ deeds }) => deeds.count("reachTower"),
    (level) => level * 1.5,
  ),
  levelOf,
  progress(
    ({ record }) => record.officerLevel,
    (level) => level / 6,
  ),
];

const liked = perDay(() => new Set<number>());
const fame = perPlayer(() => ({ likes: 0 }));

function ranking(world: World, type: number) {
  const measure = measures[type - 1] ?? refuse("13_1_1");
  const all = everybody(world).map((player) => ({ player, value: measure(player) }));
  return all
    .filter((it) => it.value > 0)
    .sort((a, b) => b.value - a.value)
    .slice(0, LENGTH);
}

handle(leaderboard.Rankl, (viewer, { type }) => ({
  isLike: liked(viewer).has(type) ? 1 : 0,
  ranks: ranking(viewer.world, type).map(({ player, value }, i) => {
    const numbers = { value: BigInt(value), battleNum: BigInt(powerOf(player)), popular: fame(player).likes };
    return new RankValue({ rank: i + 1, role: roleOf(player), ...numbers });
  }),
}));

handle(leaderboard.RanklDz, (player, { type, pid }) => {
  const [first] = ranking(player.world, type);
  if (first?.player.id !== pid) refuse("13_2_1");
  if (liked(player).has(type)) refuse("leaderboard_nyjdz");
  liked(player).add(type);
  fame(first.player).likes++;
  return { values: player.give(list(gold(5), silver(2000))) };
});

followRedDots((player) =>
  leaderboardSlots.map((slot, i) => [slot, Number(hasOpened(player, OPENING) && !liked(player).has(i + 1))]),
);
