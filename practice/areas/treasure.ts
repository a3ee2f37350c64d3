// The daily treasure dungeons: a win or a sweep uses one of the type's attempts.
import { RedSlot } from "@com/data/RedSlot.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { dailyTreasure } from "@com/server/operations/index.ts";
import { floorEnemies } from "@content/tables/growth.ts";
import { gold } from "@content/tables/rows.ts";
import { DayTreasureValue } from "@generated/proto/com/modules/dailyTreasure/data/vo.ts";
import { fight, fightersOf } from "../battles.ts";
import { handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { followRedDots } from "../redDots.ts";
import { table, vipOf } from "../tables.ts";
import { perDay, perPlayer } from "../world.ts";

const [OPEN, CLAIMED, WON] = [1, 2, 3];
const PRICE = 30;
/** The field of `JsonVip` with the daily purchases of each type. */
const purchases = ["coins_add", "heroexp_add", "evo_add", "equipstone_add", "field_add"] as const;
const types = purchases.map((_, i) => i + 1);

/** By the id of a difficulty's row. */
const states = perPlayer(() => new Map<number, number>());
const today = perDay(() => Object.fromEntries(types.map((type) => [type, { used: 0, bought: 0 }])));

const rowsOf = (type: number) => Object.values(table("JsonDayTreasure")).filter((it) => it.new_type === type);

function recordOf(player: Player, type: number): DayTreasureValue {
  const { used, bought } = today(player)[type];
  const rows = rowsOf(type);
  const buyGold = player.world.takes("risingPrices") ? PRICE * (1 + bought) : PRICE;
  return new DayTreasureValue({
    type,
    cnum: rows[0].fight_times + bought - used,
    bnum: vipOf(player)[purchases[type - 1]] - bought,
    buyGold,
    states: rows.map(({ id }) => states(player).get(id) ?? OPEN).join(","),
  });
}

function difficultyOf(player: Player, type: number, diff: number) {
  const entry = rowsOf(type)[diff - 1];
  if (!entry || player.record.level < entry.open_lv) refuse("10_1_1");
  return { ...entry, state: states(player).get(entry.id) ?? OPEN };
}

handle(dailyTreasure.dailytreasure, (player) => ({ values: types.map((type) => recordOf(player, type)) }));

handle(dailyTreasure.purchases, (player, { type, buyNum }) => {
  difficultyOf(player, type, 1);
  if (buyNum < 1 || buyNum > recordOf(player, type).bnum) refuse("10_2_1");
  player.pay(gold(recordOf(player, type).buyGold * buyNum));
  today(player)[type].bought += buyNum;
  return { value: recordOf(player, type) };
});

handle(dailyTreasure.challenge, (player, { type, diff, cpid }) => {
  const { id, state, open_lv, gift_show } = difficultyOf(player, type, diff);
  if (state !== OPEN) refuse("10_3_2");
  if (recordOf(player, type).cnum < 1) refuse("10_3_1");
  // It counts for the day on which it begins.
  const attempts = today(player)[type];
  fight(player, BattleType.DayTreasure, fightersOf(player, cpid), floorEnemies(open_lv + 20 * (diff - 1)), {
    won: () => {
      attempts.used++;
      states(player).set(id, WON);
      return player.give(gift_show);
    },
  });
});

handle(dailyTreasure.sweeping, (player, { type, diff }) => {
  const { state, gift_show } = difficultyOf(player, type, diff);
  if (state === OPEN) refuse("10_4_1");
  if (recordOf(player, type).cnum < 1) refuse("10_3_1");
  today(player)[type].used++;
  player.deeds.report("fightTreasure");
  return { values: player.give(gift_show) };
});

handle(dailyTreasure.reward, (player, { type, diff }) => {
  const { id, state } = difficultyOf(player, type, diff);
  if (state !== WON) refuse("10_5_1");
  states(player).set(id, CLAIMED);
  return { values: player.give(gold(20 * diff)) };
});

followRedDots((player) => {
  const offers = (type: number) =>
    rowsOf(type).some(
      ({ id, open_lv }) =>
        player.record.level >= open_lv && (recordOf(player, type).cnum > 0 || states(player).get(id) === WON),
    );
  return [[RedSlot.DailyTreasure, Number(types.some(offers))]];
});
