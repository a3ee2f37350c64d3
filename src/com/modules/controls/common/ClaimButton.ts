import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { ClaimButtonUI } from "@generated/ui/controls/common/ClaimButtonUI.ts";

/** The button of a reward: grey until it is ready, glowing while it can be claimed, a stamp afterwards. */
export class ClaimButton extends ClaimButtonUI {
  /** Texts on the button while the reward is not reached, and when it is ready; they show with the next `state`. */
  notYet = text("puList_wdc");
  ready = text("puList_lq");
  /** Also takes taps while there is nothing to claim, so that its owner can tell why. */
  answers = false;
  #state: number = ClaimState.Ready;

  constructor() {
    super();
    this.state = ClaimState.NotYet;
  }

  get state(): number {
    return this.#state;
  }
  set state(value: number) {
    this.#state = value;
    const ready = value === ClaimState.Ready;
    this.Stamp.visible = value === ClaimState.Claimed;
    this.Button.visible = !this.Stamp.visible;
    this.Button.unlit = !ready;
    this.Button.locked = !ready && !this.answers;
    this.Button.label = ready ? this.ready : this.notYet;
    AnimHelper.planImgAndStopAnim(["Glow", "Swell"], ready, this);
  }
}
