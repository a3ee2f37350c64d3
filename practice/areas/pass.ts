// The battle pass, which starts again every thirty days.
import { ClaimState } from "@com/data/ClaimState.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { pass } from "@com/server/operations/index.ts";
import { RewardStatus } from "@generated/proto/com/modules/pass/data/vo.ts";
import { mailUnclaimed } from "../mails.ts";
import { handle, malformed, refuse } from "../operations.ts";
import { sells } from "../payments.ts";
import type { Player } from "../player.ts";
import { followRedDots } from "../redDots.ts";
import { row, table } from "../tables.ts";
import { perPlayer } from "../world.ts";
import { activityOf, runActivity } from "./activities.ts";

const BATTLE_PASS = 1072;
const OFFER = 107201;
const DAYS = 30;

type Track = "nRew" | "sRew";

const levels = Object.keys(table("JsonPassRew")).map(Number);
const fresh = (endsAt: number) => ({ endsAt, isSuper: false, nRew: new Set<number>(), sRew: new Set<number>() });
const seasons = perPlayer(() => fresh(0));

function seasonOf(player: Player) {
  const { world } = player;
  const season = seasons(player);
  if (world.now < season.endsAt) return season;
  const past = Math.floor(world.daysSince(world.startedAt) / DAYS);
  return Object.assign(season, fresh(world.midnightAfter((past + 1) * DAYS)));
}

/** The reached rewards that the player has yet to take. */
function waiting(player: Player): [level: number, track: Track][] {
  const season = seasonOf(player);
  const tracks: Track[] = season.isSuper ? ["nRew", "sRew"] : ["nRew"];
  return levels
    .filter((level) => level <= player.record.level)
    .flatMap((level) => tracks.map((track): [number, Track] => [level, track]))
    .filter(([level, track]) => row("JsonPassRew", level)![track] && !season[track].has(level));
}

mailUnclaimed(
  "通行证奖励",
  (player) =>
    waiting(player).map(([level, track]) => ({ state: ClaimState.Ready, rewards: row("JsonPassRew", level)![track] })),
  { days: DAYS },
);

function take(player: Player, rewards: [level: number, track: Track][]): string {
  for (const [level, track] of rewards) seasonOf(player)[track].add(level);
  return rewards.map(([level, track]) => row("JsonPassRew", level)![track]).join("|");
}

const isPass = (pid: number): boolean => pid > 0 && activityOf(pid).kind === BATTLE_PASS;

runActivity({ kind: BATTLE_PASS, name: "通行证" });

handle(pass.battlePassInfoReq, (player, { pid }) => {
  if (!isPass(pid)) refuse("22_1_1");
  const season = seasonOf(player);
  const stateOf = (level: number, track: Track) => (season[track].has(level) ? ClaimState.Claimed : ClaimState.NotYet);
  return {
    resetTime: season.endsAt / 1000,
    isSuper: Number(season.isSuper),
    rewardStatus: levels.map(
      (id) => new RewardStatus({ id, nStatus: stateOf(id, "nRew"), sStatus: stateOf(id, "sRew") }),
    ),
  };
});

handle(pass.battlePassGetReq, (player, { pid, id }) => {
  if (!isPass(pid)) refuse("22_1_1");
  const wanted = waiting(player).filter(([level]) => id === 0 || level === id);
  if (wanted.length === 0) refuse("22_1_2");
  const values = player.give(take(player, wanted));
  return { values: player.world.takes("bareReceipts") ? [] : values };
});

sells((player, payment) => {
  const { pid, charge } = payment;
  if (!isPass(pid)) return null;
  // It names the player's level when it was ordered, and he may have risen since.
  if (payment.params < 1 || payment.params > player.record.level) malformed("a level that was never reached");
  if (seasonOf(player).isSuper || charge.charge_id !== row("JsonChargeGift", OFFER)!.charge_id) refuse("22_1_2");
  seasonOf(player).isSuper = true;
  const reached = waiting(player).filter(([, track]) => track === "sRew");
  return take(player, reached);
});

followRedDots((player) => {
  const { nRew, sRew } = seasonOf(player);
  const top = Math.max(...levels);
  const isLit = waiting(player).some(([it]) => it < player.record.level);
  return [[RedSlot.BattlePass, isLit ? 1 : nRew.has(top) && sRew.has(top) ? -1 : 0]];
});
