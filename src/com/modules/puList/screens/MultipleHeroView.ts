import { text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { RowList } from "@com/modules/controls/lists/RowList.ts";
import type * as vo from "@generated/proto/com/modules/puList/data/vo.ts";
import { MultipleHeroItemRenderUI } from "@generated/ui/puList/MultipleHeroItemRenderUI.ts";
import { MultipleHeroRenderUI } from "@generated/ui/puList/MultipleHeroRenderUI.ts";
import { isClaimed, isReady } from "../records.ts";
import { ListScreen } from "./ListScreen.ts";
import { previewRewards } from "./previewRewards.ts";

interface TeamRow {
  team: vo.AccRecomTeamValue;
  /** Hero 0 stands for the whole team. */
  claim(heroId: number): void;
}

class MultipleHeroItemRender extends MultipleHeroItemRenderUI<vo.AccRecomHeroValue> {
  override commitData(): void {
    this.Card.showKind(this.Data.heroId);
    this.Card.grey = this.Data.state === ClaimState.NotYet;
    this.DescLj.visible = isReady(this.Data);
    this.Tick.visible = isClaimed(this.Data);
  }
}

class MultipleHeroRender extends MultipleHeroRenderUI<TeamRow> {
  readonly #heroes = this.heroList.of(MultipleHeroItemRender, {
    tap: (hero) => isReady(hero) && this.Data.claim(hero.heroId),
  });

  override commitData(): void {
    const { team, claim } = this.Data;
    this.Htext1.text = team.name;
    this.Rewards.show(team.rewards);
    this.BuyDesc.ready = text("puList_lj");
    this.BuyDesc.state = team.state;
    this.#heroes.array = team.heros;
    this.onTap(this.BuyDesc.Button, () => previewRewards(text("puList_tjzr"), team, () => claim(0)));
  }
}

class TeamList extends RowList<TeamRow> {
  constructor() {
    super(MultipleHeroRender);
  }
}

/** Recommended teams: a reward for each hero that the player has won, and one for the whole team. */
export class MultipleHeroView extends ListScreen<vo.AccRecomTeamInfoResponse, TeamRow> {
  override readonly place = "arena";
  protected readonly list = this.body(new TeamList());

  commitData(): void {
    this.model.doAccMultipleHero();
  }
  protected get record() {
    return this.model.mulitipleHero;
  }
  protected override get rewardTitle(): string {
    return text("puList_zrjl");
  }
  protected rows({ values }: vo.AccRecomTeamInfoResponse): TeamRow[] {
    return values.map((team) => ({
      team,
      claim: (heroId) => this.onStage && this.model.doAccRecomTeamGet(team.id, heroId),
    }));
  }
}
