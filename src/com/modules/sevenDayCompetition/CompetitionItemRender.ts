import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { medalOf } from "@com/modules/controls/ranks/RankRow.ts";
import type { AccSevenContestValue } from "@generated/proto/com/modules/sevenDayCompetition/data/vo.ts";
import { CompetitionItemRenderUI } from "@generated/ui/sevenDayCompetition/CompetitionItemRenderUI.ts";
import type { CompetitionModel } from "./CompetitionModel.ts";

/** A place with its holder and its rewards. The last row is the reward for taking part. */
export class CompetitionItemRender extends CompetitionItemRenderUI<AccSevenContestValue> {
  draw({ accCon, contest }: CompetitionModel): void {
    const { id, rewards, role, value } = this.Data;
    const isPlace = id < (accCon?.values.length ?? 0);
    this.hitem.show(rewards);
    this.Medal.skin = isPlace ? medalOf(id) : "";
    this.levnum.text = isPlace ? text("sevenDayCo_djm", id) : text("sevenDayCo_cyj");
    this.levnum.centerY = this.Medal.skin ? 31 : 0;
    this.Holder.visible = isPlace;
    this.names.text = role?.nickname ?? text("sevenDayCo_xwyd");
    this.names.alpha = role ? 1 : 0.6;
    this.cs.text = contest?.value_main;
    this.csNum.text = StringHelper.formatNumber(value);
  }
}
