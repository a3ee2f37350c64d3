import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { BattleUserValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { ArmyPlate } from "./ArmyPlate.ts";

/** From here on a player's `fashionId` is a character's figure; below it is a hero's id. */
export const FIRST_CHARACTER = 11110;

/** The model after which a player's pictures are named; 0 for none. */
export const modelOf = ({ fashionId }: BattleUserValue): number =>
  fashionId >= FIRST_CHARACTER ? fashionId : (DataManager.getJsonItem("JsonHero", fashionId)?.model_id ?? 0);

/** The player who leads an army. */
export class BattleBodyRoleItem extends ArmyPlate {
  constructor(direction: number, user: BattleUserValue | undefined) {
    super(direction);
    this.showFigure(user ? modelOf(user) : 0);
    this.Name.text = user?.nickname;
    this.RName.text = text("battle_captainlabel");
  }
}
