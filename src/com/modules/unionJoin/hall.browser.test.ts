/*
 * Follows an ordinary member through the hall while `leader`, who has no screen here, founds,
 * removes and dissolves by operations. The guild admits applicants without confirmation, so `join`
 * can bring the player back after each removal. The tests share one session and must keep their
 * order: the later ones need the membership that the earlier ones restore, and the last one ends
 * the guild.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { union, unionJoin } from "@com/server/operations/index.ts";
import { game } from "@test/game.ts";
import type { OtherPlayer } from "@test/OtherPlayer.ts";
import { beforeAll, expect, test } from "vitest";

// A member's side of the hall, in a guild that takes everybody at once.

const { userValue } = DataManager;
let leader: OtherPlayer;

async function join(): Promise<void> {
  await game.tap("UnionList/Rows/0/BtnUnion");
  // Waits until the hall shows the guild, so that whatever follows can rely on the membership.
  await game.reads("Crest/UnionName", "兄弟会");
}

beforeAll(async () => {
  await game.enter({ veteran: true });
  leader = await game.join({ nickname: "子龙", veteran: true });
  await leader.ask(union.unionCreateReq, { name: "兄弟会", desc: "同生共死", icon: 0, applyType: 0, applyNum: 1 });
  await game.tap("军团");
  await join();
});

test("a jump opens the boss tab once, also in the open hall; the next opening starts with the members", async () => {
  GlobalModel.instance.isTypeOpen = 1;
  GlobalModel.instance.goToUnion();
  await game.sees("UnionCopyPopup");
  await game.tap("UnionJoinModule/BtnBack");
  // Set again for the second jump, because a jump uses the wish up; the plain opening at the end
  // therefore shows the members.
  GlobalModel.instance.isTypeOpen = 1;
  GlobalModel.instance.goToUnion();
  await game.tap("BtnHj");
  await game.sees("只有盟主和副盟主才能发起集结");
  await game.tap("UnionJoinModule/BtnBack");
  await game.tap("军团");
  await game.sees("UnionManPopup");
});

test("the carousel sells the kind in its centre, and the log keeps one filter at a time", async () => {
  await game.tap("TabList/envelopes");
  await game.tap("BtnRight");
  await game.reads("BuyGold", /^￥6 /);
  await game.tap("TabList/log");
  await game.tap("UnionDonate");
  await game.tap("UnionCopy");
  expect(await game.sees("UnionDonate")).toHaveProperty("selected", false);
  // Choosing the second filter drops the first, and nothing matches it yet. Tapping it again below
  // removes it, and the founding is listed.
  expect(await game.sees("IsText")).toHaveProperty("text", "");
  await game.tap("UnionCopy");
  expect(await game.sees("IsText")).toHaveProperty("text", expect.stringContaining("创建了军团"));
});

test("a player who is removed during a fight sees it to its end", async () => {
  await game.tap("TabList/boss");
  await game.tap("Btntz");
  await game.screen("Battle");
  await leader.ask(unionJoin.unionMainMemberRemoveReq, { characterId: userValue.id });
  await game.pass(500);
  // The removal has arrived, but the guild list must not replace the battle before the fight is
  // over.
  expect(game.shows("UnionModule")).toBe(false);
  await game.fight();
  await join();
});

test("a guild may take the player in by its reply alone", async () => {
  await leader.ask(unionJoin.unionMainMemberRemoveReq, { characterId: userValue.id });
  await game.screen("Union");
  // The notice of the acceptance.
  await game.disturb({ kind: "lose", on: "58-14" });
  await join();
});

test("a dissolution closes the open popup and clears the red dots", async () => {
  await game.later({ seconds: 1 });
  // The dot must be lit first, so that the 0 at the end shows that the dissolution has cleared it.
  await game.until(() => userValue.ext_icon[RedSlot.GuildDonation] === 1);
  await game.tap("TabList/boss");
  await game.tap("BtnRlok");
  await leader.ask(unionJoin.unionJoinDissReq, { pid: userValue.family_id });
  await game.screen("Union");
  await game.gone("UnionCopyRankPopup");
  expect(userValue.ext_icon[RedSlot.GuildDonation]).toBe(0);
});
