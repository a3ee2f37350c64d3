import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import type { PersonEntry } from "@com/modules/controls/people/PersonList.ts";
import { core, friend } from "@com/server/operations/index.ts";
import { game } from "@test/game.ts";
import { expect, test } from "vitest";

const NAME = "徐元直";
const row = (part: string) =>
  ["FriendList", "Rows", { row: (it: PersonEntry) => it.person.nickname === NAME }, part] as const;

test("two players make friends, exchange gifts, block, unblock and part", async () => {
  await game.enter({ record: { level: 12 } });
  const other = await game.join({ nickname: NAME });
  const me = DataManager.userValue.id;
  const theirFriends = async () => (await other.ask(friend.getFriend)).values;
  await other.ask(core.doGetFriendAdd, { characterId: me });
  await game.tap("好友");
  await game.sees(text("friend_nonefriend"));
  await game.tap("FriendTabs/2");
  await game.tap(row("Action0"));
  await game.gone(NAME);
  // Two simulated players still wait for an answer.
  expect(GlobalConst.FriendApplyRed).toBe(1);

  await other.ask(friend.getFriendOneGift);
  await game.tap("FriendTabs/0");
  await game.tap(row("Action3"));
  await game.sees(text("friend_received"));
  await game.tap("AllGive");
  await game.sees(text("friend_given"));
  expect((await theirFriends())[0].isGetGift).toBe(1);

  await game.tap(row("Card"));
  await game.tap("FriendInformatioPopup/Shield");
  await game.tap("确定");
  await game.sees(text("friend_nonefriend"));
  await game.tap("FriendTabs/3");
  await game.tap(row("Action0"));
  await game.sees(text("friend_noneblack"));

  await game.tap("FriendTabs/1");
  await game.type("LookupInput", NAME);
  await game.tap("Lookup");
  await game.tap(row("Action0"));
  await game.sees(text("friend_wait"));
  await game.tap("FriendTabs/0");
  await other.ask(friend.getFriendAPPly, { fid: me });
  await game.tap(row("Action2"));
  await game.tap("确定");
  await game.sees(text("friend_nonefriend"));
  expect(await theirFriends()).toEqual([]);
}, 60_000);
