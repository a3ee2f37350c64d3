import { GlobalModel } from "@com/global/GlobalModel.ts";
import type { ModuleName } from "@com/manager/ModuleName.ts";
import { LoadServiceBar } from "@com/modules/controls/loading/LoadServiceBar.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { arena, battle, chat, core, explore, gashapon, hangup, mail, puList } from "@com/server/operations/index.ts";
import type { Operation } from "@com/server/operations/operation.ts";
import type { ArenaValue } from "@generated/proto/com/modules/arena/data/vo.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";

// The server never answers one operation, and all others as always.

beforeAll(() => game.enter({ veteran: true, goods: "9,99902,9999" }));

const anHourLater = () => game.later({ hours: 1 });
const reconnect = async () => GlobalModel.instance.disAndReConnect();
const visit = (name: ModuleName) => () => game.open(name);

/** Opens a screen and taps something in it, if the game still lets the player. */
const tap =
  (name: ModuleName, ...targets: string[]) =>
  async () => {
    await game.open(name);
    for (const target of targets) await game.tap(target);
  };

async function mopUp(): Promise<void> {
  await game.tap("BtnFast");
  await game.tap("BtnMopup");
}

async function say(): Promise<void> {
  await game.open("Chat");
  await game.type("ChatInput", "有人吗");
  await game.tap("BtnSend");
}

async function challenge(): Promise<void> {
  await game.open("Arena");
  const rank = Number.parseInt((await game.read("MyRank")).replace(/\D/g, ""), 10);
  await game.tap(["ArenaList", { row: (it: ArenaValue) => it.rank === rank - 1 }, "ChallengeButton"]);
}

async function skipFight(): Promise<void> {
  await challenge();
  await game.fight();
}

async function watchFight(): Promise<void> {
  await challenge();
  await game.until(() => game.shows("BattleResult"));
  await game.fight();
}

/** Lets half a minute pass, and counts the seconds in which the player could only wait. */
async function waitingSeconds(): Promise<number> {
  let seconds = 0;
  for (let i = 0; i < 33; i++) {
    await game.later({ seconds: 1 });
    if (game.shows(LoadServiceBar)) seconds++;
  }
  return seconds;
}

test.each<[string, Pick<Operation, "dest" | "cmd">, () => Promise<void>]>([
  ["the idle income", hangup.getHangupInfo, anHourLater],
  ["the floor", hangup.getHangupFloorInfo, anHourLater],
  ["the chat's history", core.doGetChatRecord, anHourLater],
  ["the shop's goods", core.doGetShop, anHourLater],
  ["the growing gifts", core.doGetIncreaseGift, anHourLater],
  ["an activity", puList.accGain, anHourLater],
  ["the equipment", core.doGetEquip, reconnect],
  ["the tasks", core.doMission, reconnect],
  ["the contest", { dest: 22, cmd: 30 }, visit("SevenDayCompetition")],
  ["the arena", arena.arena, visit("Arena")],
  ["the mail", mail.mail, visit("Mail")],
  ["the friends", { dest: 29, cmd: 1 }, visit("Friend")],
  ["the guild", { dest: 30, cmd: 7 }, visit("UnionJoin")],
  ["the summoning", gashapon.getGashapon, visit("Gashapon")],
  ["a purchase", core.doGetBuyShop, tap("Shop", "ShopList/0", "ShopBuyGoodsView/Buy")],
  ["a hero", gashapon.getGashaponReward, tap("Gashapon", "HeroSpecialRecruitmentOne")],
  ["an exploration", explore.explorebutton, tap("Explore", "ExploreView/Explore")],
  ["a mop-up", hangup.getHangupFloorMopup, mopUp],
  ["a line of chat", chat.getChat, say],
  ["a battle's start", battle.readyBattle, skipFight],
  ["a battle's end", battle.skipBattle, skipFight],
  ["a battle's claim", battle.initReceive, watchFight],
])("without an answer about %s the game goes on", async (_, operation, ask) => {
  const sent = game.sent(operation);
  await game.disturb({ kind: "lose", on: `${operation.dest}-${operation.cmd}`, times: 1e9 });
  const waited: number[] = [];
  for (let i = 0; i < 2; i++) {
    await ask();
    waited.push(await waitingSeconds());
    await game.closeAll();
  }
  // The first silence costs a reconnection, or for the game's own lists a second try each. After that the player waits
  // only for other answers, some of which take a moment.
  expect([connectionState.now, waited[0]! < 33, waited[1]! < 3]).toEqual(["playing", true, true]);
  expect(game.sent(operation) - sent).toBeLessThan(5);
  await game.tap("军团");
  await game.closeAll();
  await game.calm();
});
