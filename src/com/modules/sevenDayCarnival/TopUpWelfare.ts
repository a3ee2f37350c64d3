import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { TopUpWelfareUI } from "@generated/ui/sevenDayCarnival/TopUpWelfareUI.ts";
import { Section, type SevenDayModel } from "./SevenDayModel.ts";

/** Paid totals count in hundredths. */
const yuan = (total: number): number => total / 100;

/** The day's gift for a recharge total. */
export class TopUpWelfare extends TopUpWelfareUI {
  declare readonly model: SevenDayModel;

  override commitData(): void {
    const [gift] = this.model.entriesOf(Section.Recharge);
    const row = gift && DataManager.getJsonItem("JsonSevenCarnivalLogingift", gift.id);
    this.visible = Boolean(row);
    if (!gift || !row) return;
    const { haspay } = DataManager.userValue;
    const isReached = haspay >= row.total_recharge;
    this.Goal.text = text("sevenDayCa_rechargeGoal", yuan(row.total_recharge));
    this.Progress.value = haspay / row.total_recharge;
    this.buynum.text = `${yuan(haspay)}/${yuan(row.total_recharge)}`;
    this.buynum.color = isReached ? ColorHelper.GreenString : ColorHelper.RedString;
    this.hItem.show(row.recharge_rewards);
    this.buy.notYet = this.buy.ready = text("sevenDayCa_lq");
    this.buy.state = gift.state === ClaimState.Ready && !isReached ? ClaimState.NotYet : gift.state;
    this.onTap(this.buy.Button, () => this.model.doAccSevenCarnivalGet(Section.Recharge, gift.id));
  }
}
