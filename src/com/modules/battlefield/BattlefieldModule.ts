import { Module } from "@com/base/Module.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { HubView } from "@com/modules/controls/hub/HubView.ts";
import { tabsOf } from "@com/modules/controls/hub/hubs.ts";

/** The hub of the modes that are played against other players. */
export class BattlefieldModule extends Module {
  readonly model = null;
  readonly view = new HubView({ title: text("common_battlefield"), place: "arena", tabs: tabsOf("Battlefield") });
}
