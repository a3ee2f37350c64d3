import { ResourceType } from "@com/data/ResourceType.ts";
import { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { WayIntroductionPopupUI } from "@generated/ui/controls/sources/WayIntroductionPopupUI.ts";
import { jumpToSource } from "./jump.ts";
import { WAY_HEIGHT, WayIntroductionRander } from "./WayIntroductionRander.ts";
import { description, waysTo } from "./ways.ts";

/** Shows what a thing is and where it comes from. */
export class WayIntroductionPopup extends popup("WayIntroductionPopup", WayIntroductionPopupUI<ResourceValue>) {
  readonly #ways = this.IconList.of(WayIntroductionRander, { tap: (icon) => this.onSelectTab(icon) });

  /** Equipment has a card of its own. */
  onShow(thing: ResourceValue | null): void {
    if (thing?.bid === ResourceType.EquipBid) void openPopup("EquipShowPopup", new GoodsData(thing));
    if (!thing || thing.bid === ResourceType.EquipBid) this.close();
    else this.Data = thing;
  }

  override commitData(): void {
    const ways = waysTo(this.Data, false);
    const count = ways?.icons.length ?? 0;
    this.BorList.visible = ways !== null;
    this.BoxH.height = ways ? 390 + WAY_HEIGHT * count : 330;
    this.IconList.height = WAY_HEIGHT * count;
    this.#ways.array = ways?.icons;
    const [bid = this.Data.bid, id = this.Data.id] = readNumbers(ways?.shownAs);
    const thing = this.Data.bid === bid && this.Data.id === id ? this.Data : new ResourceValue({ bid, id });
    const look = itemLook(thing);
    this.Icon.show(thing);
    this.Name.text = look?.name;
    this.Name.color = look?.color ?? "";
    this.Way.text = description(bid, id);
    this.isPanel.refresh();
    this.isPanel.scrollToStart();
  }

  onSelectTab(icon: number): void {
    if (jumpToSource(icon, "等级不足{0}无法前往", "module_ID2")) this.close();
  }
}
