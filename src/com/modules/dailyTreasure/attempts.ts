import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { NumAddCutPopup } from "@com/modules/controls/counts/NumAddCutPopup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import type { Image, Label } from "@engine";
import type { DayTreasureValue } from "@generated/proto/com/modules/dailyTreasure/data/vo.ts";
import type { DailyTreasureModel } from "./DailyTreasureModel.ts";
import { rowsOf } from "./dungeons.ts";

interface Header {
  Title: Label;
  headBackground: Image;
  RemainingTimesToday: Label;
  Nums: Label;
}

/** Shows a type's name and picture, and the attempts that are left. */
export function showHeader(header: Header, { type, cnum }: DayTreasureValue): void {
  const [row] = rowsOf(type);
  if (!row) return;
  header.Title.text = row.name;
  header.headBackground.skin = GameConfig.getSpritePath("DailyTreasure", row.cover_image);
  header.RemainingTimesToday.text = `${text("dailyTreasure_todaynum")}:`;
  header.Nums.text = `${cnum}/${row.fight_times}`;
  header.Nums.color = cnum > 0 ? ColorHelper.GreenString : ColorHelper.RedString;
}

/** Sells attempts of a type. When none are on sale, players below `topVip` are told `hint`. */
export function buyAttempts(model: DailyTreasureModel, type: number, hint: string, topVip?: number): void {
  const record = model.recordOf(type);
  if (!record) return;
  if (record.bnum <= 0) {
    const { vip } = DataManager.userValue;
    const top = topVip ?? DataManager.getJsonItem("JsonVipLevelup", vip)?.max_vip ?? vip;
    LabelAlert.Show(vip < top && hint ? hint : text("dailyTreasure_gmcsyj"));
    return;
  }
  NumAddCutPopup.Show({
    title: text("dailyTreasure_gmTitle"),
    text: text("dailyTreasure_hrgkygm", record.bnum),
    max: record.bnum,
    currency: 2,
    price: record.buyGold,
    onChoose: (count, total) =>
      UseItemAlert.CheckShow(UseItemAlert.GOLD, total) && model.doDailyTreasurePurchases(type, count),
  });
}
