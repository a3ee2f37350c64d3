import { text } from "@com/component/helper/StringHelper.ts";
import { SinglePopup } from "@com/modules/controls/common/SinglePopup.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { DropForwardAlertUI } from "@generated/ui/controls/DropForwardAlertUI.ts";
import { jumpToSource } from "./jump.ts";
import { WayIntroductionRander } from "./WayIntroductionRander.ts";
import { missingName, waysTo } from "./ways.ts";

/** Tells that something is missing, and leads to where it can be had. */
export class DropForwardAlert extends DropForwardAlertUI {
  static readonly #only = new SinglePopup(() => new DropForwardAlert(), { keep: true });
  declare readonly mData: ResourceValue;

  static Show(missing: ResourceValue): void {
    DropForwardAlert.#only.show((it) => {
      it.Data = missing;
    });
  }
  static Hide(): void {
    DropForwardAlert.#only.hide();
  }

  private constructor() {
    super();
    this.LblTitle.text = text("common_getforwardlabel");
    this.Label1.text = text("common_notenoughlabel1");
    this.Label2.text = text("common_cangetfollowlabel");
    this.BtnClose.label = text("common_returnlabel");
    for (const node of [this.CloseBg, this.BtnClose]) node.addEventListener("click", null, DropForwardAlert.Hide);
    this.IconList.itemRender = WayIntroductionRander;
    this.IconList.selectHandler = (index) => this.onSelectTab(index);
  }

  override commitData(): void {
    const { name, color } = missingName(this.mData);
    this.ItemName.text = name;
    this.ItemName.color = color;
    const ways = waysTo(this.mData, true);
    this.Label2.visible = ways !== null;
    this.IconList.array = ways?.icons;
  }

  onSelectTab(index: number): void {
    if (index < 0) return;
    const icon = this.IconList.array[index] as number;
    this.IconList.selectedIndex = -1;
    if (jumpToSource(icon)) DropForwardAlert.Hide();
  }
}
