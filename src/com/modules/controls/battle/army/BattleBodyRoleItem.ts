import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { BattleUserValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { ArmyPlate } from "./ArmyPlate.ts";

/** From here on a player's `fashionId` is a character's figure; below it is a hero's id. */
export const FIRST_CHARACTER = 11110;

/** The player who leads an army. */
export class BattleBodyRoleItem extends ArmyPlate {
  constructor(direction: number, user: BattleUserValue | undefined) {
    super(direction);
    const look = user?.fashionId ?? 0;
    this.showFigure(look >= FIRST_CHARACTER ? look : (DataManager.getJsonItem("JsonHero", look)?.model_id ?? 0));
    this.Name.text = user?.nickname;
    this.RName.text = text("battle_captainlabel");
  }
}
