import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { openRequests } from "@com/server/OpenRequests.ts";
import { WaitHintUI } from "@generated/ui/controls/lists/WaitHintUI.ts";

/** Stands in for what a screen has yet to fetch. The screen hides it when the reply is there. */
export class WaitHint extends WaitHintUI {
  #key: TextKey = "list_waiting";

  constructor() {
    super();
    this.listen(openRequests, "failed", () => {
      if (this.visible && this.#key === "list_waiting") this.say("list_failed");
    });
    this.onTap(this.BtnRetry, () => {
      this.wait();
      GlobalModel.instance.askAgain();
    });
  }

  /** Until the reply is there, or a request has failed. Then its button has the open screens ask again. */
  wait(): void {
    this.say("list_waiting");
  }

  /** Null hides it. */
  say(key: TextKey | null): void {
    this.visible = key !== null;
    if (!key) return;
    this.#key = key;
    this.Words.text = text(key);
    this.BtnRetry.visible = key === "list_failed";
  }
}
