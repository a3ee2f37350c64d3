import { Module } from "@com/base/Module.ts";
import { TransactionController } from "./TransactionController.ts";
import { TransactionModel } from "./TransactionModel.ts";
import { TransactionView } from "./TransactionView.ts";

/**
 * The older market. It sends other messages than `controls/trade` under the same commands, so a server speaks to only
 * one of them, and no screen leads here.
 */
export class TransactionModule extends Module {
  readonly model = new TransactionModel();
  readonly view = new TransactionView();
  override readonly controller = new TransactionController();
}
