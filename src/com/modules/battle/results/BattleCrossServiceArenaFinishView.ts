import type { LuckyCard } from "./LuckyCard.ts";
import { ResultScreen } from "./ResultScreen.ts";

/** The `tid` of the lucky reward that the server has given; those only offered have 0. */
const RECEIVED = 1;

/** Ends a fight of the cross-server arena. The winner turns one of three cards before leaving. */
export class BattleCrossServiceArenaFinishView extends ResultScreen {
  protected override readonly seconds = 0;
  readonly #cards = [this.Reward1, this.Reward2, this.Reward3];
  #isPicking = false;

  override onClickConfirm(): boolean {
    return !this.#isPicking && super.onClickConfirm();
  }

  protected override showVictory(): void {
    super.showVictory();
    this.LuckyBox.visible = true;
    this.#setPicking(true);
    for (const card of this.#cards) this.onTap(card, () => this.onClickReward(card));
  }

  /** The server has decided already: whichever card is chosen shows what was received. */
  onClickReward(chosen: LuckyCard): void {
    if (!this.#isPicking) return;
    this.#setPicking(false);
    const { luckyRewards } = this.result;
    const received = luckyRewards.findLast((it) => it.tid === RECEIVED);
    const offered = luckyRewards.filter((it) => it.tid === 0);
    for (const card of this.#cards) card.reveal(card === chosen ? received : offered.shift(), card === chosen);
  }

  #setPicking(isPicking: boolean): void {
    this.#isPicking = this.Confirm.disabled = this.IdleFloor.disabled = isPicking;
    this.CloseLabel.visible = !isPicking;
  }
}
