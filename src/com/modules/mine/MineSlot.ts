import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { serverName } from "@com/modules/controls/people/Person.ts";
import type { OreHolePageInfoValue } from "@generated/proto/com/modules/mine/data/vo.ts";
import { MineSlotUI } from "@generated/ui/mine/MineSlotUI.ts";

/** The mouth of a hole, with the ore of its region. */
export const holePicture = (regionId: number): string => GameConfig.getImagePath("Mine", `hole_${regionId}`);

/** One hole on the mountainside, with its holder before it. */
export class MineSlot extends MineSlotUI {
  show(hole: OreHolePageInfoValue, row: { name: string; type: number } | undefined, isOwn: boolean): void {
    const { regionId, roleValue: holder } = hole;
    this.Hole.skin = holePicture(regionId);
    this.Ore.skin = GameConfig.getImagePath("Mine", `ore_${regionId}`);
    this.Mineral.skin = GameConfig.getImagePath("Common", `item_bg_${row?.type ?? 1}`);
    this.MineName.text = row?.name;
    this.Flag.skin = holder ? GameConfig.getImagePath("Mine", isOwn ? "flag_own" : "flag_other") : "";
    this.Shield.visible = hole.pretactNum !== 0;
    this.Head.visible = Boolean(holder);
    if (holder) this.Head.show({ fashionId: holder.fashionId });
    this.Server.text = holder ? serverName(holder.serverId) : "";
    this.Name.text = isOwn ? DataManager.userValue.nickname : (holder?.nickname ?? text("mine_free"));
    this.Name.color = isOwn ? ColorHelper.YellowString : holder ? ColorHelper.WhiteString : ColorHelper.GreenString;
  }
}
