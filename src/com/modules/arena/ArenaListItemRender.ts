import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { medalOf } from "@com/modules/controls/ranks/RankRow.ts";
import type { ArenaValue } from "@generated/proto/com/modules/arena/data/vo.ts";
import { ArenaListItemRenderUI } from "@generated/ui/arena/ArenaListItemRenderUI.ts";
import { EntryState, freeAttemptsText, isOutOfReach } from "./ArenaConst.ts";
import { ArenaHeroCell } from "./ArenaHeroCell.ts";
import type { ArenaModel } from "./ArenaModel.ts";

/** One entry of the ladder: an opponent with their lineup, or the player. */
export class ArenaListItemRender extends ArenaListItemRenderUI<ArenaValue> {
  readonly #heroes = this.ArenaListline.of(ArenaHeroCell);

  draw(model: ArenaModel): void {
    const { nickname, rank, points, battleNum, heros, state } = this.Data;
    const isOwn = state === EntryState.Own;
    this.Frame.skin = GameConfig.getImagePath("Common", isOwn ? "row_select" : "row");
    this.Mine.visible = isOwn;
    this.Medal.skin = medalOf(rank);
    this.Place.visible = !medalOf(rank);
    this.Rank.text = rank;
    this.Head.show(this.Data);
    this.Name.text = nickname;
    this.Effectiveness.text = text("arena_combateffectiveness") + StringHelper.formatNumber(Number(battleNum));
    this.Score.text = text("arena_score") + points;
    this.#heroes.array = heros;
    this.#drawButtons(model);
  }

  #drawButtons({ arenaInfo, attempts }: ArenaModel): void {
    const { rank, state } = this.Data;
    const free = arenaInfo.rmFreeNum;
    this.Prohibited.visible = state === EntryState.Challenge && isOutOfReach(rank, arenaInfo.rank);
    this.ChallengeButton.visible = state === EntryState.Challenge && !this.Prohibited.visible;
    this.ChallengeButton.label = text(free > 0 ? "arena_freechallenge" : "arena_challenge");
    this.AllChallengeButton.visible = state === EntryState.Sweep;
    const hasButton = this.ChallengeButton.visible || this.AllChallengeButton.visible;
    this.FreeNum.text = hasButton ? freeAttemptsText(free) : "";
    AnimHelper.planImgAndStopAnim(["AnimButtonChallenge", "AnimButtonAllChallenge"], hasButton && attempts > 0, this);
  }
}
