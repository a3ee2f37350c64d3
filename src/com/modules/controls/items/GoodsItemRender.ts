import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { GoodsItemRenderUI } from "@generated/ui/controls/items/GoodsItemRenderUI.ts";
import { itemLook, openItem, writeGod } from "./itemLook.ts";

/** Kinds whose entries may show a chance, and whose count is shown separately. */
const pieces: readonly number[] = [ResourceType.EquipBid, ResourceType.HeroBid];

const [SMALL_ICON, LARGE_ICON] = [70, 92];

/**
 * The tile of one thing: its picture in a frame of its quality's colour, its name and its count. A cell of lists, and a part of
 * views, which give it a `ResourceValue` as `Data` and change its parts afterwards as they like.
 */
export class GoodsItemRender extends GoodsItemRenderUI<ResourceValue | null> {
  /** Whether a tap shows where to get the thing. */
  IsShow = true;
  #entry: ResourceValue | null = null;

  constructor() {
    super();
    this.onTap(this, this.onClickItem);
  }

  override commitData(): void {
    const entry = this.Data;
    const look = itemLook(entry);
    this.#entry = look && entry;
    this.Border.skin = GameConfig.getImagePath("Common", look ? `item_bg_${look.quality}` : "hero_bg");
    this.Name.color = look?.color ?? "";
    this.#showCount();
    this.Shade.visible = this.Num.text !== "";
    // The count has its own place below the picture.
    const side = this.Shade.visible ? SMALL_ICON : LARGE_ICON;
    this.Icon.size(side, side);
    writeGod(this.IfGod, look?.god ?? 0);
    this.Icon.skin = look?.icon ?? "";
    this.Name.text = look?.name;
  }

  onClickItem(): void {
    if (this.IsShow) openItem(this.#entry);
  }

  #showCount(): void {
    const { bid = 0, num = 0, ctype = null } = this.#entry ?? {};
    const isPiece = pieces.includes(bid);
    const chance = isPiece && ctype ? Number.parseInt(ctype, 10) / 100 : Number.NaN;
    this.Num.color = Number.isNaN(chance) ? "#ffffff" : "#ffffc8";
    if (!Number.isNaN(chance)) this.Num.text = `${chance}%`;
    else if (num <= 1) this.Num.text = "";
    else if (isPiece) this.Num.text = num;
    else this.Num.text = text("catch_count", bid === ResourceType.ResourceBid ? StringHelper.formatNumber(num) : num);
  }
}
