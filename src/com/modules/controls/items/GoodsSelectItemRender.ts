import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import type { Label } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { GoodsSelectItemRenderUI } from "@generated/ui/controls/items/GoodsSelectItemRenderUI.ts";
import type { GoodsData } from "./GoodsData.ts";
import { itemLook, writeGod, writeGrade } from "./itemLook.ts";

const { HeroBid, EquipBid, DirectBid, CatchItemBid } = ResourceType;
/** Item kinds that are combined from several pieces, and those that the bag has no button for. */
const composed: readonly number[] = [12, 13];
const unusable: readonly number[] = [4, 9];

/**
 * The tile of something that the player owns, in a grid to choose from. It draws a `GoodsData`; the owner of the list
 * marks the chosen entry as `selected` and calls `commitData` of its cell. Heroes and pieces of equipment open a popup
 * of their own when they are chosen, and so never wear the frame.
 */
export class GoodsSelectItemRender extends GoodsSelectItemRenderUI<
  GoodsData | null,
  { ItemClick: [goods: GoodsData] }
> {
  constructor() {
    super();
    this.onTap(this, () => this.Data && this.dispatchEvent("ItemClick", this.Data));
  }

  override commitData(): void {
    const goods = this.Data;
    const entry = goods?.resourceValue ?? null;
    const look = itemLook(entry, Number.parseInt(entry?.ctype ?? "", 10) || 0);
    this.#clear();
    this.#mark(goods);
    if (!entry || !look) return;
    this.Border.skin = GameConfig.getImagePath("Common", `item_bg_${look.quality}`);
    this.Name.color = look.color;
    this.Num.text = entry.num > 1 ? entry.num : "";
    if (entry.bid === HeroBid) this.#showHero(entry, look.god);
    if (entry.bid === DirectBid) this.#showItem(entry);
    if (entry.bid === DirectBid || entry.bid === CatchItemBid) {
      this.Num.text = text("common_num") + entry.num;
    }
    this.Name.text = look.name + (entry.bid === EquipBid ? this.#showEquip(entry) : "");
    this.#arrange(look.icon);
  }

  /** Resets the cell to an empty slot, the starting point of every redraw. */
  #clear(): void {
    this.Border.skin = GameConfig.getImagePath("Common", "item_bg_1");
    this.Icon.skin = "";
    this.Shade.visible = false;
    for (const label of [...this.#lines, this.HeroLevel, this.State, this.Use, this.IfGod]) label.text = "";
    this.Trade.visible = false;
  }

  get #lines(): Label[] {
    return this.Lines.children as Label[];
  }

  /** The lines cover the bottom of the picture, which moves up a little when there are many. */
  #arrange(icon: string): void {
    for (const line of this.#lines) line.visible = line.text !== "";
    const iconSize = Math.max(88, 132 - this.Lines.height);
    this.Icon.skin = icon;
    this.Icon.size(iconSize, iconSize);
    this.Shade.height = this.Lines.height + 8;
    this.Shade.visible = true;
  }

  #mark(goods: GoodsData | null): void {
    const bid = goods?.resourceValue.bid;
    const selected = goods?.selected === true && bid !== HeroBid && bid !== EquipBid;
    this.Select.visible = selected;
    if (!selected) this.ani1.stop();
    else if (!this.ani1.isPlaying) this.ani1.play();
  }

  #showHero({ tid }: ResourceValue, god: number): void {
    const inLineup = tid > 0 && DataManager.upHeros.some((it) => it.heroInfo?.heroValue?.pid === tid);
    const hero = DataManager.getHeroByPid(tid)?.heroValue;
    this.State.text = inLineup ? text("bag_state") : "";
    this.HeroLevel.text = hero ? `Lv.${hero.level}` : "";
    writeGod(this.IfGod, god);
  }

  /** Returns the name's suffix. */
  #showEquip({ tid }: ResourceValue): string {
    const equip = DataManager.getEquipByPid(tid);
    if (!equip) return "";
    const { level, refineLevel, isBind } = equip;
    this.EquipLevel.text = `Lv.${level}`;
    writeGrade(this.EquipAddition, equip);
    this.Trade.visible = isBind === 0;
    return refineLevel > 0 ? `+${refineLevel}` : "";
  }

  #showItem({ id, num, tid }: ResourceValue): void {
    const { isSubmit, minor_type, need_item_num } = DataManager.getJsonItem("JsonItemDirect", id)!;
    this.Trade.visible = isSubmit === 1 && Boolean(DataManager.getDirectByPid(tid)?.bindNum);
    if (!composed.includes(minor_type)) this.Use.text = unusable.includes(minor_type) ? "" : text("common_canuse");
    else if (num >= need_item_num) this.Use.text = text("common_cansynthesis");
  }
}
