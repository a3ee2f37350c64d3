import { Controller } from "@com/base/Controller.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import type { CrossServiceArenaModel } from "./CrossServiceArenaModel.ts";
import type { CrossServiceArenaView } from "./CrossServiceArenaView.ts";

/** Follows jumps to a tab, and shows rewards even when the screen has been left meanwhile. */
export class CrossServiceArenaController extends Controller<CrossServiceArenaView, CrossServiceArenaModel> {
  override initialize(): void {
    this.listen(this.view, "display", this.#start);
    this.listen(this.view, "undisplay", this.#forgetJump);
    for (const event of [
      "getCrossServiceArenaBoxRewardSuccessEvent",
      "getCrossServiceArenaWorsSuccessEvent",
      "getCrossServiceArenaBuySuccessEvent",
    ] as const) {
      this.listen(this.model, event, (rewards) =>
        RewardPopup.Show(rewards, text("arena_get"), text("arena_getreward")),
      );
    }
  }

  #start(): void {
    const { name, tab } = GlobalModel.instance.jump.target;
    this.#forgetJump();
    this.view.start(name === "CrossServiceArena" ? tab : 0);
  }

  /** A jump that leads back somewhere is kept, and so is one to the screen for which this one is being left. */
  #forgetJump(): void {
    const { name } = GlobalModel.instance.jump.target;
    if (!name || name === "CrossServiceArena") GlobalModel.instance.clearOneWayJump();
  }
}
