import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { buy } from "@com/modules/controls/offers/purchases.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { setMoneyPrice } from "@engine";
import { UnionEnvelopeCardUI } from "@generated/ui/unionJoin/UnionEnvelopeCardUI.ts";
import { UnionEnvelopeChiUI } from "@generated/ui/unionJoin/UnionEnvelopeChiUI.ts";
import { tell } from "../prompts.ts";
import type { UnionJoinModel } from "../UnionJoinModel.ts";
import { offerOf, pictureOf } from "./kinds.ts";

const TURN_TIME = 300;
const CENTRE = 1;
const places = [158, 320, 482];

class UnionEnvelopeCard extends UnionEnvelopeCardUI {
  readonly kind: number;

  constructor(kind: number) {
    super();
    const row = DataManager.getJsonItem("JsonFamilyRed", kind);
    this.kind = kind;
    this.EvnImg.skin = pictureOf(kind);
    this.EvnText.text = row?.name;
    this.Subtitle.text = row?.name_vicd;
  }
}

/** Sells the three kinds of envelope from a carousel. The model sends what has been paid for. */
export class UnionEnvelopeChi extends UnionEnvelopeChiUI {
  declare readonly model: UnionJoinModel;
  /** Left, centre, right. */
  #cards: UnionEnvelopeCard[] = [];
  #isTurning = false;

  override initialize(): void {
    const kinds = this.model.familyMainInfo?.redValues.slice(0, places.length) ?? [];
    this.#cards = kinds.map(({ id }) => this.Cards.addChild(new UnionEnvelopeCard(id)));
    this.#arrange(0);
    this.onTap([this.BtnLeft, this.BtnLeftS], () => this.#turn(1));
    this.onTap([this.BtnRight, this.BtnRightS], () => this.#turn(-1));
    this.onTap(this.BuyGold, this.#buy);
    setMoneyPrice(this.BuyGold);
    this.watch(this.model.envelopes, "paidChanged", this.isUiData);
    this.listen(this.model, "unionJsonMaionInfoEvent", this.isUiData);
  }

  /** A single card stands in the centre. */
  get #centred(): UnionEnvelopeCard | undefined {
    return this.#cards[CENTRE] ?? this.#cards[0];
  }

  /** Shows the details of the kind in the centre. */
  isUiData(): void {
    const offer = offerOf(this.#centred?.kind ?? 0);
    this.HeiBox.visible = offer !== null;
    this.BuyGold.visible = offer !== null;
    if (!offer) return;
    const { kind, gift, charge } = offer;
    this.GoldNum.show(kind.type === 2 ? UseItemAlert.SILVER : UseItemAlert.GOLD, kind.red_glod);
    this.NumS.text = kind.red_num;
    this.Num.text = this.model.envelopes.sendsLeft(kind.id);
    this.EvnTextCel.text = kind.red_message;
    this.ItemBox.show(gift.rewards);
    this.BuyGold.label = text("union_scrdsyfhb", charge.price);
  }

  #turn(step: number): void {
    if (this.#isTurning) return;
    this.#isTurning = true;
    this.#cards = [...this.#cards.slice(step), ...this.#cards.slice(0, step)];
    this.#arrange(TURN_TIME);
    this.after(TURN_TIME, () => {
      this.#isTurning = false;
      this.isUiData();
    });
  }

  #arrange(ms: number): void {
    for (const [i, card] of this.#cards.entries()) {
      const isCentred = card === this.#centred;
      const scale = isCentred ? 1 : 0.8;
      const place = { x: places[isCentred ? CENTRE : i]!, scaleX: scale, scaleY: scale };
      card.EvnImg.tint = isCentred ? 0xffffff : 0x888888;
      if (ms > 0) this.tween(card, place, ms);
      else Object.assign(card, place);
    }
    if (this.#centred) this.Cards.addChild(this.#centred);
  }

  #buy(): void {
    const offer = offerOf(this.#centred?.kind ?? 0);
    // During a turn the button still shows the price of the kind before.
    if (!offer || this.#isTurning) return;
    const { kind, charge } = offer;
    if (this.model.envelopes.sendsLeft(kind.id) <= 0) tell("union_scrfhbcsyyw");
    else buy(this, { chargeId: charge.id, money: charge.price, params: kind.red_index });
  }
}
