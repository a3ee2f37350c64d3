import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { placeOpenLevel } from "@com/data/stores/heroes.ts";
import type { HeroValue } from "@generated/proto/com/data/vo/hero.ts";

/** The name that the player gave a hero, else the one of the tables. */
export const heroName = (hero: HeroValue): string =>
  hero.heroName || (DataManager.getJsonItem("JsonHero", hero.id)?.name ?? "");

type Stat = "hp" | "pattack" | "mattack" | "pdef" | "mdef" | "speed";

/** Hit points, both attacks, both defences and speed: the order in which screens and tables list them. */
export const sixValues = ({ hp, pattack, mattack, pdef, mdef, speed }: Pick<HeroValue, Stat>): number[] =>
  [hp, pattack, mattack, pdef, mdef, speed].map(Number);

/** Says at which level a battle position (from 1) opens; empty once it is open. */
export function positionLock(position: number): string {
  const level = placeOpenLevel(position);
  return level > DataManager.userValue.level ? text(`formation_${level}levelunlocklabel` as TextKey) : "";
}

/** The seal that bears the name of a hero's race; none for 0. */
export const racePicture = (race = 0): string =>
  race > 0 ? GameConfig.getImagePath("Common", `bg_attribute_${race}`) : "";
