// The steps between "occupy" and its request.
import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { HeroFightSelectPopup } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import { BuyAttemptsPopup } from "@com/modules/controls/counts/BuyAttemptsPopup.ts";
import type { OreHolePageInfoValue } from "@generated/proto/com/modules/mine/data/vo.ts";
import type { MineModel } from "./MineModel.ts";

/** Gold by which each attempt is dearer than the one before. */
const PRICE_STEP = 100;

export function offerAttempt(model: MineModel): void {
  const { buyNum } = model.mine;
  const limit = DataManager.getJsonItem("JsonVip", DataManager.userValue.vip)?.factory_fighttime ?? 0;
  BuyAttemptsPopup.Show({
    title: text("mine_buyoccupytimes"),
    text: text("mine_need"),
    hint: text("mine_ifbuy"),
    price: PRICE_STEP * (buyNum + 1),
    left: limit - buyNum,
    noneLeft: text("mine_runout"),
    onBuy: () => model.doGetBuyOccupyTimes(),
  });
}

/** A free hole is taken at once and costs no attempt; a held one is fought for. */
export function occupy(model: MineModel, hole: OreHolePageInfoValue): void {
  if (hole.roleValue) attack(model, hole);
  else moveIn(model, hole);
}

function attack(model: MineModel, hole: OreHolePageInfoValue): void {
  HeroFightSelectPopup.Show((heroes, teamPid) => {
    if (model.mine.fightNum === 0) offerAttempt(model);
    else model.doGetOccupyMine(hole, teamPid, BattleHelper.getFightHeroListStr(heroes));
  });
}

/** The first lineup stands in for a current one without heroes. */
function moveIn(model: MineModel, hole: OreHolePageInfoValue): void {
  const team = DataManager.getCurHeroTeam()?.teamInfo;
  if (!team?.teamPosHerosPid) return;
  const hasHeroes = team.teamPosHerosPid.split(",").some((pid) => Number(pid) !== 0);
  if (!hasHeroes) LabelAlert.Show(text("mine_emptylineup"));
  model.doGetOccupyMine(hole, hasHeroes ? team.pid : DataManager.HeroTeams[0].teamInfo.pid);
}
