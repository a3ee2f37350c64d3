import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { UnionCopyRenderUI } from "@generated/ui/unionJoin/UnionCopyRenderUI.ts";
import { type BossRow, lookOf } from "./bosses.ts";
import type { UnionBossModel } from "./UnionBossModel.ts";

/** One floor of the ladder; null is the entry at its end that announces more. */
export class UnionCopyRender extends UnionCopyRenderUI<BossRow | null> {
  draw({ isFloot, guildFloor, isBossDeath }: UnionBossModel): void {
    const row = this.Data;
    const { name = text("union_jqqd"), grade = 1, head = "", race = "" } = row ? lookOf(row) : {};
    this.Selectsd.skin = GameConfig.getImagePath("Common", row?.id === isFloot ? "card_select" : "card");
    this.Head.skin = head;
    this.Select.skin = GameConfig.getFrameImagePath(`Ring_${grade}`);
    this.RaceImg.skin = race;
    this.Name.text = name;
    this.Name.color = ColorHelper.GetColorStr(grade);
    this.Relive.text = row ? text("union_dsj", row.hero_level) : "";
    this.StarBox.count = row?.boss_quality ?? 0;
    this.Istg.visible = row !== null;
    if (!row) return;
    const isDead = row.id < guildFloor || (row.id === guildFloor && isBossDeath);
    const isClosed = row.id > guildFloor;
    this.Head.tint = isDead ? 0x777777 : 0xffffff;
    this.Istg.text = isDead ? text("union_yjs") : isClosed ? text("union_wkf") : text("union_floor", row.id);
    this.Istg.color = isDead ? ColorHelper.RedString : isClosed ? ColorHelper.GreenString : ColorHelper.WhiteString;
  }
}
