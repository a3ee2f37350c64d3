import { advanceTutorialAt, isTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { FreshPages } from "@com/modules/controls/common/FreshPages.ts";
import { UnionModuleUI } from "@generated/ui/union/UnionModuleUI.ts";
import { UnionCreateView } from "./UnionCreateView.ts";
import { UnionListView } from "./UnionListView.ts";
import type { UnionModel } from "./UnionModel.ts";
import { UnionSearchView } from "./UnionSearchView.ts";

const tabs = [UnionListView, UnionCreateView, UnionSearchView];

/** The three tabs: the list of guilds, founding, and the search. */
export class UnionView extends UnionModuleUI {
  declare readonly model: UnionModel;
  readonly #pages = new FreshPages(this.embed);

  override initialize(): void {
    this.TypeList.selectHandler = (index) => {
      const Page = tabs[index];
      this.#pages.show(Page ? new Page() : null, this.model);
    };
    this.listen(this, "added", this.commitData);
    this.listen(this, "removed", () => (this.TypeList.selectedIndex = -1));
  }

  override commitData(): void {
    this.TypeList.selectedIndex = 0;
    if (!isTutorialAt(TutorialStep.GuildOpen)) return;
    advanceTutorialAt(TutorialStep.GuildOpen);
    GlobalModel.instance.doGuiComplete(TutorialStep.GuildOpenHome);
  }
}
