import { core } from "@com/server/operations/core.ts";
import { storage } from "@engine";
import { openDevice } from "@test/devices.ts";
import { expect, test } from "vitest";

test("a new player registers, and comes back with one tap, until another device takes over", async () => {
  const first = await openDevice();
  await first.start();
  await first.dismiss("AnnouncementPopup");

  const chooseServer = async (name: string) => {
    await first.tap("ChannelButton");
    await first.tap("BigServerList/0");
    await first.tap(["ServerList", new RegExp(name)]);
    await first.gone("ChannelView");
    await first.reads("SelectChannel", name);
  };
  // A closed server says so, and lets nobody in.
  await chooseServer("长坂坡");
  expect(await first.dismiss("AnnouncementPopup")).toContain("停服维护中");
  await first.tap("EnterButton");
  await first.dismiss("AnnouncementPopup");
  await chooseServer("桃园结义");
  await first.dismiss("AnnouncementPopup");

  await first.tap("AccountButton");
  await first.tap("BtnRegister");
  await first.type("AccountInput", "liubei");
  await first.type("PasswordInput", "taoyuan&3");
  await first.type("ConfirmPasswordInput", "taoyuan");
  await first.tap("BtnConfirm");
  await first.sees("两次输入的密码不一致");
  await first.type("ConfirmPasswordInput", "taoyuan&3");
  await first.tap("BtnConfirm");

  const readStory = async () => {
    await first.sees("PlotFrame");
    while (first.shows("PlotFrame")) await first.tap("PlotFrame");
  };
  await readStory();
  await first.tap("GrilFrame");
  first.allowRefusal(core.doCheckNickname);
  await first.type("InputNickname", "管理员");
  await first.tap("BtnConfirm");
  await first.sees("名字中有不能使用的字");
  await first.type("InputNickname", "花木兰");
  await first.tap("BtnConfirm");
  await readStory();
  await first.tap("Select3");
  await first.tap("BtnCreate");
  await first.sees("HangupThreeModule/花木兰");
  expect(await first.player.record()).toMatchObject({ nickname: "花木兰", sex: 2 });
  first.close();

  const second = await openDevice();
  await second.launch();
  await second.dismiss("AnnouncementPopup");
  await second.reads("SelectChannel", "桃园结义");
  await second.tap("EnterButton");
  await second.sees("HangupThreeModule/花木兰");

  storage.set("udid", "another device");
  const third = await openDevice();
  await third.launch();
  await third.dismiss("AnnouncementPopup");
  await third.tap("AccountButton");
  await third.reads("PasswordInput", "taoyuan&3");
  await third.tap("AccountInput");
  await third.press("Tab");
  await third.press("Enter", "forgotten");
  await third.sees("账号或密码错误");
  await third.tap("EnterButton");
  await third.screen("HangupThree");
  await second.sees("您的账号已在其他设备上登录");
}, 300_000);
