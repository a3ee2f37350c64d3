import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { CitySubNavigationsItemRender2 } from "@com/modules/controls/hud/CitySubNavigationsItemRender2.ts";
import type { PersonEntry } from "@com/modules/controls/people/PersonList.ts";
import { chat, core, friend, union } from "@com/server/operations/index.ts";
import type { MailValue } from "@generated/proto/com/modules/mail/data/vo.ts";
import type * as post from "@practice/areas/mail.ts";
import { game } from "@test/game.ts";
import type { OtherPlayer } from "@test/OtherPlayer.ts";
import { beforeAll, expect, test } from "vitest";

// Two players go through the whole hub: one step builds on the other.

const NAME = "徐元直";
const Channel = { World: 1, Private: 2, Guild: 5 };
const { userValue } = DataManager;
let other: OtherPlayer;
let button: CitySubNavigationsItemRender2;

const person = (part: string) =>
  ["FriendList", "Rows", { row: (it: PersonEntry) => it.person.nickname === NAME }, part] as const;
const shown = () => (["Chat", "Mail", "Friend"] as const).filter((it) => ModuleManager.getViewByName(it)?.onStage);
const deliver = (body: string, goods: string) => game.player.area<typeof post>("mail").deliver(body, goods);

async function otherSays(message: string, channel: number, targetPlayerId: number): Promise<void> {
  await game.later({ seconds: 3 });
  await other.ask(chat.getChat, { message, type: 1, channel, targetPlayerId });
}

/** The other player writes into the channel that is shown, and gets an answer. */
async function talk(channel: number, target: number, theirs: string, mine: string): Promise<void> {
  await otherSays(theirs, channel, target);
  await game.sees(["ChatModule", theirs]);
  await game.type("ChatInput", mine);
  await game.tap("BtnSend");
  await game.sees(["ChatModule", mine]);
  await game.until(() => other.pushed(core.pushMessage).some((it) => it.message === mine && it.channel === channel));
}

beforeAll(async () => {
  await game.enter({ veteran: true });
  other = await game.join({ nickname: NAME });
  button = await game.sees(CitySubNavigationsItemRender2);
});

test("a line lights the floating button; they talk in the world and in their guild", async () => {
  await other.ask(union.unionCreateReq, { name: "兄弟会", desc: "同生共死", icon: 0, applyType: 0, applyNum: 1 });
  const { familyId } = await other.player.record();
  await otherSays("有人吗", Channel.World, 0);
  await game.until(() => button.Red.visible);
  await game.tap(button.button);
  await talk(Channel.World, 0, "幸会", "久仰");

  GlobalModel.instance.doApply(familyId, 1);
  await game.tap(["ChatModule", text("chat_union")]);
  await talk(Channel.Guild, familyId, "同袍好", "一起捐献");
  expect(game.shows(["ChatModule", "幸会"])).toBe(false);
});

test("they make friends, exchange gifts and talk in private", async () => {
  await other.ask(core.doGetFriendAdd, { characterId: userValue.id });
  await game.sees("TabList/Tab2/Red");
  await game.tap("TabList/Tab2");
  await game.tap("FriendTabs/2");
  expect([shown(), game.shows("TabList/Tab0/Red")]).toEqual([["Friend"], false]);
  await game.tap(person("Action0"));

  await other.ask(friend.getFriendOneGift);
  await game.tap("FriendTabs/0");
  await game.tap(person("Action0"));
  await game.sees(text("friend_givesuccess"));
  expect((await other.ask(friend.getFriend)).values).toMatchObject([{ isGetGift: 1 }]);
  const { enduMax: points } = await game.player.record();
  await game.tap("AllGet");
  await game.reads("FriendPoint", text("friend_friendpoint") + (points + 10));

  await game.tap(person("Action1"));
  await game.reads("PrivateInformation/Name", NAME);
  expect(shown()).toEqual(["Chat"]);
  await talk(Channel.Private, userValue.id, "多谢", "客气");
});

test("a blocked friend is on the blacklist and no longer heard", async () => {
  await game.tap("TabList/Tab2");
  await game.tap(person("Link"));
  await game.tap("确定");
  await game.sees(text("friend_nonefriend"));
  await game.tap("FriendTabs/3");
  await game.sees(person("Action0"));
  await otherSays("为何", Channel.Private, userValue.id);
  await game.tap("TabList/Tab0");
  await game.tap(["ChatModule", "TabList", NAME]);
  await game.sees(["ChatModule", "客气"]);
  expect(game.shows("为何")).toBe(false);
});

test("mail is claimed singly and all at once, and closing the hub closes its screen", async () => {
  const before = await game.player.countOf(9, 99902);
  for (const [i, body] of ["甲", "乙", "丙"].entries()) await deliver(body, `9,99902,${10 ** i}`);
  await game.sees("TabList/Tab1/Red");
  await game.tap("TabList/Tab1");
  await game.tap(["MailList", { row: (it: MailValue) => it.text === "乙" }, "Receive"]);
  await game.dismiss("RewardPopup");
  expect(await game.player.countOf(9, 99902)).toBe(before + 10);
  await game.tap("AllReward");
  await game.dismiss("RewardPopup");
  expect(await game.player.countOf(9, 99902)).toBe(before + 111);
  await game.gone("TabList/Tab1/Red");
  await game.tap("ContactModule/BtnClose");
  expect([shown(), await game.differences()]).toEqual([[], []]);
});
