import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { MoneyAlert } from "@com/modules/controls/alerts/MoneyAlert.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { DropForwardAlert } from "./DropForwardAlert.ts";

type Count = (id: number) => number;

/** Currencies that are paid from the player's record. */
const currencies: Record<number, () => number> = {
  99901: () => DataManager.userValue.silver,
  99902: () => DataManager.userValue.gold,
  99903: () => DataManager.userValue.hero_soul,
  99906: () => DataManager.userValue.catch_soul,
  99907: () => DataManager.userValue.prestige,
  99921: () => DataManager.userValue.medal,
  99925: () => DataManager.userValue.duel_soul,
  99928: () => DataManager.userValue.business_currency,
  99940: () => DataManager.userValue.endu_max,
};

/** How much of a thing can be paid with, by its kind. */
const owned: Record<number, Count> = {
  [ResourceType.ResourceBid]: (id) => currencies[id]?.() ?? 0,
  [ResourceType.DirectBid]: (id) => DataManager.getDirectByIdNum(id),
  [ResourceType.HeroBid]: (id) => DataManager.getHeroCultivateNum(id),
  [ResourceType.EquipBid]: (id) => DataManager.getEquipCultivateNum(id),
  [ResourceType.CatchItemBid]: (id) => DataManager.getCatchItemById(id)?.num ?? 0,
  // Any food will do.
  [ResourceType.FoodBid]: () => (DataManager.FoodItems ?? []).reduce((sum, it) => sum + it.num, 0),
  [ResourceType.TacticsBid]: (id) => DataManager.FragmentItems?.find((it) => it.fragmentId === id)?.num ?? 0,
  [ResourceType.GenuineEnergyBid]: (id) =>
    DataManager.getHaloListWithHeroPid(0).filter((it) => it.genuineId === id).length,
  [ResourceType.StoneBid]: (id) => DataManager.getStoneHeroPid(0).filter((it) => it.stoneId === id).length,
};

/** Looks whether the player can pay, before anything is sent. */
export class UseItemAlert {
  static readonly SILVER = "9,99901";
  static readonly GOLD = "9,99902";
  static readonly BUSINESSGOLD = "9,99928";
  static readonly HEROSOUL = "9,99903";
  static readonly RELIVEITEM = "6,12071";
  static readonly ZHUANHYI = "6,12074";
  static readonly SHENGWANG = "9,99907";
  static readonly DOUHUN = "9,99925";
  static readonly JINGHUN = "9,99906";
  static readonly GONGXUN = "9,99921";
  static readonly CHUNJINGZHIYUAN = "6,12094";
  static readonly GUANGHUANSUIPIAN = "6,12083";
  static readonly CHONGZHIKASUIPIAN = "6,20001";
  static readonly NIUDANBI = "6,12082";
  static readonly GAOJINIUDANBI = "6,12130";
  static readonly XIEDAIWUBAOXIANG = "6,12186";
  static readonly GAOJIXIEDAIWUBAOXIANG = "6,12131";
  static readonly FRIENDPOINT = "9,99940";

  /**
   * Whether the player has as much as `need` of a thing, given as `kind,id`. Who has not is told, and shown where to get
   * it: the caller only sends nothing.
   */
  static CheckShow(code: string, need: number): boolean {
    const [bid = 0, id = 0] = code.split(",").map((it) => Number.parseInt(it, 10));
    if ((owned[bid]?.(id) ?? 0) >= need) return true;
    if (code !== UseItemAlert.GOLD) DropForwardAlert.Show(new ResourceValue({ bid, id }));
    else if (GameConfig.isPay) MoneyAlert.Show();
    else LabelAlert.Show("元宝不足");
    return false;
  }

  /** Stock of the item that can stand in for this one. */
  static isWorldnum(id: number): number {
    const linked = Number(DataManager.getJsonItem("JsonItemDirect", id)?.isWorldId);
    return linked ? (DataManager.getDirectById(linked)?.num ?? 0) : 0;
  }
}
