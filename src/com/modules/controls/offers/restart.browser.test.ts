/*
 * Closes and reopens the game between a payment and its delivery, and checks that the goods are
 * told once and that nothing unsettled is sold again unasked. One `TestShell` plays the store and
 * outlives the devices: `start` opens the first device on it, and `restart` replaces the device
 * while the shell keeps its orders and the behaviour set in `does`. `charge` has an order paid
 * without telling the running game, so a later tap or start has to find out.
 */
import { HOUR_MS } from "@com/utils/durations.ts";
import type * as recharge from "@practice/areas/recharge.ts";
import { openDevice } from "@test/devices.ts";
import type { GameDriver } from "@test/GameDriver.ts";
import { silent, TestShell } from "@test/shell.ts";
import { expect, test } from "vitest";

// A phone may drop the page while the player pays in the store.

const GIFT = "IncreasingGiftPopup/Buy";
const STILL = "CustomAlert/仍要购买";

type Device = Awaited<ReturnType<typeof openDevice>>;

const openDelivery = ({ player }: GameDriver, isOpen: boolean) =>
  player.area<typeof recharge>("recharge").openDelivery(isOpen);

async function start(shell: TestShell): Promise<Device> {
  const device = await openDevice(shell);
  await device.enter();
  await device.open("IncreasingGiftPopup");
  return device;
}

/** Opens the game again. The device's clock may have been changed meanwhile. */
async function restart(last: Device, shell: TestShell, change = 0): Promise<Device> {
  last.close();
  const device = await openDevice(shell);
  const { Date: clock } = document.querySelector("iframe")!.contentWindow as unknown as typeof globalThis;
  const { now } = clock;
  // Shifts `Date.now` of the iframe's window alone, so the test page keeps its own time. It is set
  // before `resume`, so that the game resumes by the changed clock: with -5 * HOUR_MS, the last
  // order seems to lie five hours ahead.
  clock.now = () => now() + change;
  await device.resume();
  return device;
}

test("what was paid is delivered and told once, whenever the game is opened again", async () => {
  const shell = new TestShell();
  let device = await start(shell);

  // The store tells of it when the player taps the offer.
  shell.does = { pay: silent };
  await device.tap(GIFT);
  device = await restart(device, shell, -5 * HOUR_MS);
  await device.open("IncreasingGiftPopup");
  shell.charge(shell.orders[0]!);
  await device.tap(GIFT);
  await device.dismiss("RewardPopup");
  // The tap has fetched the paid order instead of placing a second one.
  expect(shell.orders).toHaveLength(1);

  // Who has cancelled can buy it after a question.
  await device.open("IncreasingGiftPopup");
  await device.tap(GIFT);
  device = await restart(device, shell, -9 * HOUR_MS);
  await device.open("IncreasingGiftPopup");
  await device.tap(GIFT);
  await device.tap(STILL);
  // One was paid, one was abandoned at the restart, and one was ordered after the question.
  expect(shell.orders).toHaveLength(3);

  // Three payments come at one start.
  await device.open("RechargePopup");
  for (const offer of [1, 2]) {
    await device.tap(`ChargeList/${offer}/Buy`);
    // Even an entry that wasn't ordered before asks here: the order just placed leaves the player
    // in the store, as far as the game knows.
    await device.tap(STILL);
  }
  // These are the third to fifth orders: the gift and both gold entries. The second stays unpaid.
  for (const order of shell.orders.slice(2)) shell.charge(order);
  expect(shell.orders).toHaveLength(5);
  device = await restart(device, shell);
  for (const _ of [1, 2, 3]) await device.dismiss("RewardPopup");

  // A store that gives them again and again changes nothing.
  shell.does = { authorize: silent, redeliver: () => shell.orders[4]!.text };
  device = await restart(device, shell);
  await device.open("RechargePopup");
  await device.pass(10_000);
  expect(device.shows("RewardPopup") || device.shows("CustomAlert")).toBe(false);
  await device.tap("ChargeList/2/Buy");
  // The sixth order needs no answer to a question, as the receipt given again belongs to the
  // fifth, which is settled.
  expect(shell.orders).toHaveLength(6);
  await device.dismiss("RewardPopup");
  device.close();
}, 300_000);

test.each(["corvane_android", "nirlo_android"])(
  "%s: what was delivered while the game was closed is told once, and can be bought again",
  async (platform) => {
    const shell = new TestShell();
    Object.assign(shell.record, { platform });
    let device = await start(shell);
    await device.open("RechargePopup");
    shell.does = { pay: silent };
    await device.tap("ChargeList/2/Buy");
    device.close();
    // The store tells the server by itself.
    const { game_orderid } = JSON.parse(shell.charge(shell.orders[0]!));
    // The server hears of the payment while the game is closed, so the player can be told only at
    // the next start.
    await fetch("/charge", { method: "POST", body: new URLSearchParams({ game_orderid }) });
    device = await restart(device, shell);
    await device.sees("CustomAlert/充值成功");
    // It doesn't go by itself, nor is he told anything else.
    await device.pass(10_000);
    expect(device.shows("尚未收到付款；若已付款，稍后自动到账")).toBe(false);
    await device.tap("CustomAlert/确定");
    device = await restart(device, shell);
    await device.open("RechargePopup");
    await device.pass(6000);
    expect(device.shows("充值成功")).toBe(false);
    await device.tap("ChargeList/2/Buy");
    // The first order is settled, so the second is placed without a question.
    expect(shell.orders).toHaveLength(2);
    device.close();
  },
  300_000,
);

test("a store that gives nothing again: a payment that nobody could deliver is kept, and not sold again", async () => {
  const shell = new TestShell();
  Object.assign(shell.record, { platform: "nirlo_android" });
  let device = await start(shell);
  await openDelivery(device, false);
  await device.tap(GIFT);
  await device.pass(3000);
  device = await restart(device, shell);
  await device.open("IncreasingGiftPopup");
  await device.tap(GIFT);
  await device.sees("充值尚未到账，请稍后查看");
  await openDelivery(device, true);
  await device.dismiss("RewardPopup");
  await device.open("IncreasingGiftPopup");
  await device.reads(GIFT, "￥6");
  // The goods came from the one order, and without asking the store to deliver again.
  expect([shell.orders.length, shell.asked("redeliver").length]).toEqual([1, 0]);
  device.close();
}, 300_000);
