import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { showsDot } from "@com/data/redDots.ts";
import { LeaderboardTRenderUI } from "@generated/ui/leaderboard/LeaderboardTRenderUI.ts";
import type { Board } from "./boards.ts";

/** The tab of a board. It pulses while the board's like is open. */
export class LeaderboardTRender extends LeaderboardTRenderUI<Board> {
  draw(isSelected: boolean): void {
    const { label, slot } = this.Data;
    this.Name.text = text(label);
    this.Name.color = isSelected ? ColorHelper.GreenString : ColorHelper.WhiteString;
    this.BtnSelect.selected = isSelected;
    this.Red.visible = showsDot(slot);
    AnimHelper.planAndStopAnim("AnimLab", this.Red.visible, this);
  }
}
