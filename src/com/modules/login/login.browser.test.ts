/*
 * Plays whole sign-ins through the screens of simulated devices: registering, coming back,
 * changing between guest and name, and being stopped by a closed server. Devices opened one after
 * another in a test find the same stored account and servers, so each step builds on what the ones
 * before it left behind. The order of the steps therefore matters as much as the steps themselves.
 * The helpers wait for a screen to appear or go before they move on.
 */
import { core } from "@com/server/operations/core.ts";
import { login as operations } from "@com/server/operations/login.ts";
import { setCookie, storage } from "@engine";
import type * as login from "@practice/areas/login.ts";
import { practice } from "@practice/controls.ts";
import { openDevice } from "@test/devices.ts";
import type { GameDriver } from "@test/GameDriver.ts";
import { TestShell } from "@test/shell.ts";
import { expect, test } from "vitest";

/** One of the simulated players. */
const RECOMMENDER = 820101;

/**
 * Waits for the story first, since the loop would end at once if the frame were not there yet. The
 * number of its pages need not be known.
 */
async function readStory(device: GameDriver): Promise<void> {
  await device.sees("PlotFrame");
  while (device.shows("PlotFrame")) await device.tap("PlotFrame");
}

/**
 * Looks only in the first group of the picker, and uses the name as a pattern, so a part of the
 * label is enough. Waiting for the picker to go keeps the next tap from landing on it.
 */
async function chooseServer(device: GameDriver, name: string): Promise<void> {
  await device.tap("ChannelButton");
  await device.tap("BigServerList/0");
  await device.tap(["ServerList", new RegExp(name)]);
  await device.gone("ChannelView");
  await device.reads("SelectChannel", name);
}

test("a new player registers, and comes back with one tap, until another device takes over", async () => {
  await practice.take(["strayCharacter"]);
  const first = await openDevice();
  await first.start();
  await first.dismiss("AnnouncementPopup");

  // A closed server says so, and lets nobody in.
  await chooseServer(first, "长坂坡");
  expect(await first.dismiss("AnnouncementPopup")).toContain("停服维护中");
  await first.tap("EnterButton");
  await first.dismiss("AnnouncementPopup");
  await chooseServer(first, "桃园结义");
  await first.dismiss("AnnouncementPopup");

  // The first confirmation differs from the password, so the dialog has to refuse it and stay
  // open; only the corrected field is typed again.
  await first.tap("AccountButton");
  await first.tap("BtnRegister");
  await first.type("AccountInput", "liubei");
  await first.type("PasswordInput", "taoyuan&3");
  await first.type("ConfirmPasswordInput", "taoyuan");
  await first.tap("BtnConfirm");
  await first.sees("两次输入的密码不一致");
  await first.type("ConfirmPasswordInput", "taoyuan&3");
  await first.tap("BtnConfirm");

  await readStory(first);
  await first.tap("GrilFrame");
  // The check of the nickname is about to refuse, which has to be allowed beforehand.
  first.allowRefusal(core.doCheckNickname);
  await first.type("InputNickname", "管理员");
  await first.type("InputRecommendNumber", "810002");
  await first.tap("BtnConfirm");
  await first.sees("名字中有不能使用的字");
  // A refused nickname must leave the other field as it was. Only then is the number replaced by
  // that of a simulated player.
  await first.reads("InputRecommendNumber", "810002");
  await first.type("InputRecommendNumber", `${RECOMMENDER}`);
  await first.type("InputNickname", "花木兰");
  await first.tap("BtnConfirm");
  await readStory(first);
  await first.tap("Select3");
  await first.tap("BtnCreate");
  expect(await first.dismiss("RewardPopup")).toContain("领取成功");
  await first.sees("HangupThreeModule/花木兰");
  expect(await first.player.record()).toMatchObject({ nickname: "花木兰", sex: 2 });
  first.close();

  // Nothing is typed here: the server and the account both come from what the first device stored,
  // and Enter alone must lead to the same character.
  const second = await openDevice();
  await second.launch();
  await second.dismiss("AnnouncementPopup");
  await second.reads("SelectChannel", "桃园结义");
  await second.tap("EnterButton");
  await second.sees("HangupThreeModule/花木兰");
  // Who is led by a hand when the line breaks has to reload at once.
  await second.player.change({ stepPoint: 0 });

  // Only the stored udid changes. The name stays, so the account dialog can still be filled in.
  // The second device is left open, because it has to notice the third one signing in.
  storage.set("udid", "another device");
  const third = await openDevice();
  await third.launch();
  await third.dismiss("AnnouncementPopup");
  await third.tap("AccountButton");
  await third.reads("PasswordInput", "taoyuan&3");
  await third.tap("AccountInput");
  await third.press("Tab");
  // A wrong password, given by keyboard, is refused. It must not spoil the way in, so Enter on the
  // login screen is tried right after it.
  await third.press("Enter", "forgotten");
  await third.sees("账号或密码错误");
  await third.tap("EnterButton");
  await third.screen("HangupThree");
  await second.sees("您的账号已在其他设备上登录");

  // An expired key makes the server refuse the next login, so this refusal too is allowed before
  // the key is expired.
  third.allowRefusal(operations.loginToServer);
  await third.player.area<typeof login>("login").expireKey();
  await third.sees("CustomAlert/登录已失效，请重新登录");
}, 300_000);

// Follows one guest through two registrations. guestId() reads "udid" while no name is stored and
// "guest_udid" afterwards, so the second name must not overwrite the guest's id with that of the
// first.
test("a guest's character stays within reach, also after the device has signed in by name", async () => {
  const register = async (device: GameDriver, name: string) => {
    await device.tap("BtnRegister");
    await device.type("AccountInput", name);
    await device.type("PasswordInput", "taoyuan&3");
    await device.type("ConfirmPasswordInput", "taoyuan&3");
    await device.tap("BtnConfirm");
    await device.sees("PlotFrame");
  };
  // Closes the old device before opening the new one, and returns the new one at the login screen
  // with its announcement dismissed. Callers must assign the result, or they would go on tapping a
  // closed device.
  const reload = async (last: { close(): void }) => {
    last.close();
    const device = await openDevice();
    await device.launch();
    await device.dismiss("AnnouncementPopup");
    return device;
  };
  let device = await openDevice();
  await device.start();
  await device.dismiss("AnnouncementPopup");
  await device.tap("EnterButton");
  await readStory(device);
  await device.type("InputNickname", "游侠");
  await device.tap("BtnConfirm");
  await readStory(device);
  await device.tap("BtnCreate");
  await device.sees("HangupThreeModule/游侠");

  device = await reload(device);
  // The device still plays as a guest here, so the dialog gives its hint. After the next reload a
  // name is stored, and the hint must be gone.
  await device.tap("AccountButton");
  await device.sees("GuestHint");
  await register(device, "guanyu");

  device = await reload(device);
  await chooseServer(device, "虎牢关前");
  await device.dismiss("AnnouncementPopup");
  await device.tap("AccountButton");
  expect(device.shows("GuestHint")).toBe(false);
  // The trailing space is deliberate: the dialog later shows this name without it.
  await register(device, "zhang.fei_2@shu ");
  await readStory(device);
  await device.type("InputNickname", "燕人");
  await device.tap("BtnConfirm");
  await readStory(device);
  await device.tap("BtnCreate");
  await device.sees("HangupThreeModule");

  device = await reload(device);
  await device.tap("AccountButton");
  await device.tap("BtnGuest");
  await device.sees("HangupThreeModule/游侠");

  // Going back to the guest removes "username" but keeps the name as "last_username". So the
  // dialog still proposes the name, while Enter brings back the guest.
  device = await reload(device);
  await device.tap("AccountButton");
  await device.reads("AccountInput", "zhang.fei_2@shu");
  await device.dismiss("LoginAccountView");
  await device.tap("EnterButton");
  await device.sees("HangupThreeModule/游侠");

  // Types only the password, as the dialog already holds the last name.
  const signIn = async () => {
    await device.tap("AccountButton");
    await device.type("PasswordInput", "taoyuan&3");
    await device.tap("LoginAccountView/BtnConfirm");
  };
  // Who picks a server wants to begin anew on it; otherwise the account leads to its own.
  device = await reload(device);
  await chooseServer(device, "桃园结义");
  await device.dismiss("AnnouncementPopup");
  await signIn();
  await device.sees("PlotFrame");

  // The guest enters in between, so the sign-in after it starts from a device that last played
  // under another account, and without a server picked by hand.
  device = await reload(device);
  await device.tap("AccountButton");
  await device.tap("BtnGuest");
  await device.sees("HangupThreeModule/游侠");

  device = await reload(device);
  await signIn();
  await device.sees("HangupThreeModule");
}, 300_000);

// Each row is wrapped once more because test.each spreads it into arguments; the callback gets the
// inner list, first empty and then with one entry.
test.each([[[]], [["wordlessRepairs"]]] as const)(
  "a closed server stops a sign-in that starts by itself (%s)",
  async (liberties) => {
    const shell = new TestShell();
    shell.record = { os: "web", platform: "zeq_web" };
    const device = await openDevice(shell);
    await practice.take([...liberties]);
    await practice.reset();
    // Set before the launch, so that server 4, the closed one, is already chosen when the login
    // screen appears. The record has no levels, which then count as 0.
    setCookie("nearChannel", JSON.stringify({ defaultServer: 4 }), 1);
    await device.launch();
    expect(await device.dismiss("AnnouncementPopup")).toContain("停服维护中");
    await device.tap("EnterButton");
    await device.dismiss("AnnouncementPopup");
    // Neither the sign-in that starts by itself nor the tap on Enter may have reached the store,
    // since both stop at the maintenance notice.
    expect(shell.asked("login")).toHaveLength(0);
    await chooseServer(device, "桃园结义");
    await device.tap("EnterButton");
    await device.sees("PlotFrame");
    device.close();
  },
  300_000,
);
