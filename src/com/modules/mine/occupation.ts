// The steps between "occupy" and its request.
import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { refuse } from "@com/modules/controls/alerts/refuse.ts";
import { HeroFightSelectPopup } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import { BuyAttemptsPopup } from "@com/modules/controls/counts/BuyAttemptsPopup.ts";
import type { OreHolePageInfoValue } from "@generated/proto/com/modules/mine/data/vo.ts";
import type { MineModel } from "./MineModel.ts";

/** Gold by which each attempt is dearer than the one before. */
const PRICE_STEP = 100;

type Check = (pay: () => void) => void;

/** `check` runs again before the payment. */
export function offerAttempt(model: MineModel, check: Check = (pay) => pay()): void {
  const { buyNum } = model.mine;
  const limit = DataManager.getJsonItem("JsonVip", DataManager.userValue.vip)?.factory_fighttime ?? 0;
  BuyAttemptsPopup.Show({
    title: text("mine_buyoccupytimes"),
    text: text("mine_need"),
    hint: text("mine_ifbuy"),
    price: PRICE_STEP * (buyNum + 1),
    left: limit - buyNum,
    noneLeft: text("mine_runout"),
    onBuy: () => check(() => model.doGetBuyOccupyTimes()),
  });
}

/** A free hole is taken at once and costs no attempt; a held one is fought for. */
export function occupy(model: MineModel, hole: OreHolePageInfoValue): void {
  if (hole.roleValue) attack(model, hole);
  else moveIn(model, hole);
}

/** Goes on if the hole can still be taken from the holder whom the player has seen. */
function whileOpen(model: MineModel, seen: OreHolePageInfoValue, action: () => void): void {
  model.doGetSeeMine(seen, (hole) => {
    if (!hole) hooks.unanswered();
    else if (hole.roleValue?.id !== seen.roleValue?.id) refuse("26_3_1");
    else if (hole.pretactNum > 0) refuse("mine_protected");
    else action();
  });
}

function attack(model: MineModel, hole: OreHolePageInfoValue): void {
  HeroFightSelectPopup.Show((heroes, teamPid) => {
    // An attempt is wanted for this hole, which others may have taken or protected meanwhile.
    const check: Check = (action) => whileOpen(model, hole, action);
    if (model.mine.fightNum === 0) check(() => offerAttempt(model, check));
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
