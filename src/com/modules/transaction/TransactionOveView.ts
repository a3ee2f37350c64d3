import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { TransactionOveViewUI } from "@generated/ui/transaction/TransactionOveViewUI.ts";
import { Page, type TransactionModel } from "./TransactionModel.ts";

/** The choice between buying and selling. */
export class TransactionOveView extends TransactionOveViewUI {
  declare readonly model: TransactionModel;

  override initialize(): void {
    this.onTap(this.Shopping, () => this.model.isIndex(Page.Buying));
    this.onTap(this.SellThings, () => this.model.isIndex(Page.Selling));
    this.onTap(this.Close, () => ModuleManager.openByClass("Transaction", { toggle: true }));
  }
}
