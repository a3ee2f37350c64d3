import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { RowList } from "@com/modules/controls/lists/RowList.ts";
import type { PinnacleScheduleInfo } from "@generated/proto/com/modules/championGame/data/vo.ts";
import { ChampionGameMainSchRenderUI } from "@generated/ui/championGame/ChampionGameMainSchRenderUI.ts";
import { ChampionGameReplayPopup } from "./ChampionGameReplayPopup.ts";

/** The seals of both sides, by `winner`. */
function sealsOf(winner: number): string[] {
  const [won, drawn] = ["won", "drawn"].map((it) => GameConfig.getSpritePath("Ranks", it));
  const lost = GameConfig.getImagePath("ChampionGame", "defeat");
  return { 1: [won, lost], 2: [lost, won], 3: [drawn, drawn] }[winner] ?? [];
}

const writePower = (power: number): string => text("champion_power") + StringHelper.formatNumber7(power);

class ChampionGameMainSchRender extends ChampionGameMainSchRenderUI<PinnacleScheduleInfo> {
  override commitData(): void {
    const { playerOne, playerTow, winner, pinnacleBattleInfo } = this.Data;
    const seals = sealsOf(winner);
    this.Side1.show(playerOne, writePower, seals[0]);
    this.Side2.show(playerTow, writePower, seals[1]);
    this.onTap(this.BtnDetails, () => ChampionGameReplayPopup.Show(playerOne, playerTow, pinnacleBattleInfo));
  }
}

/** The player's own matches. */
export class ChampionGameScheduleList extends RowList<PinnacleScheduleInfo> {
  constructor() {
    super(ChampionGameMainSchRender, "champion_nomatches");
  }
}
