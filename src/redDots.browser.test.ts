import { DataManager } from "@com/data/DataManager.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import { carnivalSlots, leaderboardSlots, RedSlot } from "@com/data/RedSlot.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { showsDot } from "@com/data/redDots.ts";
import { FormationRedAlert } from "@com/global/FormationRedAlert.ts";
import { Training } from "@com/global/formation/trainingRules.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { openActivity } from "@com/modules/controls/jumps.ts";
import { ActivityId } from "@com/modules/puList/ActivityId.ts";
import { chat, core, puList } from "@com/server/operations/index.ts";
import type { ArenaValue } from "@generated/proto/com/modules/arena/data/vo.ts";
import type * as activities from "@practice/areas/activities/running.ts";
import type * as arena from "@practice/areas/arena.ts";
import type * as battle from "@practice/areas/battle.ts";
import type * as mail from "@practice/areas/mail.ts";
import type * as mines from "@practice/areas/mines.ts";
import type * as tower from "@practice/areas/tower.ts";
import { game } from "@test/game.ts";
import type { OtherPlayer } from "@test/OtherPlayer.ts";
import type { Target } from "@test/targets.ts";
import { beforeAll, expect, test } from "vitest";

const { userValue } = DataManager;
const { HeroSoulID } = ResourceType;
const CLAIM = "ActivityList/Rows/0/Claim/Button";
const ARENA_TICKET = 19001;
const SUMMON_TICKETS = [12082, 12130, 12186, 12131];

let other: OtherPlayer;

const reach = (level: number) => game.player.change({ level });

/** Taps one control after the other, and closes the receipts on the way. */
async function tap(...targets: Target[]): Promise<void> {
  for (const target of targets) {
    await game.tap(target);
    await game.answered();
    await game.settle(400);
    while (game.shows("RewardPopup")) await game.dismiss("RewardPopup");
  }
}

/** Repeats taps while a dot is lit. */
async function tapWhile(slot: RedSlot, ...targets: Target[]): Promise<void> {
  for (let left = 30; left > 0 && showsDot(slot); left--) await tap(...targets);
}

async function dropItems(...ids: number[]): Promise<void> {
  for (const id of ids) await game.player.take(`6,${id},${await game.player.countOf(6, id)}`);
}

async function pay(chargeId: string): Promise<void> {
  game.allow(/^A tap .* took \d+ 元/); // Nobody taps here.
  GlobalModel.instance.doRecharge(chargeId, DataManager.getJsonItem("JsonCharge", chargeId)!.price, 0);
  await game.dismiss("RewardPopup");
}

const inActivity = (id: number, slot: RedSlot, button: string) => async () => {
  await openActivity(id);
  await tapWhile(slot, button);
};

const buyInActivity = (id: number, button: string) => async () => {
  await openActivity(id);
  await tap(button);
};

interface Dot {
  slots: readonly RedSlot[];
  /** Without it the dot is lit by then, by the player's level or by what came before. */
  light?(): Promise<unknown>;
  putOut(): Promise<unknown>;
}

/** In the order in which one player meets them. */
const dots: Record<string, Dot> = {
  "free silver": {
    slots: [RedSlot.Silver],
    putOut: () => tap("CityUserInfoView/Silver", "Receive"),
  },
  "the level gifts": {
    slots: [RedSlot.LevelGift],
    light: () => reach(7),
    putOut: inActivity(ActivityId.LevelGift, RedSlot.LevelGift, CLAIM),
  },
  "the packages": { slots: [RedSlot.StraightPackage], putOut: () => tap("Btnzcdlb") },
  "the check-in": {
    slots: [RedSlot.CheckIn],
    // The screen closes before the answer comes.
    async putOut() {
      await game.open("CheckIn");
      const screen = await game.screen("CheckIn");
      screen.model.doSignNorma(1, 0);
      screen.close();
      await game.dismiss("RewardPopup");
    },
  },
  "the tower": {
    slots: [RedSlot.Tower],
    async light() {
      await reach(8);
      await game.player.area<typeof tower>("tower").climbTo(3);
    },
    putOut: () => tap("玩法", "Reset", "BtnConfirm"),
  },
  "the leaderboards": {
    slots: leaderboardSlots,
    light: () => reach(10),
    async putOut() {
      await game.open("Leaderboard");
      for (let board = 0; board < 7; board++) await tap(`TypeList/${board}`, "Place1/BtnLike");
    },
  },
  "the arena": {
    slots: [RedSlot.Arena],
    light: () => reach(12),
    async putOut() {
      await dropItems(ARENA_TICKET);
      await game.player.area<typeof arena>("arena").moveTo(12);
      await game.open("Arena");
      await tap(["ArenaList", { row: (it: ArenaValue) => it.rank === 13 }, "AllChallengeButton"]);
      await tap("ArenaAllChallengePopup/Max", "ArenaAllChallengePopup/Confirm");
    },
  },
  exploring: {
    slots: [RedSlot.Explore],
    light: () => game.player.change({ level: 14, vipLv: 5 }),
    putOut: () => game.open("Explore").then(() => tap("Check", "ExploreView/Explore")),
  },
  "the daily treasure": {
    slots: [RedSlot.DailyTreasure],
    light: () => reach(18),
    async putOut() {
      await game.open("DailyTreasure");
      await game.tap("popupList/0/StatesAttitude");
      await game.fight();
      await tap("popupList/0/userLivel1");
      await tapWhile(RedSlot.DailyTreasure, "popupList/0/StatesAttitude");
    },
  },
  "the world boss": { slots: [RedSlot.WorldBoss], putOut: () => tap("玩法", "TabList/Tab10") },
  "the mines": {
    slots: [RedSlot.Mine],
    light: () => reach(26),
    async putOut() {
      await game.player.area<typeof mines>("mines").spare();
      await game.open("Mine");
      await tap("RightMove", "Mine2", "Occupy");
    },
  },
  "the trading pass": {
    slots: [RedSlot.TradeCard],
    light: () => reach(31),
    putOut: () => game.open("TradeCardPopup"),
  },
  "the pass": {
    slots: [RedSlot.BattlePass],
    putOut: () =>
      game.open("Pass").then(() => tap(["PassList", { row: (it: { id: number }) => it.id === 30 }, "BtnBuy"])),
  },
  training: {
    slots: [RedSlot.Fitness],
    light: () => game.player.change({ floorStar: 5, fateLv: 0 }),
    putOut: () => game.open("Fitness").then(() => tap("But")),
  },
  tactics: {
    slots: [RedSlot.Tactics],
    light: () => game.player.give(`13,${DataManager.getJsonItem("JsonTemperaments", 1)!.fragment_id},1`),
    putOut: () => game.open("Temperament").then(() => tapWhile(RedSlot.Tactics, "AllStrengthen")),
  },
  "the handbook": {
    slots: [RedSlot.Handbook],
    light() {
      const heroes = DataManager.getRows("JsonHandbook").filter((it) => it.major_type === 7);
      return game.player.give(
        heroes
          .slice(0, 5)
          .map(({ id }) => `7,${id},1`)
          .join("|"),
      );
    },
    putOut: () => game.open("Handbook").then(() => tapWhile(RedSlot.Handbook, "ItemRewardImg")),
  },
  summoning: {
    slots: [RedSlot.Summon],
    async putOut() {
      await dropItems(...SUMMON_TICKETS);
      for (const taps of [["HeroSpecialRecruitmentOne"], ["EquipTab", "SpecialRecruitmentOne"]]) {
        await game.closeAll();
        await game.open("Gashapon");
        await tap(...taps);
        await game.pass(3000);
      }
    },
  },
  mail: {
    slots: [RedSlot.Mail],
    light: () => game.player.area<typeof mail>("mail").deliver("甲", "9,99902,50"),
    putOut: () => tap("邮箱", "AllReward"),
  },
  "friends' gifts": {
    slots: [RedSlot.Contact],
    // Simulated friends give something every day.
    light: () => tap("好友", "FriendTabs/2", "FriendList/Rows/0/Action0"),
    putOut: () => tap("好友", "AllGet"),
  },
  "friends' applications": {
    slots: [RedSlot.FriendApplications],
    light: () => other.ask(core.doGetFriendAdd, { characterId: userValue.id }),
    async putOut() {
      await tap("好友", "FriendTabs/2");
      await tapWhile(RedSlot.FriendApplications, "FriendList/Rows/0/Action1");
    },
  },
  "the guild's donation": {
    slots: [RedSlot.GuildDonation],
    async light() {
      await tap("军团", "Button1");
      await game.type("NameInput", "兄弟会");
      await game.type("DecInput", "同生共死");
      await tap("VerTrue", "UnionCreateView/BtnBuy");
    },
    putOut: () => tap("军团", "TabList/donation", "ConList/0/BtnBuy"),
  },
  "the guild's applicants": {
    slots: [RedSlot.GuildApplicants],
    async light() {
      // Every minute a simulated player applies: let the next one come now, and not while the list is emptied.
      await game.later({ minutes: 1 });
      await other.ask(core.doApply, { pid: userValue.family_id, type: 1 });
    },
    async putOut() {
      await tap("军团", "BtnApp");
      await tapWhile(RedSlot.GuildApplicants, "AppList/Rows/0/Action0");
    },
  },
  "the guild's boss": {
    slots: [RedSlot.GuildBoss],
    async putOut() {
      await tap("军团", "TabList/boss");
      await game.player.area<typeof battle>("battle").rig({ outcome: "loss" });
      await game.tap("Btntz");
      await game.fight();
      await tapWhile(RedSlot.GuildBoss, "Btns");
    },
  },
  "the guild's envelopes": {
    slots: [RedSlot.GuildRedEnvelopes],
    light: () => tap("军团", "TabList/envelopes", "BuyGold"),
    putOut: () => tap("军团", "TabList/envelopes", "Buttom1", "RedList/0"),
  },
  "a floor's gift": {
    slots: [RedSlot.PassReward],
    async light() {
      await game.player.area<typeof battle>("battle").rig({ outcome: "win" });
      while (!showsDot(RedSlot.PassReward)) {
        await game.tap("BtnNewEvent");
        await game.until(() => game.shows("DialoguePopup/Skip") || GlobalModel.instance.isBattle);
        if (game.shows("DialoguePopup/Skip")) await game.tap("DialoguePopup/Skip");
        await game.fight();
        await game.closeAll();
        // The home screen takes one challenge a second.
        await game.pass(1000);
      }
    },
    putOut: () => tap("BtnSetStar", "ClearList/0/BtnBuy"),
  },
  "the first recharge": {
    slots: [RedSlot.FirstRecharge],
    light: () => pay("com.ubo.1"),
    putOut: inActivity(ActivityId.FirstRecharge, RedSlot.FirstRecharge, "FirstRechargeView/Receive/Button"),
  },
  "the VIP gifts": {
    slots: [RedSlot.VipGift],
    putOut: () => openActivity(ActivityId.PrivilegePackage),
  },
  "the month card": {
    slots: [RedSlot.MonthCard],
    light: buyInActivity(ActivityId.MonthCard, "ActivityList/Rows/0/Buy"),
    putOut: inActivity(ActivityId.MonthCard, RedSlot.MonthCard, CLAIM),
  },
  "the growth plan": {
    slots: [RedSlot.GrowthPlan],
    light: buyInActivity(ActivityId.PaidGrowthPlan, "GrowthPlanPanel/buy"),
    putOut: inActivity(ActivityId.PaidGrowthPlan, RedSlot.GrowthPlan, CLAIM),
  },
  "the fund": { slots: [RedSlot.OneGain], putOut: inActivity(ActivityId.Gain, RedSlot.OneGain, "GainView/Receive") },
  "the wheel": {
    slots: [RedSlot.LuckyWheel],
    light: () => openActivity(ActivityId.LuckyWheel).then(() => tap("SelectA", "Ybuy2")),
    async putOut() {
      await openActivity(ActivityId.LuckyWheel);
      await game.sees("Ybuy2");
      await game.settle();
      await game.tapAt({ x: 272, y: 1008 });
      await tapWhile(RedSlot.LuckyWheel, "TurnList/Rows/0/Claim/Button");
    },
  },
  "the super first recharge": {
    slots: [RedSlot.SuperFirstRecharge],
    async putOut() {
      await game.open("SuperFirstRechargePopup");
      for (let sum = 0; showsDot(RedSlot.SuperFirstRecharge); sum++) await tap(`Gifts/TabList/${sum}`, "Receive1");
    },
  },
  "the activities' categories": {
    slots: [RedSlot.RechargeActivities, RedSlot.WelfareActivities],
    // That each claim reaches them is part of the activities' own test.
    async putOut() {
      const server = game.player.area<typeof activities>("activities/running");
      for (const kind of Object.values(ActivityId)) await server.end(kind);
      // The list still shows them.
      game.allowRefusal(puList.accumulativeRechargeInfo);
      await tap("BtnRend3", "PuListModule/BtnBack", "BtnRend4");
    },
  },
  "the online rewards": {
    slots: [RedSlot.OnlineRewards],
    light: () => game.later({ minutes: 1 }),
    putOut: () => game.open("OnlineRewardsPopup", false).then(() => tap("ReceivePrize")),
  },
  "the tasks": {
    slots: [RedSlot.DailyTasks],
    async putOut() {
      await game.open("Mission");
      await tap("OneButtonAward");
      for (let chest = 0; game.shows("DailyRed"); chest++) await tap(`Chest${chest}`, "RewardDisplayPopup/Receive");
      await tap("Achievement");
      await tapWhile(RedSlot.DailyTasks, "OneButtonAward");
    },
  },
  "the carnival": {
    slots: carnivalSlots,
    light: () => game.later({ days: 6 }),
    async putOut() {
      await game.open("SevenDayCarnival");
      await game.settle();
      await game.later({ days: 1 });
      await tap("BtnConfirm");
    },
  },
  // Its season ends days later.
  "the ranked match": {
    slots: [RedSlot.RankMatch],
    async light() {
      await reach(40);
      await game.later({ seconds: 1 });
      expect(showsDot(RedSlot.RankMatch)).toBe(false);
      // It takes a full team.
      await game.open("Formation");
      for (let place = 2; place < 6; place++) await tap(`FormationModule/ListHead/${place}`, "PickList/0", "BtnSelect");
    },
    async putOut() {
      await game.open("RankMatch");
      const { model } = await game.screen("RankMatch");
      await game.later({ seconds: (await game.until(() => model.rankInfo)).rankEndTime + 1 });
    },
  },
};

/** No screen shows the last one. The competition pays by mail, so its slot only tells when it is over. */
const withoutDot = [RedSlot.Competition, RedSlot.RankMatchAttempts];

/** In these cases activities and days end, and no server tells which dots go out with them. */
const isOver = (name: string): boolean =>
  Object.keys(dots).indexOf(name) >= Object.keys(dots).indexOf("the activities' categories");

beforeAll(async () => {
  await game.enter({ record: { level: 4, gold: 50_000 }, goods: "9,99901,5000000" });
  other = await game.join({ record: { level: 30 } });
  await game.player.area<typeof battle>("battle").rig({ outcome: "win" });
});

test("the table holds every slot", () => {
  const slots = Object.values(dots).flatMap((it) => it.slots);
  expect(new Set([...slots, ...withoutDot])).toEqual(new Set(Object.values(RedSlot)));
});

test.for(Object.keys(dots))("the dot of %s lights during the visit, and stays out once it is put out", async (name) => {
  const { slots, light, putOut } = dots[name]!;
  // The home screen asks for them every hour, also when a case has ended them.
  game.allowRefusal(puList.accGain, puList.accRecommendNumber);
  await game.closeAll();
  await light?.();
  await game.closeAll();
  await game.later({ seconds: 1 });
  await game.until(() => slots.every(showsDot), "for the dot");
  await putOut();
  await game.until(() => !slots.some(showsDot), "for the dot to go out");
  await game.later({ seconds: 2 });
  expect(slots.filter(showsDot)).toEqual([]);
  if (!isOver(name)) expect(await game.wrongDots()).toEqual([]);
});

test("a line of chat lights the contact button until the chat is closed", async () => {
  await game.closeAll();
  await game.open("Chat");
  await game.screen("Chat");
  await game.closeAll();
  expect(GlobalConst.ChatRed).toBe(0);
  await other.ask(chat.getChat, { message: "你好", type: 1, channel: 1, targetPlayerId: 0 });
  await game.until(() => GlobalConst.ChatRed === 1, "for the line");
  await game.sees("CitySubNavigationsItemRender2/Red");
});

test("a hero's dot follows the souls, also while the lineup is closed", async () => {
  const canLevel = () => FormationRedAlert.instance.formationHeroRed.some((it) => it.type[Training.Level]);
  await game.closeAll();
  await game.player.take(`9,${HeroSoulID},${await game.player.countOf(9, HeroSoulID)}`);
  await game.until(() => !canLevel(), "for the dot to go out");
  await game.player.give(`9,${HeroSoulID},100000`);
  await game.until(canLevel, "for the dot");
  await game.sees("listMain/0/Red");
});
