import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { settings } from "@com/config/settings.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { setPrice } from "@engine";
import type { HangupFloorInfoResponse } from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import { HangupThreeFastViewUI } from "@generated/ui/controls/home/HangupThreeFastViewUI.ts";
import { fillWithFloor } from "./floorInfo.ts";
import { FIRST_FLOOR } from "./HomeModel.ts";

/** Player level from which floors can be mopped up. */
const OPEN_LEVEL = 25;

/** Why there is no next time for now. It stands in place of the price. */
function hindranceTo({ floor, cnum }: HangupFloorInfoResponse): string {
  if (DataManager.userValue.level < OPEN_LEVEL) return text("hangup_fastnolevellabel", OPEN_LEVEL);
  if (cnum <= 0) return text("hangup_nomopupcounttipslabel");
  return floor <= FIRST_FLOOR ? text("hangup_nofightnomopuplabel") : "";
}

/** Hours of idle yield at once, a few times a day. */
export class HangupThreeFastView extends popup(
  "HangupThreeFastView",
  HangupThreeFastViewUI<HangupFloorInfoResponse | null>,
  { module: settings.home, layer: "top" },
) {
  /** Gold for the next time; the first of a day is free. Null while that is unknown. */
  #price: number | null = null;

  constructor() {
    super();
    this.onTap(this.BtnMopup, this.#mopup);
    setPrice(this.BtnMopup, this.CostNum, () => this.#price !== 0);
    // A purchase may bring a new VIP level.
    this.listen(GlobalModel.instance, "monthlyBuyCard", this.invalidNow);
  }

  onShow(): void {
    if (!fillWithFloor(this, this.model)) this.close();
  }

  override commitData(): void {
    const { vip } = DataManager.userValue;
    const rights = DataManager.getJsonItem("JsonVip", vip);
    this.#price = null;
    if (!this.Data || !rights) return;
    const { floor, cnum } = this.Data;
    this.Label1.text = text("hangup_fastlabel1", rights.fast_time);
    this.Vip.text = `VIP${vip}`;
    this.Label3.text = text("hangup_fastlabel3", cnum, rights.fast_frequency);
    this.Label3.color = cnum > 0 ? "#27c113" : "#c12e12";
    const hindrance = hindranceTo(this.Data);
    this.#price = hindrance || cnum === rights.fast_frequency ? 0 : rights.fast_cost;
    this.BtnMopup.unlit = hindrance !== "";
    this.Label6.visible = !this.BtnMopup.unlit;
    this.Diamonds.visible = this.#price > 0;
    this.CostNum.text = hindrance || (this.#price > 0 ? StringHelper.formatNumber(this.#price) : text("hangup_free"));
    const drops = DataManager.getJsonItem("JsonHangupDrop", floor);
    this.FixRewards.setData(null, drops?.drop_fix_hour);
    this.RandRewards.setData(null, drops?.rand_drop);
  }

  #mopup(): void {
    if (!this.Data || this.#price === null) return;
    if (this.BtnMopup.unlit) LabelAlert.Show(this.CostNum.text);
    else if (UseItemAlert.CheckShow(UseItemAlert.GOLD, this.#price)) this.model.doHangupFloorMopup(this.Data.floor - 1);
  }
}
