import { Module } from "@com/base/Module.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hostModule, hostPopup } from "@com/modules/controls/hub/HubContent.ts";
import { HubView } from "@com/modules/controls/hub/HubView.ts";

const Tab = { Stall: 0, Merchant: 1 } as const;

/** The trade hub: the mysterious merchant and the player's own stall. */
export class CampaignModule extends Module {
  readonly model = null;
  readonly view = new HubView({
    title: text("common_my"),
    place: "market",
    usual: Tab.Stall,
    tabs: [
      { index: Tab.Merchant, label: text("神秘商人"), condition: 84, content: hostModule("MysteriousShop") },
      { index: Tab.Stall, label: text("货铺"), condition: 69, content: hostPopup("TransactionSellPopup", true) },
    ],
  });
}
