import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import { HandbookGoodsItemRenderUI } from "@generated/ui/handbook/HandbookGoodsItemRenderUI.ts";
import type { HandbookData } from "./Collection.ts";

const PRESS_TIME = 100;

/** A hero's card or a piece of equipment, darkened until it is collected. */
export class HandbookGoodsItemRender extends HandbookGoodsItemRenderUI<HandbookData> {
  constructor() {
    super();
    this.listen(this, "mousedown", () => this.tween(this.Body, { scale: 1.1 }, PRESS_TIME));
    this.listen(this, ["mouseup", "mouseout"], () => this.tween(this.Body, { scale: 1 }, PRESS_TIME));
  }

  override commitData(): void {
    const { resourceValue: thing, ifGray } = this.Data;
    const isHero = thing.bid === ResourceType.HeroBid;
    this.Card.visible = isHero;
    this.Piece.visible = !isHero;
    if (isHero) this.Card.showKind(thing.id);
    else {
      const look = itemLook(thing);
      this.Frame.show(thing);
      this.Name.text = look?.name ?? "";
      if (look) this.Name.color = look.color;
    }
    if (ifGray) this.Card.Name.color = this.Name.color = "#ffffff";
    this.Card.Art.tint = this.Frame.picture.tint = ifGray ? 0x606060 : 0xffffff;
    // On a hero's card only the upper right corner is free.
    this.IfHave.centerX = isHero ? 30 : 0;
    this.IfHave.y = isHero ? 9 : 112;
    this.IfHave.text = text(ifGray ? "handbook_notowned" : "handbook_owned");
    this.IfHave.color = ifGray ? ColorHelper.UIRed : ColorHelper.UIGreen;
  }
}
