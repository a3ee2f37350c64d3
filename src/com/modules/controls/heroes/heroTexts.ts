import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { HeroValue } from "@generated/proto/com/data/vo/hero.ts";

/** The name that the player gave a hero, else the one of the tables. */
export const heroName = (hero: HeroValue): string =>
  hero.heroName || (DataManager.getJsonItem("JsonHero", hero.id)?.name ?? "");

type Stat = "hp" | "pattack" | "mattack" | "pdef" | "mdef" | "speed";

/** Hit points, both attacks, both defences and speed: the order in which screens and tables list them. */
export const sixValues = ({ hp, pattack, mattack, pdef, mdef, speed }: Pick<HeroValue, Stat>): number[] =>
  [hp, pattack, mattack, pdef, mdef, speed].map(Number);

/** The seal that bears the name of a hero's race; none for 0. */
export const racePicture = (race = 0): string =>
  race > 0 ? GameConfig.getImagePath("Common", `bg_attribute_${race}`) : "";
