import { ResourceType } from "@com/data/ResourceType.ts";
import { core } from "@com/server/operations/index.ts";
import { push } from "@com/server/operations/operation.ts";
import { DAY_SECONDS } from "@com/utils/durations.ts";
import { item, resource } from "@content/tables/rows.ts";
import { TOP_VIP } from "@content/tables/vip.ts";
import { PushResourceResponse, PushResourceValue } from "@generated/proto/com/data/vo/push.ts";
import { RechargeRequest, RechargeResponse } from "@generated/proto/com/data/vo/recharge.ts";
import { eachSecond } from "../clock.ts";
import { asOf } from "../mails.ts";
import { expects, handle, malformed, refuse } from "../operations.ts";
import { channel, giftFor, goodsFor, notePayment, type Payment, receipts, sells } from "../payments.ts";
import type { Player } from "../player.ts";
import { serve } from "../services.ts";
import type { Session } from "../session.ts";
import { row } from "../tables.ts";
import { perWorld } from "../world.ts";

const TRADING_PASS = 6002;
/** Every yuan brings one. */
const FRAGMENT = 20001;
/** On some channels this payment brings the highest VIP level. */
const FULL_VIP_GIFT = "com.ubo.4";
const isCard = (params: number): boolean => params >= 6001 && params <= 6003;

/** Takes a payment and delivers what it is for. */
function deliver(player: Player, { chargeId, params, pid }: RechargeRequest) {
  const charge = row("JsonCharge", chargeId ?? "") ?? refuse("57_1_1");
  const { id, price, coins_num, gave_num, gave_num2 } = charge;
  const { record } = player;
  const payment: Payment = { charge, params, pid };
  const goods = goodsFor(player, payment);
  if (goods === null && (params || pid)) malformed("nobody sells that");
  const gold = goods === null ? coins_num + (record.payMoney.includes(id) ? gave_num : gave_num2) : 0;
  player.give(goods ?? resource(ResourceType.GoldID, gold));
  if (params === 0 && !record.payMoney.includes(id)) record.payMoney.push(id);
  notePayment(player, price);
  player.noteTaken({ bid: 0, id: 0, num: price });
  player.give(item(FRAGMENT, price));
  const isFullVip = channel(player.world).givesFullVip && id === FULL_VIP_GIFT;
  raiseVip(player, isFullVip ? row("JsonVipLevelup", TOP_VIP)!.need_charge : coins_num);
  record.haspay += coins_num;
  const { receipt = 0 } = payment;
  const reply = { chargeId: id, money: price, gold: receipt || gold, params, rewards: goods ?? "" };
  if (receipt) receipts(player).set(receipt, new RechargeResponse(reply));
  return reply;
}

handle(core.doRecharge, (player, request) => {
  const charge = row("JsonCharge", request.chargeId ?? "") ?? refuse("57_1_1");
  // The cards are bought without naming their price.
  expects(request, { money: charge.is_month || isCard(request.params) ? 0 : charge.price });
  return deliver(player, request);
});

/** A payment in a store is reported by the message that otherwise answers the request. */
const delivered = push(core.doRecharge.dest, core.doRecharge.cmd, RechargeResponse);
const orders = perWorld(() => new Set<string>());
const delivery = perWorld(() => ({ isOpen: true }));

/** Takes the server that delivers what stores have sold away, or brings it back. */
export function openDelivery({ world }: Player, isOpen: boolean): void {
  delivery(world).isOpen = isOpen;
}

// What the client forwards from the store. The store without money answers an order with the order itself.
serve("/charge", ({ world, fields: { game_orderid: order = "" } }) => {
  // A gateway answers in its place.
  if (!delivery(world).isOpen) return Buffer.from("502 Bad Gateway");
  const [id, , time, chargeId, params, pid] = order.split("_");
  const player = world.players.get(Number(id)) ?? refuse("57_1_1");
  // A lost answer is asked for again.
  if (!orders(world).has(order)) {
    const request = new RechargeRequest({ chargeId, params: Number(params), pid: Number(pid) });
    // It belongs to the time of its order, and what was on offer then has to be delivered. The server may have started since.
    const payment = asOf(player, Math.max(world.startedAt, Number(time)), () => deliver(player, request));
    orders(world).add(order);
    if (world.takes("unnamedPayments")) payment.chargeId = "";
    player.push(delivered, new RechargeResponse(payment));
    player.update();
  }
  return { result: 1, data: { game_orderid: order } };
});

const told = new WeakSet<Session>();

// Only a payment's answer tells the number by which its goods are fetched, and it may have been lost with the connection.
eachSecond((player) => {
  const { game, record } = player;
  if (!game || told.has(game)) return;
  told.add(game);
  for (const receipt of receipts(player).values()) {
    player.push(delivered, receipt);
    // The client has added the payment to a total that included it.
    const total = new PushResourceValue({ type: "haspay", value: `${record.haspay}` });
    player.push(core.pushResources, new PushResourceResponse({ pushResourceList: [total] }));
  }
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
  record.enduLeftTime = 30 * DAY_SECONDS;
  return pass.rewards;
});
