import { DAY_MS } from "@com/utils/durations.ts";
import type * as recharge from "@practice/areas/recharge.ts";
import { openDevice } from "@test/devices.ts";
import type { GameDriver } from "@test/GameDriver.ts";
import { silent, TestShell } from "@test/shell.ts";
import { expect, test } from "vitest";

// A phone may drop the page while the player pays in the store.

const shell = new TestShell();
const GIFT = "IncreasingGiftPopup/Buy";

const openDelivery = ({ player }: GameDriver, isOpen: boolean) =>
  player.area<typeof recharge>("recharge").openDelivery(isOpen);

/** Opens the game again. The device's clock may have been changed meanwhile. */
async function restart(last: { close(): void }, change = 0) {
  last.close();
  const device = await openDevice(shell);
  const { Date: clock } = document.querySelector("iframe")!.contentWindow as unknown as typeof globalThis;
  const { now } = clock;
  clock.now = () => now() + change;
  await device.resume();
  await device.open("IncreasingGiftPopup");
  return device;
}

test("a gift is paid and delivered once, whenever the game is opened again", async () => {
  let device = await openDevice(shell);
  await device.enter();

  // The store has answered, but nobody could deliver the gift.
  await device.open("IncreasingGiftPopup");
  await openDelivery(device, false);
  await device.tap(GIFT);
  await device.pass(3000);
  device = await restart(device);
  await device.tap(GIFT);
  await device.sees("充值尚未到账，请稍后查看");
  expect(shell.orders).toHaveLength(1);
  await openDelivery(device, true);
  await device.dismiss("RewardPopup");
  await device.open("IncreasingGiftPopup");
  await device.reads(GIFT, "￥6");

  // It has not: the player was still in the store.
  shell.does = { pay: silent };
  await device.tap(GIFT);
  device = await restart(device, 31 * DAY_MS);
  await device.tap(GIFT);
  await device.sees("正在处理，请稍候……");
  expect(shell.orders).toHaveLength(2);
  shell.pay(shell.orders[1]!);
  device = await restart(device);
  await device.dismiss("RewardPopup");
  await device.reads(GIFT, "￥12");

  // Who has cancelled can soon buy it.
  await device.tap(GIFT);
  device = await restart(device);
  await device.pass(5000);
  await device.tap(GIFT);
  await device.sees("尚未收到付款；若已付款，稍后自动到账");
  expect(shell.orders).toHaveLength(3);
  await device.tap(GIFT);
  expect(shell.orders).toHaveLength(4);
  device.close();
}, 300_000);
