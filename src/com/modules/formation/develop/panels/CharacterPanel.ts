import { priceIn } from "@com/component/helper/prices.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { FIXED_CHARACTER_GOLD } from "@com/global/formation/prices.ts";
import { Training } from "@com/global/formation/trainingRules.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { noteChange, setPrice } from "@engine";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { CharacterPanelUI } from "@generated/ui/formation/develop/CharacterPanelUI.ts";
import { canTrainNow, followHero, isAbout } from "../heroChanges.ts";
import type { FormationModel } from "../model.ts";
import { playChime } from "../parts/effects.ts";

/** The row of `JsonConsumeItem` that prices a wash. */
const WASH = 7001;

/** What the character tab and page share: washing a new character, and taking it or keeping the old one. */
export class CharacterPanel extends CharacterPanelUI<HeroInfo | null> {
  declare readonly model: FormationModel;
  /** The character that waits for the player's decision. */
  protected washed: string | null = null;
  /** Whether the server has told if one does. Until then another wash might discard it unseen. */
  #isKnown = false;

  override initialize(): void {
    this.ItemNum.show(UseItemAlert.ZHUANHYI, priceIn(WASH)?.num ?? 0);
    this.FixCostNum.show(UseItemAlert.GOLD, FIXED_CHARACTER_GOLD);
    this.onTap(this.BtnChange, this.wash);
    setPrice(this.BtnChange, this.FixCostNum, () => this.IsFix.selected);
    this.onTap(this.BtnTh, () => this.Data?.heroValue && this.replace(this.Data.heroValue.pid));
    this.onTap(this.BtnNth, () => this.Data?.heroValue && this.model.doHeroChaWash(this.Data.heroValue.pid, 0, 0, 0));
    followHero(this, this.model);
    this.listen(this.model, "heroChaWashSuccessEvent", (reply, request) => {
      if (!isAbout(this.Data, reply)) return;
      this.#isKnown = true;
      this.washed = request.hasIsReplace() && request.ischeck !== 1 ? null : reply.chaWash;
      this.initData();
      const isKept = request.hasIsReplace() && request.isReplace === 0;
      if (request.ischeck === 1 || isKept) return;
      // Another wash would discard the new character.
      noteChange(this.BtnChange);
      playChime();
      void this.Hero.celebrate("ubo_cha");
    });
  }

  override commitData(): void {
    this.washed = null;
    this.#isKnown = false;
    this.initData();
    if (this.Data?.heroValue) this.model.doHeroChaWash(this.Data.heroValue.pid, 0, 1, 0);
  }

  initData(): void {
    const hero = this.Data?.heroValue ?? null;
    this.Hero.Data = this.Data;
    this.Stats.show(hero);
    this.Current.show(text("formation_curchalabel"), hero?.cha ?? null, text("formation_chanoattrlabel"));
    const without = text(this.washed ? "formation_chanobonus" : "formation_chanotwashed");
    this.Washed.show(text("formation_newchalabel"), this.washed, without);
    this.ButtBox.visible = Boolean(this.washed);
    this.Red.visible = canTrainNow(Training.Cha, this.Data);
  }

  showStock(): void {
    this.initData();
  }

  protected wash(): void {
    const hero = this.Data?.heroValue;
    if (!this.#isKnown) {
      this.commitData();
      return;
    }
    if (!hero || !UseItemAlert.CheckShow(UseItemAlert.ZHUANHYI, this.ItemNum.amount)) return;
    this.model.doHeroChaWash(hero.pid, Number(this.IsFix.selected), 0);
  }

  protected replace(pid: number): void {
    this.model.doHeroChaWash(pid, 0, 0, 1);
  }
}
