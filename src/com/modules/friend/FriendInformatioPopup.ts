import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { HeroFightSelectPopup } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import { openHero } from "@com/modules/controls/items/itemLook.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { LineupHeroItemRender } from "@com/modules/controls/preview/LineupHeroItemRender.ts";
import { ReportPopup } from "@com/modules/controls/profile/ReportPopup.ts";
import { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { FriendInformatioPopupUI } from "@generated/ui/friend/FriendInformatioPopupUI.ts";
import { askToBlock, chatWith } from "./friendActions.ts";

/** A friend's card. Its buttons wait for that player's profile, so that they never act on an earlier one. */
export class FriendInformatioPopup extends popup("FriendInformatioPopup", FriendInformatioPopupUI) {
  #playerId = 0;
  readonly #heroes = this.HeroList.of(LineupHeroItemRender, {
    tap: ({ hero }) => openHero(new ResourceValue({ bid: ResourceType.HeroBid, id: hero.id })),
  });

  constructor() {
    super();
    const global = GlobalModel.instance;
    this.listen(global, "GetCheckPlayerSimpleSuccessEvent", this.#fill);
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
    for (const it of [this.Report, this.Shield, this.Confrontation, this.Chat, this.See]) it.disabled = !isEnabled;
  }

  #fill(): void {
    const { role, heros = [] } = GlobalModel.instance.playerSimple ?? {};
    if (role?.id !== this.#playerId) return;
    const tier = role.familyPlace > 0 ? DataManager.getJsonItem("JsonRankMatchLevel", role.familyPlace) : null;
    this.Head.show(role);
    this.VIP.text = DataManager.getJsonItem("JsonVipLevelup", role.vip)?.display_name ?? "";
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
    this.onTap(this.Shield, () => {
      this.close();
      askToBlock(role);
    });
    this.onTap(this.Confrontation, () => this.#spar(role.id));
    this.onTap(this.Chat, () => {
      this.close();
      void chatWith(role);
    });
    this.onTap(this.See, () => {
      void openPopup("LineupPreView", role.id, role.nickname);
    });
  }

  #spar(playerId: number): void {
    HeroFightSelectPopup.Show((heroes) => {
      GlobalModel.instance.doPlayerBattle(playerId, BattleHelper.getFightHeroListStr(heroes));
      this.close();
      ModuleManager.getViewByName("Contact")?.onClickClose();
    });
  }
}
