import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { heroName } from "@com/modules/controls/heroes/heroTexts.ts";
import type { Label } from "@engine";
import type { HeroValue } from "@generated/proto/com/data/vo/hero.ts";

export const heroRow = (hero: HeroValue) => DataManager.getJsonItem("JsonHero", hero.id);

/** Writes "赵云+3", coloured by quality. */
export function writeHeroName(label: Label, hero: HeroValue): void {
  label.text = `${heroName(hero)}+${hero.reliveLevel}`;
  label.color = ColorHelper.GetColorStr(hero.quality);
}
