import { hooks } from "@com/config/hooks.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { DropForwardAlertUI } from "@generated/ui/controls/sources/DropForwardAlertUI.ts";
import { jumpToSource } from "./jump.ts";
import { WAY_HEIGHT, WayIntroductionRander } from "./WayIntroductionRander.ts";
import { missingName, waysTo } from "./ways.ts";

/** Says that the player lacks something, and links to where it can be obtained. */
export class DropForwardAlert extends popup("DropForwardAlert", DropForwardAlertUI<ResourceValue>, { keep: true }) {
  readonly #ways = this.IconList.of(WayIntroductionRander, { tap: (icon) => this.onSelectTab(icon) });

  onShow(missing: ResourceValue): void {
    // A guide would lead back to the button that has just refused.
    hooks.tutorial.hide();
    this.Data = missing;
  }

  override commitData(): void {
    const { name, color } = missingName(this.Data);
    this.Icon.show(this.Data);
    this.ItemName.text = name;
    this.ItemName.color = color;
    const ways = waysTo(this.Data, true);
    this.Label2.visible = ways !== null;
    this.IconList.height = WAY_HEIGHT * (ways?.icons.length ?? 0);
    this.Frame.height = 376 + this.IconList.height;
    this.#ways.array = ways?.icons;
  }

  onSelectTab(icon: number): void {
    if (jumpToSource(icon, "limitLevel_djbz", "index")) this.close();
  }
}
