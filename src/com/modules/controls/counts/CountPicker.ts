import { ResourceType } from "@com/data/ResourceType.ts";
import { Price } from "@com/modules/controls/items/Price.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { CountPickerUI } from "@generated/ui/controls/counts/CountPickerUI.ts";

/** What a picker needs to know, whatever it is for. */
export interface CountChoice {
  title?: string;
  /** The largest count; with 0 nothing can be chosen. */
  max: number;
  /** Called once with the confirmed count and its cost; not called if the player closes the picker. */
  onChoose?: (count: number, total: number) => void;
}

export interface CountPrice {
  /** The unit price. */
  price?: number;
  /** 1 silver, 2 gold. */
  currency?: 1 | 2;
  /** What one costs, where that is more than one thing, or neither silver nor gold. */
  costs?: readonly ResourceValue[];
}

interface Lines {
  /** What is counted, for its picture. */
  thing?: ResourceValue | null;
  name?: string;
  nameColor?: string;
  text?: string;
  /** Whether the total cost is shown under the count. */
  priced?: boolean;
  /** The stock, shown under the count. */
  below?: string;
  hint?: string;
  confirm: string;
}

/** Lets the player choose a count: the base of the pickers, which differ in their texts. */
export class CountPicker extends CountPickerUI {
  #onChoose: CountChoice["onChoose"];
  #price = 0;

  constructor() {
    super();
    this.onTap(this.Buy, this.#confirm);
  }

  protected fill(
    choice: CountChoice & CountPrice,
    { thing = null, name, nameColor, text, priced, below, hint, confirm }: Lines,
  ): void {
    this.#onChoose = choice.onChoose;
    this.#price = choice.price ?? 0;
    this.Title.text = choice.title;
    this.Icon.show(thing);
    this.Icon.visible = thing !== null;
    this.Name.text = name;
    this.Name.color = nameColor ?? "";
    this.Text.text = text;
    this.JrNum.text = hint;
    this.Buy.label = confirm;
    this.Stepper.max = choice.max;
    this.Stepper.value = 1;
    this.BuyNum.text = below;
    const currency = choice.currency === 1 ? ResourceType.SilverID : ResourceType.GoldID;
    const price = new ResourceValue({ bid: ResourceType.ResourceBid, id: currency, num: this.#price });
    this.#showTotals(priced ? (choice.costs ?? [price]) : []);
    for (const line of [this.Name, this.Text, this.BuyNum, this.JrNum]) line.visible = line.text !== "";
    this.Panel.height = this.Lines.top! + this.Lines.height + 120;
  }

  #showTotals(costs: readonly ResourceValue[]): void {
    this.Totals.destroyChildren();
    this.Totals.visible = costs.length > 0;
    const totals = costs.map(() =>
      this.Totals.addChild(Object.assign(new Price(), { mode: "cost", fontSize: 24, payer: this.Buy })),
    );
    const show = () => {
      for (const [i, cost] of costs.entries()) totals[i]!.show(cost, cost.num * this.Stepper.value);
    };
    this.Stepper.changeHandler = show;
    show();
  }

  /** Closes first, since the callback may open the picker again. */
  #confirm(): void {
    this.close();
    this.#onChoose?.(this.Stepper.value, this.Stepper.value * this.#price);
  }
}
