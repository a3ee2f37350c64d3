import { RedSlot } from "@com/data/RedSlot.ts";
import { puList } from "@com/server/operations/index.ts";
import { DAY_SECONDS } from "@com/utils/durations.ts";
import { goldFor, item, list, silver, soul } from "@content/tables/rows.ts";
import { AccChargeGiftInValue } from "@generated/proto/com/modules/puList/data/vo.ts";
import { newId } from "../ids.ts";
import { handle, refuse } from "../operations.ts";
import { paidSince, sells } from "../payments.ts";
import { followRedDots } from "../redDots.ts";
import { hasOpened, table } from "../tables.ts";
import { perDay } from "../world.ts";
import { activityOf, runActivity } from "./activities.ts";

// Packages bought directly for money, each once a day.

const OPENING = 77;

interface Package {
  gid: number;
  name: string;
  yuan: number;
  rewards: string;
}

const packages: Record<number, Package[]> = {
  1067: [
    { gid: newId(), name: "招贤礼包", yuan: 6, rewards: list(goldFor(6), item(12082, 5)) },
    { gid: newId(), name: "练兵礼包", yuan: 30, rewards: list(goldFor(30), soul(300000), item(12071, 1500)) },
    { gid: newId(), name: "神兵礼包", yuan: 68, rewards: list(goldFor(68), item(12061, 600), item(12131, 2)) },
  ],
  1068: [
    { gid: newId(), name: "军资礼包", yuan: 1, rewards: list(goldFor(1), silver(50000)) },
    { gid: newId(), name: "丹药礼包", yuan: 12, rewards: list(goldFor(12), item(12071, 1000)) },
    { gid: newId(), name: "星石礼包", yuan: 30, rewards: list(goldFor(30), item(12077, 300)) },
  ],
};

const bought = perDay(() => new Set<Package>());
const charges = Object.values(table("JsonCharge")).filter((it) => !it.is_month);

runActivity({ kind: 1067, name: "直冲大礼包" });
runActivity({ kind: 1068, group: "recharge" });

followRedDots((player) => {
  const isOffered = hasOpened(player, OPENING) && packages[1067].some((it) => !bought(player).has(it));
  return [[RedSlot.StraightPackage, Number(isOffered)]];
});

// Two screens share this operation; the home screen omits the `gid`.
handle(puList.StraightpackGet, (player, { pid }) => {
  const { kind } = activityOf(pid);
  const midnight = player.world.dayOf(player.world.now);
  return {
    chargeNum: paidSince(player, midnight),
    startTime: midnight / 1000,
    endTime: midnight / 1000 + DAY_SECONDS,
    desc: "每日限购一次，次日零时刷新。",
    values: packages[kind].map((it) => {
      const { gid, name, yuan, rewards } = it;
      const chargeId = charges.find((charge) => charge.price === yuan)!.id;
      const state = bought(player).has(it) ? 2 : 0;
      return new AccChargeGiftInValue({ state, needNum: yuan, rewards, chargeId, name, gid });
    }),
  };
});

sells((player, { charge, params, pid }) => {
  const { kind = 0 } = pid > 0 ? activityOf(pid) : {};
  // One screen pays for the sum, the other for the package.
  const wanted = packages[kind]?.find((it) => (kind === 1067 ? it.yuan : it.gid) === params);
  if (wanted?.yuan !== charge.price) return null;
  if (bought(player).has(wanted)) refuse("56_2_3");
  bought(player).add(wanted);
  return wanted.rewards;
});
