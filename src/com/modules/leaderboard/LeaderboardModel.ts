import { Model } from "@com/base/Model.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { leaderboard } from "@com/server/operations/contests.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import {
  RanklistGiftRequest,
  type RanklistGiftResponse,
  RanklistRequest,
  type RanklistResponse,
  type RankValue,
} from "@generated/proto/com/modules/leaderboard/data/vo.ts";
import { type Board, type BoardType, likeSlotOf } from "./boards.ts";

type LeaderboardEvents = {
  /** `ranking` is new, and perhaps that of another board. */
  RanklUpSuccess: [isAnother: boolean];
  /** The selected board could not be fetched. */
  rankingFailed: [];
  RanklDzUpSuccess: [rewards: readonly ResourceValue[]];
};

export interface Ranking {
  board: Board;
  ranks: readonly RankValue[];
  /** The player has liked the board's first. */
  isLiked: boolean;
}

/** The board that the player has selected, and the last ranking that has arrived. */
export class LeaderboardModel extends Model<LeaderboardEvents> {
  selected: Board | null = null;
  ranking: Ranking | null = null;

  override initialize(): void {
    this.addRequest(leaderboard.Rankl, this.#ranked, { refused: this.#failed });
    this.addRequest(leaderboard.RanklDz, this.#liked);
  }

  doRankl(board: Board): void {
    this.selected = board;
    this.request(leaderboard.Rankl, new RanklistRequest({ type: board.type }));
  }

  doRanklistGift({ type }: Board, pid: number): void {
    this.request(leaderboard.RanklDz, new RanklistGiftRequest({ type, pid }));
  }

  clear(): void {
    this.selected = this.ranking = null;
  }

  #ranked({ ranks, isLike }: RanklistResponse, { type }: RanklistRequest): void {
    const board = this.selected;
    // The player has moved on to another board, or has left.
    if (board?.type !== type) return;
    const isLiked = isLike === 1;
    const isAnother = this.ranking?.board !== board;
    this.ranking = { board, ranks, isLiked };
    if (ranks.some((it) => it.rank === 1)) GlobalModel.instance.redChange(likeSlotOf(board.type), isLiked ? 0 : 1);
    this.dispatchEvent("RanklUpSuccess", isAnother);
  }

  /** The ranking that is shown stays, and its tab is selected again. */
  #failed({ type }: RanklistRequest): void {
    if (this.selected?.type !== type) return;
    if (this.ranking) this.selected = this.ranking.board;
    this.dispatchEvent("rankingFailed");
  }

  #liked({ values }: RanklistGiftResponse, { type }: RanklistGiftRequest): void {
    if (this.ranking?.board.type === type) this.ranking.isLiked = true;
    GlobalModel.instance.redChange(likeSlotOf(type as BoardType), 0);
    this.dispatchEvent("RanklDzUpSuccess", values);
  }
}
