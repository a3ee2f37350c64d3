import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { isSlotWithheld } from "@com/data/payments.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { isTutorialPending, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { FreshPages } from "@com/modules/controls/common/FreshPages.ts";
import { closePopups } from "@com/modules/controls/popup.ts";
import { hidePopup } from "@com/modules/controls/popups.ts";
import { UnionJoinModuleUI } from "@generated/ui/unionJoin/UnionJoinModuleUI.ts";
import { UnionCopyPopup } from "./boss/UnionCopyPopup.ts";
import { UnionContributionPopup } from "./donation/UnionContributionPopup.ts";
import { UnionEnvelopePopup } from "./envelopes/UnionEnvelopePopup.ts";
import { showAnnouncement } from "./hall/announcement.ts";
import { type HallTab, UnionJoinTabRender } from "./hall/UnionJoinTabRender.ts";
import { UnionRankingPopup } from "./hall/UnionRankingPopup.ts";
import { UnionRecordingPopup } from "./hall/UnionRecordingPopup.ts";
import { UnionManPopup } from "./members/UnionManPopup.ts";
import { isOfficer } from "./posts.ts";
import type { UnionJoinModel } from "./UnionJoinModel.ts";
import { UnionLevelData } from "./UnionLevelData.ts";

const { GuildApplicants, GuildDonation, GuildRedEnvelopes, GuildBoss } = RedSlot;

const members: HallTab = {
  name: "members",
  label: "union_main5",
  place: "council",
  slot: GuildApplicants,
  Page: UnionManPopup,
};
const boss: HallTab = { name: "boss", label: "union_scghfb", place: "camp", slot: GuildBoss, Page: UnionCopyPopup };
const tabs: HallTab[] = [
  members,
  { name: "log", label: "union_main6", place: "council", Page: UnionRecordingPopup },
  { name: "ranking", label: "union_scrghpm", place: "arena", Page: UnionRankingPopup },
  { name: "donation", label: "union_jtgx", place: "treasury", slot: GuildDonation, Page: UnionContributionPopup },
  {
    name: "envelopes",
    label: "union_main3",
    place: "tavern",
    slot: GuildRedEnvelopes,
    Page: UnionEnvelopePopup,
  },
  boss,
];

const TAB_WIDTH = 104;
/** The dialogs of the officers, which must not outlast the post. */
const officersPopups = ["UnionAppImPopup", "UnionAppListPopup", "UnionRecruitPopup", "UnionRecruitSendPopup"];
const closeOfficersPopups = (): void => closePopups((it) => officersPopups.includes(it.name));

/** The hall: the leader and the announcement, the tabs, and the page of the selected one. */
export class UnionJoinView extends UnionJoinModuleUI {
  declare readonly model: UnionJoinModel;
  /** Null until the guild's record has arrived. */
  #current: HallTab | null = null;
  readonly #pages = new FreshPages(this.Pages);
  readonly #tabs = this.TabList.of(UnionJoinTabRender, {
    render: (cell) => cell.draw(cell.Data === this.#current),
    // Without the record no page has anything to show: the tap asks for it again.
    tap: (tab) => (this.model.familyMainInfo ? this.#select(tab) : this.model.doFamilyMainInfo()),
  });

  override initialize(): void {
    const { model } = this;
    const listed = tabs.filter(({ slot }) => slot === undefined || !isSlotWithheld(slot));
    this.#tabs.width = listed.length * TAB_WIDTH;
    this.#tabs.array = listed;
    this.onTap(this.ContentModify, () => showAnnouncement(model));
    this.listen(model, "unionJsonMaionInfoEvent", this.commitData);
    this.listen(model, ["familyMainDescEvent", "unionDonateEvent"], this.isInitData);
    this.watch(GlobalModel.instance, "TypeRedDisplay", () => this.#tabs.refresh());
    this.listen(GlobalModel.instance, "GotoUnion", () => this.#current && this.#takeRally() && this.#select(boss));
    this.listen(this, "added", this.isInitData);
    this.listen(this, "removed", this.clear);
  }

  override commitData(): void {
    const global = GlobalModel.instance;
    this.isInitData();
    // The news of a lost post may have gone with the connection.
    if (!isOfficer()) closeOfficersPopups();
    if (!this.#current) {
      this.#select(this.#takeRally() ? boss : members);
      ControlsHelper.startListAnimation(this.#tabs, 0);
    }
    if (!isTutorialPending()) return;
    global.doGuiComplete(TutorialStep.GuildOpenHome);
    hooks.tutorial.hide();
  }

  /** Whether the player comes for the boss. That is good for one arrival. */
  #takeRally(): boolean {
    const comes = GlobalModel.instance.isTypeOpen === 1;
    GlobalModel.instance.isTypeOpen = -1;
    return comes;
  }

  /** Fills the header. */
  isInitData(): void {
    const { family, exp = 0, expMax = 0 } = this.model.familyMainInfo ?? {};
    this.UnionChairman.text = family ? text("union_hzmc", family.presidentName ?? "") : "";
    this.UnionContent.text = family?.desc;
    this.isText.refresh();
    this.ContentModify.visible = Boolean(family) && isOfficer();
    if (!family) return;
    this.Standard.show(family);
    this.UnionName.text = family.name;
    this.UnionLevel.text = `Lv.${family.level}`;
    this.UnionSchNum.text = `${exp}/${family.level >= UnionLevelData.unionLevelNum() ? "Max" : expMax}`;
    this.UnionSchedule.value = expMax > 0 ? Math.min(1, exp / expMax) : 1;
  }

  /** The player holds another post: what the old one opened closes, and the members are listed anew. */
  followPost(): void {
    closeOfficersPopups();
    hidePopup("UnionDeclarationPopup");
    this.isInitData();
    if (this.#current === members) this.#select(members);
  }

  clear(): void {
    closePopups((it) => it.module === "UnionJoin");
    hidePopup("UnionDeclarationPopup");
    this.#select(null);
  }

  /** Selecting the same tab again asks for its data anew. */
  #select(tab: HallTab | null): void {
    this.#current = tab;
    this.#tabs.refresh();
    this.Crest.visible = tab === members;
    this.Place.skin = GameConfig.getSpritePath("Place", (tab ?? members).place, "jpg");
    this.#pages.show(tab && new tab.Page(), this.model);
  }
}
