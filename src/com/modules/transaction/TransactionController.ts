/*
 * Connects the market's view to its model. Page changes asked for through the model arrive as
 * transactionFormFeed and end in the view's transferModule, while outdated data makes the model
 * fetch the business info again.
 */
import { Controller } from "@com/base/Controller.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { BackgroundAnim } from "@com/modules/controls/common/BackgroundAnim.ts";
import { Page, type TransactionModel } from "./TransactionModel.ts";
import type { TransactionView } from "./TransactionView.ts";

/** Starts each showing at the overview, and turns the pages. The page on show follows the model by itself. */
export class TransactionController extends Controller<TransactionView, TransactionModel> {
  override initialize(): void {
    const { view, model } = this;
    view.watch(GlobalModel.instance, "outdated", () => model.doBusinessInfo());
    this.listen(view, "added", () => {
      BackgroundAnim.Show(100, 100);
      view.transferModule(Page.Overview);
    });
    this.listen(view, "removed", () => {
      BackgroundAnim.Hide();
      // Null stands for no page, because 0 is already Page.Overview; the next showing sets a page
      // again.
      view.transferModule(null);
    });
    this.listen(model, "transactionFormFeed", (page) => view.transferModule(page));
    this.listen(model, "transactionFinanceInfoSu", () => GlobalModel.instance.RefreshData());
  }
}
