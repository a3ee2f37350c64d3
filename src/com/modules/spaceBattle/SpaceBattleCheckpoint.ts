import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { SpaceBattleCheckpointUI } from "@generated/ui/spaceBattle/SpaceBattleCheckpointUI.ts";

const EVENT_TYPES = 6;

/** One checkpoint of the board: the emblem of its event, or the player who stands on it. */
export class SpaceBattleCheckpoint extends SpaceBattleCheckpointUI {
  draw({ name, type }: { name: string; type: number }, isCurrent: boolean, isEnterable: boolean): void {
    const hasEmblem = !isCurrent && type >= 1 && type <= EVENT_TYPES;
    this.CheckpointName.text = name;
    this.Emblem.skin = hasEmblem ? GameConfig.getSpritePath("SpaceBattle", `event_${type}`) : "";
    this.Emblem.alpha = isEnterable ? 1 : 0.75;
    this.CurrentPos.visible = isCurrent;
    if (isCurrent) this.CurrentPos.show({ fashionId: DataManager.userValue.fashionId });
    this.Glow.visible = isEnterable;
    AnimHelper.planAndStopAnim("Pulse", isEnterable, this);
  }
}
