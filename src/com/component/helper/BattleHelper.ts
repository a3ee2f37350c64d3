import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { anyOf, sumOf } from "@com/utils/lists.ts";
import type { HeroSelectData } from "./HeroHelper.ts";

export class BattleHelper {
  static readonly backgrounds = ["battle1", "battle2", "battle3", "battle4", "battle5", "battle6", "battle7"];

  /** Scenery of the player's province, where its place is known. */
  static getRandomBackground(): string {
    const place = GameConfig.geoLocationPos;
    const scenes = place?.adCode ? DataManager.getJsonItem("JsonHeroAdRefresh", place.adCode1)?.scenes : null;
    return scenes ? anyOf(String(scenes).split(",")) : BattleHelper.getBattleBackground();
  }

  /** Any of them, but always the same for one battle. */
  static getBattleBackground(battleKey?: string): string {
    const { backgrounds } = BattleHelper;
    if (!battleKey) return anyOf(backgrounds);
    const sum = sumOf(Array.from(battleKey).map((it) => it.charCodeAt(0)));
    return backgrounds[sum % backgrounds.length]!;
  }

  /** The lineup of a fight request: pid and place of each hero. */
  static getFightHeroListStr(heroes: readonly HeroSelectData[]): string {
    return heroes.map((it) => `${it.heroInfo.heroValue?.pid ?? 0},${it.selectTeamPos}`).join("|");
  }
}
