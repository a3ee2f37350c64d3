/*
 * Checks how host kind, channel and channel type select request fields, URL schemes and picture
 * folders. The values are written to the static `GameConfig` and stay there, so the order of the
 * lines matters.
 */
import { expect, test } from "vitest";
import { GameConfig } from "./GameConfig.ts";
import type { PlatformTarget } from "./PlatformTarget.ts";

const on = (os: string, platform: PlatformTarget) => Object.assign(GameConfig, { os, LOGIN_PLATFORM: platform });

// "pc" has no list of its own and falls back to "web"; "android" has one without `temp_wx`, hence
// the empty object.
test.each<[string, PlatformTarget, object]>([
  ["pc", "web_pc", { type: "web_pc", name: "web_lodo", ver: "1.0.0", reqtype: 1 }],
  ["ios", "temp_ios", { type: "ios", name: "temp", ver: "1.0.0", reqtype: 1 }],
  ["android", "temp_wx", {}],
])("on %s, %s asks for its channel as %o", (os, platform, fields) => {
  on(os, platform);
  expect(GameConfig.getChannelParam()).toEqual(fields);
});

test("addresses and pictures depend on the channel", () => {
  GameConfig.usercenterHost = "game.test:40000";
  on("android", "corvane_android");
  expect(GameConfig.usercenterUrl("api/x")).toBe("http://game.test:40000/api/x");
  on("pc", "brennik_h5");
  expect(GameConfig.usercenterUrl("api/x")).toBe("https://game.test:40000/api/x");
  GameConfig.channelType = "4324";
  expect(GameConfig.getHeroBreandImagePath(7)).toBe("sprites/HeroBreand/7.png");
  // Type 4324 on `brennik_h5` selects the plain pictures only once this flag is off.
  GameConfig.isVip = false;
  expect(GameConfig.getHeroBreandImagePath(7)).toBe("sprites/HeroBreand_v/7.png");
});
