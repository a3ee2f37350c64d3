// The trial tower: floors won once can be swept after each reset.
import { RedSlot } from "@com/data/RedSlot.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { trialTower } from "@com/server/operations/index.ts";
import { towerEnemies } from "@content/tables/modes.ts";
import { gold, list } from "@content/tables/rows.ts";
import { TowerValue } from "@generated/proto/com/modules/trialTower/data/vo.ts";
import { fight, fightersOf } from "../battles.ts";
import { handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { followRedDots } from "../redDots.ts";
import { hasOpened, row, table, vipOf } from "../tables.ts";
import { forVeterans } from "../veteran.ts";
import { perDay, perPlayer } from "../world.ts";

const OPENING = 36;
const [CLEARED, OPEN, LOCKED] = [0, 1, 2];
const [NO_GIFT, READY, CLAIMED] = [0, 1, 2];

const climb = perPlayer(() => ({ topFloor: 0, curFloor: 0, claimed: new Set<number>() }));
const today = perDay(() => ({ resets: 1, bought: 0 }));

/** Puts the player on a floor, as if all up to it had been won. */
export function climbTo(player: Player, floor: number): void {
  const state = climb(player);
  Object.assign(state, { curFloor: floor, topFloor: Math.max(state.topFloor, floor) });
  player.deeds.report("reachTower", floor);
}

forVeterans((player) => climbTo(player, 12));

const floors = () => Object.values(table("JsonTower"));
const rewardOf = (floor: number): string => {
  const { base_rewards, special_rewardsq } = row("JsonTower", floor)!;
  return list(base_rewards, special_rewardsq);
};

function giftOf(player: Player, floor: number): number {
  const { topFloor, claimed } = climb(player);
  if (floor > topFloor || !row("JsonTower", floor)?.display_reward) return NO_GIFT;
  return claimed.has(floor) ? CLAIMED : READY;
}

function countersOf(player: Player) {
  const { resets, bought } = today(player);
  const buyNum = vipOf(player).tower_add - bought;
  return { resetNum: resets, buyNum, buyGold: 100 * (bought + 1) };
}

function towerOf(player: Player) {
  if (!hasOpened(player, OPENING)) refuse("12_1_1");
  const { topFloor, curFloor } = climb(player);
  const towers = floors().map(({ tower_floor: floorId }) => {
    const state = floorId <= curFloor ? CLEARED : floorId === curFloor + 1 ? OPEN : LOCKED;
    return new TowerValue({ floorId, state, gift: giftOf(player, floorId) });
  });
  return { topFloor, curFloor, towers, ...countersOf(player) };
}

handle(trialTower.trialTower, towerOf);

handle(trialTower.challenge, (player, { floor, cpid }) => {
  if (!hasOpened(player, OPENING)) refuse("12_1_1");
  const entry = row("JsonTower", floor);
  if (!entry || floor !== climb(player).curFloor + 1) refuse("12_2_1");
  fight(player, BattleType.Tower, fightersOf(player, cpid), towerEnemies(floor), {
    won: () => {
      const first = floor > climb(player).topFloor ? entry.first_reward : "";
      climbTo(player, floor);
      return player.give(list(first, rewardOf(floor)));
    },
  });
});

handle(trialTower.resetTower, (player) => {
  if (today(player).resets < 1) refuse("12_3_1");
  if (climb(player).curFloor === 0) refuse("12_3_2");
  today(player).resets--;
  climb(player).curFloor = 0;
  return towerOf(player);
});

handle(trialTower.sweeping, (player) => {
  const state = climb(player);
  const swept = floors().slice(state.curFloor, state.topFloor);
  if (swept.length === 0) refuse("12_4_1");
  state.curFloor = state.topFloor;
  return { curFloor: state.curFloor, values: player.give(list(...swept.map((it) => rewardOf(it.tower_floor)))) };
});

handle(trialTower.reset, (player, { buyNum }) => {
  const before = countersOf(player);
  if (buyNum < 1 || buyNum > before.buyNum) refuse("12_5_1");
  player.pay(gold(before.buyGold * buyNum));
  today(player).bought += buyNum;
  today(player).resets += buyNum;
  return countersOf(player);
});

handle(trialTower.reward, (player, { floor }) => {
  const ready = floors().filter(
    (it) => [0, it.tower_floor].includes(floor) && giftOf(player, it.tower_floor) === READY,
  );
  if (ready.length === 0) refuse("12_6_1");
  for (const { tower_floor } of ready) climb(player).claimed.add(tower_floor);
  return { values: player.give(list(...ready.map((it) => it.display_reward))) };
});

followRedDots((player) => {
  const canReset = today(player).resets > 0 && climb(player).curFloor > 0;
  const hasGift = floors().some(({ tower_floor }) => giftOf(player, tower_floor) === READY);
  return [[RedSlot.Tower, Number(hasOpened(player, OPENING) && (canReset || hasGift))]];
});
