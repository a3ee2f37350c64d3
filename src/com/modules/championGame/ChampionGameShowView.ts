import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { joined, serverName } from "@com/modules/controls/people/Person.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { RankEntry } from "@com/modules/controls/ranks/RankRow.ts";
import { MINUTE_MS } from "@com/utils/durations.ts";
import type { PinnacleMainRankInfo } from "@generated/proto/com/modules/championGame/data/vo.ts";
import { ChampionGameShowViewUI } from "@generated/ui/championGame/ChampionGameShowViewUI.ts";
import { ChampionPlaceUI } from "@generated/ui/championGame/ChampionPlaceUI.ts";
import { ChampionGameMainSchPopup } from "./ChampionGameMainSchPopup.ts";
import type { ChampionGameModel } from "./ChampionGameModel.ts";
import { ChampionGameRankPopup } from "./ChampionGameRankPopup.ts";
import { ChampionLineUpPopup } from "./ChampionLineUpPopup.ts";
import { idleNotice, phaseName, phaseOf, stageName } from "./phases.ts";

const PLACES = [1, 2, 3, 4, 5, 6, 7, 8];
const ON_PODIUM = 3;

function entryOf({ rank, characterId, nickname, fashionId, serverId }: PinnacleMainRankInfo): RankEntry {
  return {
    rank,
    person: { nickname: nickname ?? "", fashionId },
    server: serverName(serverId),
    value: text("rank_place", rank),
    onTap: () => void openPopup("LineupPreView", characterId, nickname),
  };
}

/** One of the places behind the podium. */
class ChampionPlace extends ChampionPlaceUI<{ rank: number; entry?: RankEntry }> {
  override commitData(): void {
    const { rank, entry } = this.Data;
    this.No.text = text("rank_place", rank);
    this.Head.show(entry?.person ?? {});
    this.Name.text = entry?.person.nickname ?? text("rank_none");
    this.Server.text = entry?.server;
  }
}

/** The opening screen: the season, a division's best eight, and the ways into the tournament. */
export class ChampionGameShowView extends ChampionGameShowViewUI {
  declare readonly model: ChampionGameModel;
  readonly #places = this.Places.of(ChampionPlace, { tap: ({ entry }) => entry?.onTap?.() });

  /** The division that the player has chosen; 0 = his own. */
  #picked = 0;

  constructor(enterTournament: () => void) {
    super();
    this.onTap(this.BtnChallenge, enterTournament);
    this.onTap(this.BtnMySchedule, () => ChampionGameMainSchPopup.Show(enterTournament));
    this.onTap(this.BtnRank, () => ChampionGameRankPopup.Show());
    this.onTap(this.BtnSetUp, () => ChampionLineUpPopup.Show());
    this.#showBest([]);
  }

  override initialize(): void {
    const { model } = this;
    const ask = () => model.doFullChampionshipInfo();
    this.watch(GlobalModel.instance, "outdated", ask);
    this.every(MINUTE_MS, ask);
    this.watch(model, ["FullChampionshipInfoEvent", "PinnacleUpLineEvent"], this.commitData);
    this.listen(this.Divisions, "picked", (division) => {
      this.#picked = division;
      model.doFullChampionshipBase(division);
    });
    this.listen(model, "FullChampionshipBaseEvent", this.#showDivision);
  }

  override commitData(): void {
    const info = this.model.fullChampionshipInfo;
    this.Divisions.visible = Boolean(info);
    if (!info) return;
    const best = info.mineInfo?.rankTop ?? 0;
    const phase = phaseOf(info);
    this.Season.text = text("champion_season", info.seasonNum);
    this.Phase.text = phase ? joined(stageName(info.curStage), phaseName(phase)) : idleNotice(info);
    this.MainRank.text = best > 0 ? text("champion_bestrank", best) : text("champion_bestnone", text("rank_none"));
    if (this.#picked === 0) this.#showDivision(info.showInfo, info.curDivision);
    else this.model.doFullChampionshipBase(this.#picked);
  }

  #showDivision(best: readonly PinnacleMainRankInfo[], division: number): void {
    this.Divisions.show(division, this.model.fullChampionshipInfo?.curDivision ?? 0);
    this.#showBest(best);
  }

  #showBest(best: readonly PinnacleMainRankInfo[]): void {
    const entries = best.map(entryOf);
    const places = PLACES.map((rank) => ({ rank, entry: entries.findLast((it) => it.rank === rank) }));
    this.Podium.show(
      places.map((it) => it.entry),
      text("rank_none"),
    );
    this.#places.array = places.slice(ON_PODIUM);
  }
}
