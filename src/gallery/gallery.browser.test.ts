import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { stage } from "@engine";
import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { boot } from "./boot.ts";
import { entries } from "./entries.ts";

const complaints: string[] = [];

beforeAll(() => boot());
beforeEach(() => {
  complaints.length = 0;
  const note = (...texts: unknown[]) => {
    const complaint = texts.join(" ");
    // One entry shows what becomes of a figure that does not exist.
    if (!complaint.includes("10404")) complaints.push(complaint);
  };
  vi.spyOn(console, "warn").mockImplementation(note);
  vi.spyOn(console, "error").mockImplementation(note);
});
afterEach(() => {
  CustomPopUpManager.removeAllPopup();
  for (const child of [...stage.children]) {
    if (child.name.endsWith("Layer")) child.removeChildren();
    else child.destroy();
  }
});

// Pages of one browser may share a thread: a busy one holds up the others.
const timeouts = { timeout: 60_000 };

test.for(entries)("$name shows without a complaint", timeouts, async ({ show }) => {
  await show(stage);
  // Pictures on their way arrive, or are missed.
  await new Promise((go) => setTimeout(go, 400));
  expect(complaints).toEqual([]);
});
