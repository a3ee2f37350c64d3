import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { openHero } from "@com/modules/controls/items/itemLook.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { LineupHeroItemRender } from "@com/modules/controls/preview/LineupHeroItemRender.ts";
import { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { ResourceValue, type RoleValue } from "@generated/proto/com/data/vo.ts";
import { PersonalInformationPopupUI } from "@generated/ui/controls/profile/PersonalInformationPopupUI.ts";
import { ReportPopup } from "./ReportPopup.ts";

/** VIP levels above this are those of the game's masters. */
const TOP_VIP = 21;

/** The chat's model, as far as the card uses it. */
interface Chat {
  chatPrivate(id: number, name: string, fashionId: number, level: number, power: number, vip: number): void;
}

/** Another player's card. Its buttons wait for that player's profile, so that they never act on an earlier one. */
export class PersonalInformationPopup extends popup("PersonalInformationPopup", PersonalInformationPopupUI) {
  #playerId = 0;
  readonly #heroes = this.HeroList.of(LineupHeroItemRender, {
    tap: ({ hero }) => openHero(new ResourceValue({ bid: ResourceType.HeroBid, id: hero.id })),
  });

  constructor() {
    super();
    const global = GlobalModel.instance;
    this.listen(global, "GetCheckPlayerSimpleSuccessEvent", this.#fill);
    this.listen(global, "GetFriendAddSuccessEvent", () => LabelAlert.Show(text("friend_wait")));
    this.listen(global, "GetAddPlayerBlackSuccessEvent", () => LabelAlert.Show(text("profile_blocked")));
    this.listen(global, "reconnected", () => global.doCheckPlayerSimple(this.#playerId));
  }

  onShow(playerId: number): void {
    this.#playerId = playerId;
    for (const label of [this.Name, this.VIP, this.BattleNum, this.Rank, this.Guild]) label.text = "";
    this.Head.show({});
    this.#heroes.array = [];
    this.Nothing.text = text("list_waiting");
    this.#enableButtons(false);
    GlobalModel.instance.doCheckPlayerSimple(playerId);
  }

  #enableButtons(isEnabled: boolean): void {
    for (const it of [this.Report, this.Shield, this.AddFriend, this.Chat, this.PersonalSpace])
      it.disabled = !isEnabled;
  }

  #fill(): void {
    const { role, heros = [] } = GlobalModel.instance.playerSimple ?? {};
    if (role?.id !== this.#playerId) return;
    const tier = role.familyPlace > 0 ? DataManager.getJsonItem("JsonRankMatchLevel", role.familyPlace) : null;
    this.Head.show(role);
    this.VIP.text = role.vip > TOP_VIP ? `GM${role.vip - TOP_VIP}` : `VIP${role.vip}`;
    this.Name.text = role.nickname;
    this.Rank.text = text("friend_rank") + (tier ? StringHelper.unicodeDecode(tier.name) : text("friend_none"));
    this.Guild.text = text("friend_guild") + (role.familyName || text("friend_none"));
    this.BattleNum.text = StringHelper.formatNumber(Number(role.battleNum));
    this.#heroes.array = heros.flatMap(({ heroValue }) => {
      if (!heroValue) return [];
      const { id, level, reliveLevel, qualifications, quality } = heroValue;
      return [{ hero: new HeroValue({ id, level, reliveLevel, qualifications, quality }) }];
    });
    this.Nothing.text = heros.length > 0 ? "" : text("preview_noheroes");
    this.#enableButtons(true);
    this.onTap(this.Report, () => ReportPopup.Show(role.id));
    this.onTap(this.Shield, () => this.#block(role));
    this.onTap(this.AddFriend, () => GlobalModel.instance.doGetFriendAdd(role.id));
    this.onTap(this.Chat, () => this.#chat(role));
    this.onTap(this.PersonalSpace, () => {
      this.close();
      void openPopup("LineupPreView", role.id, role.nickname);
    });
  }

  #block({ id, nickname }: RoleValue): void {
    CustomAlert.Show(text("profile_block", nickname), {
      ask: true,
      onClose: (yes) => yes && GlobalModel.instance.doAddPlayerBlack(id),
    });
  }

  async #chat({ id, nickname, fashionId, level, battleNum, vip }: RoleValue): Promise<void> {
    this.close();
    GlobalModel.instance.isUboThreeView()?.navigation.ordinaryGotoModel("Contact", 0);
    const chat = (await ModuleManager.registerModule("Chat", false))?.model as Chat | null | undefined;
    chat?.chatPrivate(id, nickname ?? "", fashionId, level, Number(battleNum), vip);
  }
}
