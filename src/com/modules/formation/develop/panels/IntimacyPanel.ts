import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { intimacyGold } from "@com/global/formation/prices.ts";
import { Training } from "@com/global/formation/trainingRules.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { noteChange } from "@engine";
import { FoodValue } from "@generated/proto/com/data/vo/food.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { IntimacyPanelUI } from "@generated/ui/formation/develop/IntimacyPanelUI.ts";
import { canTrainNow, followHero } from "../heroChanges.ts";
import type { FormationModel } from "../model.ts";
import { FormationIntimacyAttrItemRender } from "../parts/FormationIntimacyAttrItemRender.ts";
import { FormationIntimacyFoodItemRender } from "../parts/FormationIntimacyFoodItemRender.ts";

const ANY_FOOD = `${ResourceType.FoodBid},0`;

/** What the intimacy tab and the favour page share: the table of levels, and gifts of food or gold. */
export class IntimacyPanel extends IntimacyPanelUI<HeroInfo | null> {
  declare readonly model: FormationModel;
  readonly #levels = this.AttrList.of(FormationIntimacyAttrItemRender);
  readonly #foods = this.ItemList.of(FormationIntimacyFoodItemRender, {
    tap: ({ foodId, num }) => {
      if (num > 0) this.#give(ANY_FOOD, 1, (pid) => this.model.doHeroIntimacyUp(pid, foodId));
      else LabelAlert.Show(text("common_notenough"));
    },
  });
  /** The hero that was last given something. */
  #gifted = 0;

  override initialize(): void {
    this.onTap(this.BtnOneGive, () => {
      advanceTutorialAt(TutorialStep.IntimacyGive);
      this.#give(ANY_FOOD, 1, (pid) => this.model.doHeroIntimacyUp(pid, 0, 1));
    });
    this.onTap(this.BtnGoldGive, () => {
      advanceTutorialAt(TutorialStep.IntimacyGive);
      this.#give(UseItemAlert.GOLD, this.GoldNum.amount, (pid) => this.model.doHeroIntimacyUp(pid, 0, 0, 1));
    });
    followHero(this, this.model);
    this.listen(this, "removed", () => (this.#foods.array = null));
    this.listen(this.model, "heroIntimacyUpSuccessEvent", () => {
      // A double tap gives one food.
      noteChange(this.ItemList);
      if (this.#gifted === this.Data?.heroValue?.pid) void this.Hero.celebrate("favorability");
    });
  }

  /** The hero's row of `JsonIntimacy`. */
  get #table(): number {
    const hero = this.Data?.heroValue;
    return (hero && DataManager.getJsonItem("JsonHero", hero.id)?.intimacy) || 0;
  }

  /** The experience that the next level takes; 0 at the top. */
  protected get nextExp(): number {
    return this.Data ? this.model.getIntimacyExp(this.#table, this.Data.intimacyLevel + 1) : 0;
  }

  override commitData(): void {
    const { intimacyLevel = 0, intimacyExp = 0 } = this.Data ?? {};
    const { nextExp } = this;
    this.Hero.Data = this.Data;
    this.#levels.array = this.Data ? this.model.getHeroIntimacys(this.#table, intimacyLevel) : [];
    this.IntimacyProgress.value = nextExp > 0 ? intimacyExp / nextExp : Number(this.Data !== null);
    this.GoldNum.show(UseItemAlert.GOLD, intimacyGold(nextExp - intimacyExp));
    this.showStock();
  }

  showStock(): void {
    this.#foods.array = this.#placed((this.Data && DataManager.FoodItems) || []);
    this.NoFoodLabel.visible = this.Data !== null && this.#foods.array.length === 0;
    this.Red.visible = canTrainNow(Training.Intimacy, this.Data);
  }

  /** What is used up keeps its place until the page is left, so that a finger that goes on there gives no other food. */
  #placed(owned: readonly FoodValue[]): readonly FoodValue[] {
    if (owned.length === 0) return [];
    const places = this.#foods.array.map(
      ({ foodId }) => owned.find((it) => it.foodId === foodId) ?? new FoodValue({ foodId }),
    );
    return [...places, ...owned.filter(({ foodId }) => !places.some((it) => it.foodId === foodId))];
  }

  #give(thing: string, count: number, send: (pid: number) => void): void {
    const hero = this.Data;
    if (!hero?.heroValue) return;
    if (hero.intimacyLevel >= this.model.getMaxIntimacyLevel(this.#table)) {
      LabelAlert.Show(text("formation_intimacylevelmaxtipslabel"));
    } else if (UseItemAlert.CheckShow(thing, count)) {
      this.#gifted = hero.heroValue.pid;
      send(hero.heroValue.pid);
    }
  }
}
