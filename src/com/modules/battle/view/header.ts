import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { FIRST_CHARACTER } from "@com/modules/controls/battle/army/BattleBodyRoleItem.ts";
import { serverName } from "@com/modules/controls/people/Person.ts";
import type { BattleUserValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import type { BattleModuleUI } from "@generated/ui/battle/BattleModuleUI.ts";
import { headPathOf } from "./HeroHead.ts";

function headOf({ fashionId }: BattleUserValue): string {
  if (fashionId >= FIRST_CHARACTER) return GameConfig.getHeadImagePath(`character_${fashionId}`);
  return headPathOf(DataManager.getJsonItem("JsonHero", fashionId)?.model_id ?? fashionId);
}

/** Shows a side's captain at the top: "Atk" on the left, "Def" on the right. */
export function createUserInfo(view: BattleModuleUI, side: "Atk" | "Def", user: BattleUserValue | undefined): void {
  const power = Number(user?.battleNum ?? 0);
  view[`${side}Name`].text = user?.nickname;
  view[`${side}Server`].text = user && serverName(user.serverId);
  view[`${side}BattleNum`].text = power > 0 ? text("battle_powerlabel", StringHelper.formatNumber(power)) : "";
  view[`${side}HeadIcon`].skin = user ? headOf(user) : "";
}
