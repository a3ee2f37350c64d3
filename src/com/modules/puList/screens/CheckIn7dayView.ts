import { text } from "@com/component/helper/StringHelper.ts";
import type { Tier } from "@com/modules/controls/rewards/TierList.ts";
import {
  AccSignGetRequest,
  type AccSignInfoResponse,
  type AccSignValue,
} from "@generated/proto/com/modules/puList/data/vo.ts";
import { CheckIn7dayViewUI } from "@generated/ui/puList/CheckIn7dayViewUI.ts";
import type { Activity } from "../ActivityId.ts";
import type { Rewards } from "../PuListEvents.ts";
import { TierScreen } from "./ListScreen.ts";
import { previewRewards } from "./previewRewards.ts";

const MOST_MILESTONES = 4;

/** A reward for each day of checking in, and chests for the number of days. */
export class CheckIn7dayView extends TierScreen<AccSignInfoResponse> {
  override readonly place = "tavern";
  readonly #panel = this.above(new CheckIn7dayViewUI());

  commitData(): void {
    this.model.doAccSignInfo();
  }
  protected get record() {
    return this.model.accSignInfo;
  }
  protected override get rewardTitle(): string {
    return text("puList_ljqds");
  }

  override rewReturn(values: Rewards, request: Activity): void {
    super.rewReturn(values, request);
    // Another day may have reached a chest.
    if (request instanceof AccSignGetRequest && !request.isPro) this.commitData();
  }

  protected override head({ signDay, proValues }: AccSignInfoResponse): void {
    const milestones = proValues.slice(0, MOST_MILESTONES);
    const chests = milestones.map((it) => ({ need: it.day, state: it.state, onTap: () => this.onDay(it) }));
    this.#panel.visible = chests.length > 0;
    this.list.top = chests.length > 0 ? this.#panel.height + 4 : 0;
    this.#panel.jdt.show(text("puList_ljqdt"), signDay, chests);
  }

  protected rows({ values }: AccSignInfoResponse): Tier[] {
    return values.map(({ day, state, rewards }) => ({
      title: text("puList_d", day),
      state,
      rewards: rewards ?? "",
      ready: text("puList_lj"),
      onClaim: () => this.model.doAccSignGet(day, 0),
    }));
  }

  private onDay(milestone: AccSignValue): void {
    previewRewards(text("puList_lqd", milestone.day), milestone, () => {
      if (this.onStage && (this.record?.signDay ?? 0) >= milestone.day) this.model.doAccSignGet(milestone.day, 1);
    });
  }
}
