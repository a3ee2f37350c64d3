/*
 * Plays the friend screen in a running game, with further players joined as the other side, and
 * checks both the screen and what the server then reports. The tests form one sequence: only the
 * first enters the game, and the later ones go on with the friends, applications and open page
 * that the earlier ones leave. Running one alone or changing their order breaks them.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { readConversation, storeInConversation } from "@com/data/conversations.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import type { PersonEntry } from "@com/modules/controls/people/PersonList.ts";
import { core, friend } from "@com/server/operations/index.ts";
import { game } from "@test/game.ts";
import { expect, test } from "vitest";

const NAME = "徐元直";
/**
 * Finds the row by nickname, because simulated players can stand in the same list at any position.
 */
const row = (part: string) =>
  ["FriendList", "Rows", { row: (it: PersonEntry) => it.person.nickname === NAME }, part] as const;

test("two players make friends, exchange gifts, block, unblock and part", async () => {
  await game.enter({ record: { level: 12 } });
  const other = await game.join({ nickname: NAME });
  const me = DataManager.userValue.id;
  const theirFriends = async () => (await other.ask(friend.getFriend)).values;
  await game.tap("好友");
  await game.sees(text("friend_nonefriend"));
  // Applications and gifts also show when they come to an open page.
  await game.tap("FriendTabs/2");
  await other.ask(core.doGetFriendAdd, { characterId: me });
  await game.tap(row("Action0"));
  await game.gone(NAME);
  // Two simulated players still wait for an answer.
  expect(DataManager.userValue.ext_icon[RedSlot.FriendApplications]).toBe(1);

  await game.tap("FriendTabs/0");
  await other.ask(friend.getFriendOneGift);
  // The actions of a friend are give, chat, delete and receive, counted from 0. Action3 exists
  // only once a gift has come, so this tap also proves that the open page was drawn again.
  await game.tap(row("Action3"));
  await game.sees(text("friend_received"));
  await game.tap("AllGive");
  await game.sees(text("friend_given"));
  // On the other side the gift waits with 1; it would be 2 once received.
  expect((await theirFriends())[0].isGetGift).toBe(1);

  await game.tap(row("Card"));
  await game.tap("FriendInformatioPopup/Shield");
  await game.tap("确定");
  await game.sees(text("friend_nonefriend"));
  await game.tap("FriendTabs/3");
  // On the blacklist the only action is the removal.
  await game.tap(row("Action0"));
  await game.sees(text("friend_noneblack"));

  await game.tap("FriendTabs/1");
  await game.type("LookupInput", NAME);
  await game.tap("Lookup");
  await game.tap(row("Action0"));
  await game.sees(text("friend_wait"));
  await game.tap("FriendTabs/0");
  // Blocking ended the friendship and unblocking doesn't restore it, so the two must apply and
  // accept again. The `fid` of the application is known only from the other player's own list.
  const [{ fid }] = (await other.ask(friend.getFriendApplyInfo)).values.filter((it) => it.role?.id === me);
  await other.ask(friend.getFriendAPPly, { fid });
  await game.tap(row("Action2"));
  await game.tap("确定");
  await game.sees(text("friend_nonefriend"));
  expect(await theirFriends()).toEqual([]);
});

const first = (part: string) => `FriendList/Rows/0/${part}`;

test("the applications' dots go out with the last answer, and recommendations come in batches", async () => {
  await game.tap("FriendTabs/2");
  const late = await game.join({ nickname: "庞士元" });
  await late.ask(core.doGetFriendAdd, { characterId: DataManager.userValue.id });
  // Two simulated players and the late one make three applications. The double tap may refuse only
  // one and the next tap accepts one, which leaves the late player. Had both taps counted, the
  // late player would be the one accepted.
  await game.tapTwice(first("Action1"));
  await game.sees("ApplyRed");
  await game.tap(first("Action0"));
  await game.reads(first("Name"), late.nickname);
  await game.tap(first("Action1"));
  await game.sees(text("friend_noneapply"));
  // Emptying the list sends one more request for it, so the dot is checked only after some time
  // has passed.
  await game.pass(1500);
  expect([game.shows("ApplyRed"), DataManager.userValue.ext_icon[RedSlot.FriendApplications]]).toEqual([false, 0]);
  // The new friend has sent a gift.
  await game.sees("TabList/Tab2/Red");
  await game.tap("FriendTabs/0");
  await game.sees("AllGet/GiftRed");
  await game.tap("AllGet");
  await game.gone("TabList/Tab2/Red");

  await game.tap("FriendTabs/1");
  const before = await game.read(first("Name"));
  await game.tap("Refresh");
  expect(await game.read(first("Name"))).not.toBe(before);
  // The input is empty here, so a notice appears instead of a search.
  await game.tap("Lookup");
  await game.sees(text("friend_notnull"));
});

test("a page that is refused can be asked for again, and a late one isn't drawn under another tab", async () => {
  await game.disturb({ kind: "refuse", on: "29-1", times: 2 });
  await game.tap("FriendTabs/0");
  await game.tap("FriendList/BtnRetry");
  await game.reads("FriendNum", /1\/50$/);
  const view = await game.screen("Friend");
  view.onSelectTab(3);
  // The blacklist and the recommendations are answered while the friends are selected. Neither may
  // be drawn, so the list must still hold the one friend.
  view.onSelectTab(0);
  view.model.doGetFriendRecommand();
  await game.answered();
  expect(view.FriendList.rows.array).toHaveLength(1);
});

test("a refused deletion keeps the conversation", async () => {
  const { id } = (await game.screen("Friend")).model.friends[0].role!;
  const speaker = { id, nickname: "", fashionId: 0, level: 1, battleNum: 1, vip: 0 };
  // The model forgets a conversation only when a deletion succeeds. The count of two sent
  // deletions below includes the one from the first test.
  storeInConversation(id, { message: "昨天", speaker, run: 2 });
  await game.disturb({ kind: "refuse", on: "29-2" });
  await game.tap(first("Action2"));
  await game.tap("确定");
  expect([game.sent(friend.getFriendDelete), readConversation(id).length]).toEqual([2, 1]);
});

test("a friend's card shows the lineup, reports, chats and spars", async () => {
  const name = await game.read(first("Name"));
  // The card must not stay open when its request fails. Both faults are used up before the tap
  // after the loop, which opens it normally.
  for (const fault of [{ kind: "refuse" }, { kind: "lose", times: 2 }] as const) {
    await game.disturb({ ...fault, on: "54-1" });
    await game.tap(first("Card"));
    await game.gone("FriendInformatioPopup");
  }
  await game.tap(first("Card"));
  await game.disturb({ kind: "cut", on: "54-2" });
  await game.tap("FriendInformatioPopup/See");
  await game.sees("LineupPreView/Details");
  await game.reads("LineupPreView/Title", `${name}的阵容`);
  await game.tap("LineupPreView/BtnClose");
  await game.tap("FriendInformatioPopup/Report");
  await game.type("ContentInput", "挟天子");
  await game.tap("ReportPopup/Confirm");
  expect(game.sent(core.doPlayerReport)).toBe(1);
  await game.tap("FriendInformatioPopup/Chat");
  await game.reads("PrivateInformation/Name", name);

  // The way back of a jump is handed on.
  GlobalModel.instance.modelNameAndIndex("Friend,2,0|Mail,1,0");
  await game.tap("TabList/Tab2");
  await game.tap(first("Card"));
  // Showing the friend screen drops the jump's first target, so the one after the bar, Mail, is
  // now next.
  expect(GlobalModel.instance.getModule()).toBe("Mail,1,0|,0,0");
  await game.tap("FriendInformatioPopup/Confrontation");
  await game.gone("HeiBox");
  await game.fight();
  expect(game.sent(core.doPlayerBattle)).toBe(1);
});
