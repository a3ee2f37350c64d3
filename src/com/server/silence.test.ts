import { expect, test } from "vitest";
import { afterSilence, pauseAfter, type RequestKind } from "./silence.ts";

const kinds: readonly RequestKind[] = ["entry", "list", "tap", "background"];

/** What follows for a sign-in, a list, a tap and a request in the background. */
const consequences = (missed: number, isHeard: boolean, mustReload = false, wasCut = false): string =>
  kinds.map((kind) => afterSilence({ kind, missed, wasCut, isHeard, mustReload })).join(" ");

test("what follows when no answer comes", () => {
  const dead = "reconnect reconnect reconnect reconnect";
  for (const missed of [1, 2, 3]) {
    expect(consequences(missed, true, false, true)).toBe(dead);
    expect(consequences(missed, false, true, true)).toBe(dead.replaceAll("reconnect", "reload"));
  }
  // While the server is heard
  expect(consequences(1, true)).toBe("reconnect later reconnect fail");
  expect(consequences(2, true)).toBe("reconnect later fail fail");
  expect(consequences(3, true)).toBe("reconnect later fail fail");
  for (const missed of [1, 2, 3]) expect(consequences(missed, true, true)).toBe("later later fail fail");
  // While nothing comes
  expect(consequences(1, false)).toBe("reconnect later reconnect fail");
  expect(consequences(2, false)).toBe("reconnect later reconnect reconnect");
  expect(consequences(3, false)).toBe("reconnect later reconnect fail");
  expect(consequences(1, false, true)).toBe("reload later reload fail");
  expect(consequences(2, false, true)).toBe("reload later reload reload");

  // Only a new entry tells all that a payment has changed, however often that has failed. A fight or a guide goes on.
  for (const mustReload of [false, true]) {
    const payment = { kind: "payment", missed: 3, wasCut: false, isHeard: true, mustReload } as const;
    expect(afterSilence(payment)).toBe(mustReload ? "fail" : "reconnect");
  }

  expect([0, 1, 2, 3, 4, 5, 50].map(pauseAfter)).toEqual([0, 0, 2000, 8000, 32_000, 32_000, 32_000]);
});
