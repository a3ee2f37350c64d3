import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { LuckyCardUI } from "@generated/ui/battle/results/LuckyCardUI.ts";

const HALF_TURN = 130;
/** The cards that were not chosen turn this much later. */
const SUSPENSE = 450;

/** A card that lies face down until one of the three is chosen. */
export class LuckyCard extends LuckyCardUI {
  /** Turns it over, unless there is nothing to show. */
  reveal(reward: ResourceValue | undefined, isWon: boolean): void {
    const look = itemLook(reward ?? null);
    if (!reward || !look) return;
    const showFace = () => {
      this.Back.visible = false;
      this.Face.visible = true;
      this.Won.visible = this.Shine.visible = isWon;
      this.Face.alpha = isWon ? 1 : 0.55;
      this.Icon.show(reward);
      Object.assign(this.RewardName, { text: `${look.name}x${reward.num}`, color: look.color });
      this.tween(this as LuckyCard, { scaleX: 1 }, HALF_TURN);
    };
    this.tween(this as LuckyCard, { scaleX: 0 }, HALF_TURN, { delay: isWon ? 0 : SUSPENSE, complete: showFace });
  }
}
