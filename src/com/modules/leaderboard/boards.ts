import { StringHelper, type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isSlotWithheld } from "@com/data/payments.ts";
import { leaderboardSlots, RedSlot } from "@com/data/RedSlot.ts";

/** What the server ranks by. */
export const BoardType = { Level: 1, Power: 2, HeroPower: 3, Floor: 4, Tower: 5, RankMatch: 6, Officer: 7 } as const;
export type BoardType = (typeof BoardType)[keyof typeof BoardType];

/** A tab of the screen. */
export interface Board {
  /** Its row of `JsonRankList`. */
  id: number;
  type: BoardType;
  label: TextKey;
  /** The title of the column of values. */
  title: TextKey;
  /** Lit while the board's like is open. */
  slot: number;
}

const boards: Board[] = [
  { id: 1, type: BoardType.Level, label: "leaderboard_dj", title: "leaderboard_dj", slot: RedSlot.Leaderboard1 },
  { id: 2, type: BoardType.Power, label: "leaderboard_zl", title: "leaderboard_zl", slot: RedSlot.Leaderboard2 },
  {
    id: 3,
    type: BoardType.HeroPower,
    label: "leaderboard_jlzl",
    title: "leaderboard_jlzl",
    slot: RedSlot.Leaderboard3,
  },
  { id: 4, type: BoardType.Floor, label: "leaderboard_kgph", title: "leaderboard_kgs", slot: RedSlot.Leaderboard4 },
  { id: 5, type: BoardType.Tower, label: "leaderboard_slph", title: "leaderboard_slt", slot: RedSlot.Leaderboard5 },
  { id: 6, type: BoardType.RankMatch, label: "leaderboard_pwph", title: "leaderboard_pw", slot: RedSlot.Leaderboard6 },
  // The server has no board of points, and answers with that of the officers; the table hides this tab.
  { id: 7, type: BoardType.Officer, label: "leaderboard_jfph", title: "积分", slot: RedSlot.LuckyWheel },
  { id: 8, type: BoardType.Officer, label: "官阶", title: "leaderboard_gj", slot: RedSlot.Leaderboard8 },
];

export const listedBoards = (): Board[] =>
  boards.filter(({ id, slot }) => {
    const row = DataManager.getJsonItem("JsonRankList", id);
    return row?.name && row.isShow !== 0 && !isSlotWithheld(slot);
  });

export const likeSlotOf = (type: BoardType): RedSlot => leaderboardSlots[type - 1]!;

const TOP_MATCH_LEVEL = 82;
const TOP_OFFICER = 17;

const nameOf = (row: { name: string } | null): string => row?.name ?? "";

/** What each board calls its value, and how it writes it. */
export const measures: Record<BoardType, [caption: TextKey, write: (value: number) => string]> = {
  [BoardType.Level]: ["leaderboard_dj", StringHelper.formatNumber],
  [BoardType.Power]: ["leaderboard_zl", StringHelper.formatNumber],
  [BoardType.HeroPower]: ["leaderboard_jlzlsd", StringHelper.formatNumber],
  [BoardType.Floor]: ["leaderboard_kgs", StringHelper.formatNumber],
  [BoardType.Tower]: ["leaderboard_slc", StringHelper.formatNumber],
  [BoardType.RankMatch]: [
    "leaderboard_dw",
    (level) => nameOf(DataManager.getJsonItem("JsonRankMatchLevel", Math.min(level, TOP_MATCH_LEVEL))),
  ],
  [BoardType.Officer]: [
    "leaderboard_gj",
    (level) =>
      level === 1
        ? text("leaderboard_xz")
        : nameOf(DataManager.getJsonItem("JsonTarget", Math.min(level, TOP_OFFICER))),
  ],
};
