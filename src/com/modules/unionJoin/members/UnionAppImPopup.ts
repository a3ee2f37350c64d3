import { text } from "@com/component/helper/StringHelper.ts";
import { Post } from "@com/data/guildCodes.ts";
import { refuse } from "@com/modules/controls/alerts/refuse.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { RoleValue } from "@generated/proto/com/data/vo.ts";
import { UnionAppImPopupUI } from "@generated/ui/unionJoin/UnionAppImPopupUI.ts";
import { isLeader } from "../posts.ts";
import { confirm } from "../prompts.ts";
import { Appointing } from "./UnionMemberModel.ts";

/** What an officer can do with one member: a vice leader only removes. */
export class UnionAppImPopup extends popup("UnionAppImPopup", UnionAppImPopupUI, { module: "UnionJoin" }) {
  onShow({ id, nickname, familyPlace }: RoleValue): void {
    const { members } = this.model;
    const isVice = familyPlace === Post.Vice;
    this.IsText.text = text("union_snydwjjxcz", nickname ?? "");
    this.BtnAppIm.label = text(isVice ? "union_sbmfhz" : "union_srmfhz");
    this.BtnAppIm.visible = isLeader();
    this.BtnFransfer.visible = isLeader();
    this.IsBox.height = isLeader() ? 380 : 228;
    this.onTap(this.BtnAppIm, () =>
      isVice ? members.doFamilyMainMemberVice(id, Appointing.Dismiss) : this.#appoint(id),
    );
    this.onTap(this.BtnFransfer, () =>
      confirm(this, text("union_szrhzask", nickname ?? ""), () => members.doFamilyMainMemberTrans(id)),
    );
    this.onTap(this.BtnDiss, () => members.duFamilyMainMemberRemove(id));
    this.listen(
      members,
      ["unionMainMemberTransEvent", "unionMainMemberViceEvent", "unionMainMemberRemoveEvent"],
      this.close,
    );
    this.listen(members, "unionJsonManInfoEvent", () => {
      const hasLeft = !members.familyManInfo?.values.some((it) => it.role?.id === id);
      if (hasLeft) this.close();
    });
  }

  #appoint(id: number): void {
    const { members } = this.model;
    const list = members.familyManInfo;
    if (list && list.vpNum >= list.vpMax) refuse("union_sfhzrsxx");
    else members.doFamilyMainMemberVice(id, Appointing.Appoint);
  }
}
