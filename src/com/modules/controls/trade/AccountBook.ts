import { GlobalModel } from "@com/global/GlobalModel.ts";
import { serverTime } from "@com/utils/time.ts";
import { noteChange } from "@engine";
import { TransactionAccPopupUI } from "@generated/ui/controls/trade/TransactionAccPopupUI.ts";
import { TransactionAccRenderUI } from "@generated/ui/controls/trade/TransactionAccRenderUI.ts";
import { lastSevenDays } from "./goods.ts";

export interface AccountLine {
  name: string;
  color?: string;
  num: number;
  gold: number;
}

class TransactionAccRender extends TransactionAccRenderUI<AccountLine> {
  override commitData(): void {
    const { name, color = "#ffffff", num, gold } = this.Data;
    this.Name.text = name;
    this.Name.color = color;
    this.Num.text = num;
    this.Gold.text = gold;
  }
}

/** The completed trades of one of the last seven days. Subclasses ask for a day and supply its lines. */
export class AccountBook extends TransactionAccPopupUI {
  readonly #days = lastSevenDays(new Date(serverTime() * 1000));
  readonly #lines = this.TextList.of(TransactionAccRender);

  constructor() {
    super();
    this.JTime.text = this.#days[0];
    this.onTap(this.BtnItem, this.#toggleDays);
    this.watch(GlobalModel.instance, "outdated", () => this.ask(this.JTime.text));
    this.listen(GlobalModel.instance, "RefreshData", () => {
      this.#lines.array = this.lines();
      this.Nothing.visible = this.#lines.array.length === 0;
    });
  }

  protected ask(_day: string): void {}

  protected lines(): AccountLine[] {
    return [];
  }

  #toggleDays(): void {
    noteChange(this.BtnItem);
    if (this.Item.visible) {
      this.Item.fold();
      return;
    }
    const { x, y, height } = this.BtnItem;
    this.Item.unfold(this.#days, { x, y: y + height, rows: this.#days.length }, (index) => {
      this.JTime.text = this.#days[index];
      this.ask(this.JTime.text);
    });
  }
}
