import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { clamp } from "@com/utils/Mathf.ts";
import type { Image, Label } from "@engine";
import type { Tables } from "@generated/tables.ts";

/** Wins beyond this level count as extra stars. */
export const TOP_LEVEL = 82;

type Level = Tables["JsonRankMatchLevel"];

export const levelRow = (level: number): Level | null =>
  DataManager.getJsonItem("JsonRankMatchLevel", Math.min(level, TOP_LEVEL));

export function showLevel({ name, quality }: Level, label: Label, emblem: Image): void {
  label.text = name;
  label.color = ColorHelper.GetColorStr(quality);
  emblem.skin = GameConfig.getImagePath("RankMatch", `emblem_${clamp(quality, 2, 7)}`);
}
