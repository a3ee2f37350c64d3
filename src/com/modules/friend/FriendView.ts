import { agoText } from "@com/component/helper/agoText.ts";
import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { ExplainPopup } from "@com/modules/controls/alerts/ExplainPopup.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { TabCell } from "@com/modules/controls/common/TabCell.ts";
import type { RowAction } from "@com/modules/controls/lists/RowAction.ts";
import { chatWith } from "@com/modules/controls/people/chatWith.ts";
import { personOf } from "@com/modules/controls/people/Person.ts";
import type { PersonEntry } from "@com/modules/controls/people/PersonList.ts";
import type { RoleValue } from "@generated/proto/com/data/vo.ts";
import type { FriendSimpleValue, FriendValue } from "@generated/proto/com/modules/friend/data/vo.ts";
import { FriendModuleUI } from "@generated/ui/friend/FriendModuleUI.ts";
import { askToBlock } from "./askToBlock.ts";
import { FriendInformatioPopup } from "./FriendInformatioPopup.ts";
import type { FriendModel } from "./FriendModel.ts";

const Page = { Friends: 0, Add: 1, Applications: 2, Blacklist: 3 } as const;

/** Where the list begins: the page for adding has a heading above it. */
const LIST_TOP = { plain: 240, headed: 286 };
const LIST_BOTTOM = 750;

type Listed = FriendValue | FriendSimpleValue;

const toast = (key: TextKey) => LabelAlert.Show(text(key));

/** The most recently online first, then by level, then by power. */
function inDisplayOrder<Row extends Listed>(rows: readonly Row[]): Row[] {
  const level = (it: Row) => it.role?.level ?? 0;
  const power = (it: Row) => Number(it.role?.battleNum ?? 0);
  return [...rows].sort((a, b) => a.online - b.online || level(b) - level(a) || power(b) - power(a));
}

/** The four pages of friends, which share one list. The contact hub lends its frame. */
export class FriendView extends FriendModuleUI {
  declare readonly model: FriendModel;
  #page: number = Page.Friends;
  readonly #tabNames = text("friend_tab").split(",");
  readonly #tabs = this.FriendTabs.of(TabCell, { tap: ({ name }) => this.onSelectTab(this.#tabNames.indexOf(name)) });

  constructor() {
    super();
    this.onTap(this.AllGive, this.onClickAllGive);
    this.onTap(this.AllGet, this.onClickAllGet);
    this.onTap(this.Lookup, this.onClickLookUp);
    this.onTap(this.Refresh, () => this.model.doGetFriendRecommand());
    this.onTap(this.Help, () => ExplainPopup.Show("friend_info"));
  }

  onSelectTab(page: number): void {
    this.#page = page;
    this.MyFriendFrame.visible = page === Page.Friends;
    this.LookupFrame.visible = page === Page.Add;
    this.FriendList.y = page === Page.Add ? LIST_TOP.headed : LIST_TOP.plain;
    this.FriendList.height = LIST_BOTTOM - this.FriendList.y;
    for (const label of [this.Num, this.FriendNum, this.FriendPoint]) label.text = "";
    this.FriendList.wait();
    this.#tabs.array = this.#tabNames.map((name, index) => ({ name, selected: index === page }));
    this.ask();
  }

  /** Requests the list of the selected page. */
  ask(): void {
    if (this.#page === Page.Friends) this.model.doGetFriend();
    else if (this.#page === Page.Add) this.model.doGetFriendRecommand();
    else if (this.#page === Page.Applications) this.model.doGetFriendApplyInfo();
    else this.model.doGetFriendBlack();
  }

  /** Every question for recommended players brings others, which must not take their places under the finger. */
  renew(): void {
    if (this.#page !== Page.Add || this.FriendList.rows.array.length === 0) this.ask();
  }

  /** Others may have applied, or sent a gift. */
  follow(): void {
    if (this.#page === Page.Friends || this.#page === Page.Applications) this.ask();
  }

  openMyFriend(): void {
    const info = this.model.friendInfo;
    if (this.#page !== Page.Friends || !info) return;
    this.FriendNum.text = `${text("friend_friendnum")}${info.values.length}/${info.numMax}`;
    this.FriendPoint.text = text("friend_friendpoint") + info.point;
    this.AllGive.unlit = !this.#givesAll;
    this.AllGet.unlit = !this.model.hasGifts;
    this.#show(inDisplayOrder(info.values), "friend_nonefriend", (it, role) => ({
      actions: this.#friendActions(it, role),
      link: { label: text("friend_shield"), onTap: () => askToBlock(role) },
      onTap: () => FriendInformatioPopup.Show(role.id),
    }));
  }

  /** Shows the players that a search found, or else the recommended ones. */
  openAddFriend(found?: readonly FriendSimpleValue[]): void {
    if (this.#page !== Page.Add) return;
    this.Heading.text = text(found ? "friend_found" : "friend_recommended");
    const players = found ?? inDisplayOrder(this.model.friendrecommandArr ?? []);
    this.#show(players, "friend_nonerecommand", ({ isAppling }, { id }) => {
      const disabled = isAppling === 1;
      const label = text(disabled ? "friend_waitagree" : "friend_addfriend");
      return { actions: [{ label, color: "green", disabled, onTap: () => this.#add(id) }] };
    });
    this.FriendList.enter();
  }

  openApplicationList(): void {
    const info = this.model.friendApplyInfo;
    if (this.#page !== Page.Applications || !info) return;
    this.Num.text = `${text("friend_applynum")}${info.values.length}/${info.numMax}`;
    this.#show(info.values, "friend_noneapply", ({ fid }) => ({
      actions: [
        { label: text("friend_pass"), color: "green", onTap: () => this.model.doGetFriendApply(fid) },
        { label: text("friend_refuse"), color: "red", onTap: () => this.model.doGetFriendRefuse(fid) },
      ],
    }));
  }

  openBlacklist(): void {
    const info = this.model.friendBlackInfo;
    if (this.#page !== Page.Blacklist || !info) return;
    this.Num.text = `${text("friend_blacklistnum")}${info.values.length}/${info.numMax}`;
    this.#show(info.values, "friend_noneblack", (_, { id }) => ({
      actions: [{ label: text("friend_remove"), onTap: () => this.model.doGetFriendBlackRemove(id) }],
    }));
  }

  get #givesAll(): boolean {
    return this.model.canGive && this.model.friends.some((it) => it.isGift === 0);
  }

  onClickAllGive(): void {
    const { friends, canGive } = this.model;
    if (this.#givesAll) this.model.doGetFriendOneGift();
    else if (friends.length > 0 && !canGive) toast("friend_fulltimes");
    else toast("friend_nonefriendgive");
  }

  onClickAllGet(): void {
    if (this.model.hasGifts) this.model.doGetFriendOneGetGift();
    else toast("friend_allgetend");
  }

  onClickLookUp(): void {
    const name = this.LookupInput.text;
    this.LookupInput.text = "";
    if (name) this.model.doGetFriendSearch(name);
    else toast("friend_notnull");
  }

  #show<Row extends Listed>(
    rows: readonly Row[],
    emptyKey: TextKey,
    controls: (row: Row, role: RoleValue) => Pick<PersonEntry, "actions" | "link" | "onTap">,
  ): void {
    this.FriendList.emptyKey = emptyKey;
    this.FriendList.show(
      rows.flatMap((row) => {
        const { role, online } = row;
        if (!role) return [];
        return [
          {
            person: { ...personOf(role), battleNum: role.battleNum ?? 0 },
            detail: role.familyName ?? "",
            lastSeen: online > 0 ? agoText("friend", online) : 0,
            ...controls(row, role),
          },
        ];
      }),
    );
  }

  #friendActions({ pid, fid, isGift, isGetGift }: FriendValue, role: RoleValue): RowAction[] {
    const { model } = this;
    const give: RowAction = {
      label: text(isGift ? "friend_given" : "friend_give"),
      color: "green",
      disabled: isGift === 1,
      onTap: () => (model.canGive ? model.doGetFriendGift(pid, fid) : toast("friend_fulltimes")),
    };
    const receive: RowAction = {
      label: text(isGetGift === 2 ? "friend_received" : "friend_receive"),
      color: "green",
      disabled: isGetGift === 2,
      onTap: () => model.doGetFriendGetGift(pid, role.id),
    };
    const askToDelete = () =>
      CustomAlert.Show(text("friend_deletefriendtips", role.nickname), {
        ask: true,
        onClose: (yes) => yes && model.doGetFriendDelete(pid, role.id, fid),
      });
    return [
      give,
      { label: text("friend_chat"), onTap: () => void chatWith(role) },
      { label: text("friend_delete"), color: "brown", onTap: askToDelete },
      ...(isGetGift ? [receive] : []),
    ];
  }

  #add(playerId: number): void {
    if (this.model.isFriend(playerId)) toast("friend_already");
    else if (playerId === DataManager.userValue.id) toast("friend_own");
    else GlobalModel.instance.doGetFriendAdd(playerId);
  }
}
