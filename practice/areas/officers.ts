import { ClaimState } from "@com/data/ClaimState.ts";
import { core } from "@com/server/operations/index.ts";
import type { Deed } from "@content/tables/deeds.ts";
import { TaskValue } from "@generated/proto/com/data/vo/player.ts";
import { expects, handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { row } from "../tables.ts";
import { perPlayer } from "../world.ts";

// Officer ranks: four goals lead from each to the next.

const PROMOTION = 1;
const claimed = perPlayer(() => new Set<number>());

function goalsOf(player: Player): TaskValue[] {
  const rank = row("JsonTarget", player.record.officerLevel)!;
  return [rank.task1, rank.task2, rank.task3, rank.task4].map((id) => {
    const { deed, limit_1 } = row("JsonTargetTask", id)!;
    const pro = player.deeds.count(deed as Deed);
    const reached = pro >= limit_1 ? ClaimState.Ready : ClaimState.NotYet;
    return new TaskValue({ id, pro, state: claimed(player).has(id) ? ClaimState.Claimed : reached });
  });
}

/** For tests: does all that the goals of the player's rank ask for. */
export function reachGoals(player: Player): void {
  for (const { id } of goalsOf(player)) {
    const { deed, limit_1 } = row("JsonTargetTask", id)!;
    player.deeds.report(deed as Deed, limit_1);
  }
}

handle(core.doGetTarget, (player, { level }) => {
  if (level !== player.record.officerLevel) refuse("target_incomplete");
  return { taskValue: goalsOf(player) };
});

handle(core.doGetTargetReward, (player, { fieldId }) => {
  const goal = goalsOf(player).find((it) => it.id === fieldId);
  if (goal?.state !== ClaimState.Ready) refuse("target_incomplete");
  claimed(player).add(fieldId);
  return { values: player.give(row("JsonTargetTask", fieldId)!.reward) };
});

handle(core.doGetUpgradeBuild, (player, request) => {
  expects(request, { buildType: PROMOTION, houseType: 0 });
  const isDone = goalsOf(player).every((it) => it.state !== ClaimState.NotYet);
  if (!isDone || !row("JsonTarget", player.record.officerLevel + 1)) refuse("target_incomplete");
  const unclaimed = goalsOf(player).filter((it) => it.state === ClaimState.Ready);
  player.record.officerLevel++;
  return { values: unclaimed.flatMap(({ id }) => player.give(row("JsonTargetTask", id)!.reward)) };
});
