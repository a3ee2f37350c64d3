import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { PassRenderUI } from "@generated/ui/pass/PassRenderUI.ts";
import { rewardsOf } from "./PassModel.ts";
import { actionOf, barsOf, type PassRow, passLevel, type RowAction, TOP_LEVEL, type Track } from "./track.ts";

const labels: Partial<Record<RowAction, TextKey>> = { claim: "pass_lq", claimAll: "pass_yjlq", unlock: "pass_jxlq" };

/** One level of the pass with its two rewards. */
export class PassRender extends PassRenderUI<PassRow> {
  constructor() {
    super();
    this.Item1.isCenter = this.Item2.isCenter = true;
    this.Item1.isClick = this.Item2.isClick = false;
  }

  draw(track: Track): void {
    const { id, nStatus, sStatus } = this.Data;
    const { exp, max_exp } = DataManager.userValue;
    const { nRew = "", sRew = "" } = rewardsOf(this.Data) ?? {};
    const action = actionOf(this.Data, track);
    const isReached = action !== "ahead";
    this.Frame.skin = GameConfig.getImagePath("Common", id === passLevel(track.level) ? "row_select" : "row");
    this.Level.text = `LV.${id}`;
    this.Level.alpha = isReached ? 1 : 0.6;
    this.PrTop.visible = id > 1;
    this.PrBottom.visible = id < TOP_LEVEL;
    [this.PrTop.value, this.PrBottom.value] = barsOf(id, track.level, max_exp > 0 ? exp / max_exp : 0);

    this.Item1.show(nRew);
    this.Item2.show(sRew);
    this.FreeTaken.visible = isReached && Boolean(nRew) && nStatus === ClaimState.Claimed;
    this.SuperTaken.visible = isReached && track.isSuper && sStatus === ClaimState.Claimed;
    this.Lock.visible = !track.isSuper;
    this.Item1.alpha = this.FreeTaken.visible ? 0.5 : 1;
    this.Item2.alpha = this.SuperTaken.visible || this.Lock.visible ? 0.5 : 1;

    const label = labels[action];
    this.BtnYlq.visible = action === "done";
    this.BtnBuy.visible = Boolean(label);
    if (label) this.BtnBuy.label = text(label);
    this.BtnBuy.skin = GameConfig.getImagePath("Common", action === "unlock" ? "btn_blue" : "btn_green");
    this.Red.visible = action !== "unlock";
  }
}
