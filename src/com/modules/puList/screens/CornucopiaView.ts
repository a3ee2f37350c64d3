import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import type { AccCornucopiaInfoResponse } from "@generated/proto/com/modules/puList/data/vo.ts";
import { CornucopiaViewUI } from "@generated/ui/puList/CornucopiaViewUI.ts";
import type { Rewards } from "../PuListEvents.ts";
import { cornucopiaMark, Mark } from "../records.ts";
import { ActivityScreen, hasGold } from "./ActivityScreen.ts";
import { sendUp } from "./sendUp.ts";

const OVERFLOW_TIME = 400;

/** Gold is put in a few times a day, at a rising price, and more comes out. */
export class CornucopiaView extends ActivityScreen<AccCornucopiaInfoResponse> {
  readonly #ui = this.body(new CornucopiaViewUI());

  constructor(...args: ConstructorParameters<typeof ActivityScreen>) {
    super(...args);
    this.listen(GlobalModel.instance, "playerGold", this.#showDot);
  }

  commitData(): void {
    this.model.doCornucopia();
  }
  protected get record() {
    return this.model.cornucopia;
  }
  protected override get rewardTitle(): string {
    return text("cornucopia_buysuccess");
  }
  protected override get rewardText(): string {
    return text("cornucopia_getrewards");
  }

  override rewReturn(values: Rewards): void {
    const { Bowl, GetTreasure, Mouth } = this.#ui;
    this.holdRewards(values);
    // The price has risen, and only the next record tells it.
    this.onTap(GetTreasure, this.commitData);
    this.commitData();
    Bowl.scale = 1.15;
    this.tween(Bowl, { scale: 1 }, OVERFLOW_TIME, { ease: "backOut" });
    sendUp(Mouth, "ingot", 13, OVERFLOW_TIME);
    this.after(OVERFLOW_TIME, this.releaseRewards);
  }

  protected draw(record: AccCornucopiaInfoResponse): void {
    const ui = this.#ui;
    const { maxGold, getGold, buyGold, cnum } = record;
    const isComplete = maxGold === 0 || (getGold === 0 && buyGold === 0);
    if (maxGold > 0) this.showPeriod(record);
    ui.Complete.visible = isComplete;
    ui.Box1.visible = ui.Residual.visible = !isComplete;
    ui.Box2.visible = maxGold > 0;
    ui.GetTreasure.disabled = isComplete;
    ui.CurrentLimit2.amount = getGold;
    ui.MaxReward2.amount = maxGold;
    ui.Residual.text = text("cornucopia_todaytimes") + cnum;
    ui.Residual.color = cnum === 0 ? "#CB1708" : "#3CFD00";
    ui.Cost.visible = !isComplete && cnum > 0;
    this.#showDot();
    ui.Price.amount = buyGold;
    ui.Price.payer = ui.GetTreasure;
    this.onTap(ui.GetTreasure, () => {
      if (this.holdsRewards) return;
      if (cnum === 0) LabelAlert.Show(text("cornucopia_insufficientfrequency"));
      else if (hasGold(buyGold)) this.model.doCornucopiaBuy();
    });
  }

  #showDot(): void {
    this.#ui.Red.visible = this.record !== null && cornucopiaMark(this.record) === Mark.Lit;
  }
}
