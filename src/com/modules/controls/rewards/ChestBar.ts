import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { BarChestUI } from "@generated/ui/controls/rewards/BarChestUI.ts";
import { ChestBarUI } from "@generated/ui/controls/rewards/ChestBarUI.ts";

export interface Chest {
  /** The points that it takes. */
  need: number;
  /** A `ClaimState`. */
  state: number;
  /** In every state: claim it, or tell what is inside with `RewardDisplayPopup`. */
  onTap(): void;
}

/** How full the bar is. Chests stand evenly along it whatever they need, so each stretch has its own scale. */
export function chestProgress(points: number, needs: readonly number[]): number {
  const next = needs.findIndex((need) => points < need);
  if (next < 0) return needs.length > 0 ? 1 : 0;
  const from = needs[next - 1] ?? 0;
  return (next + Math.max(0, points - from) / (needs[next]! - from || 1)) / needs.length;
}

class BarChest extends BarChestUI<Chest> {
  constructor() {
    super();
    this.onTap(this, () => this.Data.onTap());
  }

  override commitData(): void {
    const { need, state } = this.Data;
    const isReady = state === ClaimState.Ready;
    this.Tick.visible = state === ClaimState.Claimed;
    this.Chest.skin = GameConfig.getSpritePath("Ranks", this.Tick.visible ? "chest_open" : "chest");
    this.Chest.tint = this.Tick.visible ? 0x999999 : 0xffffff;
    this.Rays.visible = isReady;
    this.Red.visible = isReady;
    this.Mark.skin = GameConfig.getImagePath("Common", state === ClaimState.NotYet ? "star_null" : "star");
    this.Need.text = StringHelper.formatNumber(need);
    AnimHelper.planAndStopAnim("Pulse", isReady, this);
  }
}

/** Points on a bar with up to six chests, `Chest0` and on; 128 high. */
export class ChestBar extends ChestBarUI {
  readonly #chests: BarChest[] = [];

  /** `caption` names the points; the chests come in rising order. */
  show(caption: string, points: number, chests: readonly Chest[]): void {
    this.Caption.text = caption;
    this.Points.text = StringHelper.formatNumber(points);
    this.Bar.value = chestProgress(
      points,
      chests.map((it) => it.need),
    );
    for (const spare of this.#chests.splice(chests.length)) spare.destroy();
    for (const [i, chest] of chests.entries()) {
      const node = this.#chests[i] ?? this.addChild(new BarChest());
      this.#chests[i] = node;
      node.name = `Chest${i}`;
      node.x = this.Bar.x + (this.Bar.width * (i + 1)) / chests.length;
      node.Data = chest;
    }
  }
}
