import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { RoleValue } from "@generated/proto/com/data/vo.ts";

/** Another player as lists show them. What a reply doesn't tell is left out. */
export interface Person {
  nickname: string;
  /** The chosen portrait. */
  fashionId?: number;
  level?: number;
  battleNum?: number | bigint;
  family_name?: string;
}

/** Whom a reply names; their power only counts in some lists. */
export const personOf = (role: RoleValue | null): Person => ({
  nickname: role?.nickname ?? "",
  fashionId: role?.fashionId,
  level: role?.level,
});

/** The player, for their own row. */
export function ownPerson(): Person {
  const { nickname, fashionId, level, battleNum, family_name } = DataManager.userValue;
  return { nickname: nickname ?? "", fashionId, level, battleNum, family_name: family_name ?? "" };
}

/** The name of a game server; "" when it is not in the list. */
export function serverName(serverId: number): string {
  const servers = (DataManager.channelJson?.dataset.data ?? []) as { serverid: unknown; name: string }[];
  return servers.find((it) => Number(it.serverid) === serverId)?.name ?? "";
}

/** "战力：12.5万", or "" when the power is unknown. */
export const powerText = ({ battleNum }: Person): string =>
  battleNum ? text("common_battle") + StringHelper.formatNumber(Number(battleNum)) : "";

export const TOP_VIP = 21;

/** The highest VIP level that can be reached in an edition. */
export const topVipOf = (dataSet: string = GameConfig.DATASET): number => (dataSet === "cn_bt_pellum" ? 17 : TOP_VIP);

/** "VIP3". The levels above the top one are those of game masters. */
export const vipText = (vip: number): string => (vip > TOP_VIP ? `GM${vip - TOP_VIP}` : `VIP${vip}`);

/** Joins the parts of a line that are there. */
export const joined = (...parts: (string | undefined)[]): string => parts.filter(Boolean).join("  ");
