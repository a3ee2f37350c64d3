import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { RowList } from "@com/modules/controls/lists/RowList.ts";
import type { GuessInfo } from "@generated/proto/com/modules/championGame/data/vo.ts";
import { ChampionGameGuessRenderUI } from "@generated/ui/championGame/ChampionGameGuessRenderUI.ts";
import { roundName, stageName } from "./phases.ts";

const writePower = (power: number): string => text("champion_powerof", power);

class ChampionGameGuessRender extends ChampionGameGuessRenderUI<GuessInfo> {
  override commitData(): void {
    const { atkInfo, defInfo, curStage, betNum, remainTime } = this.Data;
    this.Side1.show(atkInfo, writePower);
    this.Side2.show(defInfo, writePower);
    this.CurStageDesc.text = stageName(curStage);
    this.SmallStageDesc.text = roundName(this.Data);
    this.GoldDesc.text = text("champion_stake", StringHelper.formatNumber(betNum));
    this.Desc.text = text(remainTime > 0 ? "champion_running" : "champion_ended");
    this.Desc.color = remainTime > 0 ? ColorHelper.GreenString : "#d2c4a6";
  }
}

/** The matches on which the player has bet. */
export class ChampionGameGuessList extends RowList<GuessInfo> {
  constructor() {
    super(ChampionGameGuessRender, "champion_noguesses");
  }
}
