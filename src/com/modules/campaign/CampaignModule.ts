import { Module } from "@com/base/Module.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { HubView } from "@com/modules/controls/hub/HubView.ts";
import { tabsOf } from "@com/modules/controls/hub/hubs.ts";

const STALL = 0;

/** The trade hub: the mysterious merchant and the player's own stall. */
export class CampaignModule extends Module {
  readonly model = null;
  readonly view = new HubView({
    title: text("common_my"),
    place: "market",
    usual: STALL,
    tabs: tabsOf("Campaign"),
  });
}
