/*
 * Breaks the connection, once during the first entry and once in a running game, and checks what
 * the player sees until the line is back. Both tests wait for the alert, restore the network and
 * then wait for the state "playing".
 */
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LoadServiceBar } from "@com/modules/controls/loading/LoadServiceBar.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { game } from "@test/game.ts";
import { network } from "@test/network.ts";
import { expect, test, vi } from "vitest";

const unreachable = "无法连接服务器，请检查网络后重试。";

test("a line that breaks during the first entry leads to the home screen only when it is back", async () => {
  const global = GlobalModel.instance;
  game.allow(/offline/);
  const begun = new Promise<void>((done) => {
    // The replacement serves one call. The call inside it therefore reaches the real method, after
    // the silence has been started.
    vi.spyOn(global, "DoInitializeData").mockImplementationOnce(() => {
      void network.begin("silent").then(done);
      global.DoInitializeData();
    });
  });
  // Not awaited here, since the entry can't finish before the network is back.
  const entered = game.enter({ veteran: true });
  await begun;
  await game.sees(unreachable);
  await game.tap("CustomAlert/BtnConfirm");
  await game.gone(unreachable);
  // The alert must have vanished before this wait, or the old one would satisfy it. Its return
  // shows that confirming led to another failed attempt.
  await game.sees(unreachable);
  expect(game.shows("HangupThreeModule")).toBe(false);
  await network.end();
  await entered;
  await game.until(() => connectionState.now === "playing");
});

test.each([0, 2])(
  "after a minute offline the game comes back by itself; its alert was confirmed %i times",
  async (times) => {
    // The loader tells of files that it could not get.
    game.allow(/offline/);
    await network.begin("offline");
    for (let i = 0; i < times; i++) await game.tap("CustomAlert/BtnConfirm");
    await game.sees(unreachable);
    await game.pass(60_000);
    // Exactly one alert may stand after the minute; repeated failures must not pile up more.
    expect(game.texts().filter((it) => it === unreachable)).toHaveLength(1);
    await network.end();
    await game.until(() => connectionState.now === "playing");
    await game.gone(unreachable);
    await game.gone(LoadServiceBar);
    await game.tap("军团");
    await game.screen("Union");
    await game.closeAll();
  },
);
