import { ResourceType } from "@com/data/ResourceType.ts";
import { core } from "@com/server/operations/index.ts";
import { resource } from "@content/tables/rows.ts";
import { handle, refuse } from "../operations.ts";
import { giftFor, goodsFor, type Payment, payments, sells } from "../payments.ts";
import type { Player } from "../player.ts";
import { row } from "../tables.ts";

const DAY = 86_400;
const TRADING_PASS = 6002;

handle(core.doRecharge, (player, { chargeId, params, pid }) => {
  const charge = row("JsonCharge", chargeId ?? "") ?? refuse("57_1_1");
  const { id, price, coins_num, gave_num, gave_num2 } = charge;
  const { record } = player;
  const payment: Payment = { charge, params, pid };
  const goods = goodsFor(player, payment);
  const gold = goods === null ? coins_num + (record.payMoney.includes(id) ? gave_num : gave_num2) : 0;
  player.give(goods ?? resource(ResourceType.GoldID, gold));
  if (params === 0 && !record.payMoney.includes(id)) record.payMoney.push(id);
  payments(player).push({ time: player.world.now, yuan: price });
  raiseVip(player, price * 10);
  // The client adds the payment to its total itself, so the true total is pushed after the reply.
  player.afterReply(() => (record.haspay += price * 100));
  return { chargeId: id, money: price, gold: payment.receipt ?? gold, params, rewards: goods ?? "" };
});

function raiseVip({ record }: Player, points: number): void {
  record.vipPoint += points;
  const isReached = (level: number) => (row("JsonVipLevelup", level)?.need_charge ?? Infinity) <= record.vipPoint;
  while (isReached(record.vipLv + 1)) record.vipLv++;
}

sells(({ record }, payment) => {
  const pass = payment.params === TRADING_PASS && giftFor(payment);
  if (!pass) return null;
  record.endurace = 1;
  record.enduLeftTime = 30 * DAY;
  return pass.rewards;
});
