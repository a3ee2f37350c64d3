import { amountText, readBonuses } from "@com/component/helper/bonuses.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { stoneRow } from "@com/data/thingRows.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { GearSlot } from "./GearSlot.ts";

/** One of a hero's six slots for rune stones: quality, level and the amount of the main attribute. */
export class StoneSlot extends GearSlot {
  show(stone: StoneValue | null): void {
    const row = stoneRow(stone);
    if (!stone || !row) {
      this.showEmpty("");
      return;
    }
    const [main] = readBonuses(stone.mainAttr);
    const look = { name: main ? `+${amountText(...main)}` : "", quality: row.quality };
    this.showThing(look, GameConfig.getSpritePath("StoneIcon", row.head_icon), `Lv.${stone.level}`, `${row.quality}★`);
  }
}
