import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { guildPrice, isGenerousEdition } from "@com/modules/controls/guild/guild.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { UnionCreateViewUI } from "@generated/ui/union/UnionCreateViewUI.ts";
import { decline, mayJoin } from "./applying.ts";
import type { UnionModel } from "./UnionModel.ts";

const neededVip = (): number => (isGenerousEdition() ? 12 : 5);

/** The form that founds a guild. */
export class UnionCreateView extends UnionCreateViewUI {
  /** Whether founding takes a VIP level. */
  static needsVip = false;

  declare readonly model: UnionModel;

  override initialize(): void {
    this.onTap(this.BtnBuy, this.#found);
    this.watch(GlobalModel.instance, "monthlyBuyCard", this.commitData);
  }

  override commitData(): void {
    const vipName = DataManager.getJsonItem("JsonVipLevelup", neededVip())?.display_name;
    this.BuyNum.show(UseItemAlert.GOLD, guildPrice("founding"));
    this.BtnVipText.visible = UnionCreateView.needsVip;
    this.BtnVipText.text = vipName ? text("union_cjllmvip", vipName) : text("union_cjvipdji", neededVip());
  }

  #found(): void {
    const name = this.NameInput.text;
    const desc = this.DecInput.text;
    if (this.#mayFound(name, desc)) this.model.doCreate(name, 0, desc, this.Rules.applyType, this.Rules.applyNum);
  }

  #mayFound(name: string, desc: string): boolean {
    if (!UseItemAlert.CheckShow(UseItemAlert.GOLD, guildPrice("founding"))) return false;
    if (name.length < 2 || name.length > 7) return decline("union_ghmzedl");
    if (desc.length < 2 || desc.length > 50) return decline("union_ghxyznjj");
    if (!StringHelper.isCompareStr(name)) return decline("union_znywzwsz");
    if (!mayJoin(this.model)) return false;
    const lacksVip = UnionCreateView.needsVip && DataManager.userValue.vip < neededVip();
    return !lacksVip || decline("union_vipbzcj", neededVip());
  }
}
