import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { area } from "./area.ts";

/** One half of a jump: a module and the tabs to select in it. The name is empty where the jump has no such half. */
interface Place {
  name: string;
  tab: number;
  subTab: number;
}

function readPlace(text = ""): Place {
  const [name, tab, subTab] = text.split(",");
  return { name, tab: Number(tab) || 0, subTab: Number(subTab) || 0 };
}

/** The values that one screen passes to the next one it opens. */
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
  /** The reward popup tells the story of the officer rank when it closes. */
  isTarget: false,

  /** Stores where the next module opens; an empty text clears it. */
  modelNameAndIndex(jump: string): void {
    this.moduleJump = jump;
  },
  getModule(): string {
    return this.moduleJump;
  },

  /** The stored jump: where it leads, and where the player returns to from there. */
  get jump(): { target: Place; back: Place } {
    const [target, back] = this.getModule().split("|");
    return { target: readPlace(target), back: readPlace(back) };
  },

  /** The jump has arrived: its way back becomes the next jump. Without one to another module, the jump is cleared. */
  finishJump(): void {
    const { target, back } = this.jump;
    if (back.name && back.name !== target.name) this.followWayBack();
    else this.modelNameAndIndex("");
  },

  /** Makes the jump's way back the next jump. A jump without one stays as it is. */
  followWayBack(): void {
    const { name, tab, subTab } = this.jump.back;
    if (name) this.modelNameAndIndex(StringHelper.stringModuleName(name, tab, subTab));
  },

  /** Clears the jump unless it has a way back. */
  clearOneWayJump(): void {
    if (!this.jump.back.name) this.modelNameAndIndex("");
  },

  goToUnion(): void {
    this.dispatchEvent("GotoUnion");
  },
});
