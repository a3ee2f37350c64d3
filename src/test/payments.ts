import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import type { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import { openActivity } from "@com/modules/controls/jumps.ts";
import { ActivityId } from "@com/modules/puList/ActivityId.ts";
import {
  arena,
  core,
  crossServiceArena,
  dailyTreasure,
  expedition,
  explore,
  mysteriousShop,
  puList,
  synthesis,
  trialTower,
  unionJoin,
} from "@com/server/operations/index.ts";
import type { Operation } from "@com/server/operations/operation.ts";
import { checkIn } from "@com/server/operations/welfare.ts";
import type { ArenaValue } from "@generated/proto/com/modules/arena/data/vo.ts";
import type * as ladder from "@practice/areas/arena.ts";
import type * as board from "@practice/areas/expedition.ts";
import type * as stall from "@practice/areas/stall.ts";
import { game } from "./game.ts";

// Dialogs that quote a price, for tests of what happens between the quotation and the answer.

export type Address = Pick<Operation, "dest" | "cmd">;

/** Opens a dialog, up to the tap that pays. */
export type Opening = () => Promise<unknown>;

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

type Dialogs = [name: string, open: Opening, pay: string, request: Address][];

/** In the order in which they need each other. Listings expire after three days. */
const trades: Dialogs = [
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
];

/** Others in which a count is chosen. */
const counted: Dialogs = [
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
    "levy cards",
    async () => {
      await game.open("Explore");
      await game.tap("ExploreView/Buy");
    },
    "NumAddBuyPopup/Buy",
    explore.buyexplore,
  ],
];

export const dialogs: Dialogs = [
  ...trades,
  [
    "a listing of one's own",
    async () => {
      await openStall();
      await game.tap("ShopList/0");
    },
    "TransactionTakeoPopup/Yes",
    core.doBusSellDown,
  ],
  ...counted,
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
    "a partner's place",
    () => game.open("FormationAssistUnlockPopup", 3),
    "FormationAssistUnlockPopup/BtnConfirm",
    core.doGetAssistUnlock,
  ],
];

/** All in which a count is chosen. */
export const counts: Dialogs = [
  ...trades,
  ...counted,
  [
    "a discount",
    async () => {
      await openActivity(ActivityId.Discount);
      await game.tap("ActivityList/Rows/2/Buy");
    },
    "NumAddCutPopup/Buy",
    puList.accSaleShopGet,
  ],
  [
    "attempts at a treasure",
    async () => {
      await game.open("DailyTreasure");
      await game.tap("Increases");
    },
    "NumAddCutPopup/Buy",
    dailyTreasure.purchases,
  ],
  [
    "tickets for the other servers' arena",
    async () => {
      await game.open("CrossServiceArena");
      await game.tap("CrossServiceArenaModule/Add");
    },
    "BuyAttemptsPopup/Buy",
    crossServiceArena.getCrossServiceArenaBuy,
  ],
  [
    "merges",
    async () => {
      await game.open("Synthesis");
      await game.tap("synthesisTab/1");
      await game.tap("batchBreakdown");
    },
    "synthesisSubmit",
    synthesis.synthesisbatch,
  ],
];

/** Enters the game with all that the dialogs need. */
export async function enterWithGoods(): Promise<void> {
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
}
