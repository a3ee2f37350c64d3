import { priceIn } from "@com/component/helper/prices.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { settings } from "@com/config/settings.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isTutorialPending } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { HOUR_SECONDS } from "@com/utils/durations.ts";
import { HangupThreeOfflinePopupUI } from "@generated/ui/controls/home/HangupThreeOfflinePopupUI.ts";

/** The longest absence that is paid, in seconds. */
const longest = 12 * HOUR_SECONDS;

/** Ways to take the yield, as the server numbers them, with the rows of their prices. */
const claims = { free: [1, null], double: [2, 7024], fivefold: [3, 7025] } as const;

/** What the team has earned while the player was away. It leaves the screen only by a claim; the free one always works. */
export class HangupThreeOfflinePopup extends popup("HangupThreeOfflinePopup", HangupThreeOfflinePopupUI, {
  module: settings.home,
  layer: "top",
}) {
  constructor() {
    super();
    this.TopTime.text = StringHelper.formatTime13(longest);
    this.onTap(this.Btn_mf, () => this.#claim("free"));
    this.onTap(this.Btn_sb, () => this.#claim("double"));
    this.onTap(this.Btn_wb, () => this.#claim("fivefold"));
    this.SbGold.payer = this.Btn_sb;
    this.WbGold.payer = this.Btn_wb;
  }

  onShow(): void {
    const record = DataManager.userValue.gj;
    // The player may only have passed home on his way to another screen, which it would cover.
    const isAway = isTutorialPending() || ModuleManager.showingWindow || GlobalModel.instance.isBattle;
    if (!record || isAway) {
      this.close();
      return;
    }
    const earned = (ResourceHelper.itemStrToValue(record.reward) ?? []).filter((it) => it.bid && it.id && it.num);
    this.hitmBox.setData(earned);
    this.BoxImg.height = 506 + this.hitmBox.height;
    this.Time.text = StringHelper.formatTime13(record.mtime);
    this.SbGold.show(priceIn(claims.double[1]));
    this.WbGold.show(this.Btn_wb.visible ? priceIn(claims.fivefold[1]) : null);
  }

  #claim(kind: keyof typeof claims): void {
    const [type, row] = claims[kind];
    const price = row === null ? 0 : (priceIn(row)?.num ?? null);
    if (price === null || !UseItemAlert.CheckShow(UseItemAlert.GOLD, price)) return;
    this.model.doHangupReward(type);
    this.close();
  }
}
