import { DataManager } from "@com/data/DataManager.ts";
import { redSlotCount } from "@com/data/RedSlot.ts";
import { area } from "./area.ts";

/** The values that one screen passes to the next one it opens, and the red dots that screens turn on and off. */
export const jumpArea = area({
  /** Where the next module opens and where it leads back to, as `StringHelper.stringModuleName` writes it. */
  moduleJump: "",
  /** Tab of the next module; whoever reads it sets it back to -1. */
  gotoModuleType: -1,
  /** Tab within its tab; likewise. */
  isModelType: -1,
  /** Activity that the activity hub selects; likewise. */
  isPulistId: -1,
  /** 1 opens the guild hall on its boss tab; likewise. */
  isTypeOpen: -1,
  /** Where the module was opened from: 1 the city, 2 the home screen. */
  isCityHuang: 0,
  /** The hero being trained stands in the lineup. */
  isFormationBool: true,
  /** The result of a floor battle opens guide 10851. */
  isGuideBool10706: false,
  /** A level-up guide waits behind a gift or reward popup. */
  isFbMax: false,
  /** The reward popup tells the story of the officer rank when it closes. */
  isTarget: false,
  /** The world has changed: its map loads again when it opens. */
  isWorld: false,

  /** Stores where the next module opens; an empty text clears it. */
  modelNameAndIndex(jump: string): void {
    this.moduleJump = jump;
  },
  getModule(): string {
    return this.moduleJump;
  },

  /** Lights (1 or a count), clears (0) or ends (-1) a red dot. */
  redChange(slot: number, value: number): void {
    if (slot >= 0 && slot < redSlotCount) DataManager.userValue.ext_icon[slot] = value;
    this.dispatchEvent("TypeRedDisplay", slot);
  },
  forMationRed(): void {
    this.dispatchEvent("ForMationEvent");
  },

  // Jumps close the popups that could cover what they open.

  isCloseShopBuyGoodsView(): void {
    this.dispatchEvent("closeShopBuyGoodsView");
  },
  isCloseStoneView(): void {
    this.dispatchEvent("closeStoneView");
  },
  goToUnion(): void {
    this.dispatchEvent("GotoUnion");
  },
});
