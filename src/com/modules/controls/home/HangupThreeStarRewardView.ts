import { ItemNameHelper } from "@com/component/helper/ItemNameHelper.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { settings } from "@com/config/settings.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import type { HangupFloorInfoResponse } from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import { HangupThreeStarRewardViewUI } from "@generated/ui/controls/home/HangupThreeStarRewardViewUI.ts";
import { fillWithFloor } from "./floorInfo.ts";

/** Key of the first step. */
const FIRST_STEP = 20;

/** What the better reward is paid with. */
const currencies: Record<number, string> = { 1: UseItemAlert.GOLD, 3: UseItemAlert.SILVER };

/** Rewards for collected stars, one step at a time; most can be paid up. */
export class HangupThreeStarRewardView extends popup(
  "HangupThreeStarRewardView",
  HangupThreeStarRewardViewUI<HangupFloorInfoResponse | null>,
  { module: settings.home, layer: "top" },
) {
  /** Asks whether to pay for the better reward. */
  #isOffer = false;

  constructor() {
    super();
    this.onTap([this.BtnClose, this.Close], this.#back);
    this.onTap(this.BtnNormal, this.#claim);
    this.onTap(this.BtnPay, this.#pay);
    this.PayNum2.payer = this.BtnPay;
  }

  /** `isOlder`: the older home shows a close button, and lets a tap on a reward tell where it can be had. */
  onShow(isOlder = false): void {
    this.Close.visible = isOlder;
    this.NormalItem.IsShow = isOlder;
    this.PayItem.IsShow = isOlder;
    if (!fillWithFloor(this, this.model)) this.close();
  }

  /** The step that comes next, or null after the last. */
  get #step() {
    const claimed = this.Data?.starCollect ?? 0;
    const key = claimed > 0 ? DataManager.getJsonItem("JsonHangupStar", claimed)?.next_star : FIRST_STEP;
    return key ? DataManager.getJsonItem("JsonHangupStar", key) : null;
  }

  get #hasStars(): boolean {
    return (this.Data?.star ?? 0) >= (this.#step?.star_need ?? 0);
  }

  override commitData(): void {
    if (!this.Data) return;
    const step = this.#step;
    if (!step) {
      LabelAlert.Show(text("hangup_starrewardendlabel"));
      this.close();
      return;
    }
    const { star } = this.Data;
    const [normal, better] = [step.reward1, step.reward2].map((it) => ResourceHelper.itemStrToValueAtOnce(it));
    this.NormalItem.Data = normal;
    this.PayItem.Data = better;
    this.RewardProgress.value = star / step.star_need;
    this.ProgressLabel.text = `${star}/${step.star_need}`;
    this.StarNumLabel.text = step.star_need + text("hangup_starsinglelabel");
    for (const [label, item] of [
      [this.Name1, normal],
      [this.Name2, better],
    ] as const) {
      const name = ItemNameHelper.GetNameColor(item ?? null, true);
      label.text = name?.name;
      label.color = name?.color ?? "";
    }
    for (const price of [this.PayNum, this.PayNum2])
      price.show(currencies[step.upgrad_type] ?? null, step.upgrad_price);
    this.#offer(false);
  }

  #offer(isOffer: boolean): void {
    this.#isOffer = isOffer;
    this.BoxNormal.visible = !isOffer;
    this.BoxPay.visible = isOffer;
    for (const node of [this.BtnPay, this.PayItem, this.PayNum2]) node.visible = isOffer;
    this.NormalItem.centerX = isOffer ? -110 : 0;
    this.BtnNormal.centerX = isOffer ? -130 : 0;
    this.BtnNormal.unlit = !this.#hasStars;
    this.BtnNormal.label = text(isOffer ? "hangup_notgetstarlabel" : "common_getlabel");
  }

  #claim(): void {
    const step = this.#step;
    if (!this.Data || !step) return;
    if (!this.#hasStars) {
      LabelAlert.Show(text("hangup_starenouthlabel"));
      return;
    }
    // The first reward is never for sale.
    const isForSale = this.Data.starCollect > 0 && step.upgrad_can > 0;
    if (isForSale && !this.#isOffer) this.#offer(true);
    else this.model.doHangupFloorStar(step.star_need, 0);
  }

  #pay(): void {
    const step = this.#step;
    const code = step && currencies[step.upgrad_type];
    if (code && UseItemAlert.CheckShow(code, step.upgrad_price)) this.model.doHangupFloorStar(step.star_need, 1);
  }

  #back(): void {
    if (this.#isOffer) this.#offer(false);
    else this.close();
  }
}
