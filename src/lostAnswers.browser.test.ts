import { DataManager } from "@com/data/DataManager.ts";
import { Training } from "@com/global/formation/trainingRules.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { sixValues } from "@com/modules/controls/heroes/heroTexts.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import {
  checkIn,
  core,
  explore,
  fitness,
  formation,
  gashapon,
  halo,
  hangup,
  login,
  mail,
  mysteriousShop,
  unionJoin,
} from "@com/server/operations/index.ts";
import type * as heroes from "@practice/areas/heroes.ts";
import type * as post from "@practice/areas/mail.ts";
import type { Fault } from "@practice/faults.ts";
import { game } from "@test/game.ts";
import { type Address, dialogs, enterWithGoods, type Opening } from "@test/payments.ts";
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

/** Opens a screen, up to the tap that pays. */
const on = (open: Opening, ...taps: string[]): Opening => {
  return async () => {
    await open();
    for (const target of taps) await game.tap(target);
  };
};
/** What can't be bought four times a day. */
const soldOnce = new Set([
  ...dialogs.slice(0, 4).map(([name]) => name),
  ...[
    "the merchant",
    "a missed day",
    "a reset of the tower",
    "a partner's place",
    "a guild's notice",
    "an activity's gift",
  ],
]);

const hero = () => DataManager.getUpHeros()[2]!.heroValue!;
const weapon = () => DataManager.getEquipListWithHeroPid(hero().pid).find((it) => it.equipId % 10 === 1)!;
const stone = () => DataManager.getStoneHeroPid(hero().pid)[0]!;
const develop = (tab: Training) => async () => {
  await game.open("Formation");
  await game.tap([(await game.screen("Formation")).TabList, tab]);
};
/** For what can be had once a day. */
const tomorrow = (open: Opening) => () => game.later({ days: 1 }).then(open);

async function deliverMail(): Promise<void> {
  await game.player.area<typeof post>("mail").deliver("甲", "9,99902,50");
  await game.open("Mail");
  await game.sees("MailList/0");
}

async function undress(): Promise<void> {
  await develop(Training.Equip)();
  const [first] = DataManager.getEquipListWithHeroPid(DataManager.getUpHeros()[0]!.heroValue!.pid);
  if (first) await game.player.changeEquip(first.pid, { heroPid: 0 });
}

const actions: [name: string, open: Opening, pay: string, request: Address][] = [
  ...dialogs.filter(([name]) => !soldOnce.has(name)),
  ["a hero", () => game.open("Gashapon"), "HeroSpecialRecruitmentOne", gashapon.getGashaponReward],
  ["an exploration", () => game.open("Explore"), "ExploreView/Explore", explore.explorebutton],
  ["a mop-up", on(async () => {}, "BtnFast"), "BtnMopup", hangup.getHangupFloorMopup],
  ["a halo", () => game.open("Halo"), "BlessingOne", halo.getHaloStart],
  ["training", () => game.open("Fitness"), "But", fitness.fitnessUpgrade],
  [
    "other goods",
    () => game.open("MysteriousShop"),
    "MysteriousShopModule/BtnBuy",
    mysteriousShop.MysteriousShopRefreshReq,
  ],
  ["a stronger weapon", () => game.open("EquipTrainView", weapon()), "BtnStrength", core.doEquipStrength],
  ["stronger gear", on(develop(Training.Equip), "BtnMaster"), "BtnStrength", formation.heroEquipOneLevel],
  ["a stronger stone", () => game.open("StoneTrainView", stone()), "Qh", core.doStoneUpLevel],
  ["a mail", deliverMail, "AllReward", mail.mailallreward],
  ["a hero's favour", develop(Training.Intimacy), "BtnGoldGive", formation.heroIntimacyUp],
  ["the best gear", undress, "BtnOneEquip", formation.heroEquip],
  [
    "a donation",
    on(
      tomorrow(() => game.open("UnionJoin")),
      "TabList/donation",
    ),
    "ConList/2/BtnBuy",
    unionJoin.unionDonateReq,
  ],
  ["check-in", tomorrow(() => game.open("CheckIn")), "可签到", checkIn.signNorma],
];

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
  // Daily limits and prices begin anew.
  await game.later({ days: 1 });
  await game.player.give("6,13021,5|6,13051,20|6,13031,400|9,99902,9999");
  await game.closeAll();
  const sent = game.sent(request);
  await disturb(request, kind, times);
  for (let taps = 1; taps <= times + 1; taps++) {
    await open();
    await game.tap(pay);
    expect(game.sent(request) - sent).toBe(taps);
    if (taps <= times) await game.pass(kind === "lose" ? 16_000 : 1000);
    await game.until(isPlaying);
    while (game.shows("RewardPopup")) await game.dismiss("RewardPopup");
    await game.closeAll();
    await game.pass(1000);
    expect(await game.differences()).toEqual([]);
    for (const it of DataManager.getUpHeros()) {
      if (it) expect(sixValues(it.heroValue!)).toEqual(await heroesOnServer.valuesOf(it.heroValue!.pid));
    }
  }
});
