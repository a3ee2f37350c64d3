import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { HeroShowPopup } from "@com/modules/controls/heroes/HeroShowPopup.ts";
import { EquipShowPopup } from "@com/modules/controls/items/EquipShowPopup.ts";
import { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import { RewardDisplayPopup } from "@com/modules/controls/rewards/RewardDisplayPopup.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { noteChange } from "@engine";
import { HandbookModuleUI } from "@generated/ui/handbook/HandbookModuleUI.ts";
import type { Collection } from "./Collection.ts";
import { HandbookChallengePopup } from "./HandbookChallengePopup.ts";
import { HandbookGoodsItemRender } from "./HandbookGoodsItemRender.ts";
import type { HandbookModel } from "./HandbookModel.ts";

const GRID_HEIGHT = 664;
/** Equipment has no races, so its grid takes their place too. */
const RACES_HEIGHT = 55;

/** The gallery of heroes or equipment, below the progress towards the next gift. */
export class HandbookView extends HandbookModuleUI {
  declare readonly model: HandbookModel;
  readonly #cells = this.HandBookList.of(HandbookGoodsItemRender, {
    tap: ({ resourceValue }) => {
      const entry = new GoodsData(resourceValue);
      if (resourceValue.bid === ResourceType.HeroBid) HeroShowPopup.Show(entry);
      else EquipShowPopup.Show(entry);
    },
  });
  #showsHeroes = true;
  readonly #descending = new Set<Collection>();

  get #shown(): Collection {
    return this.#showsHeroes ? this.model.heroes : this.model.equips;
  }

  override initialize(): void {
    const { model, Have, NotHave } = this;
    this.onTap(this.HeroTab, () => this.#openTab(true));
    this.onTap(this.EquipTab, () => this.#openTab(false));
    this.onTap(this.Challenge, () => HandbookChallengePopup.Show());
    this.onTap(this.ItemRewardImg, this.#claim);
    this.onTap(this.QualitySort, () => {
      if (!this.#descending.delete(this.#shown)) this.#descending.add(this.#shown);
      this.#showEntries();
      noteChange(this.QualitySort);
    });
    for (const [filter, other] of [
      [Have, NotHave],
      [NotHave, Have],
    ]) {
      this.onTap(filter, () => {
        if (filter.selected) other.selected = false;
        this.#showEntries();
      });
    }
    this.RaceTab.selectHandler = () => this.#showEntries();
    this.listen(this, "display", this.#reset);
    this.watch(GlobalModel.instance, "outdated", () => model.doGetHandbook());
    this.listen(model, "getHandbookSuccessEvent", () => {
      this.#showProgress();
      if (this.Hint.visible) this.#showEntries();
      else this.#fill();
    });
    // Also when the screen has been left meanwhile.
    model.listen(model, "getHandbookRewardSuccessEvent", (rewards) => {
      RewardPopup.Show(rewards, text("handbook_get"), text("handbook_getlist"));
      this.#showProgress();
    });
  }

  #reset(): void {
    this.Challenge.visible = GameConfig.isDebugger;
    this.#descending.clear();
    this.Have.selected = this.NotHave.selected = false;
    this.RaceTab.selectedIndex = 0;
    this.Hint.wait();
    this.#openTab(true);
  }

  #openTab(heroes: boolean): void {
    this.#showsHeroes = this.HeroTab.selected = this.RaceTab.visible = heroes;
    this.EquipTab.selected = !heroes;
    this.HandBookList.height = GRID_HEIGHT + (heroes ? 0 : RACES_HEIGHT);
    this.#showProgress();
    this.#showEntries();
  }

  /** For another choice of them than before. */
  #showEntries(): void {
    this.#fill();
    this.HandBookList.scrollTo(0);
    ControlsHelper.startListAnimation(this.#cells, 10);
  }

  #fill(): void {
    const race = this.#showsHeroes ? this.RaceTab.selectedIndex : 0;
    const isDescending = this.#descending.has(this.#shown);
    const entries = this.#shown.entries.filter(
      (it) => (race <= 0 || it.race === race) && !(it.ifGray ? this.Have : this.NotHave).selected,
    );
    this.#cells.array = isDescending ? entries.reverse() : entries;
    if (this.#shown.collected) this.Hint.say(entries.length > 0 ? null : "handbook_nomatch");
    this.QualitySort.label = text("handbook_quality") + (isDescending ? "↓" : "↑");
  }

  #showProgress(): void {
    const { collected, count, threshold, isClaimable, gift } = this.#shown;
    this.Tips.text = text(this.#showsHeroes ? "handbook_herocollect" : "handbook_equipcollect");
    this.Meter.value = threshold > 0 ? Math.min(1, count / threshold) : Math.min(1, count);
    this.Progress.text = threshold > 0 ? `${count}/${threshold}` : String(collected?.length ?? "");
    this.Progress.color = threshold > count ? ColorHelper.UIRed : ColorHelper.WhiteString;
    this.IfReceive.visible = this.ItemRewardImg.visible = threshold > 0;
    this.IfReceive.text = text(isClaimable ? "handbook_available" : "handbook_notavailable");
    this.RewardRed.visible = isClaimable;
    this.HeroRed.visible = this.model.heroes.isClaimable;
    this.EquipRed.visible = this.model.equips.isClaimable;
    this.IfReceive.color = isClaimable ? ColorHelper.GreenString : ColorHelper.UIRed;
    this.ItemRewardImg.show(gift ? ResourceHelper.itemStrToValueAtOnce(gift) : null);
  }

  #claim(): void {
    const { bid, threshold, isClaimable, gift } = this.#shown;
    if (isClaimable) this.model.doGetHandbookReward(bid);
    else {
      RewardDisplayPopup.Show({
        title: text("handbook_preview"),
        text: text("handbook_collectionnumber", threshold),
        rewards: gift,
        notYet: text("handbook_notavailable"),
      });
    }
  }
}
