import { LoadServiceBar } from "@com/modules/controls/loading/LoadServiceBar.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { game } from "@test/game.ts";
import { network } from "@test/network.ts";
import { beforeAll, expect, test } from "vitest";

beforeAll(() => game.enter({ veteran: true }));

test.each([0, 2])(
  "after a minute offline the game comes back by itself; its alert was confirmed %i times",
  async (times) => {
    // The loader tells of files that it could not get.
    game.allow(/offline/);
    await network.begin("offline");
    for (let i = 0; i < times; i++) await game.tap("CustomAlert/BtnConfirm");
    await game.sees("无法连接服务器，请检查网络后重试。");
    await game.pass(60_000);
    expect(game.texts().filter((it) => it.startsWith("无法连接服务器"))).toHaveLength(1);
    await network.end();
    await game.until(() => connectionState.now === "playing");
    await game.gone("无法连接服务器，请检查网络后重试。");
    expect(game.shows(LoadServiceBar)).toBe(false);
    await game.tap("军团");
    await game.screen("Union");
    await game.closeAll();
  },
);
