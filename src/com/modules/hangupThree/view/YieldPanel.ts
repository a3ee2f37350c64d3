import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { FIRST_FLOOR } from "@com/modules/controls/home/HomeModel.ts";
import { showHourlyYields } from "@com/modules/controls/home/yields.ts";
import { RewardIcons } from "@com/modules/controls/items/RewardIcons.ts";
import { noteChange, Tween, ViewPart } from "@engine";
import type { HangupThreeView } from "../HangupThreeView.ts";

const FIRST_STARS = 20;

/** What the team earns on its floor, how far it has come, and the stars that it has collected. */
export class YieldPanel extends ViewPart<HangupThreeView> {
  /** The thing that the next stars bring. */
  readonly #payItem = new RewardIcons();
  /** Whether the yields are shown, or the chapter alone. */
  _baType: 1 | 2 = 1;

  constructor(view: HangupThreeView) {
    super(view);
    this.#payItem.width = this.#payItem.height;
    this.#payItem.isClick = false;
    this.#payItem.scale = 0.85;
    view.CollectStarHead.addChild(this.#payItem);
    // The opening floor belongs to no chapter, and must not leave the heading empty.
    view.FloorLabel.text = text("hangup_floornumberlabel", 1);
    this.onTap(view.BtnBa, this.onBtnBa);
  }

  showYields(): void {
    const { curFloorValue } = this.view.model;
    if (!showHourlyYields(this.view)) return;
    const floor = (curFloorValue?.floor ?? 0) - FIRST_FLOOR;
    this.view.FlootNumDesc.text = floor > 0 ? text("hangup_currentcheckpoint", floor) : "";
    this.view.FloorPlate.visible = floor > 0;
  }

  /** Folds the panel to the chapter, and opens it again. */
  onBtnBa(): void {
    this._baType = this._baType === 1 ? 2 : 1;
    const open = this._baType === 1;
    this.view.YieldBox.visible = open;
    Tween.clearAll(this.view.YieldPanel);
    this.tween(this.view.YieldPanel, { height: open ? 86 : 42 }, 200, { ease: "backOut" });
    this.view.BtnBa.rotation = open ? 0 : 180;
    noteChange(this.view.BtnBa);
  }

  /** What the next reward for stars is, and how many it still takes. */
  starReward(): void {
    const floor = this.view.model.curFloorValue;
    const claimed = floor?.starCollect ?? 0;
    const next = claimed === 0 ? FIRST_STARS : DataManager.getJsonItem("JsonHangupStar", claimed)?.next_star;
    const reward = next ? DataManager.getJsonItem("JsonHangupStar", next) : null;
    this.view.CollectStarHead.visible = reward !== null;
    this.view.CollectStarProgress.visible = reward !== null;
    const stars = floor?.star ?? 0;
    this.view.StarRed.visible = reward !== null && stars >= reward.star_need;
    if (!reward) return;
    this.view.CollectStarProgress.value = Math.min(1, stars / reward.star_need);
    this.view.CollectStarProgressLabel.text = `${stars}/${reward.star_need}`;
    const [item] = ResourceHelper.itemStrToValue(reward.reward1) ?? [];
    if (!item) return;
    this.#payItem.show([item]);
    this.view.CollectStarIcon.skin = ResourceHelper.GetResFromUrl(item).icon;
  }
}
