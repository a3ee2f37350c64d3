import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { NumAddCutPopup } from "@com/modules/controls/counts/NumAddCutPopup.ts";
import { RowList } from "@com/modules/controls/lists/RowList.ts";
import { checkCost } from "@com/modules/controls/sources/UseItemAlert.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { AccSaleShopInfoResponse, AccSaleShopValue } from "@generated/proto/com/modules/puList/data/vo.ts";
import { DiscountRenderUI } from "@generated/ui/puList/DiscountRenderUI.ts";
import { ListScreen } from "./ListScreen.ts";

interface Exchange {
  offer: AccSaleShopValue;
  onBuy(): void;
}

const GOLD = { bid: ResourceType.ResourceBid, id: ResourceType.GoldID };
const isGold = ({ bid, id }: ResourceValue): boolean => bid === GOLD.bid && id === GOLD.id;

/**
 * What one exchange takes. `consOpNum` is only a former price where it takes nothing but gold. Otherwise it is the price
 * in gold, which the things may name once more.
 */
function costsOf({ consItems, consOpNum }: AccSaleShopValue) {
  const things = ResourceHelper.itemStrToValueS(consItems) ?? [];
  if (consOpNum <= 0 || (things.length === 1 && isGold(things[0]!))) return { things, gold: [] };
  return { things: things.filter((it) => !isGold(it)), gold: [new ResourceValue({ ...GOLD, num: consOpNum })] };
}

class DiscountRender extends DiscountRenderUI<Exchange> {
  constructor() {
    super();
    this.Xtiao.drawRect(0, 0, this.Xtiao.width, this.Xtiao.height, ColorHelper.RedString);
    this.onTap(this.Buy, () => this.Data.onBuy());
  }

  override commitData(): void {
    const { offer } = this.Data;
    const { things, gold } = costsOf(offer);
    this.Consumption.show(things);
    this.Exchange.show(offer.rewards);
    this.BuyNum.text = offer.consOpNum > 0 ? text("puList_dsyb", offer.consOpNum) : "";
    this.Xtiao.scaleX = (this.BuyNum.width + 8) / this.Xtiao.width;
    this.Xtiao.visible = offer.consOpNum > 0 && gold.length === 0;
    this.Numb.text = `${text("puList_timesleft")}${offer.cnum}/${offer.num}`;
    this.Numb.color = offer.cnum > 0 ? ColorHelper.GreenString : ColorHelper.RedString;
  }
}

class ExchangeList extends RowList<Exchange> {
  constructor() {
    super(DiscountRender, "offer_empty");
  }
}

/** Goods at a reduced price or in exchange for others, several at a time. */
export class DiscountView extends ListScreen<AccSaleShopInfoResponse, Exchange> {
  override readonly place = "market";
  protected readonly list = this.body(new ExchangeList());

  commitData(): void {
    this.model.doAccSaleShop();
  }
  protected get record() {
    return this.model.accSaleShop;
  }
  protected override head(record: AccSaleShopInfoResponse): void {
    this.describe(record.desc);
    this.showPeriod(record);
  }
  protected rows({ values }: AccSaleShopInfoResponse): Exchange[] {
    return values.map((offer) => ({ offer, onBuy: () => this.#choose(offer) }));
  }

  #choose(offer: AccSaleShopValue): void {
    if (offer.cnum <= 0) {
      LabelAlert.Show(text("puList_dhcsno"));
      return;
    }
    const { things, gold } = costsOf(offer);
    const costs = [...things, ...gold];
    NumAddCutPopup.Show({
      title: text("puList_zkd"),
      text: text("puList_zkdgm", offer.cnum),
      max: offer.cnum,
      costs,
      onChoose: (count) => {
        if (this.onStage && costs.every((it) => checkCost(it, count))) this.model.doAccSaleShopGet(offer.eid, count);
      },
    });
  }
}
