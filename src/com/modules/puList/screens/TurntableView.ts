import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { itemLook, openDetails, timesText } from "@com/modules/controls/items/itemLook.ts";
import { sumOf } from "@com/utils/lists.ts";
import { Tween } from "@engine";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import * as vo from "@generated/proto/com/modules/puList/data/vo.ts";
import { TurntableViewUI } from "@generated/ui/puList/TurntableViewUI.ts";
import { WheelSlotUI } from "@generated/ui/puList/WheelSlotUI.ts";
import { type Activity, WheelAction } from "../ActivityId.ts";
import type { Rewards } from "../PuListEvents.ts";
import { ActivityScreen, hasGold } from "./ActivityScreen.ts";
import { previewRewards } from "./previewRewards.ts";
import { TurntablePopup } from "./TurntablePopup.ts";
import { SLOTS, WheelLight } from "./WheelLight.ts";

const SLOT_ANGLE = 360 / SLOTS;
/** From the middle of the wheel to that of a slot. */
const RADIUS = 156;
const MOST_CHESTS = 4;

const topBar = () => GlobalModel.instance.isUboThreeView()?.userInfoView;
const isResource = ({ bid, id }: ResourceValue, currency: number): boolean =>
  bid === ResourceType.ResourceBid && id === currency;

class WheelSlot extends WheelSlotUI<vo.AccLuckyTableValue | null> {
  override commitData(): void {
    const prize = ResourceHelper.itemStrToValueAtOnce(this.Data?.rewards);
    const look = itemLook(prize);
    this.Icon.show(prize);
    this.Name.text = look && prize ? look.name + (prize.num > 1 ? timesText(prize.num) : "") : "";
    this.Plate.width = Math.min(this.width, this.Name.textWidth) + 16;
    if (look) this.Name.color = look.color;
    this.GlNum.text = this.Data ? `${this.Data.rangValue ?? 0}%` : "";
    this.onTap(this, () => look && openDetails(prize));
  }

  markWon(): void {
    this.Won.visible = true;
    const back = (): void => void this.tween(this, { scale: 1 }, 500, { ease: "strongOut" });
    this.tween(this, { scale: 1.1 }, 500, { ease: "strongOut", complete: back });
  }
}

/** The lucky wheel. The server decides each spin; the light only shows where it ended. */
export class TurntableView extends ActivityScreen<vo.AccLuckyTableInfoResponse> {
  override readonly place = "tavern";
  readonly #ui = this.body(new TurntableViewUI());
  readonly #slots = Array.from({ length: SLOTS }, (_, i) => {
    const { Wheel } = this.#ui;
    const angle = (i * SLOT_ANGLE * Math.PI) / 180;
    const slot = Wheel.addChild(new WheelSlot());
    slot.name = `Slot${i + 1}`;
    return slot.pos(Wheel.width / 2 + RADIUS * Math.sin(angle), Wheel.height / 2 - RADIUS * Math.cos(angle));
  });
  readonly #light = new WheelLight(this, {
    moved: (steps, ms) => {
      const { Light, Needle } = this.#ui;
      Light.rotation = steps * SLOT_ANGLE;
      Tween.clearAll(Needle);
      this.tween(Needle, { rotation: Light.rotation }, Math.min(ms, 200));
    },
    stopped: (slot) => this.#slots[slot]!.markWon(),
  });

  commitData(): void {
    this.model.doAccLuckyTab();
  }
  protected get record() {
    return this.model.accLuckyTable;
  }

  override clear(): void {
    topBar()?.keepSecret();
    super.clear();
  }

  /** The `tid` of what a spin has won is the number of its slot, not a quality. */
  override rewReturn(values: Rewards, request: Activity): void {
    if (!(request instanceof vo.AccLuckyTableGetRequest && request.type === WheelAction.Spin)) {
      super.rewReturn(values, request);
      return;
    }
    this.initInData();
    this.holdRewards(values.map(({ bid, id, num, heroName }) => new ResourceValue({ bid, id, num, heroName })));
    if (this.#light.isSpinning) return;
    const won = (currency: number) => sumOf(values.map((it) => (isResource(it, currency) ? it.num : 0)));
    topBar()?.keepSecret(won(ResourceType.GoldID), won(ResourceType.SilverID));
    const { Ybuy1, Ybuy2 } = this.#ui;
    Ybuy1.disabled = Ybuy2.disabled = true;
    this.#light.spin(this.#ui.SelectA.selected ? [] : values.map((it) => it.tid - 1), () => {
      for (const slot of this.#slots) slot.Won.visible = false;
      Ybuy1.disabled = Ybuy2.disabled = false;
      topBar()?.keepSecret();
      this.releaseRewards();
    });
  }

  protected draw(record: vo.AccLuckyTableInfoResponse): void {
    const ui = this.#ui;
    const { gold, num, turnValues, proValues } = record;
    this.describe(record.desc);
    this.countDown(record, record.endTime);
    for (const [i, slot] of this.#slots.entries()) slot.Data = turnValues[i] ?? null;
    ui.YbuyNum1.amount = gold;
    ui.YbuyNum10.amount = gold * 10;
    this.onTap(ui.SelectA, () => ui.SelectA.selected && this.#light.skip());
    this.onTap(ui.Ybuy1, () => this.onYbuy(1, gold));
    this.onTap(ui.Ybuy2, () => this.onYbuy(10, gold));
    const chests = proValues.slice(0, MOST_CHESTS).map((it) => {
      const claim = () => this.onStage && this.model.doAccLuckyTableGet(WheelAction.Claim, it.id);
      return { need: it.pro, state: it.state, onTap: () => previewRewards(text("puList_jdjl"), it, claim) };
    });
    ui.PorValue.show(text("puList_zpljcs"), num, chests);
    this.onTap(ui.Progress, this.onJDjl);
  }

  private onYbuy(count: number, price: number): void {
    if (hasGold(price * count)) this.model.doAccLuckyTableGet(WheelAction.Spin, count);
  }

  private onJDjl(): void {
    TurntablePopup.Show();
  }
}
