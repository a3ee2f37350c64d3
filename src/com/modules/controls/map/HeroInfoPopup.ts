import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { HeroHelper } from "@com/component/helper/HeroHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { Row } from "@com/data/stores/tables.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { racePicture } from "@com/modules/controls/heroes/heroTexts.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { EventValue } from "@generated/proto/com/data/vo/map.ts";
import { HeroInfoPopupUI } from "@generated/ui/controls/map/HeroInfoPopupUI.ts";
import { withOneHero, withTeam } from "./actions.ts";
import { markerPopup, objectByPid, type Placement, place, sexPicture, showDistance } from "./markerPopups.ts";

/** The strength of a hero who appears for this player alone. */
const PERSONAL = 4003;
/** The kind of map object, as a refresh names it. */
const WILD_HERO = 2;
const REFRESH_PERIOD = 5000;
const MOST_STARS = 7;
/** In the order of a hero's growth values. */
const stats = [
  ["Hp", "hp", "common_hplabel"],
  ["PAtk", "pattack", "common_patklabel"],
  ["MAtk", "mattack", "common_matklabel"],
  ["PDef", "pdef", "common_pdeflabel"],
  ["MDef", "mdef", "common_mdeflabel"],
  ["Speed", "speed", "common_speedlabel"],
] as const;

/** A wild hero or a boss on the world map. One with an `id` of 0 or less is too far away to be known. */
export class HeroInfoPopup extends popup("HeroInfoPopup", HeroInfoPopupUI<HeroValue>, markerPopup) {
  #isBoss = false;

  constructor() {
    super();
    this.ani1.play();
    const fight = (lineup: string): void => this.#fight(lineup);
    this.onTap(this.BtnFight, () => (this.#isBoss ? withTeam(fight) : withOneHero(fight)));
    this.onTap(this.BtnCatch, this.#catch);
    this.watch(GlobalModel.instance, "outdated", this.#refresh);
    this.every(REFRESH_PERIOD, this.#refresh);
    this.listen(GlobalModel.instance, "UpdateMapWildInfo", this.#beaten);
  }

  onShow(hero: HeroValue, placement: Placement, isBoss = false): void {
    place(this, placement);
    this.#isBoss = isBoss;
    this.Data = hero;
  }

  override commitData(): void {
    const hero = this.Data;
    const row = hero.id > 0 ? DataManager.getJsonItem("JsonHero", hero.id) : null;
    const grade = hero.strength === PERSONAL ? null : DataManager.getJsonItem("JsonHeroStrength", hero.strength);
    if (row) this.#showKnown(hero, row);
    else this.#showUnknown();
    if (grade) {
      this.Name.text = grade.name + this.Name.text;
      this.Name.color = ColorHelper.GetColorStr(grade.quality);
      if (!row) this.Strength.text = grade.name;
    }
    this.Stars.count = row || grade ? Math.min(MOST_STARS, hero.quality) : 0;
    this.HeadImg.visible = this.FarLabel.visible = row === null;
    this.BtnFight.visible = row !== null && Number(hero.remainHp) > 0;
    this.BtnCatch.visible = row !== null;
    showDistance(this.DistanceLabel, { id: hero.pid, latlng: hero.latlng });
  }

  #showKnown(hero: HeroValue, row: Row<"JsonHero">): void {
    const race = Number.parseInt(String(row.race_new), 10);
    const health = hero.hp ? Number(hero.remainHp ?? 0) / Number(hero.hp) : 1;
    const growth = (hero.grownvalue ?? "").split(",");
    this.Name.text = row.name;
    this.Name.color = ColorHelper.GetColorStr(HeroHelper.GetHeroQuality(hero));
    this.Role.model = hero.fashionId;
    this.SexImg.skin = sexPicture(hero.sex);
    this.ImgRace.skin = racePicture(race);
    this.Race.text = HeroHelper.getHeroRaceName(race);
    this.Level.text = `${text("common_levellabel2")}Lv.${hero.level}`;
    this.Ability.text = text("common_abilitylabel") + HeroHelper.GetAbilityNum(hero);
    this.ReliveLevel.text = text("common_relivelevellabel") + text("common_levellabel", hero.reliveLevel);
    this.Cha.text = text("common_chalabel") + HeroHelper.GetHeroChaStr(hero);
    this.Strength.text = text("common_strengthlabel") + HeroHelper.GetHeroStrengthStr(hero);
    for (const [i, [label, field, key]] of stats.entries()) {
      this[label].text = text(key) + (hero[field] ?? 0) + text("common_herogrownlabel", growth[i] || 0);
    }
    this.Fatigue.text = `${Math.floor(health * 100)}%`;
    this.FatigueProgress.value = health;
  }

  #showUnknown(): void {
    const unknown = text("map_noknowlabel");
    this.Name.text = text("map_noknowheronamelabel");
    this.Name.color = ColorHelper.GrayString;
    this.Role.model = 0;
    this.SexImg.skin = "";
    this.ImgRace.skin = racePicture(1);
    this.Race.text = unknown;
    this.Level.text = `${text("common_levellabel2")}Lv.??`;
    this.Ability.text = `${text("common_abilitylabel")}????`;
    this.ReliveLevel.text = `${text("common_relivelevellabel")}??`;
    this.Cha.text = text("common_chalabel") + unknown;
    this.Strength.text = text("common_strengthlabel") + unknown;
    for (const [label, , key] of stats) this[label].text = `${text(key)}??`;
    this.Fatigue.text = "??%";
    this.FatigueProgress.value = 1;
  }

  get #object(): EventValue {
    const { pid, id: otherId } = this.Data;
    return objectByPid(pid, "hero", "boss") ?? new EventValue({ pid, otherId });
  }

  #refresh(): void {
    if (this.Data && this.Data.strength !== PERSONAL) GlobalModel.instance.doUpdateMapThings(WILD_HERO, this.Data.pid);
  }

  #beaten(id: number): void {
    if (id !== this.#object.id) return;
    this.Data.remainHp = 0n;
    this.commitData();
  }

  #fight(lineup: string): void {
    const global = GlobalModel.instance;
    const { id, pid, strength } = this.Data;
    const object = this.#object;
    global.isWorldKey(object);
    if (strength === PERSONAL && !this.#isBoss) global.doNpcFight(lineup, object.id, pid < 0 ? id : pid);
    else global.doCatchFightMonster(lineup, object.id, pid);
    hooks.worldMap.hide();
  }

  #catch(): void {
    void openPopup("CatchPopup", this.#object);
    hooks.worldMap.hide();
  }
}
