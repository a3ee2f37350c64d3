import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { HangupThreeClearRednderUI } from "@generated/ui/hangupThree/HangupThreeClearRednderUI.ts";
import type { HangupClearData } from "./HangupThreeClearPopup.ts";

/** The reward of a boss floor: claim it, or go and fight for it. */
export class HangupThreeClearRednder extends HangupThreeClearRednderUI<HangupClearData> {
  constructor() {
    super();
    this.onTap(this.BtnBuy, this.#press);
  }

  /** The reward's `ClaimState`, which the tutorial reads. */
  get getState(): number {
    return this.Data.data.state;
  }

  override commitData(): void {
    const { currentNum, data } = this.Data;
    const gift = DataManager.getJsonItem("JsonHangupGift", data.id);
    this.RewBox.show(String(gift?.gift ?? "").split("#")[0]);
    this.ClearLab.text = text("hangup_dqtg", gift?.star ?? data.id);
    this.ClearNumD.text = currentNum;
    this.ClearNumD.color = data.id > currentNum ? ColorHelper.RedString : "#ffffff";
    this.ClearNumT.text = gift?.star;
    const isReady = data.state === ClaimState.Ready;
    const isClaimed = data.state === ClaimState.Claimed;
    this.LabDesc.visible = isClaimed;
    this.BtnBuy.skin = GameConfig.getImagePath("Common", isReady ? "btn_green" : "btn_blue");
    this.BtnBuy.visible = !isClaimed;
    this.BtnBuy.label = text(isReady ? "hangup_lq" : "hangup_qw");
    AnimHelper.planImgAndStopAnim(["ImgAmin", "ButtomAmin"], isReady, this);
  }

  #press(): void {
    if (this.getState === ClaimState.Ready) {
      ModuleManager.getModelByName("HangupThree")?.doHangupFloorGift(this.Data.data.id);
    } else if (this.getState === ClaimState.Claimed) {
      LabelAlert.Show(text("hangup_gjlylq"));
    } else {
      ModuleManager.getViewByName("HangupThree")?.cards.closeRewPopup();
    }
  }
}
