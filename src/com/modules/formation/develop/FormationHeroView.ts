import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { HeroHelper } from "@com/component/helper/HeroHelper.ts";
import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { heroName, racePicture } from "@com/modules/controls/heroes/heroTexts.ts";
import { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { FormationHeroViewUI } from "@generated/ui/formation/develop/FormationHeroViewUI.ts";
import { loopEffect } from "./parts/effects.ts";

const GLOWS_FROM_QUALITY = 5;
/** By the `evolve_level` of the hero's form. */
const glows: Record<number, string> = { 32: "sg_jinjietow", 100: "sg_jinjiethree" };

/** The hero at the top of a tab or develop page, with name, stars and power; for an empty slot a button that fills it. */
export class FormationHeroView extends FormationHeroViewUI<HeroInfo | null> {
  /** Develop pages show the hero's own name and its stars; tabs the name of the tables, and a star for each quality. */
  isDevelop = false;
  /** Whether the last redraw showed the same hero with more power. */
  hasGained = false;
  #pid = 0;
  #power = 0;

  constructor() {
    super();
    this.Ability.format = (value) => (this.isDevelop ? StringHelper.formatNumber7 : StringHelper.formatNumber)(value);
    this.onTap(this.IsHeroClick, this.#showDetails);
    this.onTap(this.BtnAddHero, () => ModuleManager.getViewByName("Formation")?.replaceHeros());
    this.listen(this.Effect, "complete", () => this.Effect.clear());
    this.listen(this as FormationHeroView, "undisplay", () => this.Effect.clear());
  }

  override commitData(): void {
    const hero = this.Data?.heroValue;
    const row = hero && DataManager.getJsonItem("JsonHero", hero.id);
    const isSame = hero?.pid === this.#pid;
    this.#pid = hero?.pid ?? 0;
    if (!isSame) this.Effect.clear();
    this.Figure.visible = Boolean(row);
    this.BtnAddHero.visible = !hero;
    loopEffect(this.Glow, (row && hero.quality >= GLOWS_FROM_QUALITY && glows[row.evolve_level]) || null);
    if (!row) return;
    const { name } = row;
    this.HeroImg.skin = GameConfig.getSpritePath("HeroBreand", row.model_id);
    this.Name.text = this.isDevelop && heroName(hero) !== name ? `${heroName(hero)}(${name})` : name;
    this.Name.color = ColorHelper.GetColorStr(hero.quality);
    this.Relive.text = `+${hero.reliveLevel}`;
    this.ImgRace.skin = racePicture(row.race_new);
    this.Race.text = HeroHelper.getHeroRaceName(row.race_new);
    this.StarBox.count = this.isDevelop ? hero.qualifications : HeroHelper.GetHeroQuity(hero.quality);
    const power = HeroHelper.GetAbilityNum(hero);
    this.hasGained = isSame && power > this.#power;
    this.#power = power;
    this.Ability.show(power, isSame);
  }

  /** Plays an effect over the hero, once. */
  async celebrate(effect: string): Promise<void> {
    if (await this.Effect.load(GameConfig.getAnimationPath(effect))) this.Effect.play(0, false);
  }

  #showDetails(): void {
    const hero = this.Data?.heroValue;
    if (!hero) return;
    const entry = new ResourceValue({ bid: ResourceType.HeroBid, id: hero.id, tid: hero.pid, heroName: hero.heroName });
    void openPopup("HeroShowPopup", new GoodsData(entry));
  }
}
