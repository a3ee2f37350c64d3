import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RowList } from "@com/modules/controls/lists/RowList.ts";
import { buy } from "@com/modules/controls/offers/purchases.ts";
import { setMoneyPrice } from "@engine";
import type { AccMonthCardResponse } from "@generated/proto/com/modules/puList/data/vo.ts";
import { MonthlyCardRenderUI } from "@generated/ui/puList/MonthlyCardRenderUI.ts";
import { Card } from "../ActivityId.ts";
import { cardStates } from "../records.ts";
import { ListScreen } from "./ListScreen.ts";

/** `atOnce` and `daily` are rows of `JsonGifts`; `params` is what the card's payment is known by. */
const cards = [
  { type: Card.Month, picture: "card_month", atOnce: 20002, daily: 20005, params: 0 },
  { type: Card.Permanent, picture: "card_permanent", atOnce: 20003, daily: 20006, params: 6001 },
  { type: Card.Week, picture: "card_week", atOnce: 20004, daily: 20007, params: 6003 },
] as const;

interface CardRow {
  card: (typeof cards)[number];
  state: number;
  chargeId: string;
  days: number;
  bonus: string;
  onBuy(): void;
  onClaim(): void;
}

const giftOf = (id: number) => DataManager.getJsonItem("JsonGifts", id)?.drop_fix;

class MonthlyCardRender extends MonthlyCardRenderUI<CardRow> {
  constructor() {
    super();
    this.onTap(this.Buy, () => this.Data.onBuy());
    setMoneyPrice(this.Buy);
    this.onTap(this.Claim.Button, () => this.Data.onClaim());
  }

  override commitData(): void {
    const { card, state, chargeId, days, bonus } = this.Data;
    const charge = DataManager.getJsonItem("JsonCharge", chargeId);
    this.Picture.skin = GameConfig.getSpritePath("Activity", card.picture);
    this.AtOnce.show(giftOf(card.atOnce));
    this.Daily.show(giftOf(card.daily));
    this.Bonus.text = bonus;
    this.Days.text = days > 0 ? text("puList_flyxq", days) : "";
    this.Buy.visible = state === ClaimState.NotYet;
    this.Buy.disabled = !charge;
    this.Buy.label = charge ? text("puList_sdy", charge.price) : text("puList_bkm");
    this.Claim.visible = !this.Buy.visible;
    this.Claim.state = state;
  }
}

class CardList extends RowList<CardRow> {
  constructor() {
    super(MonthlyCardRender);
  }
}

/** The month, permanent and week cards: bought for money, they give something every day. */
export class MonthlyCardView extends ListScreen<AccMonthCardResponse, CardRow> {
  override readonly place = "council";
  protected readonly list = this.body(new CardList());

  commitData(): void {
    this.model.doAccMonthCard();
  }
  protected get record() {
    return this.model.monthCard;
  }
  protected override get rewardTitle(): string {
    return text("puList_ykjl");
  }
  protected override head(): void {
    this.describe(text("puList_sbflt"));
  }

  protected rows(record: AccMonthCardResponse): CardRow[] {
    const percent = (bonus: number): string => `${text("puList_gjjy")}${bonus}%`;
    const terms = [
      { chargeId: record.mcardPayId ?? "", days: record.mcardDay, bonus: percent(record.mcardExp) },
      { chargeId: record.gcardPayId ?? "", days: 0, bonus: percent(record.gcardExp) },
      { chargeId: record.wcardPayId ?? "", days: record.wcardDay, bonus: text("puList_bjjy") },
    ] as const;
    return cards.map((card) => ({
      ...terms[card.type],
      card,
      state: record[cardStates[card.type]],
      onBuy: () => this.#purchase(record, card, terms[card.type].chargeId),
      onClaim: () => this.model.doAccMonthCardGet(card.type),
    }));
  }

  async #purchase(record: AccMonthCardResponse, { type, params }: CardRow["card"], chargeId: string): Promise<void> {
    const hasBegun = await buy(this, { chargeId, money: 0, params }, () => {
      // Until the new record is here, the card must not be paid a second time.
      record[cardStates[type]] = ClaimState.Ready;
      this.initInData();
    });
    const bonus = { [Card.Month]: record.mcardExp, [Card.Permanent]: record.gcardExp, [Card.Week]: 0 }[type];
    if (hasBegun && bonus) this.model.awaitBonus(chargeId, params, bonus);
  }
}
