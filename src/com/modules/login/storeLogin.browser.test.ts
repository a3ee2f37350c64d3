/*
 * Tests the sign-in that the app around the page has to answer, with a shell that can fail, stay
 * silent or answer late. The tests share one running game, one shell and one changed fetch, and
 * each goes on from where the one before it ended, so they can't be reordered or run alone.
 */
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { game } from "@test/game.ts";
import { broken, silent, TestShell } from "@test/shell.ts";
import { expect, test } from "vitest";

// The app around the page signs in, late or never.

const shell = new TestShell().install();
/**
 * Counts all requests since the shell was installed, so later tests compare it with a count taken
 * before.
 */
const asked = () => shell.asked("login").length;
const pages: string[] = [];

/** No server is marked as new, the player has been on none, and one of them doesn't answer. */
function changeServers(): void {
  // Every path is noted, but only the server list is rewritten. Its body has been read by then, so
  // a new Response must carry the changed record. The original fetch isn't put back.
  const load = window.fetch;
  window.fetch = async (input, init) => {
    const { pathname } = new URL(String(input), location.href);
    pages.push(pathname);
    const response = await load(input, init);
    if (pathname !== "/serverlist/channel") return response;
    const record = JSON.parse(await response.text());
    for (const server of record.dataset.data) Object.assign(server, { flag: 0 });
    record.dataset.data[1].port = 1;
    return new Response(JSON.stringify(record));
  };
}

test("without a server nobody is asked, and the player is led to the list", async () => {
  // Has to come before the start, which loads the list.
  changeServers();
  await game.start();
  // Forgets the requests of the start, so that only those caused by Enter are counted.
  pages.length = 0;
  await game.tap("EnterButton");
  await game.sees("请先选择服务器");
  await game.sees("ChannelView");
  expect([asked(), pages.filter((it) => it.startsWith("/api"))]).toEqual([0, []]);
  // This is the server that the next test fails to reach.
  await game.tap(["ServerList", /虎牢关前/]);
  await game.dismiss("AnnouncementPopup");
});

test("who can't reach a server can choose another one", async () => {
  await game.tap("EnterButton");
  await game.sees("无法连接服务器，请检查网络后重试。");
  await game.tap("CustomAlert/BtnConfirm");
  await game.tap("ChannelButton");
  await game.tap("BigServerList/0");
  await game.tap(["ServerList", /桃园结义/]);
  await game.dismiss("AnnouncementPopup");
});

test("who gets no answer from the store can try again, and one that comes late still leads into the game", async () => {
  const before = asked();
  shell.does = { login: broken };
  await game.tap("EnterButton");
  shell.does = { login: silent };
  await game.keepTapping("EnterButton", 300, 10);
  // One request for the attempt that broke and one for the silent one: the repeated taps add
  // nothing while it waits.
  expect(asked()).toBe(before + 2);
  await game.sees("没有收到登录结果，请重试");
  await game.tap("EnterButton");
  expect(asked()).toBe(before + 3);
  // The failure of an earlier attempt doesn't end this one.
  const [second, third] = shell.asked("login").slice(-2);
  // An empty answer ends the second attempt as a failure. The bar must still be there a second
  // later, because it belongs to the third.
  second!.answer("");
  await game.pass(1000);
  expect(game.shows("LoadServiceBar")).toBe(true);
  await game.gone("LoadServiceBar");

  // The third attempt has been given up by now and the player is in the picker. Its late answer
  // must still lead into the game and close the picker.
  await game.tap("ChannelButton");
  third!.answer(JSON.stringify({ result: "1", userId: "4711", nickName: "99", token: "123" }));
  await game.sees("PlotFrame");
  await game.gone("ChannelView");
  expect(GlobalModel.instance.isReConnect).toBe(false);
});
