/*
 * Configures the welfare hub with its title, tabs and guide step, and ties the online rewards to
 * its display.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { HubView } from "@com/modules/controls/hub/HubView.ts";
import { tabsOf } from "@com/modules/controls/hub/hubs.ts";

export class CourtesyView extends HubView {
  constructor() {
    super({
      title: text("common_hl"),
      place: "treasury",
      tutorialStep: TutorialStep.CheckInOpenWelfare,
      tabs: tabsOf("Courtesy"),
    });
    // Runs on every display event, not just once at construction.
    this.listen(this, "display", () => GlobalModel.instance.doOnlineRewards());
  }
}
