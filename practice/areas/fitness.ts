/*
 * Raises a player's fateLv one level per request, gated by stars and paid for in coins, and
 * answers both operations with the same state.
 */
import { RedSlot } from "@com/data/RedSlot.ts";
import { fitness } from "@com/server/operations/index.ts";
import { trainedUpTo } from "../armyBonuses.ts";
import { handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { followRedDots } from "../redDots.ts";
import { refresh } from "../strength.ts";
import { row } from "../tables.ts";

const stateOf = ({ record: { fateLv, floorStar } }: Player) => ({
  level: fateLv,
  star: floorStar,
  // Nothing has been trained at level 0.
  curAttr: row("JsonFitness", fateLv)?.fate_supply,
  allAttr: [...trainedUpTo(fateLv)].join("|"),
});

followRedDots(({ record: { fateLv, floorStar, silver } }) => {
  // A row holds the cost of reaching its own level, so at fateLv 3 row 4 decides. With no further
  // row the dot gets 0.
  const next = row("JsonFitness", fateLv + 1);
  return [[RedSlot.Fitness, Number(!!next && floorStar >= next.star_cost && Number(silver) >= next.coins_cost)]];
});

handle(fitness.fitness, stateOf);

handle(fitness.fitnessUpgrade, (player) => {
  const { record } = player;
  const next = row("JsonFitness", record.fateLv + 1) ?? refuse("fitness_wtxx");
  // Stars are only a threshold: floorStar is compared here but not reduced, while the coins are
  // paid.
  if (record.floorStar < next.star_cost) refuse("fitness_tswb");
  player.pay(`9,99901,${next.coins_cost}`);
  record.fateLv++;
  refresh(player, ...player.own.heroes.all);
  return stateOf(player);
});
