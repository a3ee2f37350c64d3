/*
 * Plays the guild hall's envelope, boss and member pages through failed payments, lost, cut or
 * refused answers and reconnections, and checks both the screen and the number of requests sent.
 * The tests share one guild, one player and the page left open, so they build on each other in
 * order: envelopes sent earlier lower the numbers read later, and the last test ends the
 * membership. A second player, the leader, changes the guild from outside, and `offline` hides
 * such a change until the connection is back.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { GlobalEvents } from "@com/global/areas/events.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { union, unionJoin } from "@com/server/operations/index.ts";
import { storage } from "@engine";
import type * as battle from "@practice/areas/battle.ts";
import type * as boss from "@practice/areas/guild/boss.ts";
import { game } from "@test/game.ts";
import type { OtherPlayer } from "@test/OtherPlayer.ts";
import { broken, TestShell } from "@test/shell.ts";
import { beforeAll, expect, onTestFinished, test, vi } from "vitest";

// The hall when a store or the connection fails.

const { userValue } = DataManager;
let leader: OtherPlayer;

/** Lets something happen in the guild unseen, cuts the connection, and waits until the game is back. */
async function offline(meanwhile?: () => Promise<unknown>): Promise<void> {
  const back = vi.fn();
  // Subscribed before the connection is cut, so the event cannot be missed.
  const stop = GlobalModel.instance.subscribe("reconnected", back);
  if (meanwhile) {
    // Set up before the change happens, so the client can learn of it only through the
    // reconnection.
    await game.disturb({ kind: "lose", on: "58-14" });
    await meanwhile();
  }
  GlobalModel.instance.disAndReConnect();
  await game.until(() => back.mock.calls.length > 0, "for the reconnection");
  stop();
  await game.answered();
}

beforeAll(async () => {
  await game.enter({ veteran: true });
  leader = await game.join({ nickname: "子龙", veteran: true });
  // The leader founds the guild, so the player joins as a member whom the last test can promote,
  // demote and remove.
  await leader.ask(union.unionCreateReq, { name: "兄弟会", desc: "同生共死", icon: 0, applyType: 0, applyNum: 1 });
  await game.tap("军团");
  await game.tap("UnionList/Rows/0/BtnUnion");
  await game.reads("Crest/UnionName", "兄弟会");
});

test("after a cancelled payment the envelope can be bought again", async () => {
  const channel = GameConfig.LOGIN_PLATFORM;
  const shell = new TestShell().install();
  // Registered before the platform is changed, so a failing test also restores it for the next
  // ones.
  onTestFinished(() => {
    GameConfig.LOGIN_PLATFORM = channel;
    shell.remove();
  });
  GameConfig.LOGIN_PLATFORM = "zeq_android";
  shell.does = { pay: broken };
  await game.tap("TabList/envelopes");
  await game.tap("BuyGold");
  await game.sees(text("recharge_failed"));
  expect(game.sent(unionJoin.familyRedGiftReq)).toBe(0);
  GameConfig.LOGIN_PLATFORM = channel;
  const paid = vi.fn();
  onTestFinished(GlobalModel.instance.subscribe("monthlyBuyCard", paid));
  // Nothing covers the button until the paid envelope is sent, and who goes on tapping must not pay for another.
  await game.disturb({ kind: "delay", on: "30-19", ms: 250 });
  await game.keepTapping("BuyGold", 400, 8);
  expect(game.sent(unionJoin.familyRedGiftReq)).toBe(1);
  // Paid or sent, the envelope takes one place: 3 - 1 on its way is 2, and once sent the allowance
  // itself is 2 with nothing on its way.
  await game.reads("UnionEnvelopeChi/Num", "2");
  // The server may tell of a payment again, and says then that this one is done.
  game.allowRefusal(unionJoin.familyRedGiftReq);
  // `#onSent` has dropped the number by now, so `onPaid` takes it for a new one and sends it; the
  // refusal then makes `#onSendRefused` drop it again.
  GlobalModel.instance.dispatchEvent("monthlyBuyCard", ...(paid.mock.lastCall as GlobalEvents["monthlyBuyCard"]));
  await game.sees(text("30_19_2"));
  expect(storage.get(`paid_envelopes_2_${userValue.id}`)).toBe("[]");
});

test("an envelope whose answer is lost is sent once more, and reaches the guild once", async () => {
  const sent = game.sent(unionJoin.familyRedGiftReq);
  await game.disturb({ kind: "lose", on: "30-19" });
  await game.tap("BuyGold");
  // A missing answer gives no result, so the envelope stays in `#paid` without a retry; `sendPaid`
  // sends it the second time on "reconnected".
  await game.until(() => game.sent(unionJoin.familyRedGiftReq) === sent + 2);
  await game.reads("UnionEnvelopeChi/Num", "1");
  await game.sees(text("30_19_2"));
  // One from the test before and one from this; a repeat taken as new would make three.
  expect((await leader.ask(unionJoin.unionRobRedGiftInfoReq)).values).toHaveLength(2);
});

test("a paid envelope that is refused is kept, and goes out on the next day", async () => {
  const sent = game.sent(unionJoin.familyRedGiftReq);
  await game.disturb({ kind: "refuse", on: "30-19" });
  await game.tap("BuyGold");
  for (const tab of ["donation", "members", "donation", "envelopes"]) await game.tap(`TabList/${tab}`);
  // The refusal set `refusedUntil` a day ahead, and until then `sendPaid` passes over the
  // envelope.
  expect(game.sent(unionJoin.familyRedGiftReq)).toBe(sent + 1);
  await game.later({ days: 1 });
  expect(await game.dismiss("RewardPopup")).toContain("发红包");
});

test("an envelope is sent also when the payment's answer, which tells its number, is cut off", async () => {
  await game.disturb({ kind: "cut", on: "57-1" });
  await game.tap("BuyGold");
  expect(await game.dismiss("RewardPopup")).toContain("发红包");
  // The new day starts at 3 again: the kept envelope took one, this one the second.
  await game.reads("UnionEnvelopeChi/Num", "1");
  expect(userValue.haspay).toBe((await game.player.record()).haspay);
});

test("the ranking of a passed floor stays that floor's after a reconnection", async () => {
  await game.player.area<typeof battle>("battle").rig({ outcome: "win" });
  await game.player.area<typeof boss>("guild/boss").woundBoss(1);
  await game.tap("TabList/boss");
  await game.tap("Btntz");
  await game.fight();
  await game.reads("BoosName", /^第2关/);
  // The won fight moved the page on to floor 2, so this goes back to the passed floor before the
  // ranking opens and remembers it in `#floor`.
  await game.tap("CopyList/0");
  await game.tap("ReakLevel");
  await game.sees("MiList/Rows/0/BtnLike");
  await offline();
  // The like is sent with `#floor`, and its event asks for that floor's ranking again, so the
  // count appears only if the popup kept its floor.
  await game.tap("MiList/Rows/0/BtnLike");
  await game.reads("MiList/Rows/0/Likes", "1");
  await game.tap("UnionCopyRankingPopup/Close");
});

test("a post and the membership that were lost unseen are followed after the reconnection", async () => {
  const characterId = userValue.id;
  await game.tap("TabList/members");
  await leader.ask(unionJoin.unionMainMemberViceReq, { characterId, type: 1 });
  await game.tap("BtnRecruit");
  // Type 1 gave the post that brings the recruiting button; type 2 takes it away while the popup
  // is still open.
  await offline(() => leader.ask(unionJoin.unionMainMemberViceReq, { characterId, type: 2 }));
  await game.gone("UnionRecruitPopup");
  await game.gone("BtnApp");

  const changed = vi.fn();
  onTestFinished(GlobalModel.instance.subscribe("guildChanged", changed));
  await offline(() => leader.ask(unionJoin.unionMainMemberRemoveReq, { characterId }));
  await game.screen("Union");
  // The removal must be announced once, not again by a later answer of the same reconnection.
  expect(changed).toHaveBeenCalledOnce();
});
