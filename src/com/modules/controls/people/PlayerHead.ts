import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { PlayerHeadUI } from "@generated/ui/controls/people/PlayerHeadUI.ts";
import type { Person } from "./Person.ts";

/** The picture of a portrait; robots and guards have a hero's model in its place. */
export function headOf(fashionId = 0): string {
  const icon = DataManager.getJsonItem("JsonDress", fashionId)?.head_icon;
  return GameConfig.getHeadImagePath(icon ?? (isHeroModel(fashionId) ? `hero_${fashionId}` : "tx_null"));
}

const isHeroModel = (id: number): boolean => DataManager.getJsonItem("JsonHero", id)?.model_id === id;

/** A player's head in its ring, in any size, with the level below. */
export class PlayerHead extends PlayerHeadUI {
  show({ fashionId, level }: Pick<Person, "fashionId" | "level">): void {
    this.Head.skin = headOf(fashionId);
    this.Level.text = level ? level + text("common_level") : "";
  }
}

/** The whole figure that belongs to a portrait, 400 x 600. */
export function bodyOf(fashionId = 0): string {
  if (isHeroModel(fashionId)) return GameConfig.getHeroBreandImagePath(fashionId);
  return GameConfig.getHeroImagePath(`body_${DataManager.getJsonItem("JsonDress", fashionId) ? fashionId : 11111}`);
}
