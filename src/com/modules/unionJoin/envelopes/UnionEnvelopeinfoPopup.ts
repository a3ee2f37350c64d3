import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { UnionEnvelopeinfoPopupUI } from "@generated/ui/unionJoin/UnionEnvelopeinfoPopupUI.ts";
import { pictureOf } from "./kinds.ts";

/** Who got how much from one envelope. */
export class UnionEnvelopeinfoPopup extends popup("UnionEnvelopeinfoPopup", UnionEnvelopeinfoPopupUI, {
  module: "UnionJoin",
}) {
  onShow(redPid: number): void {
    const { envelopes } = this.model;
    this.Picture.skin = "";
    this.watch(GlobalModel.instance, "outdated", () => envelopes.doFamilyRobRedContent(redPid));
    this.listen(envelopes, "unionRobRedContentEvent", (pid) => pid === redPid && this.initData());
  }

  initData(): void {
    const { familyRobRedContent: detail, familyRedNum } = this.model.envelopes;
    if (!detail) return;
    const kind = DataManager.getJsonItem("JsonFamilyRed", detail.type);
    const currency = detail.type === 1 ? UseItemAlert.GOLD : UseItemAlert.SILVER;
    if (kind) this.Title.text = kind.name;
    this.Desc.text = kind?.red_message;
    this.Picture.skin = pictureOf(detail.type);
    this.Num.text = text("union_scrsygs", detail.cnum);
    this.Time.text = text("union_scrsysj", StringHelper.formatTime11(detail.ctime));
    this.InfoList.show(detail.values.map((share) => ({ share, currency, isBest: share.gold === familyRedNum })));
  }
}
