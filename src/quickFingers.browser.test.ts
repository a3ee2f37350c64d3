/*
 * Drives the game's screens in a browser with taps at measured intervals, and judges them by how
 * many requests went out. Tables of screens feed shared tests: each case opens its screen, notes
 * `game.sent` for one request, taps, and compares the difference. Answers are delayed or cut
 * beforehand where a tap has to fall into the wait. All cases play one after the other with the
 * same player, whose goods and calendar carry over, so counts are compared with an earlier reading
 * and `finish` clears the screen for the next round.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { Training } from "@com/global/formation/trainingRules.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { openActivity } from "@com/modules/controls/jumps.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { ActivityId } from "@com/modules/puList/ActivityId.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { openRequests } from "@com/server/OpenRequests.ts";
import {
  core,
  explore,
  formation,
  gashapon,
  halo,
  hangup,
  mysteriousShop,
  puList,
  temperament,
  unionJoin,
} from "@com/server/operations/index.ts";
import type { List } from "@engine";
import type * as board from "@practice/areas/expedition.ts";
import type * as summon from "@practice/areas/summon.ts";
import * as finger from "@test/finger.ts";
import { game } from "@test/game.ts";
import { areaOf, middleOf } from "@test/nodes.ts";
import { type Address, dialogs, enterWithGoods, type Opening } from "@test/payments.ts";
import type { Target } from "@test/targets.ts";
import { beforeAll, expect, onTestFinished, test, vi } from "vitest";

// Whoever taps quickly, and goes on tapping, finds no dead button, and pays no gold that he hasn't read of.

beforeAll(async () => {
  await enterWithGoods();
  // Entries are separated by bars and hold kind, id and amount: `6,12082,100` gives 100 of item
  // 12082. They are given once, for all the tests below.
  await game.player.give("6,12082,100|6,12074,100|6,12071,9999|9,99901,9000000|9,99903,9000000");
});

/**
 * Gives back a function, so that a table can hold the opening without starting it. The tab's
 * number serves as its index in the list.
 */
const develop = (tab: Training) => async () => {
  await game.open("Formation");
  await game.tap([(await game.screen("Formation")).TabList, tab]);
};
/**
 * These three read the data anew at each call, so a count taken after a tap sees the change.
 */
const hero = () => DataManager.getUpHeros()[2]!.heroValue!;
const weapon = () => DataManager.getEquipListWithHeroPid(hero().pid).find((it) => it.equipId % 10 === 1)!;
const stones = () => DataManager.getStoneHeroPid(hero().pid);

const ZHANG_FEI = 10100;

/** A hero that is new would take longer to be shown. */
async function openTavern(): Promise<void> {
  // Eight results are laid down, as many as the table's draws need. Each round opens the tavern
  // again and so gets eight new ones.
  await game.player.area<typeof summon>("summon").rig(...new Array<number>(8).fill(ZHANG_FEI));
  await game.open("Gashapon");
}

/**
 * `times` is how many requests have to go out, `seconds` how long that may take: eight draws in 40
 * seconds, for example.
 */
const wishes: [name: string, open: Opening, target: Target, times: number, seconds: number, Address][] = [
  ["draws by ticket", openTavern, "HeroGeneralRecruitmentOne", 8, 40, gashapon.getGashaponReward],
  ["new characters", develop(Training.Cha), "BtnChange", 8, 12, formation.heroChaWash],
  ["hero levels", develop(Training.Level), "upOneBtn", 8, 8, formation.heroLevelUp],
  ["stronger weapons", () => game.open("EquipTrainView", weapon()), "BtnStrength", 4, 6, core.doEquipStrength],
  ["halos", () => game.open("Halo"), "BlessingOne", 8, 20, halo.getHaloStart],
  [
    "free refreshes",
    () => game.open("MysteriousShop"),
    "MysteriousShopModule/BtnBuy",
    3,
    5,
    mysteriousShop.MysteriousShopRefreshReq,
  ],
  ["explorations", () => game.open("Explore"), "ExploreView/Explore", 4, 12, explore.explorebutton],
];

/** Closes what the wishes have brought. */
async function finish(): Promise<void> {
  // Rewards may still be on their way, so time passes before they are looked for. Several can
  // follow each other under one name, hence the loop.
  await game.pass(4000);
  for (const popup of ["GashaponOneSuccessPopup", "RewardPopup"]) {
    while (game.shows(popup)) await game.dismiss(popup);
  }
  await game.closeAll();
}

test.each(dialogs.map((it, i) => [...it, i] as const))(
  "%s: the first tap on a price counts, unless it comes too early, and that costs no other",
  async (_, open, pay, request, i) => {
    // The place in the table picks the delay: rows 0 to 3 get 100, 560, 280 and 800 ms, and row 4
    // starts again with 100.
    const ms = [100, 560, 280, 800][i % 4]!;
    // Missed days can be made up for. Once trade has been tried, the time of its listings may run out.
    if (i > 3) await game.later({ days: 1 });
    // The partner's place may be taken already, which only the server tells.
    game.allowRefusal(core.doGetAssistUnlock);
    const sent = game.sent(request);
    await open();
    await game.tapAtOnce(pay, ms);
    await game.pass(560);
    // Taps after 100 or 280 ms must have sent nothing, those after 560 or 800 ms exactly one
    // request.
    expect(game.sent(request) - sent).toBe(Number(ms > 500));
    // Only a tap that came too early is repeated. By now the price has been visible for at least
    // 560 ms more, so this one has to count, and both ways end at one request.
    if (game.sent(request) === sent) await game.tapAtOnce(pay, 0);
    await game.answered();
    expect(game.sent(request)).toBe(sent + 1);
    await finish();
  },
);

test.each(wishes)("%s come as fast as a thumb asks for them", async (_, open, target, times, seconds, request) => {
  for (const every of [450, 650]) {
    await game.later({ days: 1 });
    await open();
    // Counted after the opening, so that nothing the screen itself sends is taken for a tap's
    // work.
    const sent = game.sent(request);
    await game.drum(target, every, () => game.sent(request) >= sent + times, seconds * 1000);
    await finish();
  }
});

const lineup = () => game.screen("Formation");
const openBreakdown = () => game.open("BreakdownPopup", 0, 0);

const EXPEDITION = 9;
/**
 * Its row negates this number, because each count has to rise: when one of three chosen heroes
 * leaves, -3 becomes -2.
 */
const chosenHeroes = async () => {
  const { array } = await game.sees<List>("ExpeditionHeroSelectPopup/HeroList");
  return (array as readonly { selected: boolean }[]).filter((it) => it.selected).length;
};

/** Each with what a single tap raises by one. */
const doubleTaps: [name: string, open: Opening, target: Target, count: () => Promise<number>][] = [
  [
    "a hero's tab",
    () => game.open("Formation"),
    `FormationModule/TabList/${Training.Level}`,
    async () => Number((await lineup()).curSelect === Training.Level),
  ],
  [
    "another hero of the lineup",
    () => game.open("Formation"),
    "FormationModule/ListHead/1",
    async () => (await lineup()).model.curSelectHeroIndex + Number(game.shows("HeroSelectPopup")),
  ],
  [
    "an advance",
    develop(Training.Relive),
    "OneTraining",
    async () => (await lineup()).model.selectedHero!.heroValue!.reliveLevel,
  ],
  [
    "a hero to break down",
    openBreakdown,
    "BreakdownPopup/BorList/0",
    async () => Number((await game.read("BreakdownPopup/FrText")).match(/\d+/)![0]),
  ],
  [
    "a hero who leaves an expedition",
    async () => {
      await game.player.area<typeof board>("expedition").offer([EXPEDITION]);
      await game.open("Expedition");
      await game.tap("TaskList/0/Complete");
      await game.tap("OneDispatch");
    },
    "ExpeditionHeroSelectPopup/LatticeList/0",
    async () => -(await chosenHeroes()),
  ],
  [
    "an exchange of positions",
    async () => {
      await game.open("Formation");
      await game.tap("BtnPositions");
      // With n exchanges sent, the mark on position 0 makes the count 2n + 1. The tap on position
      // 1 sends the exchange and takes the mark away, which gives 2(n + 1), one more.
      await game.tap("Positions/0");
    },
    "FormationSelectPopup/Positions/1",
    // A mark is half an exchange.
    async () => 2 * game.sent(formation.heroTeamPos) + Number(game.shows("FormationSelectPopup/Positions/0/Mark")),
  ],
  [
    "a stone that is taken off",
    () => game.open("StoneTrainView", stones()[0]!),
    "StoneTrainView/BtnRemove",
    async () => -stones().length,
  ],
];

test.each(doubleTaps)("%s: a double tap means one", async (_, open, target, count) => {
  // First the time between the two taps, then the delay of the replies. In the second pair the
  // other tap comes after 300 ms, while the first one's answer still needs 600.
  for (const [ms, late] of [
    [120, 0],
    [300, 600],
    [450, 0],
  ] as const) {
    await open();
    const before = await count();
    if (late > 0) await game.disturb({ kind: "delay", on: "replies", ms: late });
    await game.keepTapping(target, ms, 2);
    // Longer than the longest delay, so a second effect would have arrived before the count is
    // read.
    await game.pass(1000);
    expect(await count()).toBe(before + 1);
    await finish();
  }
});

test("a double tap that moves the guide aside doesn't start the fight beneath it", async () => {
  // Read once for both rhythms, so neither may start a fight.
  const sent = game.sent(hangup.hangupFloorFight);
  for (const ms of [300, 450]) {
    await game.keepTapping("BtnMap", ms, 2);
    await game.pass(1000);
  }
  expect(game.sent(hangup.hangupFloorFight)).toBe(sent);
});

test("whoever goes on tapping after a tactic is learnt strengthens none", async () => {
  await game.open("Temperament");
  await game.tap("RightMoveLittle");
  const sent = game.sent(temperament.strengthtemperament);
  await game.keepTapping("TemperamentModule/Unlock", 600, 4);
  // Shows that the tactic was really learnt. Without it, taps that did nothing at all would pass
  // the test too.
  await game.sees("AllStrengthen");
  expect(game.sent(temperament.strengthtemperament)).toBe(sent);
  await finish();
});

/** The last column: for how long after the answer no tap pays. */
const purchases: [name: string, open: Opening, target: Target, Address, pause: number][] = [
  ["silver", () => game.open("SilverTreasurePopup"), "DiamondsBuy", core.doGetBuyShopSilver, 450],
  [
    "a character that is fixed with gold",
    async () => {
      await develop(Training.Cha)();
      await game.tap("IsFix");
    },
    "BtnChange",
    formation.heroChaWash,
    450,
  ],
  [
    "an envelope",
    async () => {
      await game.open("UnionJoin");
      await game.tap("TabList/envelopes");
      const { dest, cmd } = unionJoin.familyRedGiftReq;
      // This holds back another request than the payment. If it goes out once the payment is
      // answered, its reply comes 600 ms later, and the row's pause of 900 ms puts the second tap
      // after that.
      await game.disturb({ kind: "delay", on: `${dest}-${cmd}`, ms: 600 });
    },
    "BuyGold",
    core.doRecharge,
    900,
  ],
];

test.each(purchases)("%s: a tap right after a late answer pays nothing more", async (...row) => {
  const [, open, target, request, pause] = row;
  const answered = vi.fn();
  const { instance: global } = GlobalModel;
  // Either event may announce the answer, depending on the purchase, so both feed one counter.
  // They are unsubscribed at the end, or later cases would go on calling it.
  for (const stop of [openRequests.subscribe("paid", answered), global.subscribe("monthlyBuyCard", answered)])
    onTestFinished(stop);
  const on = `${request.dest}-${request.cmd}`;
  // The delay of the answer, then the wait between the answer and the second tap.
  for (const [ms, after] of [
    [600, pause],
    [1000, 100],
    [1500, pause],
  ] as const) {
    await open();
    await game.pass(1000);
    const [sent, answers] = [game.sent(request), answered.mock.calls.length];
    await game.disturb({ kind: "delay", on, ms });
    // The place is kept from before the purchase. The second tap goes to these coordinates,
    // whatever lies there by then, as a real thumb would.
    const place = middleOf(areaOf(await game.sees(target)));
    await game.tapMeanwhile(target);
    // The counter goes on through the rounds, so it is compared with its value at the start of
    // this one.
    await game.until(() => answered.mock.calls.length > answers);
    await game.pass(after);
    finger.press(place);
    finger.release(place);
    await game.answered();
    expect(game.sent(request)).toBe(sent + 1);
    await finish();
  }
});

// The last column moves the later taps sideways from the button's middle, by 66 in the second row.
test.each([
  ["a wish", () => openActivity(ActivityId.Prayer), "butt1", puList.accEatingFruitBuy, 0],
  ["a wish, tapped beside it", () => openActivity(ActivityId.Prayer), "butt1", puList.accEatingFruitBuy, 66],
  ["the free mop-up", () => game.tap("BtnFast"), "BtnMopup", hangup.getHangupFloorMopup, 0],
] as const)("%s: a late receipt stays until it could be read, and the taps meanwhile pay nothing", async (...row) => {
  const [, open, target, request, beside] = row;
  await game.later({ days: 1 });
  await open();
  await game.pass(1000);
  const middle = middleOf(areaOf(await game.sees(target)));
  const place = { x: middle.x + beside, y: middle.y };
  const sent = game.sent(request);
  await game.disturb({ kind: "delay", on: `${request.dest}-${request.cmd}`, ms: 1300 });
  await game.tapMeanwhile(target);
  await game.sees("RewardPopup");
  // The waits add up: the taps come about 100, 800 and 1500 ms after the receipt appeared. The
  // first must leave it open, the second closes it, and the third meets the screen beneath, where
  // it must not pay either.
  for (const [ms, isOpen] of [
    [100, true],
    [700, false],
    [700, false],
  ] as const) {
    await game.pass(ms);
    finger.press(place);
    finger.release(place);
    expect(RewardPopup.instance() !== null).toBe(isOpen);
  }
  expect(game.sent(request)).toBe(sent + 1);
  await finish();
});

test.each([
  ["gold", () => game.open("SilverTreasurePopup"), "DiamondsBuy", core.doGetBuyShopSilver, "quotes_unanswered"],
  ["real money", () => game.open("RechargePopup"), "ChargeList/0", core.doRecharge, "quotes_unanswered"],
] as const)("%s: a tap right after the news that no answer has come pays nothing more", async (...row) => {
  const [, open, target, request, news] = row;
  await open();
  await game.pass(1000);
  const sent = game.sent(request);
  await game.disturb({ kind: "cut", on: `${request.dest}-${request.cmd}` });
  await game.tapMeanwhile(target);
  // The message alone isn't enough: while the connection's cover lies over the screen, the tap on
  // the button would not reach it.
  await game.until(() => game.shows(text(news)) && !connectionState.isCovered);
  await game.tap("CustomAlert/确定");
  await game.tapAtOnce(target, 300);
  await game.answered();
  // The request whose answer was cut off counts as sent. The tap 300 ms after the message was
  // closed must not add another.
  expect(game.sent(request)).toBe(sent + 1);
  await finish();
});

const gold = () => DataManager.userValue.gold;
const specialTickets = () => DataManager.getDirectByIdNum(12130);

test.each([
  ["the fast reward", () => game.tap("BtnFast"), "BtnMopup"],
  ["the merchant's refresh", () => game.open("MysteriousShop"), "MysteriousShopModule/BtnBuy"],
  ["special heroes", openTavern, "HeroSpecialRecruitmentOne"],
] as const)("%s: a thumb that taps on after what was free pays nothing", async (_, open, target) => {
  // Tickets have to be in stock, or a draw that wrongly spends one could not show in the count.
  await game.player.give("6,12130,100");
  for (const every of [400, 550, 750]) {
    await game.later({ days: 1 });
    await open();
    const { x, y } = middleOf(areaOf(await game.sees(target)));
    await game.pass(1000);
    const before = [gold(), specialTickets()];
    for (let i = 0; i < 20; i++) {
      // Spreads the taps by up to 30 across and 25 down, as a thumb does, but the same way in each
      // run: the first hits the middle, the second lies about 20 to the right and 24 up.
      const place = { x: x + 30 * Math.sin(7 * i), y: y + 25 * Math.sin(5 * i) };
      finger.press(place);
      await game.pass(100);
      finger.release(place);
      // The 100 ms of the press belong to the rhythm, so at 400 the finger is up for 300.
      await game.pass(every - 100);
    }
    expect([gold(), specialTickets()]).toEqual(before);
    await finish();
  }
});

const FIRST_OFFER = "ActivityList/Rows/0/Buy";
const weekGifts = () => openActivity(ActivityId.WeekGift);

test.each<[string, Opening, Target, Address, every: number]>([
  ["a weekly gift", weekGifts, FIRST_OFFER, puList.accExcessGiftBuy, 600],
  ["a weekly gift", weekGifts, FIRST_OFFER, puList.accExcessGiftBuy, 1200],
  ["a package", () => openActivity(ActivityId.StraightPackage), FIRST_OFFER, core.doRecharge, 1200],
  // Near the middle of the screen, where message boxes have their button.
  ["gold for real money", () => game.open("RechargePopup"), "ChargeList/1/￥6", core.doRecharge, 1200],
])("%s: a thumb whose payment got no answer buys nothing more", async (_, open, button, request, every) => {
  // Two rows want the same weekly offer, so a week goes by before each case.
  await game.later({ days: 7 });
  await open();
  await game.sees(button);
  await game.pass(1000);
  const sent = game.sent(request);
  await game.disturb({ kind: "cut", on: `${request.dest}-${request.cmd}` });
  // The number of taps follows from the rhythm, so that the tapping goes on for about 15 seconds:
  // 25 taps at 600 ms.
  await game.keepTapping(button, every, 15_000 / every);
  expect(game.sent(request)).toBe(sent + 1);
  await finish();
});

test("a screen that renews itself on a slow line keeps no price from a finger that has rested", async () => {
  await game.open("SilverTreasurePopup");
  await game.pass(1500);
  const sent = game.sent(core.doGetBuyShopSilver);
  const { dest, cmd } = core.doGetShopSilver;
  await game.disturb({ kind: "delay", on: `${dest}-${cmd}`, ms: 800 });
  // Asked for directly, so that the screen renews itself without any tap.
  GlobalModel.instance.doGetShopSilver();
  await game.sees("LoadServiceBar");
  await game.gone("LoadServiceBar");
  // The price had been in view for 1500 ms before the renewal, so 350 ms after the loading bar
  // this tap must already count.
  await game.tapAtOnce("DiamondsBuy", 350);
  await game.answered();
  expect(game.sent(core.doGetBuyShopSilver)).toBe(sent + 1);
  await finish();
});

test("a steady finger that has bought something buys nothing else beneath it", async () => {
  await game.open("Shop");
  await game.tap("ShopList/1");
  const sent = game.sent(core.doGetBuyShop);
  await game.pass(1000);
  // Measured while the purchase window is open. Once the first tap has bought and the window is
  // gone, the other seven fall on the goods below.
  const { x, y } = middleOf(areaOf(await game.sees("ShopBuyGoodsView/Buy")));
  // The middle lies between two goods.
  await game.keepTappingAt({ x: x + 40, y }, 1200, 8);
  expect(game.sent(core.doGetBuyShop)).toBe(sent + 1);
  await finish();
});

test("a price that has changed under a reward is read before it is paid", async () => {
  await openActivity(ActivityId.Cornucopia);
  await game.tap("GetTreasure");
  await game.sees("RewardPopup");
  await game.pass(1000);
  const sent = game.sent(puList.accCornucopiaBuy);
  // The second tap is to be sure.
  await game.keepTappingAt({ x: 4, y: 4 }, 300, 2);
  await game.tapAtOnce("GetTreasure", 0);
  await game.answered();
  // Both are checked, since a tap that only met the reward would have sent nothing either.
  expect([game.shows("RewardPopup"), game.sent(puList.accCornucopiaBuy)]).toEqual([false, sent]);
  await game.pass(700);
  await game.tapAtOnce("GetTreasure", 0);
  await game.answered();
  expect(game.sent(puList.accCornucopiaBuy)).toBe(sent + 1);
  await finish();
});

test("a button that only asks whether to pay gold answers at once", async () => {
  await openActivity(ActivityId.DayGift);
  // Starts right after the opening and allows 800 ms, so the question must appear within the first
  // few taps.
  await game.drum("ActivityList/Rows/1/Buy", 350, () => game.shows("GiftConfirmPopup"), 800);
  await game.closeAll();
});
