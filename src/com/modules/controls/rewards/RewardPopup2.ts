import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { UICustomEffect } from "@com/component/ui/UICustomEffect.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { GoodsItemRender8 } from "@com/modules/controls/items/GoodsItemRender8.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { endOfBattle } from "@com/modules/controls/popups.ts";
import { sound } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { RewardPopup2UI } from "@generated/ui/controls/rewards/RewardPopup2UI.ts";

/** A reward toast: it shows for a moment and blocks no taps. */
export class RewardPopup2 extends popup("RewardPopup2", RewardPopup2UI, { many: true, modal: false, stays: true }) {
  /** How long they stay. */
  static readonly mTime = 1000;

  /** Does nothing for an empty list. */
  onShow(list: readonly ResourceValue[] | null): void {
    const isBattle = GlobalModel.instance.isBattle;
    if (!list?.length || isBattle) {
      this.close();
      if (isBattle) void endOfBattle().then(() => RewardPopup2.Show(list));
      return;
    }
    this.popupEffect = UICustomEffect.alphaPopupEffect;
    this.closeEffect = UICustomEffect.yPosDown100CloseEffect;
    this.RewardList.of(GoodsItemRender8).array = ResourceHelper.rewardOverlay(list);
    sound.play(GameConfig.getSoundPath("levelup"));
  }

  override onOpened(): void {
    this.after(RewardPopup2.mTime, this.close);
  }
}
