import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isOpened } from "@com/data/openings.ts";
import type { HeroUpData } from "@com/data/stores/heroes.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { FormationRedAlert } from "@com/global/FormationRedAlert.ts";
import { Training } from "@com/global/formation/trainingRules.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import type { ModuleName } from "@com/manager/ModuleName.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { forLineup } from "@com/modules/controls/pickers/heroFilters.ts";
import { hidePopup, openPopup } from "@com/modules/controls/popups.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { FormationModuleUI } from "@generated/ui/formation/FormationModuleUI.ts";
import { FormationHeadItemRender } from "./cells/FormationHeadItemRender.ts";
import { FormationTabItemRender } from "./cells/FormationTabItemRender.ts";
import { type HeroTab, heroTabs } from "./develop/heroTabs.ts";
import type { FormationModel } from "./FormationModel.ts";
import { Opening, trainingLevel } from "./openings.ts";
import { leadByOne } from "./view/dots.ts";
import { GearPanel } from "./view/GearPanel.ts";
import { HeroPanel } from "./view/HeroPanel.ts";
import { OfferButtons } from "./view/OfferButtons.ts";
import { SideButtons } from "./view/SideButtons.ts";

/** What a jump can open over the screen, by the number that it leaves in `GlobalModel.gotoModuleType`. */
const sideModules: Record<number, ModuleName> = {
  1: "Gashapon",
  2: "Fitness",
  3: "Temperament",
  4: "Synthesis",
  6: "Leaderboard",
  9: "Halo",
};
const SidePopup = { Develop: 5, Map: 7, Partners: 8 } as const;

/**
 * The lineup screen: the heads of the current team, and below them either the selected hero with all that it wears, or
 * one of the nine hero tabs.
 */
export class FormationView extends FormationModuleUI {
  declare readonly model: FormationModel;
  readonly offers = new OfferButtons(this);
  readonly #hero = new HeroPanel(this);
  readonly #side = new SideButtons(this);
  #gear: GearPanel | null = null;
  readonly #heads = this.ListHead.of(FormationHeadItemRender, { tap: (slot) => this.onClickHead(slot) });
  readonly #tabs = this.TabList.of(FormationTabItemRender, {
    tap: ({ type }) => (type === this.curSelect ? this.closeTabView() : this.onSelectTab(type)),
  });
  /** The hero tabs that have been opened so far, by `Training`. */
  readonly tabViews: Partial<Record<number, HeroTab>> = {};
  /** The open hero tab; -1 = none. */
  curSelect = -1;
  #isChanging = false;
  /** Closes what was last opened over the screen. */
  #closeSide: (() => void) | null = null;

  override initialize(): void {
    this.#gear = new GearPanel(this, this.model);
    this.onTap([this.BtnHero, this.BtnAddHero], this.replaceHeros);
    this.onTap(this.BtnHeroes, () => openPopup("FormationDCuePopup", (hero) => this.openDcueHero(hero)));
    this.onTap(this.BtnTeams, () => openPopup("FormationTeamPopup"));
    this.onTap(this.BtnPositions, () => openPopup("FormationSelectPopup"));
    this.onTap(this.BtnPartner, this.onClickPartner);
    this.onTap(this.BtnLevel, this.openCultivate);
    this.onTap(this.BtnTarget, this.onBtnTarget);
    this.onTap(this.BtnGashapon, () => this.#openModule("Gashapon"));
    this.onTap(this.BtnSynthesis, () => this.#openModule("Synthesis"));
    this.onTap(this.BtnFitness, () => this.#openModule("Fitness"));
    this.onTap(this.BtnTemperament, () => this.#openModule("Temperament"));
    this.onTap(this.BtnHalo, () => this.#openModule("Halo"));
    this.onTap(this.BtnLeaderboard, () => this.#openModule("Leaderboard"));
    this.onTap(this.BtnHandbook, () => this.#openModule("Handbook"));
    this.listen(GlobalModel.instance, "ForMationEvent", this.refreshRed);
    // The heroes' records have been replaced, and a preview may have been lost.
    this.listen(GlobalModel.instance, "recordsRenewed", () => this.onSelectHead(this.model.curSelectHeroIndex));
  }

  override destroy(withChildren?: boolean): void {
    for (const tab of Object.values(this.tabViews)) tab?.destroy();
    super.destroy(withChildren);
  }

  /** Recomputes the red dots, which redraws the screen, and asks for the officer's targets. */
  override commitData(): void {
    DataManager.initUpHeros();
    const first = DataManager.upHeros.findIndex((it) => it.heroInfo);
    if (!this.model.selectedHero) this.model.curSelectHeroIndex = Math.max(0, first);
    FormationRedAlert.instance.upHeroList();
    this.offers.show();
    GlobalModel.instance.doGetTarget(DataManager.officerLevel);
  }

  /** Makes changes that each redraw the screen, and redraws it once: it takes a phone a noticeable moment. */
  redrawOnce(change: () => void): void {
    this.#isChanging = true;
    try {
      change();
    } finally {
      this.#isChanging = false;
    }
    this.refreshRed();
  }

  /** Redraws everything but the open tab, which follows the replies by itself. */
  refreshRed(): void {
    if (this.#isChanging) return;
    const hero = this.model.selectedHero?.heroValue ?? null;
    const heroPid = hero?.pid ?? 0;
    this.#heads.array = this.formatHeroData();
    this.#tabs.array = text("formation_tabs")
      .split(",")
      .map((name, type) => ({
        name,
        type: type as Training,
        selected: type === this.curSelect,
        openLevel: trainingLevel(type as Training),
        heroPid,
      }));
    leadByOne(
      this.#heads.cells.toSorted((a, b) => Number(b.Select.visible) - Number(a.Select.visible)).map((it) => it.Red),
    );
    leadByOne(this.#tabs.cells.map((it) => it.Red));
    this.Overview.visible = this.curSelect < 0;
    if (!this.Overview.visible) return;
    this.#hero.show(hero);
    this.#gear?.show();
    this.#side.show(heroPid);
  }

  /** Back to the first slot, without a tab. */
  resetView(): void {
    this.model.curSelectHeroIndex = 0;
    this.#leaveTab();
  }

  // Heads

  /** The open slots, and the next one to open. */
  formatHeroData(): HeroUpData[] {
    const slots = DataManager.upHeros;
    for (const slot of slots) slot.selected = slot.upPos === this.model.curSelectHeroIndex;
    const locked = slots.findIndex((it) => it.openLevel > DataManager.userValue.level);
    return locked < 0 ? slots : slots.slice(0, locked + 1);
  }

  onClickHead({ heroInfo, upPos, openLevel }: HeroUpData): void {
    if (heroInfo && upPos !== this.model.curSelectHeroIndex) this.onSelectHead(upPos);
    else if (heroInfo || openLevel <= DataManager.userValue.level) this.#fill(upPos);
    else LabelAlert.Show(text("formation_unlocklevellabel", openLevel));
  }

  /** Selects a slot that holds a hero. An open tab stays open, for that hero. */
  onSelectHead(index: number): void {
    const hero = DataManager.upHeros[index]?.heroInfo;
    if (!hero) return;
    this.model.curSelectHeroIndex = index;
    const tab = this.tabViews[this.curSelect];
    if (tab) tab.Data = hero;
    this.refreshRed();
  }

  /** Lets the player choose another hero for the selected slot. */
  replaceHeros(): void {
    this.#fill(this.model.curSelectHeroIndex);
  }

  #fill(index: number): void {
    void openPopup("HeroSelectPopup", {
      ...forLineup(DataManager.upHeros[index]?.heroInfo?.heroValue?.id),
      button: text("formation_upherolabel"),
      onSelect: (hero) => this.model.doHeroUp(index, hero.heroValue?.pid ?? 0),
    });
  }

  // Tabs

  onSelectTab(type: Training): void {
    const Tab = heroTabs[type];
    const hero = this.model.selectedHero;
    if (trainingLevel(type) > DataManager.userValue.level) void openPopup("BStrongerPopup", 1);
    else if (type !== Training.Equip && !hero) LabelAlert.Show(text("formation_pleaseupherolabel"));
    else if (Tab) {
      this.#leaveTab();
      const tab = this.tabViews[type] ?? new Tab();
      this.tabViews[type] = tab;
      this.curSelect = type;
      tab.settle(this.model);
      this.TabHost.addChild(tab);
      tab.Data = hero;
    }
    this.refreshRed();
  }

  closeTabView(): void {
    this.#leaveTab();
    this.refreshRed();
  }

  #leaveTab(): void {
    this.tabViews[this.curSelect]?.removeSelf();
    this.curSelect = -1;
  }

  // What opens over the screen

  /** Opens what a jump has asked for, once. */
  openPopup(): void {
    const type = GlobalModel.instance.gotoModuleType;
    GlobalModel.instance.gotoModuleType = -1;
    const module = sideModules[type];
    if (module) this.#openModule(module);
    else if (type === SidePopup.Develop) this.openCultivate();
    else if (type === SidePopup.Partners) this.onClickPartner();
    else if (type === SidePopup.Map) {
      this.#opened(() => hidePopup("MapPopup"));
      void openPopup("MapPopup");
    }
  }

  closePopup(): void {
    this.#opened(null);
  }

  #opened(close: (() => void) | null): void {
    const before = this.#closeSide;
    this.#closeSide = close;
    before?.();
  }

  #openModule(name: ModuleName): void {
    this.#opened(() => ModuleManager.getViewByName(name)?.close());
    void ModuleManager.openByClass(name, { as: "popup" });
  }

  openCultivate(): void {
    const hero = this.model.selectedHero;
    if (hero) this.openDcueHero(hero);
    else LabelAlert.Show(text("formation_pleaseupherolabel"));
  }

  /** Heroes of the lineup are developed side by side, any other alone. */
  openDcueHero(hero: HeroInfo): void {
    const isFielded = DataManager.upHeros.some((it) => it.heroInfo?.heroValue?.pid === hero.heroValue?.pid);
    const name = isFielded ? "FormationDevelopPopup" : "FormationDCueHeroPopup";
    this.#opened(() => hidePopup(name));
    void openPopup(name, hero, 0);
  }

  onClickPartner(): void {
    if (!isOpened(Opening.Partners)) void openPopup("BStrongerPopup", 1);
    else if (DataManager.upHeros.some((it) => it.heroInfo)) this.openBuddyPopup();
    else LabelAlert.Show(text("formation_mustup"));
  }

  openBuddyPopup(): void {
    this.#opened(() => hidePopup("FormationBuddyPopup"));
    void openPopup("FormationBuddyPopup");
  }

  async onBtnTarget(): Promise<void> {
    // The tutorial points at the panel once it has slid in.
    if (await openPopup("TargetShowView")) this.after(500, () => advanceTutorialAt(TutorialStep.PromotionOpenTargets));
  }

  // Other features call these after they have changed what the screen shows.

  /** The hero's attributes have changed. */
  basicUp(): void {
    if (this.onStage) this.refreshRed();
  }
  fitnessData(): void {
    this.basicUp();
  }
  /** The player's equipment or halos have changed, and perhaps the red dots with them. */
  equipUp(): void {
    FormationRedAlert.instance.upHeroList();
  }
  haloUp(): void {
    this.equipUp();
  }
}
