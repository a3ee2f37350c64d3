import { readRewards } from "@com/component/helper/rewardString.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { BattleModel } from "@com/modules/battle/BattleModel.ts";
import { closeResultScreen, openResultScreen } from "@com/modules/battle/results/index.ts";
import * as vo from "@generated/proto/com/modules/battle/data/vo.ts";
import type { Entry } from "../entry.ts";
import { startGame } from "../game.ts";

const loot = "9,99901,12000|9,99911,860|9,99902,50|6,12077,4|6,12072,2";
const cards = "6,12077,10,0|9,99902,88,1|9,99901,50000,0";

const result = (name: string, battleType: BattleType, isWin: boolean, rewards = loot): Entry => ({
  name,
  async show() {
    await startGame();
    Object.assign(DataManager.userValue, { level: 60, exp: 40, max_exp: 100, mcard: 1 });
    const model = new BattleModel();
    const user = (nickname: string, fashionId: number) => [new vo.BattleUserValue({ nickname, fashionId })];
    const hero = (heroId: number) => [new vo.BattleHeroValue({ heroId })];
    const attack = { atkPlayers: user("常山赵子龙", 11111), atkHeros: hero(10229) };
    const defence = { defPlayers: user("吕布", 10262), defHeros: hero(10262) };
    model.parseBattleData(new vo.BattleInfoResponse({ battleType, ...attack, ...defence }));
    const goods = { rewards: readRewards(rewards), luckyRewards: readRewards(cards, true) };
    model.rewardValue = new vo.BattleRewardResponse({ isWin, win: isWin ? 1 : 2, ...goods });
    const floor = new vo.HangupFloorFightRequest({ floor: 661012, difficulty: 1, cpid: "1,1" });
    GlobalModel.instance.battleParameter = floor;
    closeResultScreen();
    openResultScreen(model);
  },
});

export default [
  result("FloorWon", BattleType.Hangup, true),
  result("FloorLost", BattleType.Hangup, false),
  result("DuelWon", BattleType.Compare, true, ""),
  result("CatchWon", BattleType.Catch, true),
  result("LuckyCards", BattleType.CrossServiceArena, true),
  result("BattleReport", BattleType.Report, true),
];
