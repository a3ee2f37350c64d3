import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { refuse } from "@com/modules/controls/alerts/refuse.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { NumAddBuyPopup } from "@com/modules/controls/counts/NumAddBuyPopup.ts";
import { bodyOf } from "@com/modules/controls/people/PlayerHead.ts";
import { RewardPopup2 } from "@com/modules/controls/rewards/RewardPopup2.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { ExploreModuleUI } from "@generated/ui/explore/ExploreModuleUI.ts";
import type { ExploreModel } from "./ExploreModel.ts";

const LEVY_CARD = 12076;
const ATTEMPTS_A_CARD = 10;
/** From this VIP level on all attempts can be spent at once. */
const ONE_KEY_VIP = 5;
const glow = ["ImgAmin", "AminButtom"];

const attemptCap = (): number => DataManager.getJsonItem("JsonVip", DataManager.userValue.vip)?.explore_max ?? 0;

/** What can be found at the player's floor of the campaign. */
function finds(): string | undefined {
  const floor = GlobalModel.instance.isUboThreeModel()?.curFloorValue?.floor;
  if (floor === undefined) return undefined;
  return DataManager.getRows("JsonExploreQrew").find(({ range }) => {
    const [low = 0, high = 0] = readNumbers(range);
    return floor >= low && floor <= high;
  })?.reward;
}

/** The road, what can be found along it, and the attempts and levy cards that the player holds. */
export class ExploreView extends ExploreModuleUI {
  declare readonly model: ExploreModel;
  readonly #recovery = new Countdown(
    this,
    (seconds) => (this.FrequencyResponse.text = text("explore_hf", StringHelper.formatTime1(seconds))),
    () => this.model.doExplore(),
  );

  override initialize(): void {
    const { model } = this;
    this.Card.show(new ResourceValue({ bid: ResourceType.DirectBid, id: LEVY_CARD }));
    this.isRew.isCenter = true;
    this.onTap(this.Check, this.#checkOneKey);
    this.onTap(this.Explore, this.#explore);
    this.onTap(this.Buy, this.#buyCards);
    this.watch(GlobalModel.instance, "outdated", () => model.doExplore());
    this.listen(this, "removed", this.#clean);
    this.watch(GlobalModel.instance, "belongingsChanged", () => {
      this.kpNum.text = text("征收令：{0}", this.#cards);
    });
    this.listen(model, "exploreUpSuccessEvent", this.commitData);
    // The model also hears what is answered after the player has left.
    model.listen(model, "explorebuttonUpSuccessEvent", (rewards) => {
      this.#showAttempts();
      RewardPopup2.Show(rewards);
    });
    model.listen(model, "buyexploreUpSuccessEvent", () => LabelAlert.Show(text("explore_gmcg")));
    model.listen(model, "usecardUpSuccessEvent", () => {
      this.#showAttempts();
      LabelAlert.Show(text("explore_sycg"));
    });
  }

  override commitData(): void {
    this.Body.skin = bodyOf(DataManager.userValue.fashionId);
    this.#showAttempts();
    advanceTutorialAt(TutorialStep.ExploreOpen);
  }

  #showAttempts(): void {
    const info = this.model.initializationData;
    if (!info) return;
    const { cnum, ctime } = info;
    const cap = attemptCap();
    this.RemainingTimes.text = text("explore_num", cnum, cap);
    this.nun.text = `${cnum}/${cap}`;
    this.nun.color = cnum > 0 ? ColorHelper.GreenString : ColorHelper.RedString;
    AnimHelper.planImgAndStopAnim(glow, cnum > 0, this);
    this.FrequencyResponse.visible = cnum < cap && ctime > 0;
    if (this.FrequencyResponse.visible) this.#recovery.start(ctime);
    else this.#recovery.stop();
    const reward = finds();
    if (reward) this.isRew.setData(null, reward);
  }

  get #cards(): number {
    return DataManager.getDirectByIdNum(LEVY_CARD);
  }

  #checkOneKey(): void {
    if (DataManager.userValue.vip >= ONE_KEY_VIP) return;
    this.Check.selected = false;
    LabelAlert.Show(text("explore_vip4", ONE_KEY_VIP));
  }

  #explore(): void {
    advanceTutorialAt(TutorialStep.ExplorePress);
    const info = this.model.initializationData;
    if (!info) refuse("list_waiting");
    else if (info.cnum > 0) this.model.doExploreButton(this.Check.selected ? 1 : 0);
    else if (this.#cards > 0) this.#offerCards(info.cnum);
    else LabelAlert.Show(text("explore_tscsxhw"));
  }

  /** The last card may carry the attempts past their cap. */
  #offerCards(attempts: number): void {
    const max = Math.min(this.#cards, Math.ceil((attemptCap() - attempts) / ATTEMPTS_A_CARD));
    if (max <= 0) {
      LabelAlert.Show(text("explore_tscsmz"));
      return;
    }
    NumAddBuyPopup.Show({
      title: text("explore_tskpsy"),
      itemId: LEVY_CARD,
      max,
      onChoose: (count) => this.model.doUsecard(count),
    });
  }

  #buyCards(): void {
    const info = this.model.initializationData;
    if (!info || info.buyNum <= 0) {
      refuse(info ? "explore_tskpgmwb" : "list_waiting");
      return;
    }
    NumAddBuyPopup.Show({
      title: text("explore_Ptitle"),
      itemId: LEVY_CARD,
      max: info.buyNum,
      currency: 2,
      price: info.buyGold,
      isShow: true,
      onChoose: (count, total) => UseItemAlert.CheckShow(UseItemAlert.GOLD, total) && this.model.doBuyExplore(count),
    });
  }

  #clean(): void {
    this.model.leave(this.#recovery.secondsLeft);
    this.#recovery.stop();
    AnimHelper.planImgAndStopAnim(glow, false, this);
  }
}
