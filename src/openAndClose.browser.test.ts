/*
 * Opens a map screen with a popup over it again and again, and checks through the Chrome DevTools
 * protocol that the number of live objects per class stays level. The setup finds the context
 * number of this window, which each census needs, and then prepares the stage and empties the
 * window layer. Every round steps the ticker by hand, closes the popup before the map, and waits
 * for the traffic to end. A first run of 50 rounds fills the caches and gives the baseline for the
 * 300 rounds that follow.
 */
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { NumAddBuyPopup } from "@com/modules/controls/counts/NumAddBuyPopup.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { HangupThreeMapView } from "@com/modules/hangupThree/map/HangupThreeMapView.ts";
import { stage, ticker } from "@engine";
import { traffic } from "@test/traffic.ts";
import { beforeAll, expect, test } from "vitest";
import { cdp } from "vitest/browser";
import { startSmallStage } from "./engine/stage.fixture.ts";
import { boot } from "./gallery/boot.ts";
import { popups, sampleModel } from "./gallery/entries/homePopups.ts";
import idleMap from "./gallery/entries/idleMap.ts";

const devtools = cdp() as unknown as { send<T>(method: string, parameters?: object): Promise<T> };

/** The number that the tools have given to the window in which this test runs. */
async function findWindow(): Promise<number> {
  // The mark exists on this window alone, so of all the contexts asked in turn just this one
  // answers true.
  Reflect.set(window, "isHere", true);
  for (let contextId = 1; contextId < 5000; contextId++) {
    const question = { expression: "window.isHere", contextId };
    const answer = await devtools
      .send<{ result: { value?: boolean } }>("Runtime.evaluate", question)
      // There is no window of this number any more.
      .catch(() => null);
    if (answer?.result.value) return contextId;
  }
  throw new Error("The tools don't know this window.");
}

let contextId = 0;

/** How many objects there are, after a clean-up, by the name of their class. */
async function census(): Promise<Record<string, number>> {
  const prototype = { expression: "Object.prototype", contextId };
  // The prototype must come from this window's context, because another frame has its own
  // `Object.prototype` and the query would then find that frame's objects.
  const { result } = await devtools.send<{ result: { objectId: string } }>("Runtime.evaluate", prototype);
  const everything = { prototypeObjectId: result.objectId };
  const { objects } = await devtools.send<{ objects: { objectId: string } }>("Runtime.queryObjects", everything);
  // This text runs in the page with the array of found objects as `this`. Functions and classes
  // share one entry, and classes of the same name are counted together.
  const count = `function () {
    const counts = {};
    for (const it of this) {
      const name = typeof it === "function" ? "Function" : (Object.getPrototypeOf(it)?.constructor?.name ?? "");
      counts[name] = (counts[name] ?? 0) + 1;
    }
    return counts;
  }`;
  const counting = { objectId: objects.objectId, functionDeclaration: count, returnByValue: true };
  const counted = await devtools.send<{ result: { value: Record<string, number> } }>(
    "Runtime.callFunctionOn",
    counting,
  );
  // The handle keeps the array, and with it every object found, alive. Without the release the
  // next census would count objects that are long out of use.
  await devtools.send("Runtime.releaseObject", { objectId: objects.objectId });
  // PixiJS remembers its last thousand number texts, in plain objects and arrays.
  const { Object: _, Array: __, ...classes } = counted.result.value;
  return classes;
}

beforeAll(async () => {
  traffic.watch();
  contextId = await findWindow();
  await startSmallStage();
  await boot();
  await idleMap.show();
  // Each round expects zero children in this layer, so what the idle map has put there must go
  // first.
  LayerManager.window!.destroyChildren();
}, 60_000);

/**
 * Moves the ticker in steps of 200 ms and renders once at the end: 3000 makes 15 steps, and 500 is
 * rounded up to three.
 */
function pass(ms: number): void {
  for (let passed = 0; passed < ms; passed += 200) ticker.step(200);
  stage.render();
}

test("a screen with figures and popups leaves nothing behind, however often it opens and closes", async () => {
  const model = await sampleModel();
  const rewards = ResourceHelper.itemStrToValue("9,99901,125000|9,99911,8600|9,99903,4300|6,12061,12")!;
  const { HomeFight, HomeGoal, HomeOffline, HomeIncome, HomePassed } = popups;
  // The rounds take these seven in turn. In 300 rounds each opens at least 42 times, so even one
  // object left per opening exceeds the tolerance of 30.
  const opening = [
    HomeFight!,
    HomeGoal!,
    HomeOffline!,
    HomeIncome!,
    HomePassed!,
    () => RewardPopup.Show(rewards),
    () => NumAddBuyPopup.Show({ title: "购买", itemId: 12061, max: 9, price: 30, currency: 1 }),
  ];
  const openAndClose = async (times: number) => {
    for (let i = 0; i < times; i++) {
      const map = new HangupThreeMapView();
      map.settle(model);
      ModuleManager.openByView(map);
      pass(3000);
      opening[i % opening.length]!();
      pass(400);
      CustomPopUpManager.removeAllPopup();
      pass(600);
      CustomPopUpManager.removePopUp(map, true);
      expect([LayerManager.window!.numChildren, LayerManager.modal!.numChildren]).toEqual([0, 0]);
      // Pictures on their way arrive.
      do await new Promise((go) => setTimeout(go));
      while (traffic.isBusy);
    }
    return census();
  };
  // By then all pictures are there, and all that is kept for the next time.
  const before = await openAndClose(50);
  // An empty or failed count would let the comparison below pass without proof.
  expect(before.Function).toBeGreaterThan(1000);
  const after = await openAndClose(300);
  // A class that was absent before counts as 0, so 30 new objects of it pass and 31 fail.
  const more = Object.entries(after).filter(([name, count]) => count > (before[name] ?? 0) + 30);
  expect(more).toEqual([]);
}, 180_000);
