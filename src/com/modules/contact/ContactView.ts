import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { hostModule } from "@com/modules/controls/hub/HubContent.ts";
import { type HubTab, HubTabs } from "@com/modules/controls/hub/HubTabs.ts";
import { ContactModuleUI } from "@generated/ui/contact/ContactModuleUI.ts";

const MODULES = ["Chat", "Mail", "Friend"] as const;

/** A tab's module follows from its place, its red dot from its label. */
function listTabs(): HubTab[] {
  const redDots: Record<string, Partial<HubTab>> = {
    [text("contact_chat")]: { hasRedDot: () => GlobalConst.ChatRed === 1 },
    [text("contact_mail")]: { slots: [RedSlot.Mail] },
    [text("contact_friend")]: { slots: [RedSlot.FriendApplications] },
  };
  const labels = text("contact_tab").split(",");
  return MODULES.flatMap((name, index) => {
    const label = labels[index];
    return label ? { index, label, content: hostModule(name, "modal"), ...redDots[label] } : [];
  });
}

/** A frame with tabs. What a tab opens lies over it, in a box of 580 by 780 at (30, 186). */
export class ContactView extends ContactModuleUI {
  readonly tabs = new HubTabs(this.TabList, listTabs());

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

  /** Redraws the red dots. */
  updataList(): void {
    this.tabs.redraw();
  }
}
