import { CorvaneAndroidPlatform } from "@com/global/CorvaneAndroidPlatform.ts";
import { Http } from "@com/server/Http.ts";
import { decode } from "@com/server/wire/index.ts";
import { AccountValue } from "@generated/proto/com/modules/login/data/vo.ts";
import { TestShell } from "@test/shell.ts";
import { expect, test, vi } from "vitest";
import { AccountModel } from "./AccountModel.ts";

test("without a chosen server nobody gets a name or a password", () => {
  const model = new AccountModel();
  model.initialize();
  const [wanted, send] = [vi.fn(), vi.spyOn(Http.instance, "send").mockReturnValue()];
  model.subscribe("serverWanted", wanted);
  model.doHttpGuestRegister();
  model.doHttpRegister("刘备", "taoyuan");
  model.doHttpLogin("刘备", "taoyuan");
  model.doFeedback("", "好玩");
  expect([wanted.mock.calls.length, send.mock.calls.length]).toEqual([4, 0]);
});

test("the game server gets texts, also where the shell and the user centre have given numbers", async () => {
  const model = new AccountModel();
  model.initialize();
  model.channelData = { ...model.channelData, serverId: "1" };
  new TestShell().install();
  const account = { userid: 8, privatekey: 34, refreshkey: 56, isguest: "0", time: 7, ip: "::1" };
  vi.spyOn(Http.instance, "send").mockImplementation(({ done }) => done({ result: true, data: account }));
  const signedIn = vi.fn();
  model.subscribe("Login_Success_Event", signedIn);
  const { userId, nickName, token } = (await new CorvaneAndroidPlatform().PlatformLogin())!;
  model.doSDKHttpLogin(userId, nickName, token);
  expect(signedIn).toHaveBeenCalledOnce();
  const sent = decode(AccountValue, model.accountValue.toBytes());
  expect(sent).toMatchObject({ pId: "4711", pName: "99", pToken: "123", userid: "8", privateKey: "34", loginTime: 7 });
});
