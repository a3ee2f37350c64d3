import { DataManager } from "@com/data/DataManager.ts";
import { Training } from "@com/global/formation/trainingRules.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import {
  arena,
  checkIn,
  core,
  dailyTreasure,
  explore,
  fitness,
  formation,
  gashapon,
  halo,
  hangup,
  mail,
  mine,
  mission,
  mysteriousShop,
  temperament,
  trialTower,
  unionJoin,
} from "@com/server/operations/index.ts";
import type { ArenaValue } from "@generated/proto/com/modules/arena/data/vo.ts";
import type { TowerValue } from "@generated/proto/com/modules/trialTower/data/vo.ts";
import type * as ladder from "@practice/areas/arena.ts";
import type * as battle from "@practice/areas/battle.ts";
import type * as boss from "@practice/areas/guild/boss.ts";
import type * as post from "@practice/areas/mail.ts";
import type * as mines from "@practice/areas/mines.ts";
import type * as climb from "@practice/areas/tower.ts";
import { game } from "./game.ts";
import { type Address, dialogs, type Opening } from "./payments.ts";
import type { Target } from "./targets.ts";

// What a player does again and again, for tests of what happens when its answer is lost. They need `enterWithGoods`.

/** Opens a screen, up to the tap that pays. */
const on = (open: Opening, ...taps: string[]): Opening => {
  return async () => {
    await open();
    for (const target of taps) await game.tap(target);
  };
};
/** What can't be bought four times a day. */
const soldOnce = new Set([
  ...dialogs.slice(0, 3).map(([name]) => name),
  ...[
    "another place in the stall",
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

const server = () => game.player;
const win = () => server().area<typeof battle>("battle").rig({ outcome: "win" });
const VERSE = 12080;

async function claimRewards(): Promise<void> {
  while (game.shows("RewardPopup")) await game.dismiss("RewardPopup");
}

/** A floor that is won already waits until its gift is claimed. */
async function nextFloor(): Promise<void> {
  await win();
  await game.pass(2000);
  await claimRewards();
  if (!ModuleManager.getModelByName("HangupThree")!.curFloorValue!.ispass) return;
  await game.tap("BtnNewEvent");
  await game.sees("RewardPopup");
  await claimRewards();
}

async function openMine(): Promise<boolean> {
  await game.open("Mine");
  await game.sees("Mine2/MineName");
  return (await game.screen("Mine")).model.ownInfo !== null;
}

async function freeHole(): Promise<void> {
  await server().area<typeof mines>("mines").spare();
  if (await openMine()) {
    await game.tap("MyMine");
    await game.tap("Retreat");
    await game.gone("MineSeePopup");
    await claimRewards();
  }
  await game.tap("Mine2");
}

async function heldHole(): Promise<void> {
  if (!(await openMine())) {
    await game.tap("Mine2");
    await game.tap("Occupy");
    await game.gone("MineSeePopup");
  }
  await game.later({ hours: 1 });
  await game.tap("MyMine");
}

let floor = 12;
const tower =
  (climbed = 12) =>
  async () => {
    await win();
    await server().area<typeof climb>("tower").climbTo(climbed);
    await game.open("TrialTower");
  };

async function sweptTreasure(): Promise<void> {
  const button = "popupList/0/StatesAttitude";
  await game.open("DailyTreasure");
  if ((await game.read(button)) !== "挑战") return;
  await win();
  await game.tap(button);
  await game.fight();
  await game.reads(button, "扫荡");
}

/** One fragment at a time, so that the next tactic's limit is far. */
async function openTactics(): Promise<void> {
  await game.open("Temperament");
  await game.tap("RightMoveLittle");
  if (game.shows("TemperamentModule/Unlock")) await game.tap("TemperamentModule/Unlock");
  for (const id of [4101, 4102]) await server().take(`13,${id},${await server().countOf(13, id)}`);
  await server().give("13,4101,1");
}

async function emptyStall(): Promise<void> {
  await server().give(`6,${VERSE},1`);
  // The pass that keeps off the daily fee ends while days go by.
  await server().change({ endurace: 1, enduLeftTime: 90 * 86_400 });
  await game.open("TransactionSellPopup");
  await game.settle();
  while (!game.texts("TransactionSellPopup").some((it) => it.includes("0/4"))) {
    await game.tap("ShopList/0");
    await game.tap("TransactionTakeoPopup/Yes");
    await game.settle();
  }
  await game.tap("StallShelves/ItemList/蜀锦");
  await game.tap("isSj");
}

async function foughtBoss(): Promise<void> {
  await server().area<typeof battle>("battle").rig({ outcome: "loss" });
  await server().area<typeof boss>("guild/boss").woundBoss(1_000_000_000);
  await game.open("UnionJoin");
  await game.tap("TabList/boss");
  await game.tap("Btntz");
  await game.fight();
}

/** The second and the third attempt of the day are swept. */
async function sweptBoss(): Promise<void> {
  await foughtBoss();
  for (let i = 0; i < 2; i++) {
    await game.tap("Btns");
    await game.dismiss("RewardPopup");
  }
}

async function missedDay(): Promise<void> {
  // The first day of a round has none before it.
  do {
    await game.later({ days: 1 });
    await game.open("CheckIn");
    await game.sees("CheList/0");
  } while (!game.shows("可补签"));
  await game.tap("可补签");
}

async function reachMilestone(): Promise<void> {
  floor += 10;
  await on(tower(floor), "RewardPreview")();
}

export const actions: [name: string, open: Opening, pay: Target, request: Address][] = [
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
  ["a floor fight", nextFloor, "BtnNewEvent", hangup.hangupFloorFight],
  [
    "daily tasks",
    tomorrow(() =>
      server()
        .report("summonHero", 1)
        .then(() => game.open("Mission")),
    ),
    "OneButtonAward",
    core.doAchievementGet,
  ],
  ["an achievement", on(() => game.open("Mission"), "Achievement"), "MissList1/Rows/0/Claim", mission.taskActiveGet],
  ["tactics", openTactics, "AllStrengthen", temperament.strengthtemperament],
  ["a sweep for treasure", tomorrow(sweptTreasure), "popupList/0/StatesAttitude", dailyTreasure.sweeping],
  [
    "attempts for treasure",
    tomorrow(on(() => game.open("DailyTreasure"), "Increases")),
    "NumAddCutPopup/Buy",
    dailyTreasure.purchases,
  ],
  [
    "attempts at the mines",
    tomorrow(on(openMine, "AddOccupyTimes")),
    "BuyAttemptsPopup/Buy",
    mine.getBuyMineOccupyTimes,
  ],
  ["a hole", freeHole, "Occupy", mine.getOccupyMine],
  ["a hole's yield", heldHole, "Retreat", mine.getRetreatMine],
  ["a reset of the tower", tomorrow(on(tower(), "Reset")), "CustomAlert/BtnConfirm", trialTower.resetTower],
  [
    "a sweep of the tower",
    tomorrow(on(tower(), "Reset", "CustomAlert/BtnConfirm", "OneKey")),
    "CustomAlert/BtnConfirm",
    trialTower.sweeping,
  ],
  ["a milestone of the tower", reachMilestone, "oneReceive", trialTower.reward],
  [
    "a fight in the tower",
    tomorrow(tower()),
    ["TrialList", { row: (it: TowerValue) => it.state === 1 }, "challenge"],
    trialTower.challenge,
  ],
  [
    "a fight in the arena",
    tomorrow(async () => {
      await win();
      await server().area<typeof ladder>("arena").moveTo(14);
      await game.open("Arena");
    }),
    ["ArenaList", { row: (it: ArenaValue) => it.rank === 13 }, "ChallengeButton"],
    arena.challenge,
  ],
  ["goods for one's stall", emptyStall, "TransactionShelvesPopup/Yes", core.doBusSellUp],
  ["a sweep of the guild's boss", tomorrow(foughtBoss), "Btns", unionJoin.familyCopyMopupReq],
  ["one mail", deliverMail, "MailList/0/Receive", mail.mailreward],
  [
    "the merchant",
    tomorrow(on(() => game.open("MysteriousShop"), "Render1")),
    "CustomAlert/BtnConfirm",
    mysteriousShop.MysteriousShopBuyReq,
  ],
  ["a missed day", missedDay, "CustomAlert/BtnCancel", checkIn.signNorma],
  ["a hero's level", develop(Training.Level), "upOneBtn", formation.heroLevelUp],
  ["an advance", develop(Training.Relive), "OneTraining", formation.heroReliveUp],
  ["another character", develop(Training.Cha), "BtnChange", formation.heroChaWash],
  [
    "an attempt at the guild's boss",
    tomorrow(on(sweptBoss, "Btns")),
    "BuyAttemptsPopup/Buy",
    unionJoin.familyCopyBuyReq,
  ],
];

/** They also tell what they would cost and bring, when their screen asks. */
export const previewed: readonly Address[] = [formation.heroLevelUp, formation.heroReliveUp, formation.heroChaWash];

/** Screens on which the player can do so again at once: the taps that lead there, and the operation. */
export const screens: [name: string, open: Opening, taps: Target[], request: Address][] = [
  ["a stronger weapon", () => game.open("EquipTrainView", weapon()), ["BtnStrength"], core.doEquipStrength],
  ["a stronger stone", () => game.open("StoneTrainView", stone()), ["Qh"], core.doStoneUpLevel],
  ["a hero's favour", develop(Training.Intimacy), ["BtnGoldGive"], formation.heroIntimacyUp],
  ["stronger gear", on(develop(Training.Equip), "BtnMaster"), ["BtnStrength"], formation.heroEquipOneLevel],
  ["a hero's level", develop(Training.Level), ["upOneBtn"], formation.heroLevelUp],
  ["an advance", develop(Training.Relive), ["OneTraining"], formation.heroReliveUp],
  ["another character", develop(Training.Cha), ["BtnChange"], formation.heroChaWash],
  ["a hero", () => game.open("Gashapon"), ["HeroSpecialRecruitmentOne"], gashapon.getGashaponReward],
  ["a halo", () => game.open("Halo"), ["BlessingOne"], halo.getHaloStart],
  ["training", () => game.open("Fitness"), ["But"], fitness.fitnessUpgrade],
  [
    "other goods",
    () => game.open("MysteriousShop"),
    ["MysteriousShopModule/BtnBuy"],
    mysteriousShop.MysteriousShopRefreshReq,
  ],
  ["an achievement", on(() => game.open("Mission"), "Achievement"), ["MissList1/Rows/0/Claim"], mission.taskActiveGet],
  ["attempts at the mines", openMine, ["AddOccupyTimes", "BuyAttemptsPopup/Buy"], mine.getBuyMineOccupyTimes],
  [
    "attempts for treasure",
    () => game.open("DailyTreasure"),
    ["Increases", "NumAddCutPopup/Buy"],
    dailyTreasure.purchases,
  ],
  ["tickets of the arena", () => game.open("Arena"), ["AddNumTimes", "BuyAttemptsPopup/Buy"], arena.arenaBuyNum],
  ["an exploration", () => game.open("Explore"), ["ExploreView/Explore"], explore.explorebutton],
  ["levy cards", () => game.open("Explore"), ["ExploreView/Buy", "NumAddBuyPopup/Buy"], explore.buyexplore],
  ["the shop", on(() => game.open("Shop"), "TabList/2"), ["ShopList/1", "ShopBuyGoodsView/Buy"], core.doGetBuyShop],
  [
    "a larger bag",
    on(() => game.open("Bag"), "TabList/1"),
    ["Expansion", "BagExpansionPopup/Confirm"],
    core.doPlayerBagNum,
  ],
];
