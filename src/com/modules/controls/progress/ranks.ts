import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { Row } from "@com/data/stores/tables.ts";
import type { Label } from "@engine";

export type Rank = Row<"JsonTarget">;

export const rankOf = (officerLevel: number): Rank | null => DataManager.getJsonItem("JsonTarget", officerLevel);

/** What a player of this rank must reach for a promotion. */
export const goalIdsOf = (rank: Rank): number[] => [rank.task1, rank.task2, rank.task3, rank.task4];

/** The rank's name in the colour of its quality. */
export function writeRank(label: Label, rank: Rank | null): void {
  label.text = rank?.name;
  if (rank) label.color = ColorHelper.GetColorStr(rank.quality);
}
