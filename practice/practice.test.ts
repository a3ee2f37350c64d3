import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { EncodeHelper } from "@com/component/helper/EncodeHelper.ts";
import * as tables from "@com/server/operations/index.ts";
import { core, login } from "@com/server/operations/index.ts";
import type { Operation } from "@com/server/operations/operation.ts";
import type { Message } from "@com/server/wire/index.ts";
import { DAY_MS } from "@com/utils/durations.ts";
import {
  AccountValue,
  EnterValue,
  enterGameRequest,
  loginToServerRequest,
} from "@generated/proto/com/modules/login/data/vo.ts";
import { expect, test, vi } from "vitest";
import { startPractice } from "./index.ts";
import { answerTo, isAnswered, olderTraders } from "./operations.ts";
import type { Player } from "./player.ts";
import type { Session } from "./session.ts";
import { testPlayer } from "./testPlayer.ts";
import { perDay, World } from "./world.ts";

test("whatever changes reaches the client, and a price that can't be paid changes nothing", () => {
  const { player, pushed } = testPlayer();
  const [hero] = player.own.heroes.add(10001);
  player.give("9,99901,500|9,99902,10|6,12061,3|18,1,2");
  player.update();
  pushed(core.pushResources);
  pushed(core.pushDirect);

  player.pay("9,99901,100|6,12061,1");
  hero.exp = 7;
  player.own.foods.take(1, 2);
  player.update();
  const numbers = pushed(core.pushResources).flatMap((it) => it.pushResourceList);
  expect(numbers.map(({ type, value }) => [type, value])).toEqual([["silver", "400"]]);
  expect(pushed(core.pushDirect)[0].directList.map(({ itemId, num }) => [itemId, num])).toEqual([[12061, 2]]);
  expect(pushed(core.pushHero).at(-1)!.heroList[0].exp).toBe(7);
  // A removed thing is pushed with a count of 0.
  expect(
    pushed(core.pushFood)
      .at(-1)!
      .foodList.map(({ foodId, num }) => [foodId, num]),
  ).toEqual([[1, 0]]);

  expect(() => player.pay("9,99901,400|9,99902,11")).toThrow("9_99902");
  expect(player.countOf(9, 99901)).toBe(400);
});

test("what an area remembers for a day begins anew the next", () => {
  const { player } = testPlayer();
  const today = perDay(() => ({ fights: 0 }));
  today(player).fights = 3;
  expect(today(player).fights).toBe(3);
  player.world.ahead += DAY_MS;
  expect(today(player).fights).toBe(0);
});

test("every operation is answered, and nonsense breaks nothing", () => {
  const broken = vi.spyOn(console, "error");
  const unanswered = Object.entries(tables).flatMap(([table, operations]) => {
    const { player, ask } = testPlayer() as { player: Player; ask(...args: unknown[]): Message };
    // At this level every feature gets past its first refusal.
    player.record.level = 60;
    if (table === "transaction") olderTraders.add(player);
    // The session itself answers the heartbeat.
    const asked = (Object.entries(operations) as [string, Operation][]).filter(
      ([name, it]) => !it.push && name !== "doHearBeat",
    );
    return asked.flatMap(([name, operation]) => {
      if (!isAnswered(operation)) return [`${table}.${name}`];
      // Logins can't be sent blank, and the chat's requests are no messages.
      if (table === "login" || operation.socket !== "game") return [];
      const answer = () => ask(operation, operation.request && new operation.request());
      if (operation.request) expect.soft(answer).not.toThrow(/^(?!.*MalformedRequest)/);
      else answer();
      return [];
    });
  });
  expect(unanswered).toEqual([]);
  expect(broken).not.toHaveBeenCalled();
});

test("every request from outside the game gets a reply that can be sent", () => {
  const logged = vi.spyOn(console, "error").mockReturnValue();
  const session = { world: new World(), account: null, player: null } as Session;
  const unsendable = Object.values(tables)
    .flatMap((table) => Object.values(table) as Operation[])
    .filter(({ dest, cmd, push, reply }) => {
      if (push || !reply) return false;
      try {
        answerTo(session, { dest, cmd, sn: 1, time: 0, body: new Uint8Array() })?.toBytes();
        return false;
      } catch {
        return true;
      }
    });
  logged.mockRestore();
  expect(unsendable.map(({ dest, cmd }) => `${dest}-${cmd}`)).toEqual([]);
});

test("only the account's own client gets in, and another device puts the first one out", () => {
  const first = testPlayer();
  const { account, world, id } = first.player;
  const { userid, privateKey } = account;
  const enter = (key: string, udid: string) => {
    const device = testPlayer(world);
    const accountValue = new AccountValue({ userid, privateKey: key, serverid: 1, udid });
    const known = device.ask(login.loginToServer, new loginToServerRequest({ accountValue }));
    const loginToken = EncodeHelper.SignKey(`${userid}${privateKey}`);
    const enterValue = new EnterValue({ userid, loginToken, serverId: 1, characterId: id, domin: "localhost" });
    const entered = device.ask(login.enterGame, new enterGameRequest({ enterValue }));
    return [known.actionResult.result, known.loginValue?.characterId, entered.playerValue?.id];
  };
  expect(enter("guessed", "phone")).toEqual([false, undefined, undefined]);
  expect(first.pushed(core.pushOtherDeviceLoginToServer)).toHaveLength(0);
  expect(enter(privateKey, "phone")).toEqual([true, id, id]);
  expect(first.pushed(core.pushOtherDeviceLoginToServer)).toHaveLength(1);
});

test("names and passwords are checked at the user centre", async () => {
  const practice = await startPractice();
  const server = createServer((request, response) => practice.httpHandler(request, response, () => response.end()));
  await new Promise<void>((ready) => server.listen(0, "localhost", ready));
  const ask = async (api: string, username: string, password: string) => {
    const url = `http://localhost:${(server.address() as AddressInfo).port}/api/qo_dev/${api}`;
    const reply = await fetch(url, { method: "POST", body: new URLSearchParams({ username, password, udid: "x" }) });
    return (await reply.json()) as { result: boolean; msg: string };
  };
  expect(await ask("normalRegister", "关&羽", "a=b")).toMatchObject({ result: true });
  expect(await ask("normalRegister", "关&羽", "c")).toEqual({ result: false, msg: "login_1_1" });
  expect(await ask("normalLogin", "关&羽", "c")).toEqual({ result: false, msg: "login_1_2" });
  expect(await ask("normalLogin", "关&羽", "a=b")).toMatchObject({ result: true });
  server.close();
  await practice.close();
});
