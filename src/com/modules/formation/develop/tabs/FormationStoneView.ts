import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { amountText, attributeName, bonusText } from "@com/component/helper/bonuses.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { HeroHelper } from "@com/component/helper/HeroHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import { stoneRow } from "@com/data/thingRows.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { Stock, stonesInSlots } from "@com/global/formation/Stock.ts";
import { canWearBetterStone, isStoneStreng, Training, Wear } from "@com/global/formation/trainingRules.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { ExplainPopup } from "@com/modules/controls/alerts/ExplainPopup.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { FormationStoneViewUI } from "@generated/ui/formation/develop/FormationStoneViewUI.ts";
import { StatLineUI } from "@generated/ui/formation/develop/StatLineUI.ts";
import { wearBestStones } from "../gearActions.ts";
import { followHero } from "../heroChanges.ts";
import type { FormationModel } from "../model.ts";
import { needHero } from "../needHero.ts";
import { playChime } from "../parts/effects.ts";
import { FormationStonePopup } from "../popups/FormationStonePopup.ts";
import { stoneSuit, stoneTotals } from "../stones.ts";

const SYNTHESIS_TAB = 2;
const SHOP_TAB = 5;
const totals = { most: 9, columns: 3, rowHeight: 28 };

/** The rune stone tab: six slots around the hero's head, the sum of what they give, and the suits that they complete. */
export class FormationStoneView extends FormationStoneViewUI<HeroInfo | null> {
  declare readonly model: FormationModel;
  readonly #slots = [this.Img0, this.Img1, this.Img2, this.Img3, this.Img4, this.Img5];

  override initialize(): void {
    for (const [i, slot] of this.#slots.entries()) this.onTap(slot, () => this.#openSlot(i + 1));
    this.onTap(this.Qh, () => {
      const stone = this.#strengthenable ?? this.#stones.find((it) => it !== null);
      if (stone) void openPopup("StoneTrainView", stone, 0);
      else LabelAlert.Show(text("无镶嵌纯晶，无法进入"));
    });
    this.onTap(this.Yjzb, () => {
      advanceTutorialAt(TutorialStep.StoneEquipAll);
      const hero = needHero(this.Data);
      if (hero) wearBestStones(this.model, hero.pid);
    });
    this.onTap(this.hcb, () => {
      const back = ["Formation", Training.Stone, this.model.curSelectHeroIndex] as const;
      GlobalModel.instance.modelNameAndIndex(StringHelper.stringModuleName("Synthesis", SYNTHESIS_TAB, 0, ...back));
      void ModuleManager.openByClass("Synthesis", { as: "popup" });
    });
    this.onTap(this.sdb, () => {
      GlobalConst.ShopIndex = SHOP_TAB;
      void ModuleManager.openByClass("Shop", { as: "popup" });
    });
    this.onTap(this.Tjin, () => ExplainPopup.Show("stone_info"));
    followHero(this, this.model);
    this.listen(this.model, "heroStoneFuShiSuccessEvent", (type) => {
      if (type === Wear.Off) return;
      playChime();
      AnimHelper.palnTweenOneAmin(["Border"], this);
    });
  }

  get #stones(): (StoneValue | null)[] {
    return stonesInSlots(this.Data?.heroValue ? DataManager.getStoneHeroPid(this.Data.heroValue.pid) : []);
  }

  /** The first stone that can be strengthened now. */
  get #strengthenable(): StoneValue | undefined {
    const stock = new Stock();
    return this.#stones.find((it) => it !== null && isStoneStreng(it, stock)) ?? undefined;
  }

  override commitData(): void {
    const stones = this.#stones;
    const worn = stones.filter((it) => it !== null);
    for (const [i, slot] of this.#slots.entries()) slot.show(stones[i]);
    this.#showHero();
    this.#showTotals(worn);
    this.#showSuits(worn);
    this.Red.visible = canWearBetterStone(this.Data?.heroValue?.pid ?? 0, new Stock());
    this.Yjzb.unlit = !this.Red.visible;
    this.Qh.unlit = worn.length === 0;
    this.QhRed.visible = this.#strengthenable !== undefined;
    advanceTutorialAt(TutorialStep.StoneOpenTab);
  }

  #showHero(): void {
    const row = this.Data?.heroValue && DataManager.getJsonItem("JsonHero", this.Data.heroValue.id);
    const quality = row ? HeroHelper.GetHeroQualityByValue(row.base_sum) : 0;
    this.Border.Data = row ? { id: row.id, quality } : null;
    this.HeroName.text = row?.name;
    this.HeroName.color = ColorHelper.GetColorStr(quality);
  }

  #showTotals(worn: readonly StoneValue[]): void {
    const sums = stoneTotals(worn).filter(([id, sum]) => sum !== 0 && attributeName(id));
    const { most, columns, rowHeight } = totals;
    this.NoText.visible = sums.length === 0;
    this.Totals.destroyChildren();
    for (const [i, [id, sum]] of sums.slice(0, most).entries()) {
      const line = this.Totals.addChild(new StatLineUI());
      line.pos(((i % columns) * this.Totals.width) / columns, Math.floor(i / columns) * rowHeight);
      line.Caption.text = `${attributeName(id)}：`;
      line.Next.text = `+${amountText(id, sum)}`;
    }
  }

  /** Each suit with the highest tier that it has reached. */
  #showSuits(worn: readonly StoneValue[]): void {
    const ids = [...new Set(worn.map((it) => stoneRow(it)?.suit ?? 0))].sort((a, b) => a - b);
    const lines = ids.flatMap((id) => {
      const suit = stoneSuit(id, worn);
      const tier = suit?.tiers.findLast((it) => it.isReached);
      return suit && tier ? `${suit.name}(${suit.count})${bonusText(tier.bonus)}` : [];
    });
    this.TzText.text = lines.join("\n") || text("stone_dqwtzjc");
    this.TzText.color = lines.length > 0 ? ColorHelper.GreenString : ColorHelper.GetColorStr(0);
  }

  #openSlot(minorType: number): void {
    const hero = needHero(this.Data);
    const stone = this.#stones[minorType - 1];
    if (stone) FormationStonePopup.Show(stone);
    else if (hero) {
      void openPopup("StoneSelectPopup", {
        minorType,
        onSelect: ({ pid }) => this.model.doHeroStone(hero.pid, pid, minorType, Wear.On),
      });
    }
  }
}
