import { text } from "@com/component/helper/StringHelper.ts";
import { WaitHintUI } from "@generated/ui/controls/lists/WaitHintUI.ts";

/** Stands in for what a screen has yet to fetch, where that is no `RowList`. The screen hides it when the reply is there. */
export class WaitHint extends WaitHintUI {
  /** Shows the hint and asks. Its retry button asks again. */
  wait(ask: () => void): void {
    this.visible = true;
    this.Words.text = text("list_waiting");
    this.BtnRetry.visible = false;
    this.onTap(this.BtnRetry, () => this.wait(ask));
    ask();
  }

  /** Changes nothing on a screen that has something to show. */
  fail(): void {
    this.Words.text = text("list_failed");
    this.BtnRetry.visible = true;
  }
}
