import { text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { Tier } from "@com/modules/controls/rewards/TierList.ts";
import type { AccLevelGiftValue } from "@generated/proto/com/modules/puList/data/vo.ts";
import { isClaimed } from "../records.ts";
import { TierScreen } from "./ListScreen.ts";

/** The player's level decides before the state does, which may be older than the last level. */
function stateOf(gift: AccLevelGiftValue): ClaimState {
  if (gift.level > DataManager.userValue.level) return ClaimState.NotYet;
  return isClaimed(gift) ? ClaimState.Claimed : ClaimState.Ready;
}

/** A gift for every few levels. */
export class LevelGiftView extends TierScreen<AccLevelGiftValue[]> {
  override readonly place = "camp";

  commitData(): void {
    this.model.doLevelGift();
  }
  protected get record() {
    return this.model.levelGiftvalues;
  }
  protected override head(): void {
    this.describe(text("levelGift_info"));
  }

  protected rows(gifts: AccLevelGiftValue[]): Tier[] {
    return gifts.map((gift) => ({
      title: text("levelGift_achieve", gift.level),
      rewards: gift.rewards ?? "",
      state: stateOf(gift),
      notYet: text("levelGift_notreceive"),
      ready: text("levelGift_receive"),
      onClaim: () => this.model.doLevelGiftReceive(gift.level),
    }));
  }
}
