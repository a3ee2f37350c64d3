import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { sixValues } from "@com/modules/controls/heroes/heroTexts.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { core, hangup, login } from "@com/server/operations/index.ts";
import type * as heroes from "@practice/areas/heroes.ts";
import type { Fault } from "@practice/faults.ts";
import { actions, previewed, screens } from "@test/actions.ts";
import { game } from "@test/game.ts";
import { type Address, enterWithGoods } from "@test/payments.ts";
import { beforeAll, expect, test } from "vitest";

// The line breaks at one operation up to three times in a row, or up to two answers get lost. A few seconds later the
// client knows what the server knows, the next tap works, and nothing has been paid twice.
//
// Each operation meets one of the five faults, and every fifth operation is tried. With VITE_SWEEP=1 all meet all.

const faults = [
  ["cut", 1],
  ["cut", 2],
  ["cut", 3],
  ["lose", 1],
  ["lose", 2],
] as const;

const heroesOnServer = game.player.area<typeof heroes>("heroes");
const isSweep = Boolean(import.meta.env.VITE_SWEEP);

/** The rows to try, each with its fault. */
const cases = <Row extends readonly [name: string, ...unknown[]]>(rows: readonly Row[]) =>
  rows.flatMap((row, i) =>
    faults
      .filter((_, fault) => isSweep || (i % 5 === 0 && fault === (i / 5) % 5))
      .map(([kind, times]) => ({ name: row[0], row, kind, times })),
  );

const disturb = ({ dest, cmd }: Address, kind: Fault["kind"], times: number) =>
  game.disturb({ kind, times, on: `${dest}-${cmd}` });

const isPlaying = () => connectionState.now === "playing";

const lists = [
  ...(["doGetHero", "doGetTeam", "doGetEquip", "doGetDirect", "doGetCatchItem", "doGetFood", "doGetFragment"] as const),
  ...([
    "doGetHaloList",
    "doStone",
    "doGuideInfo",
    "doGetPuList",
    "doMission",
    "doGetShop",
    "doGetIncreaseGift",
  ] as const),
];
const entry: [name: string, Address][] = [
  ["the sign-in", login.loginToServer],
  ["the entry", login.enterGame],
  ["the idle income", hangup.getHangupInfo],
  ["the floor", hangup.getHangupFloorInfo],
  ...lists.map((name): [string, Address] => [name, core[name]]),
];

/** Waits until the game goes on, and closes what it then shows by itself. */
async function comeBack(kind: Fault["kind"] | null): Promise<void> {
  await game.pass(kind === "lose" ? 16_000 : 1000);
  await game.until(isPlaying);
  // A battle that was interrupted is offered after three seconds.
  await game.pass(3500);
  if (game.shows("恢复战斗")) {
    await game.tap("CustomAlert/BtnConfirm");
    await game.fight();
  }
  while (game.shows("RewardPopup")) await game.dismiss("RewardPopup");
  if (game.shows(text("quotes_unanswered"))) await game.tap("CustomAlert/确定");
}

async function beginDay(): Promise<void> {
  // Daily limits and prices begin anew.
  await game.later({ days: 1 });
  await game.player.give("6,13021,5|6,13051,20|6,13031,400|9,99902,9999");
  await game.closeAll();
}

beforeAll(enterWithGoods);

test.each(cases(entry))("$name: $kind, $times times", async ({ row: [, operation], kind, times }) => {
  const home = ModuleManager.getModelByName("HangupThree")!;
  Object.assign(home, { hangupValue: null, curFloorValue: null });
  const owned = ["Equips", "Directs", "CatchItems", "FoodItems", "FragmentItems", "HaloTeams", "Stone"] as const;
  for (const name of owned) Object.assign(DataManager, { [name]: null });
  await disturb(operation, kind, times);
  await game.cut();
  await game.pass(1000 + 15_000 * (kind === "lose" ? times : 0));
  await game.pass(15_000);
  await game.until(isPlaying);
  expect(await game.differences()).toEqual([]);
  expect([...owned.map((name) => DataManager[name]), home.hangupValue, home.curFloorValue]).not.toContain(null);
});

test.each(cases(actions))("$name: $kind, $times times", async ({ row: [, open, pay, request], kind, times }) => {
  await beginDay();
  const sent = game.sent(request);
  await disturb(request, kind, times);
  for (let taps = 1; taps <= times + 1; taps++) {
    await open();
    await game.tap(pay);
    if (!previewed.includes(request)) expect(game.sent(request) - sent).toBe(taps);
    await comeBack(taps <= times ? kind : null);
    await game.closeAll();
    await game.pass(1000);
    expect(await game.differences()).toEqual([]);
    for (const it of DataManager.getUpHeros()) {
      if (it) expect(sixValues(it.heroValue!)).toEqual(await heroesOnServer.valuesOf(it.heroValue!.pid));
    }
  }
});

test.each(isSweep ? screens : screens.slice(0, 2))(
  "%s: after a drop and a lost answer its open screen tells what a new one tells",
  async (_, open, taps, request) => {
    await beginDay();
    await open();
    for (const kind of ["cut", "lose"] as const) {
      await disturb(request, kind, 1);
      for (const target of taps) await game.tap(target);
      await comeBack(kind);
    }
    expect(await game.outdated(open)).toEqual([]);
  },
);
