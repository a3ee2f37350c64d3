import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { stockOf } from "@com/data/stock.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { MoneyAlert } from "@com/modules/controls/alerts/MoneyAlert.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { DropForwardAlert } from "./DropForwardAlert.ts";

/** Checks whether the player can pay, before a request is sent. */
export class UseItemAlert {
  static readonly SILVER = "9,99901";
  static readonly GOLD = "9,99902";
  /** Hero souls. */
  static readonly HEROSOUL = "9,99903";
  /** Pills that advance a hero. */
  static readonly RELIVEITEM = "6,12071";
  /** Pills that change a hero's character. */
  static readonly ZHUANHYI = "6,12074";
  /** Prestige, from the arena. */
  static readonly SHENGWANG = "9,99907";
  /** Duel souls, from ranked matches. */
  static readonly DOUHUN = "9,99925";
  /** Medals. */
  static readonly GONGXUN = "9,99921";
  /** Dust for washing rune stones. */
  static readonly CHUNJINGZHIYUAN = "6,12094";
  /** Halo fragments. */
  static readonly GUANGHUANSUIPIAN = "6,12083";
  /** Fragments that come with recharges. */
  static readonly CHONGZHIKASUIPIAN = "6,20001";
  /** Tokens of the ordinary hero summon. */
  static readonly NIUDANBI = "6,12082";
  /** Tokens of the high hero summon. */
  static readonly GAOJINIUDANBI = "6,12130";
  /** Tokens of the ordinary equipment summon. */
  static readonly XIEDAIWUBAOXIANG = "6,12186";
  /** Tokens of the high equipment summon. */
  static readonly GAOJIXIEDAIWUBAOXIANG = "6,12131";
  static readonly FRIENDPOINT = "9,99940";

  /**
   * Whether the player has at least `need` of a thing, given as `kind,id`. If not, it shows where to get more, and the
   * caller just sends nothing.
   */
  static CheckShow(code: string, need: number): boolean {
    const [bid = 0, id = 0] = readNumbers(code);
    if (stockOf(bid, id) >= need) return true;
    if (code !== UseItemAlert.GOLD) DropForwardAlert.Show(new ResourceValue({ bid, id }));
    else if (GameConfig.isPay) MoneyAlert.Show();
    else LabelAlert.Show(text("9_99902"));
    return false;
  }
}

/** `CheckShow` for a price that is to be paid so many times. */
export const checkCost = ({ bid, id, num }: ResourceValue, times = 1): boolean =>
  UseItemAlert.CheckShow(`${bid},${id}`, num * times);
