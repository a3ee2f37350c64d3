import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { RewardDisplayPopup } from "@com/modules/controls/rewards/RewardDisplayPopup.ts";
import type {
  AccContinuRechargeInfoResponse,
  AccContinuRechargeValue,
} from "@generated/proto/com/modules/puList/data/vo.ts";
import { ContinuousRecharge7dayRenderUI } from "@generated/ui/puList/ContinuousRecharge7dayRenderUI.ts";
import { ContinuousRecharge7dayViewUI } from "@generated/ui/puList/ContinuousRecharge7dayViewUI.ts";
import { isClaimed, isReady } from "../records.ts";
import { ActivityScreen, goldPrice, hasGold, openRecharge } from "./ActivityScreen.ts";
import { ContinuousRecharge7dayPopup } from "./ContinuousRecharge7dayPopup.ts";

/** The row of `JsonAccumulatedRecharge7` for the luxury package. */
const LUXURY_ROW = 8;

class ContinuousRecharge7dayRender extends ContinuousRecharge7dayRenderUI<AccContinuRechargeValue> {
  draw(today: number): void {
    this.day.text = text("puList_d", this.Data.day);
    this.day.color = isReady(this.Data) ? ColorHelper.GreenString : ColorHelper.WhiteString;
    this.Icon.show(ResourceHelper.itemStrToValueAtOnce(this.Data.rewards));
    this.Today.visible = this.Data.day === today;
    this.Tick.visible = isClaimed(this.Data);
  }
}

/** Seven days with a sum to pay on each: it brings a gift, and the right to buy the day's package. */
export class ContinuousRecharge7dayView extends ActivityScreen<AccContinuRechargeInfoResponse> {
  override readonly place = "council";
  readonly #ui = this.body(new ContinuousRecharge7dayViewUI());
  readonly #days = this.#ui.day7List.of(ContinuousRecharge7dayRender, {
    render: (cell) => cell.draw(this.record?.curDay ?? 0),
    tap: (day) => this.#preview(day),
  });

  constructor(...args: ConstructorParameters<typeof ActivityScreen>) {
    super(...args);
    this.#ui.ItemTAB.selectedIndex = 0;
    this.#ui.ItemTAB.selectHandler = () => this.initInData();
    this.onTap(this.#ui.Recharge, openRecharge);
  }

  commitData(): void {
    this.model.doAccContinuRechargeInfo();
  }
  protected get record() {
    return this.model.accContinuRechargeInfo;
  }
  protected override get rewardTitle(): string {
    return this.record?.name ?? "";
  }

  protected draw(record: AccContinuRechargeInfoResponse): void {
    const ui = this.#ui;
    const { curDay, curPayNum, dayPayNum, values, buyValues } = record;
    this.describe(record.desc);
    this.showPeriod(record);
    ui.Modes.visible = buyValues.length > 0;
    ui.itemRed0.visible = values.some((it) => it.day === curDay && isReady(it));
    ui.itemRed1.visible = buyValues.some((it) => it.day === curDay && isReady(it));

    const isBuying = ui.Modes.visible && ui.ItemTAB.selectedIndex === 1;
    const isMet = curPayNum >= dayPayNum;
    this.#days.array = isBuying ? buyValues : values;
    const today = this.#days.array.find((it) => it.day === curDay);
    ui.dayPText.text = isBuying
      ? text("puList_twoz", dayPayNum)
      : `${text("puList_mrcz", dayPayNum)}：${text("puList_ttlb", curDay)}`;
    ui.Reward.show(today?.rewards);
    ui.renw.visible = !isBuying;
    ui.renw.text = `${text("puList_drcz")}：${curPayNum}/${dayPayNum}`;
    ui.renw.color = isMet ? ColorHelper.GreenString : ColorHelper.RedString;
    ui.BuyNum.show(isBuying && today ? goldPrice(today.buyNum) : null);
    ui.BuyNum.payer = ui.ReceiveAndBuy.Button;
    ui.ReceiveAndBuy.ready = text(isBuying ? "puList_gm" : "puList_lq");
    // The sum decides whether today can be claimed; the state only whether it has been.
    const open = today && isMet ? ClaimState.Ready : ClaimState.NotYet;
    ui.ReceiveAndBuy.state = today && isClaimed(today) ? ClaimState.Claimed : open;
    this.onTap(ui.ReceiveAndBuy.Button, () => this.onReceiveAndBuy(isBuying ? (today?.buyNum ?? 0) : null));

    const luxury = DataManager.getJsonItem("JsonAccumulatedRecharge7", LUXURY_ROW);
    AnimHelper.planAndStopAnim("LabAmin", luxury !== null && record.chargeNum >= luxury.seventhd_recharge, ui);
    this.onTap(ui.HhDesc, () => ContinuousRecharge7dayPopup.Show(record));
  }

  /** Claims today's gift, or with a price buys today's package. */
  private onReceiveAndBuy(price: number | null): void {
    if (price === null) this.model.doAccContinuRechargeGet(0);
    else if (hasGold(price)) this.model.doAccContinuRechargeGet(1);
    else LabelAlert.Show(text("puList_zsbz"));
  }

  #preview({ day, rewards }: AccContinuRechargeValue): void {
    const title = text("puList_djtjl", day);
    const ready = text("puList_qd");
    RewardDisplayPopup.Show({ title, text: text("puList_qttsxx"), rewards, state: ClaimState.Ready, ready });
  }
}
