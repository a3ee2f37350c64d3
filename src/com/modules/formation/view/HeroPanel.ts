import { HeroHelper } from "@com/component/helper/HeroHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { racePicture } from "@com/modules/controls/heroes/heroTexts.ts";
import { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { ViewPart } from "@engine";
import type { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { FormationModuleUI } from "@generated/ui/formation/FormationModuleUI.ts";
import { heroRow, writeHeroName } from "../heroLook.ts";

/** The selected hero on the lineup screen: figure, power and attributes. */
export class HeroPanel extends ViewPart<FormationModuleUI> {
  #hero: HeroValue | null = null;

  constructor(view: FormationModuleUI) {
    super(view);
    this.onTap([view.BtnTalent, view.IsHeroClick], this.onBtnTalent);
    this.onTap(view.BtnMore, this.onBtnMore);
    this.onTap([view.BtnRestraint, view.Reca], () => openPopup("RestraintPopup"));
  }

  show(hero: HeroValue | null): void {
    const { view } = this;
    if (hero && hero.pid !== this.#hero?.pid) this.#stepForward();
    this.#hero = hero;
    const model = hero && heroRow(hero)?.model_id;
    view.HeroImg.skin = model ? GameConfig.getHeroBreandImagePath(model) : "";
    view.HeroInfo.visible = view.HeroShadow.visible = hero !== null;
    view.BtnAddHero.visible = !hero;
    const labels = [view.AddHp, view.AddPAtk, view.AddMAtk, view.AddPDef, view.AddMDef, view.AddSpeed];
    const values = hero && [hero.hp, hero.pattack, hero.mattack, hero.pdef, hero.mdef, hero.speed];
    for (const [i, label] of labels.entries()) label.text = StringHelper.formatNumber7(Number(values?.[i] ?? 0));
    view.LevelNum.text = hero ? text("formation_dengjinum", hero.level, DataManager.userValue.level) : "";
    if (!hero) return;
    writeHeroName(view.HeroName, hero);
    view.Reca.skin = racePicture(heroRow(hero)?.race_new);
    view.HeroStars.count = hero.qualifications;
    view.Ability.text = text("formation_power", StringHelper.formatNumber7(HeroHelper.GetAbilityNum(hero)));
  }

  onBtnTalent(): void {
    if (!this.#hero) return;
    const { id, pid, heroName, quality } = this.#hero;
    const entry = new ResourceValue({ bid: ResourceType.HeroBid, id, tid: pid, heroName, ctype: `${quality}` });
    void openPopup("HeroShowPopup", new GoodsData(entry));
  }

  onBtnMore(): void {
    if (!this.#hero) return;
    GlobalModel.instance.doHeroSuit(this.#hero.pid);
    void openPopup("MoreAttributePopup", this.#hero.pid);
  }

  #stepForward(): void {
    const { HeroImg } = this.view;
    Object.assign(HeroImg, { alpha: 0, scale: 0.92 });
    this.tween(HeroImg, { alpha: 1, scale: 1 }, 220);
  }
}
