import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { ownPerson, personOf } from "@com/modules/controls/people/Person.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { Like } from "@com/modules/controls/ranks/LikeButton.ts";
import type { RankEntry } from "@com/modules/controls/ranks/RankRow.ts";
import { RewardPopup2 } from "@com/modules/controls/rewards/RewardPopup2.ts";
import type { RankValue } from "@generated/proto/com/modules/leaderboard/data/vo.ts";
import { LeaderboardModuleUI } from "@generated/ui/leaderboard/LeaderboardModuleUI.ts";
import { type Board, listedBoards, measures } from "./boards.ts";
import type { LeaderboardModel, Ranking } from "./LeaderboardModel.ts";
import { LeaderboardTRender } from "./LeaderboardTRender.ts";

const ON_PODIUM = 3;

const guildText = (guild: string | null | undefined): string => `${text("leaderboard_jtuan")}：${guild || text("无")}`;

/** One ranking at a time: its first three on a podium, the others in a list, and the player's own place below. */
export class LeaderboardView extends LeaderboardModuleUI {
  declare readonly model: LeaderboardModel;
  readonly #tabs = this.TypeList.of(LeaderboardTRender, {
    tap: (board) => this.#select(board),
    render: (cell) => cell.draw(cell.Data === this.model.selected),
  });

  override initialize(): void {
    const { model } = this;
    this.listen(this, "display", this.#enter);
    this.listen(this, "undisplay", () => model.clear());
    this.listen(GlobalModel.instance, "outdated", this.#askAgain);
    this.listen(GlobalModel.instance, "TypeRedDisplay", () => this.#tabs.refresh());
    this.listen(model, "RanklUpSuccess", (isAnother) => {
      this.commitData();
      if (isAnother) this.ComparisonList.enter();
    });
    this.listen(model, "rankingFailed", () => this.#tabs.refresh());
    // The model also hears an answer that comes after the player has left.
    model.listen(model, "RanklDzUpSuccess", (rewards) => {
      RewardPopup2.Show(rewards);
      this.commitData();
    });
  }

  override commitData(): void {
    const { ranking } = this.model;
    if (!ranking) return;
    const entries = ranking.ranks.map((it) => this.#entryOf(it, ranking));
    const own = entries[ranking.ranks.findIndex((it) => it.role?.id === DataManager.userValue.id)];
    const person = ownPerson();
    const { rank = 0, caption, value } = own ?? {};
    this.TopDesc4.text = text(ranking.board.title);
    this.Podium.show(entries);
    this.ComparisonList.emptyKey = entries.length > 0 ? "leaderboard_nomore" : "leaderboard_empty";
    this.ComparisonList.show(entries.slice(ON_PODIUM), {
      rank,
      person,
      caption,
      value,
      detail: guildText(person.family_name),
    });
  }

  #enter(): void {
    const global = GlobalModel.instance;
    const boards = listedBoards();
    const position = Math.max(
      0,
      boards.findIndex((it) => it.id === global.isModelType),
    );
    global.isModelType = -1;
    this.#tabs.array = boards;
    this.#tabs.scrollTo(position);
    ControlsHelper.startListAnimation(this.#tabs, 1);
    this.TopDesc4.text = "";
    this.Podium.show([], "");
    this.ComparisonList.wait();
    if (boards[position]) this.#select(boards[position]);
  }

  #select(board: Board): void {
    this.model.doRankl(board);
    this.#tabs.refresh();
  }

  #askAgain(): void {
    if (this.model.selected) this.#select(this.model.selected);
  }

  #entryOf({ rank, role, value }: RankValue, ranking: Ranking): RankEntry {
    const [caption, write] = measures[ranking.board.type];
    const written = write(Number(value));
    const id = role?.id ?? 0;
    return {
      rank,
      person: personOf(role),
      detail: guildText(role?.familyName),
      caption: written && text(caption),
      value: written,
      like: rank === 1 ? this.#likeOf(id, ranking) : undefined,
      onTap: () => void openPopup("LineupPreView", id, role?.nickname ?? ""),
    };
  }

  #likeOf(playerId: number, { board, isLiked }: Ranking): Like {
    return {
      given: isLiked,
      pulses: true,
      onLike: () => this.model.doRanklistGift(board, playerId),
      onRepeat: () => LabelAlert.Show(text("leaderboard_nyjdz")),
    };
  }
}
