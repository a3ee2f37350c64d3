import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { View } from "@engine";
import { LineupPreViewUI } from "@generated/ui/controls/preview/LineupPreViewUI.ts";
import { LineupAuraView } from "./LineupAuraView.ts";
import { LineupGrowingUpView } from "./LineupGrowingUpView.ts";
import { LineupHeroItemRender } from "./LineupHeroItemRender.ts";
import { LineupOverviewView } from "./LineupOverviewView.ts";
import { LineupStoneView } from "./LineupStoneView.ts";
import type { CheckedHero } from "./readings.ts";

const tabs = [
  { label: "leaderboard_zls", Page: LineupOverviewView },
  { label: "leaderboard_czs", Page: LineupGrowingUpView },
  { label: "leaderboard_ghs", Page: LineupAuraView },
  { label: "leaderboard_cjs", Page: LineupStoneView },
] as const;

/** Another player's heroes, with all that they wear. */
export class LineupPreView extends popup("LineupPreView", LineupPreViewUI) {
  #playerId = 0;
  #heroes: CheckedHero[] = [];
  #selectHero = 0;
  #page: View<CheckedHero> | null = null;
  readonly #strip = this.HeroList.of(LineupHeroItemRender, { tap: (_, index) => this.#showHero(index) });

  constructor() {
    super();
    this.TypeList.labels = tabs.map((it) => text(it.label)).join();
    this.TypeList.selectHandler = (index) => this.transferModule(index);
    this.listen(GlobalModel.instance, "LeaderboardGet", this.onLeaderboard);
    this.listen(GlobalModel.instance, "LeaderboardRefused", (id) => id === this.#playerId && this.close());
    this.listen(GlobalModel.instance, "reconnected", () => this.#heroes.length === 0 && this.#ask());
  }

  onShow(playerId: number, name: string | null = ""): void {
    this.#playerId = playerId;
    this.Title.text = name ? text("{0}的阵容", name) : text("阵容");
    this.#fill([]);
    if (playerId) this.NothingText.text = text("list_waiting");
    this.#ask();
  }

  #ask(): void {
    if (this.#playerId) GlobalModel.instance.doCheckInfo(this.#playerId);
  }

  /** A reply may still be on its way for a preview that was closed. */
  onLeaderboard(playerId: number): void {
    if (playerId !== this.#playerId) return;
    this.#fill((DataManager.Leaderboard ?? []).filter((it): it is CheckedHero => Boolean(it?.heroValue)));
    ControlsHelper.startListAnimation(this.#strip, 0);
  }

  #fill(heroes: CheckedHero[]): void {
    this.#heroes = heroes;
    this.Details.visible = heroes.length > 0;
    this.Nothing.visible = heroes.length === 0;
    this.NothingText.text = text("preview_noheroes");
    this.#showHero(0);
    this.TypeList.selectedIndex = 0;
  }

  transferModule(index: number): void {
    this.#page?.destroy();
    this.#page = this.Render.addChild(new tabs[index].Page());
    this.#showDetails();
  }

  #showHero(index: number): void {
    this.#selectHero = index;
    this.#strip.array = this.#heroes.map(({ heroValue }, i) => ({ hero: heroValue, select: i === index }));
    this.#showDetails();
  }

  #showDetails(): void {
    const hero = this.#heroes[this.#selectHero];
    if (!hero || !this.#page) return;
    this.Hero.Data = hero.heroValue;
    this.#page.Data = hero;
  }
}
