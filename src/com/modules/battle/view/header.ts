import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { FIRST_CHARACTER } from "@com/modules/controls/battle/army/BattleBodyRoleItem.ts";
import type { BattleUserValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import type { BattleModuleUI } from "@generated/ui/battle/BattleModuleUI.ts";
import { headPathOf } from "./HeroHead.ts";

function headOf({ fashionId }: BattleUserValue, side: "Atk" | "Def"): string {
  if (fashionId >= FIRST_CHARACTER) return GameConfig.getHeadImagePath(`character_${fashionId}`);
  return headPathOf(side === "Atk" ? fashionId : (DataManager.getJsonItem("JsonHero", fashionId)?.model_id ?? 0));
}

/** Shows a side's captain at the top: "Atk" on the left, "Def" on the right. */
export function createUserInfo(view: BattleModuleUI, side: "Atk" | "Def", user: BattleUserValue | undefined): void {
  const server = user && ModuleManager.getModelByName("Login")?.getChannelByServerId(user.serverId);
  const power = Number(user?.battleNum ?? 0);
  view[`${side}Name`].text = user?.nickname;
  view[`${side}Server`].text = server?.name;
  view[`${side}BattleNum`].text = power > 0 ? text("battle_powerlabel", StringHelper.formatNumber(power)) : "";
  view[`${side}HeadIcon`].skin = user ? headOf(user, side) : "";
}
