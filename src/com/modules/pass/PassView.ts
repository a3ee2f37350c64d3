import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ExplainPopup } from "@com/modules/controls/alerts/ExplainPopup.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { buy, type Offer } from "@com/modules/controls/offers/purchases.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { serverTime } from "@com/utils/time.ts";
import { PassModuleUI } from "@generated/ui/pass/PassModuleUI.ts";
import type { PassModel } from "./PassModel.ts";
import { PassPopup, superRewards } from "./PassPopup.ts";
import { PassRender } from "./PassRender.ts";
import { actionOf, type PassRow, STEP } from "./track.ts";

/** The room below the list, with and without the unlock button. */
const margin = { locked: 92, unlocked: 8 };

/** The rows of the pass, the time until it resets, and the way to the super pass. */
export class PassView extends PassModuleUI {
  declare readonly model: PassModel;
  readonly #rows = this.PassList.of(PassRender, {
    setUp: (cell) => this.onTap(cell.BtnBuy, () => this.#onRow(cell.Data)),
    render: (cell) => cell.draw(this.model.track),
  });
  /** The one to which the list was scrolled last; -1 before. */
  #ownRow = -1;
  readonly #reset = new Countdown(
    this,
    (seconds) => (this.Time.text = seconds > 0 ? text("pass_time", StringHelper.formatTime2(seconds)) : ""),
    () => this.model.doBattlePassInfo(),
  );

  override initialize(): void {
    this.onTap(this.BtnUnlock, this.onBtnUnlock);
    this.onTap(this.Help, () => ExplainPopup.Show("pass_shuoming"));
    this.listen(this, "display", this.#enter);
    this.listen(this, "undisplay", this.#leave);
    this.listen(GlobalModel.instance, "outdated", () => this.model.doBattlePassInfo());
    this.listen(GlobalModel.instance, "playerLevelUp", () => this.#rows.refresh());
    this.listen(this.model, "changed", this.commitData);
  }

  override commitData(): void {
    const { rows, level, isSuper } = this.model.track;
    this.BtnUnlock.visible = GameConfig.isPay && !isSuper;
    if (isSuper) PassPopup.Hide();
    this.PassList.bottom = this.BtnUnlock.visible ? margin.locked : margin.unlocked;
    this.#rows.array = rows;
    const ownRow = Math.floor(level / STEP);
    // It is the third. The player may look at others until the next one is reached.
    if (ownRow !== this.#ownRow) this.PassList.scrollTo(Math.max(0, ownRow - 2));
    this.#ownRow = ownRow;
    if (this.Waiting.visible) ControlsHelper.startListAnimation(this.PassList, 1);
    this.Waiting.visible = false;
    const seconds = (this.model.battlePassInfo?.resetTime ?? 0) - serverTime();
    if (seconds > 0) this.#reset.start(seconds);
  }

  onBtnUnlock(): void {
    PassPopup.Show((offer) => this.#buy(offer));
  }

  #enter(): void {
    this.BtnUnlock.visible = false;
    this.Time.text = "";
    this.Waiting.wait();
    this.model.doBattlePassInfo();
  }

  #leave(): void {
    this.#reset.stop();
    this.#rows.array = [];
    this.#ownRow = -1;
    PassPopup.Hide();
  }

  #onRow(row: PassRow): void {
    const action = actionOf(row, this.model.track);
    if (action === "unlock") this.onBtnUnlock();
    else if (action === "claim" || action === "claimAll") this.model.doBattlePassGet(action === "claim" ? row.id : 0);
    else LabelAlert.Show(text("pass_dqwflq"));
  }

  #buy(offer: Offer): void {
    const receipt = { title: text("pass_txz"), text: text("pass_nhdyxjl") };
    buy(this, { ...offer, receipt }, ({ rewards }) => {
      // A payment need not list what it has brought.
      if (!rewards) RewardPopup.Show(superRewards(this.model.reached), receipt.title, receipt.text);
      this.model.isGloy(offer.params);
      LabelAlert.Show(text("pass_kaitongcg"));
    });
  }
}
