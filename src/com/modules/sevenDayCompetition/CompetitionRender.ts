import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import type { Row } from "@com/data/stores/tables.ts";
import { CompetitionRenderUI } from "@generated/ui/sevenDayCompetition/CompetitionRenderUI.ts";
import type { CompetitionModel } from "./CompetitionModel.ts";

const states = [
  ["sevenDayCo_yjs", ColorHelper.RedString],
  ["sevenDayCo_jxz", ColorHelper.GreenString],
  ["sevenDayCo_wkq", ColorHelper.YellowString],
] as const;

/** The tab of a day's contest: over, running or still to come. */
export class CompetitionRender extends CompetitionRenderUI<Row<"JsonActivitySevenContest">> {
  draw({ accCon }: CompetitionModel): void {
    const { id, name, day_desc } = this.Data;
    const [state, color] = states[Math.sign(id - (accCon?.day ?? 0)) + 1]!;
    const isShown = id === accCon?.type;
    this.timg.skin = GameConfig.getImagePath("Common", isShown ? "row_select" : "row");
    this.title.text = name;
    this.title.color = isShown ? "#86f620" : "#f6b220";
    this.day.text = day_desc;
    this.kf.text = text(state);
    this.kf.color = color;
  }
}
