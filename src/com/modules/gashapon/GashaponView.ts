import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { ExplainPopup } from "@com/modules/controls/alerts/ExplainPopup.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { type Node, setPrice } from "@engine";
import { GashaponModuleUI } from "@generated/ui/gashapon/GashaponModuleUI.ts";
import type { DrawButton } from "./DrawButton.ts";
import { type GashaponModel, isFirstTen } from "./GashaponModel.ts";
import { GashaponPreviewPopup } from "./GashaponPreviewPopup.ts";
import { type Pool, pools, SummonType, ticketsFor } from "./pools.ts";
import { prizesOf } from "./prizes.ts";

export const SummonTab = { Heroes: 0, Equipment: 1 } as const;

function bonusTip(pool: Pool): string {
  const bonus = ResourceHelper.itemStrToValueAtOnce(DataManager.getJsonItem("JsonShopSummon", pool.row)?.get_res);
  return bonus ? text("gashapon_experiencegive", bonus.num, itemLook(bonus)?.name ?? "") : "";
}

function freeText(seconds: number): string {
  if (seconds > 0) return text("gashapon_countdownoffreenumbers", StringHelper.formatTime1(seconds));
  return seconds === 0 ? `${text("gashapon_freetimes")}1` : "";
}

/** The summon screen: the pools of heroes on one tab and those of equipment on the other. */
export class GashaponView extends GashaponModuleUI {
  declare readonly model: GashaponModel;
  readonly #pools: readonly [pool: Pool, one: DrawButton, ten: DrawButton, preview: Node][] = [
    [pools.heroSpecial, this.HeroSpecialRecruitmentOne, this.HeroSpecialRecruitmentTen, this.HeroSpecialPreview],
    [pools.heroGeneral, this.HeroGeneralRecruitmentOne, this.HeroGeneralRecruitmentTen, this.HeroGeneralPreview],
    [pools.friendship, this.HeroFriendRecruitmentOne, this.HeroFriendRecruitmentTen, this.HeroFriendPreview],
    [pools.equipSpecial, this.SpecialRecruitmentOne, this.SpecialRecruitmentTen, this.SpecialPreview],
    [pools.equipGeneral, this.GeneralRecruitmentOne, this.GeneralRecruitmentTen, this.GeneralPreview],
  ];

  override initialize(): void {
    for (const [pool, one, ten, preview] of this.#pools) {
      this.onTap(one.Button, () => this.#draw(pool, 1));
      this.onTap(ten.Button, () => this.#draw(pool, 10));
      this.onTap(preview, () => GashaponPreviewPopup.Show(pool));
      // Special tickets are worth gold.
      if (pool.isSpecial) for (const { Button, Price } of [one, ten]) setPrice(Button, Price);
    }
    this.onTap(this.HeroTab, () => this.onSelectTabbar(SummonTab.Heroes));
    this.onTap(this.EquipTab, () => this.onSelectTabbar(SummonTab.Equipment));
    this.onTap(this.Explain, () => ExplainPopup.Show("gashapon_info"));
    // The time and any push may change how a draw is paid, and what is marked.
    this.every(250, this.commitData);
    this.#showBestPrizes();
    this.Tips1.text = bonusTip(pools.equipGeneral);
    this.Tips3.text = bonusTip(pools.equipSpecial);
  }

  onSelectTabbar(tab: number): void {
    const isEquipment = tab === SummonTab.Equipment;
    this.HeroFrame.visible = this.HeroTab.selected = !isEquipment;
    this.EquipFrame.visible = this.EquipTab.selected = isEquipment;
    this.HeroTabName.color = isEquipment ? "#ffffff" : ColorHelper.GreenString;
    this.EquipTabName.color = isEquipment ? ColorHelper.GreenString : "#ffffff";
    this.Place.skin = GameConfig.getSpritePath("Place", isEquipment ? "treasury" : "tavern", "jpg");
    this.commitData();
  }

  override commitData(): void {
    for (const [pool, one, ten] of this.#pools) {
      // It may be free.
      one.visible = this.model.isInformed || !pool.isSpecial;
      this.#showCost(one, pool, 1);
      this.#showCost(ten, pool, 10);
      one.isLit = this.model.isMarked(pool, 1);
      ten.isLit = this.model.isMarked(pool, 10);
    }
    const hasLit = (type: number) => this.#pools.some(([pool]) => pool.type === type && this.model.isMarked(pool));
    this.HeroRed.visible = hasLit(SummonType.Hero);
    this.EquipRed.visible = hasLit(SummonType.Equipment);
    AnimHelper.planAndStopAnim("AnimHeroTab", this.HeroRed.visible, this);
    AnimHelper.planAndStopAnim("AnimEquipTab", this.EquipRed.visible, this);
    this.HeroFreeTimes.text = freeText(this.model.hero.freeTime);
    this.EquipFreeTimes.text = freeText(this.model.equip.freeTime);
    this.FirstTen.visible = isFirstTen();
    this.SurplusQuantity.text = text("gashapon_surplusquantity") + ticketsFor(pools.equipGeneral);
    this.Gold.amount = DataManager.userValue.gold;
  }

  /** What one special hero costs, as `kind,id`: empty if nothing, and null while it is not known. */
  get heroCurrency(): string | null {
    return this.model.isInformed ? this.model.paymentOf(pools.heroSpecial, 1).currency : null;
  }

  override close(): void {
    if (!this.onStage) return;
    super.close();
    advanceTutorialAt(TutorialStep.SummonJoinLineup);
  }

  #showBestPrizes(): void {
    const heroes = prizesOf(pools.heroSpecial) ?? [];
    for (const [i, figure] of [this.Star1, this.Star2, this.Star3].entries()) {
      const hero = heroes[i] && DataManager.getJsonItem("JsonHero", heroes[i].id);
      figure.skin = hero ? GameConfig.getHeroBreandImagePath(hero.model_id) : "";
    }
    const pieces = prizesOf(pools.equipSpecial) ?? [];
    for (const [i, icon] of [this.Prize1, this.Prize2, this.Prize3, this.Prize4, this.Prize5].entries()) {
      icon.show(pieces[i] ?? null);
    }
  }

  #showCost(button: DrawButton, pool: Pool, times: 1 | 10): void {
    const { currency, amount } = this.model.paymentOf(pool, times);
    const isTicket = currency === pool.ticket;
    // A general ten-draw also takes fewer tickets, but shows what all ten need.
    const isGeneral = isTicket && !pool.isSpecial && pool.type !== SummonType.Friendship;
    button.showCost(currency, isGeneral ? times : amount, isTicket);
  }

  #draw(pool: Pool, times: 1 | 10): void {
    if (pool.isSpecial && times === 1) advanceTutorialAt(TutorialStep.SpecialSummonPress);
    const { currency, amount, num, isGoldItem } = this.model.paymentOf(pool, times);
    const isEquipment = pool.type === SummonType.Equipment;
    if (!currency || UseItemAlert.CheckShow(currency, amount)) {
      if (this.model.hasRoom(pool, times)) {
        this.model.doGetGashaponReward(pool.type, pool.isSpecial ? 1 : 0, num, isGoldItem);
        return;
      }
      LabelAlert.Show(text(isEquipment ? "gashapon_equiplimit" : "gashapon_herolimit"));
    }
    // The tutorial leads to these draws, and would wait for their results forever.
    if (pool.isSpecial && (isEquipment ? isGoldItem === 1 : times === 1)) hooks.tutorial.hide();
  }
}
