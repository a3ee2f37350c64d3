import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { FormationRedAlert } from "@com/global/FormationRedAlert.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { FormationDevelopPopupUI } from "@generated/ui/formation/develop/FormationDevelopPopupUI.ts";
import { type DevelopPage, openLevel } from "../developPages.ts";
import { onHeroChange } from "../heroChanges.ts";
import type { HeroTab } from "../heroTabs.ts";
import type { FormationModel } from "../model.ts";
import { FormationDHeadItemRender } from "../parts/FormationDHeadItemRender.ts";
import { FormationDTabRender } from "../parts/FormationDTabRender.ts";

/** The frame of both develop popups: a strip of heroes, a strip of tabs, and one page for the selected hero. */
export class DevelopDialog extends FormationDevelopPopupUI {
  declare readonly model: FormationModel;
  /** The page that is shown. */
  showView: HeroTab | null = null;
  readonly #heads = this.ListHead.of(FormationDHeadItemRender, { tap: (_, head) => this.#select(head, this.#tab) });
  readonly #tabs = this.TabList.of(FormationDTabRender, { tap: (_, tab) => this.#select(this.#head, tab) });
  #heroes: readonly HeroInfo[] = [];
  #pages: readonly DevelopPage[] = [];
  #head = -1;
  #tab = -1;

  override initialize(): void {
    this.listen(GlobalModel.instance, "ForMationEvent", this.recheHeadData);
    this.listen(GlobalModel.instance, "recordsRenewed", () => {
      const heroes = this.#heroes.filter((it) => DataManager.getHeroByPid(it.heroValue!.pid));
      if (heroes.length < this.#heroes.length) this.offer(heroes, this.#head, this.#pages, this.#tab);
      this.recheHeadData();
      if (this.showView) this.showView.Data = this.#heroes[this.#head] ?? null;
    });
    onHeroChange(this, this.model, () => this.recheHeadData());
  }

  override onOpened(): void {
    ControlsHelper.startListAnimation(this.ListHead);
    ControlsHelper.startListAnimation(this.TabList);
  }

  /** Offers those of the pages that the player's level has opened; `tab` counts among these. */
  protected offer(heroes: readonly HeroInfo[], head: number, pages: readonly DevelopPage[], tab: number): void {
    this.#heroes = heroes;
    this.#pages = pages.filter((it) => openLevel(it) <= DataManager.userValue.level);
    this.#head = -1;
    this.#select(head, tab < this.#pages.length ? tab : 0);
    this.ListHead.scrollTo(Math.max(0, head - 1));
  }

  /** Redraws heads and tabs. Only heroes of the lineup have red dots. */
  recheHeadData(): void {
    const dots = FormationRedAlert.instance;
    const pid = this.model.selectHeroPid;
    this.#heads.array = this.#heroes.map(({ heroValue }, i) => ({
      hero: heroValue!,
      select: i === this.#head,
      red: dots.isDevelopRed(heroValue!.pid),
    }));
    this.#tabs.array = this.#pages.map(({ name, training }, i) => ({
      name: text(name),
      select: i === this.#tab,
      red: dots.isButtonRed(pid, training),
    }));
  }

  #select(head: number, tab: number): void {
    if (head === this.#head && tab === this.#tab) return;
    const hero = this.#heroes[head];
    const page = this.#pages[tab];
    this.#head = head;
    this.#tab = tab;
    this.model.selectHeroPid = hero?.heroValue?.pid ?? 0;
    this.recheHeadData();
    this.showView?.destroy();
    this.showView = hero && page ? this.InnerBox.addChild(new page.View()) : null;
    if (!this.showView) return;
    this.showView.settle(this.model);
    this.showView.Data = hero;
  }
}
