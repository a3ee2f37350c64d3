import { text } from "@com/component/helper/StringHelper.ts";
import { readConversation, storeInConversation } from "@com/data/conversations.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { hidePopup } from "@com/modules/controls/popups.ts";
import { chat, core, union } from "@com/server/operations/index.ts";
import { storage } from "@engine";
import { PushMessageValue } from "@generated/proto/com/data/vo/chat.ts";
import { ActionResult, RoleValue } from "@generated/proto/com/data/vo.ts";
import { ChatSendMessageRequest } from "@generated/proto/com/modules/chat/data/vo.ts";
import { game } from "@test/game.ts";
import type { OtherPlayer } from "@test/OtherPlayer.ts";
import { beforeAll, expect, test, vi } from "vitest";
import { cdp } from "vitest/browser";
import type { ChatMessageRenderer } from "./ChatMessageRenderer.ts";
import type { ChatView } from "./ChatView.ts";

const { userValue } = DataManager;
const view = () => ModuleManager.getViewByName("Chat") as ChatView;
const cells = (panel = view().ChatPanel) => (panel.children as ChatMessageRenderer[]).toSorted((a, b) => a.y - b.y);
let other: OtherPlayer;

const heard = () => other.pushed(core.pushMessage).map((it) => `${it.channel}:${it.message}`);
const pause = () => game.later({ minutes: 0.05 });

async function send(message: string): Promise<void> {
  await game.type("ChatInput", message);
  await game.tap("BtnSend");
  await game.answered();
}

async function otherSays(message: string, channel: number, targetPlayerId = 0): Promise<void> {
  await pause();
  await other.ask(chat.getChat, { message, type: 1, channel, targetPlayerId });
  await game.until(() => GlobalModel.instance.chatMessage?.message === message);
}

function push(message: string, type = 1, channel = 1, otherId?: string): void {
  const ownPlayer = new RoleValue({ id: other.id, nickname: "<b>云" });
  GlobalModel.instance.chatMessage = new PushMessageValue({ message, type, channel, otherId, ownPlayer, sign: "" });
  GlobalModel.instance.dispatchEvent("GetChatSuccessEvent");
}

beforeAll(async () => {
  await game.enter({ veteran: true });
  other = await game.join({ nickname: "子龙", veteran: true });
});

test("the world hears both players, and a refused line returns to the input", async () => {
  game.allowRefusal(chat.getChat);
  await otherSays("<b>&lt;你好", 1);
  expect(GlobalConst.ChatRed).toBe(1);
  await game.open("Chat");
  await game.sees("<b>&lt;你好");
  await game.tap("BtnSend");
  await game.sees(text("chat_notbeempty"));
  await send("幸会");
  await game.until(() => heard().includes("1:幸会"));
  await send("太快");
  await game.sees(text("27_1_5"));
  expect(view().ChatInput.text).toBe("太快");
});

test("a private line opens a tab without disturbing, and its tab recalls earlier runs once", async () => {
  storage.set(`chat_${other.id}_${userValue.id}`, "[null, {");
  const speaker = { id: other.id, nickname: "子龙", fashionId: 0, level: 1, battleNum: 1, vip: 0 };
  storeInConversation(other.id, { message: "昨天", speaker, run: 2 });
  await otherSays("在吗", 2, userValue.id);
  expect([view().ChatInput.text, view().ChatPanel.visible]).toEqual(["太快", true]);
  await game.tap("ChatModule/TabList/1/TabButton");
  await send("在");
  await game.until(() => heard().includes("2:在"));
  await game.tap("ChatModule/TabList/1/Close");
  await game.gone("PrivateInformation");
  view().model.chatPrivate(other.id, "子龙", 0, 1, 1, 0);
  expect(cells(view().ChatPrivatePanel).map((it) => it.Message.text)).toEqual(["昨天", "在吗", "在"]);
  expect(readConversation(other.id)).toHaveLength(3);
  // Nor does it change whom the player writes to.
  view().model.chatPrivate(1, "翼德", 0, 1, 1, 0);
  await otherSays("人呢", 2, userValue.id);
  expect(view().Name.text).toBe("翼德");
  for (const id of [1, other.id]) view().model.closeChatPrivate(id);
});

test("a line that no screen could show is cut", async () => {
  await game.take(["longTexts"]);
  await otherSays("长话".repeat(2500), 1);
  expect(cells().at(-1)!.Message.text).toHaveLength(200);
});

test("a panel keeps 60 lines, each inside its bubble; a name opens the writer's card", async () => {
  for (let i = 0; i < 70; i++) push(`第${i}句`);
  for (const message of ["W".repeat(100), "上\n下", "مرحبا بالعالم 😀"]) push(message);
  expect(cells()).toHaveLength(60);
  for (const { Frame, Message } of cells()) {
    expect(Message.x + Message.textWidth).toBeLessThan(Frame.width);
    expect(Message.y + Message.textHeight).toBeLessThan(Frame.height);
  }
  cells().at(-1)!.Writer.name = "LastWriter";
  await game.tap("LastWriter");
  await game.tap("ChatInformationPopup/AddFriend");
  await game.sees(text("friend_wait"));
  await game.tap("PrivateChat");
  await game.reads("PrivateInformation/Name", "<b>云");
  await game.tap("ChatModule/TabList/0/TabButton");
});

test("an input method composes undisturbed by arriving lines, and its Enter sends nothing", async () => {
  const devtools = cdp() as unknown as { send(method: string, parameters: object): Promise<unknown> };
  await pause();
  await game.tap("ChatInput");
  const field = document.activeElement as HTMLInputElement;
  const sent = game.sent(chat.getChat);
  await devtools.send("Input.imeSetComposition", { text: "ni hao", selectionStart: 6, selectionEnd: 6 });
  await otherSays("打扰", 2, userValue.id);
  expect([field.value, view().ChatInput.text]).toEqual(["ni hao", ""]);
  await devtools.send("Input.insertText", { text: "你好" });
  field.dispatchEvent(new KeyboardEvent("keydown", { key: "Enter", keyCode: 229 }));
  expect([view().ChatInput.text, game.sent(chat.getChat)]).toEqual(["你好", sent]);
  await game.press("Enter");
  await game.until(() => heard().includes("1:你好"));
});

test.each([
  [{ msg: "27_1_8", level: 20n }, "主公达到20级后可发言"],
  [{ msg: "27_1_9", orders: 61n }, "您已被禁言，2分钟后解除"],
  [{ msg: "27_1_10", gold: 6n }, "充值6元即可解锁聊天"],
])("the refusal %o is told", async (fields, notice) => {
  const request = new ChatSendMessageRequest({ message: "喂", channel: 1, targetPlayerId: 0 });
  view().model.onRefused(request, new ActionResult(fields));
  await game.sees(notice);
  hidePopup("UnlockChatPopup");
});

test("a full storage loses no line of this run, and another account sees none", async () => {
  const full = vi.spyOn(Storage.prototype, "setItem").mockImplementation(() => {
    throw new DOMException("Full", "QuotaExceededError");
  });
  await otherSays("密语", 2, userValue.id);
  full.mockRestore();
  await game.tap("ChatModule/TabList/1/TabButton");
  await game.sees(["ChatPrivatePanel", "密语"]);
  await game.tap("ChatModule/TabList/0/TabButton");

  userValue.id++;
  view().model.chatPrivate(other.id, "子龙", 0, 1, 1, 0);
  const seen = cells(view().ChatPrivatePanel).length;
  userValue.id--;
  expect(seen).toBe(0);
});

test("at 30 tabs the oldest conversation gives way to the one that is asked for", () => {
  const { model } = view();
  for (let id = 1; id <= 30; id++) model.chatPrivate(id, `客${id}`, 0, 1, 1, 0);
  expect([model.tabs.length, model.tabs[1].partner?.id, view().Name.text]).toEqual([30, 2, "客30"]);
  for (let id = 2; id <= 30; id++) model.closeChatPrivate(id);
});

test("a recruiting line leads into a guild, whose channel both players share", async () => {
  await other.ask(union.unionCreateReq, { name: "兄弟会", desc: "同生共死", icon: 0, applyType: 0, applyNum: 1 });
  const { familyId } = await other.player.record();
  push("招人", 4, 1, String(familyId));
  await game.tap("招人");
  expect([game.sent(core.doApply), userValue.family_id]).toEqual([1, familyId]);
  await game.tap("ChatModule/TabList/1/TabButton");
  await otherSays("同袍好", 5, familyId);
  await send("一起捐献");
  await game.until(() => heard().includes("5:一起捐献"));
  GlobalModel.instance.doGetChatRecordFamily(familyId);
  await game.answered();
  push("集合", 5, 5, String(familyId));
  const lines = cells(view().ChatUnionPanel).map((it) => it.Message.text);
  expect(lines).toEqual(["同袍好", "一起捐献", "集合"]);
  await game.tap("集合");
  await game.sees("UnionJoinModule");
  expect([view().onStage, GlobalConst.ChatRed]).toEqual([false, 0]);
});
