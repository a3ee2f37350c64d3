import { CorvaneAndroidPlatform } from "@com/global/CorvaneAndroidPlatform.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { Http } from "@com/server/Http.ts";
import { decode } from "@com/server/wire/index.ts";
import { host } from "@engine";
import { AccountValue } from "@generated/proto/com/modules/login/data/vo.ts";
import { expect, test, vi } from "vitest";
import { AccountModel } from "./AccountModel.ts";

test("the game server gets texts, also where the shell and the user centre have given numbers", async () => {
  const model = new AccountModel();
  model.initialize();
  vi.spyOn(ModuleManager, "getModelByName").mockReturnValue(model as never);
  const answer = { result: 1, userId: 4711, nickName: 99, token: 123 };
  vi.spyOn(host, "request").mockResolvedValue(JSON.stringify(answer));
  const account = { userid: 8, privatekey: 34, refreshkey: 56, isguest: "0", time: 7, ip: "::1" };
  vi.spyOn(Http.instance, "send").mockImplementation(({ done }) => done({ result: true, data: account }));
  const signedIn = vi.fn();
  model.subscribe("Login_Success_Event", signedIn);
  await new CorvaneAndroidPlatform().PlatformLogin();
  expect(signedIn).toHaveBeenCalledOnce();
  const sent = decode(AccountValue, model.accountValue.toBytes());
  expect(sent).toMatchObject({ pId: "4711", pName: "99", pToken: "123", userid: "8", privateKey: "34", loginTime: 7 });
});
