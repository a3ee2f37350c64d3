import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { advanceTutorialAt, isTutorialAt, type TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { HubViewUI } from "@generated/ui/controls/hub/HubViewUI.ts";
import { type HubTab, isTabLit } from "./HubTab.ts";
import { HubTabs } from "./HubTabs.ts";

export interface HubOptions {
  title: string;
  tabs: readonly HubTab[];
  /** A picture of `sprites/Place`, seen while no content covers it. */
  place: string;
  /** The index of the tab that opens without a jump; by default the first. */
  usual?: number;
  /** The step of the tutorial that waits for this hub. */
  tutorialStep?: TutorialStep;
}

/** A window that is only a bar of tabs, below the player's bar. What a tab opens fills the rest: a `page.hosted`. */
export class HubView extends HubViewUI {
  readonly tabs: HubTabs;
  readonly #options: HubOptions;

  constructor(options: HubOptions) {
    super();
    this.#options = options;
    this.size(GameConfig.gameWidth, GameConfig.gameHeight);
    this.Title.text = options.title;
    this.Place.skin = GameConfig.getSpritePath("Place", options.place, "jpg");
    this.tabs = new HubTabs(this.TabList, options.tabs);
    this.tabs.onOpening = () => this.#hint("list_waiting");
    // Seen only where the content has failed to open or closes by itself.
    this.tabs.onOpened = () => this.#hint("hub_choose");
    this.listen(this, "display", this.#enter);
    this.More.follow(this.TabList, (index) => isTabLit(this.tabs.listed[index]!));
  }

  /** The index of the selected tab; -1 when there is none. */
  get currentIndex(): number {
    return this.tabs.current?.index ?? -1;
  }

  /** The hub is open already: shows the tab that was asked for. */
  openPopup(): void {
    this.tabs.start(this.#options.usual);
    if (!this.tabs.current) this.#hint("hub_nothing");
  }

  /** Selects a tab, at once or when the hub opens next. */
  showTab(index: number): void {
    GlobalModel.instance.gotoModuleType = index;
    if (this.onStage) this.openPopup();
  }

  #hint(key: TextKey): void {
    this.Nothing.visible = true;
    this.NothingText.text = text(key);
  }

  #enter(): void {
    const { tutorialStep } = this.#options;
    this.openPopup();
    // The tutorial is about to point at a tab, which must stand still.
    if (tutorialStep && isTutorialAt(tutorialStep)) advanceTutorialAt(tutorialStep);
    else ControlsHelper.enterList(this.TabList);
  }
}
