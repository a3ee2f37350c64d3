/*
 * Checks the loader without a network: a stubbed `fetch` answers from `files` and notes each
 * address in `asked`, so a test can tell what was requested and how often. Some tests change
 * `files` between two calls, to let a failed file come the second time. The loader is shared and
 * keeps what it has loaded, so the tests use different paths; its prefix and manifest are set back
 * after each.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { loader } from "./loader.ts";
import { ticker } from "./ticker.ts";

/** What the server has; null breaks the connection. */
let files: Record<string, string | null>;
const asked: string[] = [];

beforeEach(() => {
  asked.length = 0;
  vi.spyOn(console, "warn").mockImplementation(() => {});
  vi.stubGlobal("fetch", async (url: string) => {
    asked.push(url);
    const file = files[url];
    if (file === null) throw new TypeError("connection lost");
    // An unknown path is answered with a page and status 200, as by servers that send their start
    // page for everything; the tests expect this to count as a missing file.
    return file === undefined
      ? new Response("<!doctype html>", { headers: { "content-type": "text/html" } })
      : new Response(file);
  });
});
afterEach(() => {
  vi.unstubAllGlobals();
  loader.basePath = "";
  loader.setManifest(null);
  loader.releaseOwned();
});

const atlas = (...names: string[]) =>
  JSON.stringify({
    pages: ["a.png"],
    frames: Object.fromEntries(names.map((it) => [it, { p: 0, x: 0, y: 0, w: 9, h: 7 }])),
  });

test("a list ends once, tells what failed, and asks only for what is missing when it runs again", async () => {
  // Covers three ways to fail: a lost connection, text that is no JSON, and `none.txt`, which the
  // server lacks.
  files = { "a.json": '{"a":1}', "b.txt": "b", "c.json": null, "broken.json": "{" };
  const errors: string[] = [];
  loader.subscribe("error", (path: string) => errors.push(path));
  const shares: number[] = [];
  const list = ["a.json", "b.txt", "c.json", "broken.json", "none.txt"];
  const report = await loader.load(list, { progress: (share) => shares.push(share) });
  expect(report.failed.sort()).toEqual(["broken.json", "c.json", "none.txt"]);
  expect(errors.sort()).toEqual(report.failed);
  expect(shares).toEqual([0.2, 0.4, 0.6, 0.8, 1]);
  expect(loader.get("a.json")).toEqual({ a: 1 });
  expect(loader.get("c.json")).toBeNull();

  asked.length = 0;
  files = { ...files, "c.json": "3", "broken.json": "4", "none.txt": "5" };
  // Failed files were forgotten, so they are fetched again; `load` does not look at the list of
  // missing ones, which holds back `loadTexture`.
  expect(await loader.load(list)).toEqual({ failed: [] });
  expect(asked.sort()).toEqual(["broken.json", "c.json", "none.txt"]);
  expect(await loader.load([])).toEqual({ failed: [] });
});

test("files are found under their stored names and kept under their plain ones", async () => {
  loader.basePath = "https://content.test/data";
  // The page `a.png` is looked up beside the atlas's plain path, not beside its stored name.
  loader.setManifest({
    "ui/x.json": "ui/x-1f.json",
    "res/atlas/images/V.atlas": "v.atlas",
    "res/atlas/images/a.png": "v.png",
  });
  files = {
    "https://content.test/data/ui/x-1f.json": "1",
    "https://content.test/data/y.json": "2",
    "https://content.test/data/v.atlas": atlas("images/V/x.png"),
    "https://content.test/data/v.png": "",
  };
  expect(await loader.load(["ui/x.json", "y.json", "res/atlas/images/V.atlas"])).toEqual({ failed: [] });
  expect(loader.get("ui/x.json")).toBe(1);
  expect(loader.texture("images/V/x.png")?.width).toBe(9);
  expect(loader.resolve("https://elsewhere.test/z.png")).toBe("https://elsewhere.test/z.png");
});

test("files of one pack share one request, which is made again after it has failed", async () => {
  // The ranges count bytes: two quotes and two characters of three bytes each make 8, and `b` is
  // the ninth.
  loader.setManifest({ "p/a.json": "pack.txt#0-8", "p/b.txt": "pack.txt#8-9" });
  files = { "pack.txt": null };
  expect((await loader.load(["p/a.json", "p/b.txt"])).failed).toHaveLength(2);
  files = { "pack.txt": '"关羽"b' };
  await loader.load("p/a.json");
  await loader.load("p/b.txt");
  // Two requests for four loads: both files shared the failed one, and the second pack was still
  // kept when `p/b.txt` was wanted.
  expect([loader.get("p/a.json"), loader.get("p/b.txt"), asked]).toEqual(["关羽", "b", ["pack.txt", "pack.txt"]]);
});

test("a file stays as long as a group wants it", async () => {
  files = { "res/atlas/images/G.atlas": atlas("images/G/x.png"), "res/atlas/images/a.png": "", "one.json": "1" };
  const url = "res/atlas/images/G.atlas";
  await loader.load([
    { url, group: "Arena" },
    { url, group: "Shop" },
    { url: "one.json", group: "Arena" },
  ]);
  // Changes nothing: `release` takes away the use without a group, and this file is held by
  // groups.
  loader.release(url);
  loader.releaseGroup("Arena");
  expect(loader.get("one.json")).toBeNull();
  expect(loader.texture("images/G/x.png")).not.toBeNull();
  loader.releaseGroup("Shop");
  expect(loader.texture("images/G/x.png")).toBeNull();
});

test("pictures are fetched when wanted, with their atlas; missing ones are asked for and reported once", async () => {
  files = {
    "res/atlas/images/W.atlas": atlas("images/W/x.png"),
    "res/atlas/images/a.png": "",
    "sprites/lost.png": null,
  };
  expect((await loader.loadTexture("images/W/x.png"))?.height).toBe(7);
  // An atlas without this picture, an atlas that doesn't exist, and a loose file that doesn't.
  for (const path of ["images/W/none.png", "images/None/x.png", "sprites/none.png"]) {
    vi.mocked(console.warn).mockClear();
    expect(await loader.loadTexture(path)).toBeNull();
    const requests = asked.length;
    expect(await loader.loadTexture(path)).toBeNull();
    expect(asked.length).toBe(requests);
    expect(console.warn).toHaveBeenCalledTimes(1);
  }
  // A lost connection says nothing about whether the file exists, so it isn't noted as missing and
  // the next call asks again.
  expect(await loader.loadTexture("sprites/lost.png")).toBeNull();
  files["sprites/lost.png"] = "";
  expect(await loader.loadTexture("sprites/lost.png")).not.toBeNull();
});

test("a picture that an outage has kept away comes when it is over", async () => {
  files = { "sprites/hero.png": null };
  ticker.manual = true;
  const coming = loader.loadTexture("sprites/hero.png", () => true);
  // Each round moves the engine's clock by a second. The pauses grow from 1000 over 2000 and 4000
  // to at most 5000, so the next try can take several rounds.
  const later = (check: () => void) =>
    vi.waitFor(() => {
      ticker.step(1000);
      check();
    });
  await later(() => expect(asked.length).toBeGreaterThan(1));
  files["sprites/hero.png"] = "";
  await later(() => expect(loader.texture("sprites/hero.png")).not.toBeNull());
  expect(await coming).not.toBeNull();
  ticker.manual = false;
});
