import { ClaimState } from "@com/data/ClaimState.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { core } from "@com/server/operations/index.ts";
import { equip, gold, hero, item, list, silver } from "@content/tables/rows.ts";
import { AccSuperFirstPayMore, AccSuperFirstPayValue } from "@generated/proto/com/data/vo/pulist.ts";
import { eachSecond } from "../clock.ts";
import { expects, handle, refuse } from "../operations.ts";
import { payments } from "../payments.ts";
import type { Player } from "../player.ts";
import { perPlayer } from "../world.ts";
import { FOREVER, run } from "./activities/running.ts";

const KIND = 1070;

/** Paying a tier's sum in yuan unlocks a gift on each of three days. */
const tiers: [yuan: number, ...days: [string, string, string]][] = [
  [6, list(hero(10100, 1), gold(1000)), list(item(12130, 2), silver(50000)), list(item(12071, 1000), gold(1000))],
  [30, list(equip(5011, 1), gold(2000)), list(item(12130, 4), silver(100000)), list(item(13022, 1), gold(2000))],
  [128, list(equip(6011, 1), gold(5000)), list(item(12131, 6), silver(300000)), list(item(13022, 1), gold(5000))],
];

const claimed = perPlayer(() => new Set<string>());

/** How many days ago the sum was reached, or null. */
function daysSince(player: Player, yuan: number): number | null {
  let sum = 0;
  for (const payment of payments(player)) {
    sum += payment.yuan;
    if (sum >= yuan) return player.world.daysSince(payment.time);
  }
  return null;
}

function stateOf(player: Player, tier: number, day: number): number {
  if (claimed(player).has(`${tier},${day}`)) return ClaimState.Claimed;
  const passed = daysSince(player, tiers[tier][0]);
  return passed !== null && passed >= day ? ClaimState.Ready : ClaimState.NotYet;
}

run({
  kind: KIND,
  group: "recharge",
  days: FOREVER,
  icon: [RedSlot.SuperFirstRecharge, 72],
  tiers: (player) => tiers.flatMap((_, tier) => [0, 1, 2].map((day) => ({ state: stateOf(player, tier, day) }))),
});

eachSecond((player) => {
  if (claimed(player).size === tiers.length * 3) player.record.extIcon[RedSlot.SuperFirstRecharge] = -1;
});

handle(core.doSuperFirstRecharge, (player, request) => {
  expects(request, { activityId: KIND });
  return {
    mores: tiers.map(([money, ...days], tier) => {
      const values = days.map((rewards, day) => {
        return new AccSuperFirstPayValue({ day: day + 1, state: stateOf(player, tier, day), rewards });
      });
      return new AccSuperFirstPayMore({ id: tier + 1, money, values });
    }),
  };
});

handle(core.doSuperFirstRechargeReward, (player, request) => {
  const { id, day } = request;
  expects(request, { activityId: KIND });
  const rewards = tiers[id - 1]?.[day];
  if (typeof rewards !== "string" || stateOf(player, id - 1, day - 1) !== ClaimState.Ready) refuse("shop_notreceive");
  claimed(player).add(`${id - 1},${day - 1}`);
  return { values: player.give(rewards) };
});
