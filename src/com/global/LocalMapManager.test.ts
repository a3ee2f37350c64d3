/*
 * Checks when `LocalMapManager` reports a position and which one, for each kind of host. `start`
 * builds a manager on faked browser and shell objects, and the tests then feed in fixes by hand
 * and move the clock with `pass`. The mocked report empties `geoPosition`, so a position shows up
 * in one report, and a null means that nothing new came since.
 */
import { GameConfig } from "@com/config/GameConfig.ts";
import { type Answer, host, ticker, useHost } from "@engine";
import { afterEach, expect, test, vi } from "vitest";
import { GlobalModel } from "./GlobalModel.ts";
import { LocalMapManager } from "./LocalMapManager.ts";

const region = { nation: "中国", province: "湖北省", city: "武汉市", district: "武昌区" };
const fix = (more: object = {}) =>
  JSON.stringify({ result: 1, lat: 30.5, lng: 114.25, adcode: "420106", ...region, ...more });
const failure = JSON.stringify({ result: 0 });
let manager: LocalMapManager;

/** Starts on a host whose browser and shell are stand-ins. Each report is accepted, and leaves its latitude. */
function start(os: string, { channel = "web_pc", isAppleMobile = false } = {}) {
  Object.assign(GameConfig, { os, LOGIN_PLATFORM: channel });
  const calls: string[] = [];
  const answers: Answer[] = [];
  // `create` returns the same object, so one recorder serves both Android, which calls the class
  // itself, and iOS, which calls an instance.
  const shell = {
    create: () => shell,
    call(method: string, _: unknown, answer: unknown) {
      calls.push(method);
      answers.push(answer as Answer);
    },
  };
  const geolocation = { getCurrentPosition: vi.fn(), watchPosition: vi.fn() };
  vi.stubGlobal("navigator", { geolocation });
  useHost({ ...host, nativeClass: () => shell, isAppleMobile });
  manager = new LocalMapManager();
  const reports: (number | null)[] = [];
  vi.spyOn(GlobalModel.instance, "doGetGeolocation").mockImplementation(() => {
    reports.push(manager.geoPosition?.lat ?? null);
    manager.geoPosition = null;
  });
  // Loading comes first, since it picks the browser source that the start then uses.
  manager.loadGeoLocation();
  manager.startGeoLocation();
  return { reports, calls, geolocation, answer: (text: string) => answers.at(-1)!(text) };
}

function pass(seconds: number): void {
  for (let i = 0; i < seconds; i++) ticker.step(1000);
}

ticker.manual = true;
afterEach(() => {
  manager.releaseOwned();
  useHost(null);
  vi.unstubAllGlobals();
});

test.each([
  ["wx", {}],
  ["android", { channel: "zeq_web" }],
  ["h5", { isAppleMobile: true }],
])("%s %o asks nobody, and reports at once and every 30 seconds", (os, options) => {
  const { reports, calls, geolocation } = start(os, options);
  // Sixty-one seconds hold two periods of 30, which with the report at the start makes three.
  pass(61);
  expect([reports, calls, geolocation.getCurrentPosition.mock.calls]).toEqual([[null, null, null], [], []]);
});

test("a page reports its first fix at once, and later ones with the next report", () => {
  const { reports, geolocation } = start("pc");
  geolocation.getCurrentPosition.mock.calls[0][0]({ coords: { latitude: 1, longitude: 2 } });
  geolocation.watchPosition.mock.calls[0][0]({ coords: { latitude: 3, longitude: 4 } });
  expect(reports).toEqual([null, 1]);
  // The watched fix was only stored, so it goes out at 30 seconds, and the report at 60 finds
  // nothing.
  pass(61);
  expect(reports).toEqual([null, 1, 3, null]);
});

test("a page that is refused goes on without a position, in one loop however often it is started", () => {
  const { reports, geolocation } = start("h5");
  geolocation.getCurrentPosition.mock.calls[0][1]();
  manager.startGeoLocation();
  pass(31);
  // A page other than "pc" has no report at the start, and the refusal causes none, so the single
  // null is the one at 30 seconds.
  expect([reports, geolocation.watchPosition.mock.calls]).toEqual([[null], []]);
});

test("Android: an unreadable answer is a failure, and a fix without a code keeps the region", () => {
  const { reports, answer } = start("android");
  // The first failure uses up the immediate report. The code "42" is shorter than six characters,
  // so the codes held from the earlier fix stay while the latitude becomes 31.
  for (const text of ["<html>", fix(), failure, fix({ lat: 31, adcode: "42" }), fix({ lat: "x" })]) answer(text);
  expect(reports).toEqual([null]);
  expect(manager.geoPosition).toMatchObject({
    lat: 31,
    adCode: "156,42,4201,420106",
    adDesc: "中国,湖北省,武汉市,武昌区",
  });
});

test("iOS is asked twice, and the reports go on after both fixes", () => {
  const { reports, calls, answer } = start("ios");
  answer(fix());
  pass(31);
  answer(fix({ lat: 31 }));
  pass(30);
  expect(calls).toEqual(["initLocation:", "getLocation:", "getLocation:"]);
  // Each fix is reported on arrival, and the nulls are the periodic reports at 30 and 60 seconds.
  expect(reports).toEqual([30.5, null, 31, null]);
});
