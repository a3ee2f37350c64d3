import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { UICustomEffect } from "@com/component/ui/UICustomEffect.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { RewardDisplayPopupUI } from "@generated/ui/controls/rewards/RewardDisplayPopupUI.ts";

export interface RewardDisplay {
  title?: string;
  /** A line above the rewards. */
  text?: string;
  /** Reward string of a table or record. */
  rewards: string | null;
  /** A `ClaimState`: there is a button to claim them when they are ready, else a line that says why not. */
  state?: number;
  /** Texts of the button, and of that line. */
  ready?: string;
  notYet?: string;
  claimed?: string;
  /** Called once with whether the player wants to claim the rewards now. */
  onClose?: (claim: boolean) => void;
}

/** Shows what a milestone gives, and lets the player claim it when it is reached. */
export class RewardDisplayPopup extends popup("RewardDisplayPopup", RewardDisplayPopupUI) {
  #onClose: ((claim: boolean) => void) | undefined;

  onShow(display: RewardDisplay): void {
    const { title = "", text = "", rewards, state = ClaimState.NotYet, onClose } = display;
    this.#onClose = onClose;
    this.closeEffect = UICustomEffect.alphaCloseEffect;
    this.dayTitle.text = title;
    this.Textsd.text = text;
    this.Receive.visible = state === ClaimState.Ready;
    this.ReceiveText.visible = !this.Receive.visible;
    this.Receive.label = display.ready || this.Receive.label;
    this.ReceiveText.text = state === ClaimState.Claimed ? display.claimed : display.notYet;
    const things = ResourceHelper.itemStrToValueS(rewards) ?? [];
    this.Rewards.setData(things);
    this.HBoxs.height = this.HeiBox.top! + this.HeiBox.bottom! + this.Rewards.height + 20;
    this.onTap(this.Receive, () => this.#answer(true));
    this.onTap(this.Close, () => this.#answer(false));
  }

  #answer(claim: boolean): void {
    this.close();
    this.#onClose?.(claim);
  }
}
