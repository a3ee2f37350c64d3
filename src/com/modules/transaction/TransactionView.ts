import { FreshPages } from "@com/modules/controls/common/FreshPages.ts";
import { TransactionModuleUI } from "@generated/ui/transaction/TransactionModuleUI.ts";
import type { Page, TransactionModel } from "./TransactionModel.ts";
import { TransactionOveView } from "./TransactionOveView.ts";
import { TransactionSellView } from "./TransactionSellView.ts";
import { TransactionShoppingView } from "./TransactionShoppingView.ts";

const pages = [TransactionOveView, TransactionShoppingView, TransactionSellView] as const;

/** Holds one page at a time, built anew for each visit. */
export class TransactionView extends TransactionModuleUI {
  declare readonly model: TransactionModel;
  readonly #pages = new FreshPages(this.Pages);

  transferModule(page: Page | null): void {
    this.#pages.show(page === null ? null : new pages[page](), this.model);
  }
}
