// What the client asks during and after a fight.
import { readRewards } from "@com/component/helper/rewardString.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { battle } from "@com/server/operations/index.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { floorEnemies } from "@content/tables/growth.ts";
import { ActionResult } from "@generated/proto/com/data/vo.ts";
import type { Battle, Outcome } from "../battle/Battle.ts";
import type { LiveBattle } from "../battle/LiveBattle.ts";
import { archive, duel, enemySide, type Foe, fight, fights, type Rigging, settleFight, sideOf } from "../battles.ts";
import { neighbours } from "../neighbours.ts";
import { expects, handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";

const battleOf = ({ world }: Player, key: string | null): Battle =>
  archive(world).battles.get(key ?? "") ?? refuse("1000_6_1");

function liveOf(player: Player, key: string | null): LiveBattle {
  const { live } = fights(player);
  return live && live.battle.key === key ? live : refuse("1000_1_1");
}

function deliver(player: Player, live: LiveBattle): void {
  fights(player).live = null;
  // A result that has come by itself may have crossed this request.
  if (!live.isOver) live.deliver();
}

handle(battle.recoverBattle, (player, { battleKey }) => {
  const live = liveOf(player, battleKey);
  player.afterReply(() => live.resume());
});

handle(battle.readyBattle, (player, { battleKey }) => {
  battleOf(player, battleKey);
  const { live } = fights(player);
  player.afterReply(() => {
    player.push(battle.pushStartBattle, new ActionResult({ status: 1, result: true, msg: "" }));
    if (live?.battle.key === battleKey) live.ready();
  });
});

handle(battle.playerOperateBattle, (player, request) => {
  const { battleKey, operTid, targetTid, skillId } = request;
  expects(request, { operCharacterId: player.id });
  const live = liveOf(player, battleKey);
  const { waiting, units } = live.battle.simulation;
  if (!waiting || waiting.tid !== operTid) refuse("1000_3_1");
  const skill = waiting.usableSkills.find((it) => it.id === skillId) ?? refuse("1000_3_2");
  const target = units.find((it) => it.tid === targetTid) ?? refuse("1000_3_3");
  player.afterReply(() => live.choose({ skill, target }));
});

// With both the result is pushed before the reply, on which the client opens the result screen.
handle(battle.skipBattle, (player, { battleKey }) => deliver(player, liveOf(player, battleKey)));

handle(battle.initReceive, (player, { battleKey }) => {
  const live = liveOf(player, battleKey);
  if (live.battle.simulation.waiting || live.isThinking) refuse("1000_7_1");
  deliver(player, live);
});

handle(battle.ReplenishBattleCourse, (player, { battleKey, repIndexs }) => {
  const { courses } = battleOf(player, battleKey).simulation;
  return { battleCourses: readNumbers(repIndexs).map((index) => courses[index - 1] ?? refuse("1000_6_1")) };
});

handle(battle.CheckBattleRecord, (player, { battleKey }) => {
  const recorded = battleOf(player, battleKey);
  if (recorded.simulation.waiting) refuse("1000_7_1");
  player.afterReply(() => player.push(battle.pushEnterBattle, recorded.fromStart(BattleType.Report)));
});

/** For tests: fixes the outcome or the seed of the player's next fights. */
export function rig(player: Player, rigging: Rigging): void {
  Object.assign(fights(player).rigging, rigging);
}

/** For tests: the current team fights in a battle of any type, against enemies or those of a campaign floor. */
export function startFight(
  player: Player,
  type: BattleType,
  enemies: number | Foe[] = 1,
  prize = "",
  lucky = "",
): string {
  const foes = typeof enemies === "number" ? floorEnemies(enemies) : enemies;
  return fight(player, type, sideOf(player).fighters, foes, {
    won: () => player.give(prize),
    lucky: () => readRewards(lucky, true),
  });
}

/** For tests: the player meets a simulated one, who seems to take time to choose. */
export function startDuel(player: Player): void {
  duel(BattleType.RankMatch, { player }, { player: neighbours(player.world)[20] });
}

/** For tests: two teams fight without the player, who can then watch the replay. */
export function recordFight({ world }: Player, type: BattleType, teams: [Foe[], Foe[]], seed: number): Outcome {
  const attackers = enemySide(teams[0]);
  attackers.user.characterId = -1;
  return settleFight(world, type, attackers, teams[1], { seed });
}

/** For tests: the server plays the waiting turn and all that follow. */
export const takeOver = (player: Player): void => fights(player).live?.takeOver();

/** For tests: how a battle stands on the server. */
export const outcomeOf = (player: Player, battleKey: string): Outcome => battleOf(player, battleKey).outcome;
