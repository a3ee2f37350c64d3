import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { HubTabs } from "@com/modules/controls/hub/HubTabs.ts";
import { tabsOf } from "@com/modules/controls/hub/hubs.ts";
import { ContactModuleUI } from "@generated/ui/contact/ContactModuleUI.ts";

/** A frame with tabs. What a tab opens lies over it, in a box of 580 by 780 at (30, 186). */
export class ContactView extends ContactModuleUI {
  readonly tabs = new HubTabs(this.TabList, tabsOf("Contact"));

  constructor() {
    super();
    const { gameWidth, gameHeight } = GameConfig;
    this.size(gameWidth, gameHeight);
    this.Close.drawRect(0, 0, gameWidth, gameHeight, "#000000", 0.6);
    this.listen(this, "display", () => {
      this.openPopup();
      ControlsHelper.enterList(this.TabList);
    });
  }

  /** Follows a jump to its tab, and otherwise begins with the first. A jump without a tab is left for another module. */
  openPopup(): void {
    const global = GlobalModel.instance;
    this.tabs.relist();
    const asked = this.tabs.listed.find((tab) => tab.index === global.gotoModuleType);
    if (asked) global.gotoModuleType = -1;
    this.onSelectTab(asked?.index ?? 0);
  }

  /** Selects a tab, at once or when the hub opens next. */
  showTab(index: number): void {
    GlobalModel.instance.gotoModuleType = index;
    if (this.onStage) this.openPopup();
  }

  onSelectTab(index: number): void {
    this.tabs.select(index);
  }

  onClickClose(): void {
    this.close();
  }
}
