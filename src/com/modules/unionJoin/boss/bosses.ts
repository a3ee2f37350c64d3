import { HeroHelper } from "@com/component/helper/HeroHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { racePicture } from "@com/modules/controls/heroes/heroTexts.ts";
import type { Tables } from "@generated/tables.ts";

export type BossRow = Tables["JsonFamilyBOSS"];

/** How a floor's boss is shown. */
export function lookOf({ name, heros_Id, boss_quality }: BossRow) {
  const hero = DataManager.getJsonItem("JsonHero", heros_Id);
  return {
    name,
    grade: HeroHelper.GetHeroQuity(boss_quality),
    head: hero ? GameConfig.getHeadImagePath(`hero_${hero.model_id}`) : "",
    body: hero ? GameConfig.getHeroBreandImagePath(hero.model_id) : "",
    race: racePicture(hero?.race_new),
  };
}

/** A floor's reward for a fight, in which the silver is a hundredth of the damage. */
export function damageReward(rewards: string | null, damage: number): string {
  const silver = `${ResourceType.ResourceBid},${ResourceType.SilverID},${Math.ceil(damage / 100)}`;
  if (!rewards) return silver;
  const items = rewards.split("|");
  const index = items.findIndex((it) => Number(it.split(",")[1]) === ResourceType.SilverID);
  return (index < 0 ? items : items.with(index, silver)).join("|");
}
