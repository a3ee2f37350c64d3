import { Controller } from "@com/base/Controller.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { type RewardTexts, synthesisKinds } from "@com/modules/controls/synthesis/synthesisKinds.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { SynthesisModel } from "./SynthesisModel.ts";
import type { SynthesisView } from "./SynthesisView.ts";

const tell = (gained: readonly ResourceValue[], [title, line]: RewardTexts): void =>
  RewardPopup.Show(gained, text(title), text(line));

/** Follows jumps to a tab, and tells what a request has brought, also after its screen has closed. */
export class SynthesisController extends Controller<SynthesisView, SynthesisModel> {
  override initialize(): void {
    const { model, view } = this;
    this.listen(view, "added", this.onViewStart);
    this.listen(view, "removed", this.onViewRemove);
    for (const { merged, batch } of synthesisKinds) {
      this.listen(model, merged.event, (gained) => view.merged(() => tell(gained, merged.texts)));
      this.listen(model, batch.event, (gained) => tell(gained, batch.texts));
    }
    this.listen(model, "heroSynthesisRecastUpSuccessEvent", (gained) =>
      tell(gained, ["synthesis_cscg", "synthesis_cszy"]),
    );
    this.listen(model, "equipmentUpSuccessEvent", (gained) => tell(gained, ["synthesis_czcg", "synthesis_zy"]));
  }

  /** Opens the tab that a jump names, and leaves its way back for the next module. */
  onViewStart(): void {
    const { tab } = GlobalModel.instance.jump.target;
    GlobalModel.instance.finishJump();
    this.view.Data = tab;
  }

  onViewRemove(): void {
    GlobalModel.instance.clearOneWayJump();
    this.view.clear();
  }
}
