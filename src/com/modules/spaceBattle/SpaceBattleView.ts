import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { Image } from "@engine";
import { SpaceBattleModuleUI } from "@generated/ui/spaceBattle/SpaceBattleModuleUI.ts";
import { checkpoints, keyOf, nextOf, placeOf } from "./checkpoints.ts";
import { SpaceBattleBuffPopup } from "./SpaceBattleBuffPopup.ts";
import { SpaceBattleBuffSelectPopup } from "./SpaceBattleBuffSelectPopup.ts";
import { SpaceBattleCheckpoint } from "./SpaceBattleCheckpoint.ts";
import { SpaceBattleDetailsPopup } from "./SpaceBattleDetailsPopup.ts";
import { SpaceBattleRecoveryPopup } from "./SpaceBattleRecoveryPopup.ts";
import { SpaceBattleResurrectionPopup } from "./SpaceBattleResurrectionPopup.ts";
import { SpaceBattleRewardSelectPopup } from "./SpaceBattleRewardSelectPopup.ts";
import { SpaceBattleSurpriseShopPopup } from "./SpaceBattleSurpriseShopPopup.ts";

/** Where the player stands. Nothing moves them. */
const POSITION = 17;
const LAYER = 1;

/** By the checkpoint's type. */
const events: Record<number, () => unknown> = {
  1: () => SpaceBattleDetailsPopup.Show(),
  2: () => SpaceBattleRewardSelectPopup.Show(),
  3: () => SpaceBattleBuffSelectPopup.Show(),
  4: () => SpaceBattleSurpriseShopPopup.Show(),
  5: () => SpaceBattleRecoveryPopup.Show(),
  6: () => SpaceBattleResurrectionPopup.Show(),
};

const entryOf = (checkpoint: number) => DataManager.getJsonItem("JsonSpaceBattle", keyOf(checkpoint, LAYER));

/** The middle of a checkpoint on the board; the way leads upwards. */
function pointOf(checkpoint: number): [x: number, y: number] {
  const { row, side } = placeOf(checkpoint);
  return [320 + side * 210, 890 - row * 103];
}

/** The line between the stones of two checkpoints. */
function pathBetween(from: number, to: number): Image {
  const [[x, y], [toX, toY]] = [pointOf(from), pointOf(to)];
  const path = new Image(GameConfig.getImagePath("Common", "divider"));
  path.size(Math.hypot(toX - x, toY - y), 10).pos(x, y + 20);
  return Object.assign(path, { anchorY: 0.5, rotation: (Math.atan2(toY - y, toX - x) * 180) / Math.PI });
}

/** The board of one layer. */
export class SpaceBattleView extends SpaceBattleModuleUI {
  readonly #cells = new Map<number, SpaceBattleCheckpoint>();

  constructor() {
    super();
    this.size(GameConfig.gameWidth, GameConfig.gameHeight);
    for (const from of checkpoints) for (const to of nextOf(from)) this.BoxPanel.addChild(pathBetween(from, to));
    for (const checkpoint of checkpoints) {
      const cell = this.BoxPanel.addChild(new SpaceBattleCheckpoint());
      cell.name = `Checkpoint${checkpoint}`;
      cell.pos(...pointOf(checkpoint));
      this.onTap(cell, () => this.#enter(checkpoint));
      this.#cells.set(checkpoint, cell);
    }
    // By name, which creates the lineup's module if need be.
    this.onTap(this.Arraying, () => openPopup("SpaceBattleArrayPopup"));
    this.onTap(this.Gain, () => SpaceBattleBuffPopup.Show());
    this.listen(this, "display", this.commitData);
  }

  override commitData(): void {
    this.Floor.text = text("spacebattle_floor", LAYER);
    for (const [checkpoint, cell] of this.#cells) {
      const entry = entryOf(checkpoint);
      if (!entry) return;
      cell.draw(entry, checkpoint === POSITION, this.onRule(checkpoint));
    }
  }

  /** Whether a checkpoint can be entered. */
  onRule(checkpoint: number): boolean {
    return nextOf(POSITION).includes(checkpoint);
  }

  #enter(checkpoint: number): void {
    if (this.onRule(checkpoint)) events[entryOf(checkpoint)?.type ?? 0]?.();
  }
}
