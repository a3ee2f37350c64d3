import { FirstFlag } from "@com/data/UserValue.ts";
import { halo } from "@com/server/operations/index.ts";
import { anyOf } from "@com/utils/lists.ts";
import { silver } from "@content/tables/rows.ts";
import { happens } from "../chance.ts";
import { handle, refuse } from "../operations.ts";
import { row, table } from "../tables.ts";
import { perPlayer } from "../world.ts";
import { capacities } from "./bag.ts";

const TOP = 5;
const ladder = perPlayer(() => ({ star: 1 }));

/** A halo of the star's quality, sometimes of the next. */
function drawAt(star: number): number {
  const quality = Math.min(TOP, star + (happens(30) ? 1 : 0));
  return anyOf(Object.values(table("JsonZhenQi")).filter((it) => it.quality === quality)).id;
}

handle(halo.getHalo, (player) => ({ star: ladder(player).star }));

handle(halo.getHaloStart, (player, { num }) => {
  if (num !== 1 && num !== 30) refuse("2_16_1");
  const { own, record } = player;
  if (own.halos.all.filter((it) => !it.heroPid).length + num > capacities(player)[4]) refuse("halo_maxnumlimit");
  const state = ladder(player);
  const isFree = num === 1 && record.extFirst[FirstFlag.Halo] === 1;
  const values: number[] = [];
  // A series costs what its first draw does, each time.
  if (!isFree) player.pay(silver(num * row("JsonZhenQiChoose", state.star)!.zhenqi_cost));
  while (values.length < num) {
    // The tutorial goes on to wear the first halo, so that one must be wearable.
    const id = isFree ? 8012 : drawAt(state.star);
    own.halos.add(id);
    values.push(id);
    state.star = state.star < TOP && happens(70 - 10 * state.star) ? state.star + 1 : 1;
  }
  record.extFirst[FirstFlag.Halo] = 0;
  return { star: state.star, values };
});

handle(halo.getHaloStartTop, (player) => {
  if (ladder(player).star === TOP) refuse("halo_highest");
  player.pay(row("JsonConsumeItem", 7015)!.info);
  ladder(player).star = TOP;
  // The tutorial's draw would throw that away.
  player.record.extFirst[FirstFlag.Halo] = 0;
  return { star: TOP };
});
