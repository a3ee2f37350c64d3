import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { TOP_HERO_LEVEL, Training } from "@com/global/formation/trainingRules.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { sixValues } from "@com/modules/controls/heroes/heroTexts.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import type { HeroInfo, HeroLevelUpResponse } from "@generated/proto/com/data/vo/hero.ts";
import { LevelPanelUI } from "@generated/ui/formation/develop/LevelPanelUI.ts";
import { canTrainNow, followHero, isAbout } from "../heroChanges.ts";
import type { FormationModel } from "../model.ts";

/** What the level tab and the level page share: the preview of the next level, and paying for it with hero soul. */
export class LevelPanel extends LevelPanelUI<HeroInfo | null> {
  declare readonly model: FormationModel;
  /** Null until the preview for the shown hero has arrived. */
  protected preview: HeroLevelUpResponse | null = null;

  /** A hero rises no higher than the player. */
  protected get isCapped(): boolean {
    return (this.Data?.heroValue?.level ?? 0) >= DataManager.userValue.level;
  }

  override initialize(): void {
    followHero(this, this.model);
    this.listen(GlobalModel.instance, "playerLevelUp", this.commitData);
    this.listen(this.model, "heroLevelUpSuccessEvent", (isCheck, reply) => {
      if (!isAbout(this.Data, reply)) return;
      if (isCheck) this.setNextData(reply);
      else void this.Hero.celebrate("ubo_upgrade");
    });
  }

  override commitData(): void {
    const hero = this.Data?.heroValue ?? null;
    this.preview = null;
    // After a level of the same hero the old prices stay until the new ones are here.
    if (this.Hero.Data !== this.Data) this.showPrices(null);
    this.Hero.Data = this.Data;
    this.Stats.show(hero);
    const isTop = hero !== null && hero.level >= TOP_HERO_LEVEL;
    for (const it of [this.UpMoney, this.UpFiveMoney])
      it.note = isTop ? text("gear_top") : this.isCapped ? text("gear_capped") : "";
    for (const it of [this.upOneBtn, this.upFiveBtn]) it.unlit = !hero || this.isCapped;
    this.NextLevel.visible = !isTop;
    this.showStock();
    if (hero) this.model.doHeroLevelUp(hero.pid, 1, 1);
  }

  /** The dot stands on the larger step that is within reach. */
  showStock(): void {
    const player = DataManager.userValue;
    const isFarBelow = (this.Data?.heroValue?.level ?? 0) + 5 < player.level;
    const canRiseByFive = isFarBelow && this.preview !== null && player.hero_soul >= this.preview.moreCost;
    const canRise = canTrainNow(Training.Level, this.Data);
    this.Red2.visible = canRise && (canRiseByFive || !this.upOneBtn.visible);
    this.Red1.visible = canRise && !this.Red2.visible;
  }

  setNextData(reply: HeroLevelUpResponse): void {
    this.preview = reply;
    if (this.NextLevel.visible) this.Stats.showNext(sixValues(reply));
    this.showPrices(reply);
    this.showStock();
  }

  protected showPrices(preview: HeroLevelUpResponse | null): void {
    this.UpMoney.amount = preview?.oneCost ?? null;
    this.UpFiveMoney.amount = preview?.moreCost ?? null;
  }

  /** Asks for levels if the player can pay for the first one, and tells whether it did. */
  protected levelUp(pid: number, levels: number): boolean {
    if (!this.preview) this.commitData();
    if (!this.preview || !UseItemAlert.CheckShow(UseItemAlert.HEROSOUL, this.preview.oneCost)) return false;
    this.model.doHeroLevelUp(pid, levels);
    return true;
  }
}
