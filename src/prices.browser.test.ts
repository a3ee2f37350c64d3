import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import type { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import type { Price } from "@com/modules/controls/items/Price.ts";
import { openActivity } from "@com/modules/controls/jumps.ts";
import { kindOf, objectsOn } from "@com/modules/controls/map/mapObjects.ts";
import { startTutorial } from "@com/modules/controls/tutorial/tutorialHook.ts";
import { ActivityId } from "@com/modules/puList/ActivityId.ts";
import {
  arena,
  core,
  expedition,
  explore,
  halo,
  mysteriousShop,
  puList,
  trialTower,
  unionJoin,
} from "@com/server/operations/index.ts";
import type { Operation } from "@com/server/operations/operation.ts";
import { checkIn } from "@com/server/operations/welfare.ts";
import type { EventValue } from "@generated/proto/com/data/vo/map.ts";
import type { ArenaValue } from "@generated/proto/com/modules/arena/data/vo.ts";
import type * as luck from "@practice/areas/activities/luck.ts";
import type * as ladder from "@practice/areas/arena.ts";
import type * as board from "@practice/areas/expedition.ts";
import type * as stall from "@practice/areas/stall.ts";
import { game } from "@test/game.ts";
import type { Target } from "@test/targets.ts";
import { beforeAll, expect, test } from "vitest";

// A price is paid once, and as it was shown, whatever happens between the quotation and the tap.

type Address = Pick<Operation, "dest" | "cmd">;

/** Opens a dialog, up to the tap that pays. */
type Opening = () => Promise<unknown>;

const item = (id: number) => game.tap(["BagList", { row: (it: GoodsData) => it.resourceValue.id === id }]);
const BROCADE = 12080;
const RAID = 9;
let slot = 0;

const openStall = () => game.open("TransactionSellPopup");

async function inBag(id: number, button: string): Promise<void> {
  await game.open("Bag");
  await item(id);
  await game.tap(button);
}

const dialogs: [name: string, open: Opening, pay: string, request: Address][] = [
  // First, as listings expire after three days.
  [
    "a listing on the market",
    async () => {
      await game.open("TransactionShoppingPopup", 0, 1, "30,114", "许昌城");
      await game.tap("ProductList/0");
      await game.tap("TransactionShoppingPopup/Buy");
    },
    "TransactionBuyPopup/Yes",
    core.doBusinessBuy,
  ],
  [
    "goods for one's stall",
    async () => {
      await openStall();
      await game.tap("StallShelves/ItemList/蜀锦");
      // Nobody needs to be asked about what the system would pay.
      await game.tap("isSj");
    },
    "TransactionShelvesPopup/Yes",
    core.doBusSellUp,
  ],
  [
    "a listing of one's own",
    async () => {
      await openStall();
      await game.tap("ShopList/0");
    },
    "TransactionTakeoPopup/Yes",
    core.doBusSellDown,
  ],
  [
    "another place in the stall",
    async () => {
      await openStall();
      await game.tap("解锁");
    },
    "CustomAlert/BtnConfirm",
    core.doOpenGz,
  ],
  [
    "the shop",
    async () => {
      await game.open("Shop");
      await game.tap("TabList/2");
      await game.tap("ShopList/1");
    },
    "ShopBuyGoodsView/Buy",
    core.doGetBuyShop,
  ],
  ["the shop's goods elsewhere", () => game.open("BuyGoodsView", [3315, 0]), "BuyGoodsView/Buy", core.doGetBuyShop],
  [
    "a choice box",
    async () => {
      await inBag(13021, "UseButton");
      await game.tap("SelectList/0/BottombBar");
    },
    "BagDirectSelectPopup/BtnConfirm",
    core.doGetUseDirect,
  ],
  ["several items", () => inBag(13051, "BatchUseButton"), "BagBatchUsePopup/Use", core.doGetUseDirect],
  ["fragments", () => inBag(13031, "SynthesisButton"), "BagSynthesisPopup/Use", core.doGetUseDirect],
  [
    "a larger bag",
    async () => {
      await game.open("Bag");
      await game.tap("TabList/1");
      await game.tap("Expansion");
    },
    "BagExpansionPopup/Confirm",
    core.doPlayerBagNum,
  ],
  [
    "the merchant",
    async () => {
      await game.open("MysteriousShop");
      await game.tap(`Render${++slot}`);
    },
    "CustomAlert/BtnConfirm",
    mysteriousShop.MysteriousShopBuyReq,
  ],
  [
    "a missed day",
    async () => {
      await game.open("CheckIn");
      await game.tap("可补签");
    },
    "CustomAlert/BtnCancel",
    checkIn.signNorma,
  ],
  [
    "a reset of the tower",
    async () => {
      await game.open("TrialTower");
      await game.tap("Reset");
    },
    "CustomAlert/BtnConfirm",
    trialTower.resetTower,
  ],
  [
    "tickets of the arena",
    async () => {
      await game.open("Arena");
      await game.tap("AddNumTimes");
    },
    "BuyAttemptsPopup/Buy",
    arena.arenaBuyNum,
  ],
  [
    "sweeps of the arena",
    async () => {
      await game.player.area<typeof ladder>("arena").moveTo(12);
      await game.open("Arena");
      await game.tap(["ArenaList", { row: (it: ArenaValue) => it.rank === 13 }, "AllChallengeButton"]);
    },
    "ArenaAllChallengePopup/Confirm",
    arena.arenaAllChallenge,
  ],
  [
    "other expeditions",
    async () => {
      await game.player.area<typeof board>("expedition").offer([RAID]);
      await game.open("Expedition");
      await game.tap("Refresh");
    },
    "ExpeditionTipPopup/BtnConfirm",
    expedition.getHeroExpeditionOperate,
  ],
  [
    "a guild's notice",
    async () => {
      await game.open("UnionJoin");
      await game.tap("BtnRecruit");
      await game.tap("UnionRecruitPopup/BtnRecruit");
    },
    "UnionRecruitSendPopup/BtnRecruit",
    unionJoin.unionMainRecruitSendReq,
  ],
  [
    "an activity's gift",
    async () => {
      await openActivity(ActivityId.DayGift);
      await game.tap("ActivityList/Rows/1/Buy");
    },
    "GiftConfirmPopup/Confirm",
    puList.accExcessGiftBuy,
  ],
  [
    "levy cards",
    async () => {
      await game.open("Explore");
      await game.tap("ExploreView/Buy");
    },
    "NumAddBuyPopup/Buy",
    explore.buyexplore,
  ],
  [
    "a partner's place",
    () => game.open("FormationAssistUnlockPopup", 3),
    "FormationAssistUnlockPopup/BtnConfirm",
    core.doGetAssistUnlock,
  ],
];

beforeAll(async () => {
  await game.enter({ veteran: true });
  const seller = await game.join({ record: { level: 40 }, goods: `9,99901,4000000|6,${BROCADE},10` });
  await seller.ask(core.doSellOpen, {});
  const goods = (await seller.ask(core.doBusinessSellInfo)).upValues.find(({ res }) => res?.id === BROCADE);
  await seller.ask(core.doBusSellUp, { bid: 6, id: BROCADE, tid: goods!.res!.tid, num: 10, buyGold: 50, isGc: 0 });

  await game.player.give("6,13031,100");
  // With a trading pass the stall has no daily fee, which would have to be paid first.
  await game.player.change({ endurace: 1, enduLeftTime: 90 * 86_400 });
  const own = game.player.area<typeof stall>("stall");
  await own.openStall("9,99901,1");
  await own.keepNeighboursAway();
  const { pid } = DataManager.getDirectById(BROCADE)!;
  GlobalModel.instance.doBusSellUp(6, BROCADE, pid, 1, 50, 0);

  await game.open("Union");
  await game.tap("Button1");
  await game.type("NameInput", "兄弟会");
  await game.type("DecInput", "同生共死");
  await game.tap("UnionCreateView/BtnBuy");
  await game.screen("UnionJoin");
  await game.closeAll();
});

test.each(dialogs)("%s: its dialog outlives neither a lost answer nor the day", async (_, open, pay, request) => {
  await open();
  const sent = game.sent(request);
  await game.disturb({ kind: "lose", on: `${request.dest}-${request.cmd}` });
  await game.tap(pay);
  await game.sees(text("quotes_unanswered"));
  await game.settle();
  expect([game.sent(request), game.shows(pay)]).toEqual([sent + 1, false]);
  await game.closeAll();

  await open();
  await game.sees(pay);
  await game.later({ days: 1 });
  await game.sees(text("quotes_renewed"));
  await game.gone(pay);
  expect(game.sent(request)).toBe(sent + 1);
  await game.closeAll();
});

test("a lost connection warns of no purchase where nothing was bought", async () => {
  await game.open("Shop");
  await game.tap("TabList/2");
  await game.tap("ShopList/1");
  await game.sees("ShopBuyGoodsView/Buy");
  await game.cut();
  await game.sees(text("quotes_renewed"));
  await game.gone("ShopBuyGoodsView");
  await game.closeAll();
});

test("a purchase that is never answered is not offered again at once, however often it is tried", async () => {
  await game.open("Shop");
  for (let i = 0; i < 2; i++) {
    await game.tap("TabList/2");
    await game.tap("ShopList/1");
    await game.disturb({ kind: "lose", on: "56-2" });
    await game.tap("ShopBuyGoodsView/Buy");
    await game.sees(text("quotes_unanswered"));
    await game.gone("ShopBuyGoodsView");
    await game.pass(5000);
  }
  await game.closeAll();
});

const { userValue: user } = DataManager;
const dust = () => DataManager.getDirectByIdNum(12094);

/** Besieges a town from the list, and gives what the row has said and what it has taken. */
async function besiege(level: number): Promise<[shown: string, taken: string]> {
  await game.open("WorldFalsePopup");
  await game.tap(`BtnMap${level - 1}`);
  const { id } = await game.until(() => objectsOn(level).find((it) => kindOf(it) === "town"));
  const part = (node: string) => ["EventList", { row: (it: EventValue) => it.id === id }, node] as const;
  await game.tap(part("BtnCkan"));
  await game.sees(part("BtnTre"));
  const [shown, before] = [await game.read(part("ConsumeDesc")), user.silver];
  await game.tap(part("BtnBattle"));
  await game.tap("CustomAlert/确定");
  return [shown, text("common_gcsh", StringHelper.formatNumber(before - user.silver))];
}

test("a siege takes the silver that its row names, also before the player's position is known", async () => {
  const place = GameConfig.geoLocationPos;
  for (const [level, known] of [
    [1, place],
    [4, null],
  ] as const) {
    GameConfig.geoLocationPos = known;
    const [shown, taken] = await besiege(level);
    expect(shown).toBe(taken);
    await game.closeAll();
  }
  GameConfig.geoLocationPos = place;
});

const gold = () => user.gold;
const silver = () => user.silver;

/** Neighbouring buttons of one screen, and what the first one costs. */
const pairs: [name: string, open: Opening, one: Target, many: Target, price: Target, held: () => number, Address][] = [
  [
    "the wheel",
    async () => {
      await game.player.area<typeof luck>("activities/luck").rigWheel(1);
      await openActivity(ActivityId.LuckyWheel);
    },
    "Ybuy1",
    "Ybuy2",
    "YbuyNum1",
    gold,
    puList.accLuckyTabGet,
  ],
  ["a prayer", () => openActivity(ActivityId.Prayer), "butt1", "butt2", "num1", gold, puList.accEatingFruitBuy],
  [
    "a halo",
    async () => {
      await game.open("Halo");
      // The first draw of all is free.
      await game.tap("BlessingOne");
      await game.dismiss("RewardPopup");
    },
    "BlessingOne",
    "BlessingThirty",
    "Price2",
    silver,
    halo.getHaloStart,
  ],
];

test.each(pairs)("%s: while one is on its way, the button for several costs nothing", async (...pair) => {
  const [, open, one, many, price, held, request] = pair;
  await open();
  const { amount } = (await game.sees(price)) as Price;
  const middles = [one, many].map(async (button) => {
    const node = await game.sees(button);
    return node.localToGlobal(node.width / 2, node.height / 2);
  });
  const points = await Promise.all(middles);
  const [sent, before] = [game.sent(request), held()];
  await game.disturb({ kind: "delay", on: `${request.dest}-${request.cmd}`, ms: 300 });
  await Promise.all(points.map((it) => game.tapAt(it)));
  await game.dismiss("RewardPopup");
  expect([game.sent(request) - sent, before - held()]).toEqual([1, amount]);

  // No dialog tells of this price, but it is paid all the same.
  await game.disturb({ kind: "lose", on: `${request.dest}-${request.cmd}` });
  await game.tap(one);
  await game.sees(text("quotes_unanswered"));
  await game.closeAll();
});

test.each([
  ["rune stones", TutorialStep.StoneOpenShop, dust],
  ["halos", TutorialStep.HaloOpenTab, silver],
  ["the market", TutorialStep.MarketOpen, gold],
])("the guide to %s promises a gift, and leads to no other purchase", async (_, step, money) => {
  for (const isFirst of [1, 0]) {
    await game.player.change({ extFirst: user.ext_First.map(() => isFirst) });
    user.ext_First.fill(isFirst);
    const before = money();
    await startTutorial(step);
    await game.follow();
    expect(money()).toBeGreaterThanOrEqual(before);
    await game.closeAll();
  }
});

test("the gift of rune stones is one stone, also when its guide is left at the last step", async () => {
  await game.player.change({ level: 32, extFirst: user.ext_First.map(() => 1) });
  user.ext_First.fill(1);
  await game.until(() => user.level === 32);
  await startTutorial(TutorialStep.StoneOpenShop);
  await game.follow(TutorialStep.StoneBuy);
  hooks.tutorial.hide();
  const before = dust();
  await game.tap("ShopBuyGoodsView/Plus");
  expect([await game.read("Stepper/Num"), ((await game.sees("ShopBuyGoodsView/Price")) as Price).amount]).toEqual([
    "1",
    0,
  ]);
  await game.tap("ShopBuyGoodsView/Buy");
  await game.dismiss("RewardPopup");
  expect(dust()).toBe(before);
  await game.tap("ShopList/0");
  expect(((await game.sees("ShopBuyGoodsView/Price")) as Price).amount).toBe(2000);
  await game.closeAll();
});

test("a screen shows its new price after a lost answer, and takes it", async () => {
  await game.open("Halo");
  // The first draw of all is free.
  await game.tap("BlessingOne");
  await game.dismiss("RewardPopup");
  await game.disturb({ kind: "lose", on: `${halo.getHaloStartTop.dest}-${halo.getHaloStartTop.cmd}` });
  const price = async () => (await game.sees<Price>("Price2")).amount;
  const before = await price();
  await game.tap("DirectAccess");
  await game.until(async () => (await price()) > before);
  for (const [button, name] of [
    ["BlessingOne", "Price2"],
    ["BlessingThirty", "Price3"],
  ] as const) {
    const [shown, silver] = [(await game.sees<Price>(name)).amount, DataManager.userValue.silver];
    await game.tap(button);
    await game.dismiss("RewardPopup");
    expect(silver - DataManager.userValue.silver).toBe(shown);
  }
});
