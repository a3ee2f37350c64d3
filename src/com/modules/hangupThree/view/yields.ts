/*
 * Fills the earnings panel of the home screen from the model's floor data, the player's values and
 * the configuration tables. The yields, the folding and the star reward are refreshed separately,
 * and each refresh reads the current data anew. Only the fold state is kept here.
 */
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { Tween } from "@engine";
import { FIRST_FLOOR } from "../HangupThreeModel.ts";
import { percent, wholePercent } from "../popups/floorInfo.ts";
import { area } from "./area.ts";

const FLOORS_A_CHAPTER = 5;
const FIRST_STARS = 20;

/** What the team earns on its floor, how far it has come, and the stars that it has collected. */
export const yieldArea = area({
  /** Whether the yields are shown, or the chapter alone. */
  _baType: 1 as 1 | 2,

  showYields(): void {
    const { hangupValue, curFloorValue } = this.model;
    // Until the model has its value, the labels stay as they are.
    if (!hangupValue) return;
    const { vip, mcard } = DataManager.userValue;
    const hourly = DataManager.getJsonItem("JsonHangupDrop", hangupValue.gid)?.drop_fix_hour;
    // The amounts are told apart by position alone: silver, experience, soul. A missing one shows
    // as 0.
    const [silver, exp, soul] = ResourceHelper.itemStrToValue(hourly) ?? [];
    const perHour = (amount: number): string => `${StringHelper.formatNumber(amount)}/${text("common_hourlabel")}`;
    this.Silver.text = perHour(silver?.num ?? 0);
    this.Exp.text = perHour(exp?.num ?? 0);
    if (!hourly) {
      this.Mcard.text = percent(mcard);
      this.FloorLabel.text = text("hangup_startfloorlabel");
      return;
    }
    this.Herosoul.text = perHour(soul?.num ?? 0);
    const bonus = DataManager.getJsonItem("JsonVip", vip);
    this.Mcard.text = percent(mcard + wholePercent(bonus?.hang_up_experience ?? 0));
    this.JyNum.text = percent(wholePercent(bonus?.hang_up_gold_coin ?? 0));
    // Five floors after the first make chapter 1 and the sixth opens chapter 2: ceil(5 / 5) = 1,
    // ceil(6 / 5) = 2. The first floor itself gives 0 and leaves the heading alone.
    const chapter = Math.ceil((hangupValue.gid - FIRST_FLOOR) / FLOORS_A_CHAPTER);
    if (chapter > 0) this.FloorLabel.text = text("hangup_floornumberlabel", chapter);
    const floor = (curFloorValue?.floor ?? 0) - FIRST_FLOOR;
    this.FlootNumDesc.text = floor > 0 ? text("hangup_currentcheckpoint", floor) : "";
    this.FloorPlate.visible = floor > 0;
  },

  /** Folds the panel to the chapter, and opens it again. */
  onBtnBa(): void {
    this._baType = this._baType === 1 ? 2 : 1;
    const open = this._baType === 1;
    this.YieldBox.visible = open;
    // Two quick taps would otherwise leave two tweens pulling at the same height.
    Tween.clearAll(this.YieldPanel);
    Tween.to(this.YieldPanel, { height: open ? 96 : 42 }, 200, { ease: "backOut" });
    this.BtnBa.rotation = open ? 0 : 180;
  },

  /** The way to the next star reward, and what it gives. */
  starReward(): void {
    const floor = this.model.curFloorValue;
    const claimed = floor?.starCollect ?? 0;
    // Rewards form a chain: each row's `next_star` is the key of the following row. With nothing
    // claimed it starts at row 20; where no next row is named, the head, bar and dot are hidden.
    const next = claimed === 0 ? FIRST_STARS : DataManager.getJsonItem("JsonHangupStar", claimed)?.next_star;
    const reward = next ? DataManager.getJsonItem("JsonHangupStar", next) : null;
    this.CollectStarHead.visible = reward !== null;
    this.CollectStarProgress.visible = reward !== null;
    const stars = floor?.star ?? 0;
    this.StarRed.visible = reward !== null && stars >= reward.star_need;
    if (!reward) return;
    // With 30 stars of 20 the bar stops at 1, while the label still reads 30/20.
    this.CollectStarProgress.value = Math.min(1, stars / reward.star_need);
    this.CollectStarProgressLabel.text = `${stars}/${reward.star_need}`;
    const [item] = ResourceHelper.itemStrToValue(reward.reward1) ?? [];
    if (!item) return;
    this._payItem.Data = item;
    this.CollectStarIcon.skin = ResourceHelper.GetResFromUrl(item).icon;
  },
});
