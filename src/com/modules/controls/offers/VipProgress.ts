import { DataManager } from "@com/data/DataManager.ts";
import { VipProgressUI } from "@generated/ui/controls/offers/VipProgressUI.ts";

/** The player's VIP level, the next one (null at the top), and the points still missing. Null for an unknown level. */
export function vipStanding() {
  const { vip, vip_point: points } = DataManager.userValue;
  const own = DataManager.getJsonItem("JsonVipLevelup", vip);
  if (!own) return null;
  const next = vip < own.max_vip ? DataManager.getJsonItem("JsonVipLevelup", vip + 1) : null;
  const target = (next ?? own).need_charge;
  return { own, next, points, target, missing: Math.max(0, target - points) };
}

export type VipStanding = NonNullable<ReturnType<typeof vipStanding>>;

/** The player's VIP level and the bar that leads to the next one. */
export class VipProgress extends VipProgressUI {
  show({ own, points, target }: VipStanding): void {
    this.VipName.text = own.display_name;
    this.Bar.value = target > 0 ? Math.min(1, points / target) : 1;
    this.Points.text = `${points}/${target}`;
  }
}
