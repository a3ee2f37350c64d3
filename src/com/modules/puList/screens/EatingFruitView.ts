import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import type { AccPrayGiftResponse } from "@generated/proto/com/modules/puList/data/vo.ts";
import { EatingFruitViewUI } from "@generated/ui/puList/EatingFruitViewUI.ts";
import type { Rewards } from "../PuListEvents.ts";
import { ActivityScreen, hasGold } from "./ActivityScreen.ts";
import { sendUp } from "./sendUp.ts";

const RISING_TIME = 800;

/** Prayers for gold, as many a day as the VIP level allows. */
export class EatingFruitView extends ActivityScreen<AccPrayGiftResponse> {
  override readonly place = "camp";
  readonly #ui = this.body(new EatingFruitViewUI());

  commitData(): void {
    this.model.doAccEatingFruit();
  }
  protected get record() {
    return this.model.eationgF;
  }
  protected override get rewardTitle(): string {
    return text("puList_csg");
  }

  override rewReturn(values: Rewards): void {
    this.initInData();
    this.holdRewards(values);
    sendUp(this.#ui.Altar, "lantern", Math.min(11, 3 + 2 * values.length), RISING_TIME);
    this.after(RISING_TIME, this.releaseRewards);
  }

  protected draw(record: AccPrayGiftResponse): void {
    const ui = this.#ui;
    const { buyNum, buyGold } = record;
    const allowance = DataManager.getJsonItem("JsonVip", DataManager.userValue.vip)?.pray_time;
    ui.Nums.text = allowance === undefined ? buyNum : `${buyNum}/${allowance}`;
    ui.Nums.color = buyNum === 0 ? ColorHelper.RedString : ColorHelper.GreenString;
    ui.num1.amount = buyGold;
    ui.num5.amount = buyGold * 5;
    ui.butt1.unlit = buyNum < 1;
    ui.butt2.unlit = buyNum < 5;
    this.onTap(ui.butt1, () => this.onbutt(record, 1));
    this.onTap(ui.butt2, () => this.onbutt(record, 5));
  }

  private onbutt({ buyNum, buyGold }: AccPrayGiftResponse, count: number): void {
    if (this.holdsRewards || !hasGold(buyGold * count)) return;
    if (buyNum >= count) this.model.doAccEatingFruitBuy(count);
    else LabelAlert.Show(text(buyNum === 0 ? "puList_sxnum" : "puList_gmbz"));
  }
}
