import { popup } from "@com/modules/controls/popup.ts";
import { hidePopup } from "@com/modules/controls/popups.ts";
import { replayBattle } from "@com/modules/controls/ranks/replayBattle.ts";
import type { PinnacleBattleInfo } from "@generated/proto/com/modules/championGame/data/vo.ts";
import { ChampionGameReplayPopupUI } from "@generated/ui/championGame/ChampionGameReplayPopupUI.ts";
import { ChampionGameReplayRenderUI } from "@generated/ui/championGame/ChampionGameReplayRenderUI.ts";
import type { Contestant } from "./MatchSide.ts";

interface Entry {
  first: Contestant;
  second: Contestant;
  battle: PinnacleBattleInfo;
}

class ChampionGameReplayRender extends ChampionGameReplayRenderUI<Entry> {
  override commitData(): void {
    const { first, second, battle } = this.Data;
    this.Side1.show(first, battle.isWin);
    this.Side2.show(second, battle.isWin);
  }
}

/** The battles of a match, each with both lineups, its winner and its replay. */
export class ChampionGameReplayPopup extends popup("ChampionGameReplayPopup", ChampionGameReplayPopupUI) {
  readonly #entries = this.DaList.of(ChampionGameReplayRender, {
    setUp: (cell) => cell.onTap(cell.BtnReplay, () => this.#replay(cell.Data.battle)),
  });

  onShow(first: Contestant, second: Contestant, battles: readonly PinnacleBattleInfo[]): void {
    this.#entries.array = battles.map((battle) => ({ first, second, battle }));
    this.Nothing.visible = battles.length === 0;
  }

  #replay({ battlekey }: PinnacleBattleInfo): void {
    if (!battlekey) return;
    replayBattle(battlekey);
    this.close();
    hidePopup("ChampionGameMainSchPopup");
  }
}
