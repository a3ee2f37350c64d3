import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { joined } from "@com/modules/controls/people/Person.ts";
import type { PersonEntry } from "@com/modules/controls/people/PersonList.ts";
import type { FamilyMemberRoleValue } from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import { UnionManPopupUI } from "@generated/ui/unionJoin/UnionManPopupUI.ts";
import { showAnnouncement } from "../hall/announcement.ts";
import { isLeader, isOfficer, outranks, postName } from "../posts.ts";
import { confirm, showLineup } from "../prompts.ts";
import type { UnionJoinModel } from "../UnionJoinModel.ts";
import { personWithServer } from "./personWithServer.ts";
import { UnionAppImPopup } from "./UnionAppImPopup.ts";
import { UnionAppListPopup } from "./UnionAppListPopup.ts";
import { UnionRecruitPopup } from "./UnionRecruitPopup.ts";

function rowOf(member: FamilyMemberRoleValue): PersonEntry {
  const role = member.role!;
  const mayManage = outranks(role.familyPlace) && role.id !== DataManager.userValue.id;
  return {
    person: personWithServer(role),
    tag: postName(role.familyPlace),
    lastSeen: member.online,
    detail: joined(
      text("union_gongxian") + member.donateTotalNum,
      text("union_jrgx") + member.donateNum,
      text("union_hyddj") + member.acLevel,
    ),
    actions: mayManage ? [{ label: text("union_setup"), onTap: () => UnionAppImPopup.Show(role) }] : [],
    onTap: () => showLineup(role.id, role.nickname),
  };
}

/** The hall's page with the members, and the buttons that the player's post allows. */
export class UnionManPopup extends UnionManPopupUI {
  declare readonly model: UnionJoinModel;

  override initialize(): void {
    const { members } = this.model;
    this.#showButtons();
    this.watch(GlobalModel.instance, "outdated", () => members.doFamilyManInfo());
    this.listen(
      members,
      ["unionJsonManInfoEvent", "unionMainMemberTransEvent", "unionMainMemberViceEvent", "unionMainMemberRemoveEvent"],
      this.initData,
    );
    this.listenOnce(members, "unionJsonManInfoEvent", () => this.MaxList.enter());
    this.onTap(this.BtnCement, () => showAnnouncement(this.model));
    this.onTap(this.BtnApp, () => UnionAppListPopup.Show());
    this.onTap(this.BtnRecruit, () => UnionRecruitPopup.Show());
    this.onTap(this.BtnLay, this.#leave);
  }

  initData(): void {
    const list = this.model.members.familyManInfo;
    if (!list) return;
    const { num, max, vpNum, vpMax, values } = list;
    this.UnionMaxText.text = `${text("union_renshu")}${num}/${max}  ${text("union_fmz")}${vpNum}/${vpMax}`;
    this.MaxList.show(values.map(rowOf));
    this.#showButtons();
  }

  #showButtons(): void {
    this.BtnApp.visible = isOfficer();
    this.BtnRecruit.visible = isOfficer();
    this.BtnLay.label = text(isLeader() ? "union_scrqsgh" : "union_scrtcgh");
  }

  #leave(): void {
    const { model } = this;
    const name = DataManager.userValue.family_name ?? "";
    if (isLeader()) {
      confirm(this, text("union_scrsfyjsgh", name), () => model.doFamilyDiss(), {
        warning: text("union_scrjsghessxsbnj"),
      });
    } else {
      confirm(this, text("union_scrsftcgh", name), () => model.doFamilyExit(), {
        warning: text("union_scrtcghsexsbnj"),
      });
    }
  }
}
