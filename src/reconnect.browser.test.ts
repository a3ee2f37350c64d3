/*
 * Breaks the connection in several ways, by cutting it, losing single answers or going offline,
 * and checks that the client finds its way back to the game. A fault is set up with `disturb`
 * before the step that meets it, and lasting ones are lifted with `calm`. One player and one count
 * of reconnections serve all tests; the first expects exactly one, so it has to stay first.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { isTutorialPending, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { core, hangup, login } from "@com/server/operations/index.ts";
import { SocketConnection } from "@com/server/SocketConnection.ts";
import { game } from "@test/game.ts";
import { line } from "@test/line.ts";
import { network } from "@test/network.ts";
import { beforeAll, expect, test } from "vitest";

// The line breaks while the player is on the home screen.

const home = () => ModuleManager.getModelByName("HangupThree")!;
/**
 * Never set back, so the later tests compare it with a reading of their own.
 */
let reconnections = 0;

beforeAll(async () => {
  await game.enter({ earns: true });
  GlobalModel.instance.subscribe("reconnected", () => reconnections++);
});

test("a screen whose first answer is cut off asks again", async () => {
  const view = await game.screen("HangupThree");
  // Emptied, so that the wait below can only end with a new answer.
  Object.assign(home(), { hangupValue: null, curFloorValue: null });
  // The name is made of an operation's `dest` and `cmd`.
  await game.disturb({ kind: "cut", on: "3-1" });
  // Puts the screen on the stage anew, so that it asks again. The parent is looked up before
  // `removeSelf` runs, and so is still known.
  view.parent!.addChild(view.removeSelf());
  await game.until(() => home().curFloorValue);
  expect(reconnections).toBe(1);
});

test.each(["99-1", "1-2"])("a reconnection whose answer %s is lost begins again", async (on) => {
  const before = reconnections;
  await game.disturb({ kind: "lose", on });
  await game.cut();
  await game.until(() => reconnections > before);
  expect(DataManager.userValue.tradeAccount).toBe(ModuleManager.getModelByName("Login")!.onIsID());
});

test("a home that was never told its floor asks for it when the player wants to fight", async () => {
  Object.assign(home(), { hangupValue: null, curFloorValue: null });
  await game.tap("BtnNewEvent");
  await game.until(() => home().curFloorValue);
});

test("a server that ends the connection at one operation each time keeps nobody from the game", async () => {
  // The client finds the operation by the order of the answers.
  const { slowsRequests } = line;
  line.slowsRequests = false;
  const { dest, cmd } = core.doGetIncreaseGift;
  await game.disturb({ kind: "cut", on: `${dest}-${cmd}`, times: 1e9 });
  await game.cut();
  // Time to find the operation. Only the 30 seconds after it are judged, in which one more
  // reconnection is tolerated.
  await game.pass(30_000);
  const before = reconnections;
  await game.pass(30_000);
  expect([connectionState.now, reconnections - before <= 1]).toEqual(["playing", true]);
  await game.calm();
  line.slowsRequests = slowsRequests;
});

test("a tutorial that the player has left stays left, whatever step the server remembers", async () => {
  const before = reconnections;
  await game.player.change({ stepPoint: TutorialStep.MapBattleStart });
  await game.cut();
  await game.until(() => reconnections > before);
  expect(isTutorialPending()).toBe(false);
});

test("a level that was reached while the line was down opens its features", async () => {
  // Some servers push it twice.
  await game.disturb({ kind: "lose", on: "58-2", times: 2 });
  await game.player.change({ level: 10 });
  expect(game.shows("征战")).toBe(false);
  // A server that pushes the level once leaves one loss unused, which must not hit the new
  // connection.
  await game.calm();
  await game.cut();
  await game.sees("征战");
});

test("the chat connection comes back by itself, and the idle income with it", async () => {
  const [before, logins] = [reconnections, game.sent(login.loginToChatServer)];
  const { dest, cmd } = hangup.pushHangupReward;
  await game.disturb({ kind: "cut", on: `${dest}-${cmd}` });
  await game.later({ minutes: 1 });
  await game.until(() => game.sent(login.loginToChatServer) > logins);
  // Empties the income, so that `hasEarned` can only come from a new push.
  home().takeEarnings();
  await game.later({ minutes: 1 });
  await game.until(() => home().hasEarned);
  expect(reconnections).toBe(before);
});

test("a chat server that ends each connection is tried less and less often, and brings the income when it is back", async () => {
  const { dest, cmd } = login.loginToChatServer;
  await game.disturb({ kind: "cut", on: `${dest}-${cmd}`, times: 1e9 });
  await game.cut();
  const logins = game.sent(login.loginToChatServer);
  await game.pass(60_000);
  // Fewer than ten tries in a minute means more than six seconds between them on average.
  expect(game.sent(login.loginToChatServer) - logins).toBeLessThan(10);
  await game.calm();
  await game.pass(20_000);
  home().takeEarnings();
  await game.later({ minutes: 1 });
  await game.until(() => home().hasEarned);
});

test("whoever is signed out while the line is down stays out when it is back", async () => {
  await network.begin("offline");
  // The sign-out has to fall into a reconnection that is already under way.
  await game.until(() => connectionState.now === "reconnecting");
  await game.pass(500);
  connectionState.end("", "", () => {});
  await network.end();
  // Leaves time for a further try, which would show as a connection.
  await game.pass(10_000);
  expect([connectionState.now, SocketConnection.instance.isConnected]).toEqual(["ended", false]);
});
