import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { joined } from "@com/modules/controls/people/Person.ts";
import { MINUTE_MS } from "@com/utils/durations.ts";
import { serverTime } from "@com/utils/time.ts";
import type { ShowSessionInfo } from "@generated/proto/com/modules/championGame/data/vo.ts";
import { ChampionGameGeneralViewUI } from "@generated/ui/championGame/ChampionGameGeneralViewUI.ts";
import { ChampionGameGenTyRenderUI } from "@generated/ui/championGame/ChampionGameGenTyRenderUI.ts";
import { slotsOf } from "./bracket.ts";
import type { ChampionGameModel, GroupChoice } from "./ChampionGameModel.ts";
import { idleNotice, phaseName, phaseOf, Stage, stageName } from "./phases.ts";

/** The players who enter a round and who are left after it, and its groups in a division. */
type Round = readonly [entrants: number, left: number, groups: number];

const rounds = {
  [Stage.Promotion]: [
    [1024, 256, 4],
    [256, 64, 1],
  ],
  [Stage.Championship]: [
    [64, 8, 8],
    [8, 1, 1],
  ],
} satisfies Record<number, Round[]>;

const nameOf = ([entrants, left]: Round): string => text("champion_roundfromto", entrants, left);

class ChampionGameGenTyRender extends ChampionGameGenTyRenderUI<{ id: number; selected: boolean }> {
  override commitData(): void {
    this.Division.label = text("champion_group", this.Data.id);
    this.Division.selected = this.Data.selected;
  }
}

/** The brackets of a knockout stage, one group at a time. */
export class ChampionGameGeneralView extends ChampionGameGeneralViewUI {
  declare readonly model: ChampionGameModel;
  /** The round that is shown, and the stage's other one. */
  readonly #rounds: Round[];
  #group: GroupChoice;
  readonly #groups = this.TypeList.of(ChampionGameGenTyRender, {
    tap: ({ id, selected }) => selected || this.#pick({ groupId: id }),
  });
  readonly #countdown = new Countdown(this, (seconds) => {
    this.Time.text = seconds > 0 ? StringHelper.formatTime2(seconds) : "";
    this.TimeDesc.visible = seconds > 0;
  });

  constructor(stage: keyof typeof rounds) {
    super();
    this.#rounds = [...rounds[stage]];
    this.#group = { curStage: stage, ranking: this.#rounds[0][0], divisionId: 1, groupId: 1 };
    this.onTap(this.Quarterfinals, () => this.#pick({ ranking: this.#rounds.reverse()[0][0], groupId: 1 }));
    this.listen(this.Divisions, "picked", (divisionId) => this.#pick({ divisionId }));
    this.#showMatches([], this.#group);
  }

  override initialize(): void {
    const { model } = this;
    const ask = () => model.doGetPromotionInfo(this.#group);
    this.watch(GlobalModel.instance, "outdated", ask);
    this.every(MINUTE_MS, ask);
    this.watch(model, "FullChampionshipInfoEvent", this.commitData);
    this.listen(model, "getPromotionInfoEvent", this.#showMatches);
  }

  override commitData(): void {
    const { curStage, divisionId, groupId } = this.#group;
    const [round, other] = this.#rounds;
    const info = this.model.fullChampionshipInfo;
    this.GeneralDesc.text = stageName(curStage) + nameOf(round);
    this.Quarterfinals.label = nameOf(other);
    this.#groups.array = Array.from({ length: round[2] }, (_, i) => ({
      id: i + 1,
      selected: i + 1 === groupId,
    }));
    this.Divisions.visible = Boolean(info) && curStage === Stage.Promotion;
    if (!info) return;
    const phase = phaseOf(info);
    this.Divisions.show(divisionId, info.curDivision);
    this.TypeName.text = phase ? joined(stageName(info.curStage), phaseName(phase)) : idleNotice(info);
    this.#countdown.start(info.seasonOverTime - serverTime());
  }

  /** The bracket is emptied at once, so that it never shows one group under the name of another. */
  #pick(change: Partial<GroupChoice>): void {
    this.#group = { ...this.#group, ...change };
    this.commitData();
    this.#showMatches([], this.#group);
    this.model.doGetPromotionInfo(this.#group);
  }

  #showMatches(matches: readonly ShowSessionInfo[], group: GroupChoice): void {
    const isPicked = Object.entries(this.#group).every(([key, value]) => group[key as keyof GroupChoice] === value);
    if (isPicked) this.Bracket.show(slotsOf(matches, group.curStage), group.ranking);
  }
}
