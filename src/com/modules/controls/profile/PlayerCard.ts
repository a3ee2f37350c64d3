import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { openHero } from "@com/modules/controls/items/itemLook.ts";
import { chatWith } from "@com/modules/controls/people/chatWith.ts";
import { LineupHeroItemRender } from "@com/modules/controls/preview/LineupHeroItemRender.ts";
import type { Button } from "@engine";
import { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { ResourceValue, type RoleValue } from "@generated/proto/com/data/vo.ts";
import { PlayerCardUI } from "@generated/ui/controls/profile/PlayerCardUI.ts";
import { ReportPopup } from "./ReportPopup.ts";

/**
 * The base of the popups that show another player's profile. Its buttons wait for that player's profile, so that they
 * never act on an earlier one. Reporting and chatting are on every card; a popup adds the others with `offer`.
 */
export class PlayerCard extends PlayerCardUI {
  #playerId = 0;
  #role: RoleValue | null = null;
  readonly #buttons: Button[] = [];
  readonly #heroes = this.HeroList.of(LineupHeroItemRender, {
    tap: ({ hero }) => openHero(new ResourceValue({ bid: ResourceType.HeroBid, id: hero.id })),
  });

  constructor() {
    super();
    const global = GlobalModel.instance;
    this.listen(global, "GetCheckPlayerSimpleSuccessEvent", this.#fill);
    this.listen(global, "playerCardRefused", (id) => id === this.#playerId && this.close());
    this.listen(global, "reconnected", () => global.doCheckPlayerSimple(this.#playerId));
    this.offer(this.Report, ({ id }) => ReportPopup.Show(id));
    this.offer(this.Chat, (role) => {
      this.close();
      void chatWith(role);
    });
  }

  onShow(playerId: number): void {
    this.#playerId = playerId;
    for (const label of [this.Name, this.VIP, this.BattleNum, this.Rank, this.Guild]) label.text = "";
    this.Head.show({});
    this.#heroes.array = [];
    this.Nothing.text = text("list_waiting");
    this.#actOn(null);
    GlobalModel.instance.doCheckPlayerSimple(playerId);
  }

  offer(button: Button, action: (role: RoleValue) => unknown): void {
    button.visible = true;
    this.#buttons.push(button);
    this.onTap(button, () => this.#role && action(this.#role));
  }

  vipMark(vip: number): string {
    return DataManager.getJsonItem("JsonVipLevelup", vip)?.display_name ?? "";
  }

  #actOn(role: RoleValue | null): void {
    this.#role = role;
    for (const button of this.#buttons) button.disabled = !role;
  }

  #fill(): void {
    const { role, heros = [] } = GlobalModel.instance.playerSimple ?? {};
    if (role?.id !== this.#playerId) return;
    const tier = role.familyPlace > 0 ? DataManager.getJsonItem("JsonRankMatchLevel", role.familyPlace) : null;
    this.Head.show(role);
    this.VIP.text = this.vipMark(role.vip);
    this.Name.text = role.nickname;
    this.Rank.text = text("friend_rank") + (tier ? tier.name : text("friend_none"));
    this.Guild.text = text("friend_guild") + (role.familyName || text("friend_none"));
    this.BattleNum.text = StringHelper.formatNumber(Number(role.battleNum));
    this.#heroes.array = heros.flatMap(({ heroValue }) => {
      if (!heroValue) return [];
      const { id, level, reliveLevel, qualifications, quality } = heroValue;
      return [{ hero: new HeroValue({ id, level, reliveLevel, qualifications, quality }) }];
    });
    this.Nothing.text = heros.length > 0 ? "" : text("preview_noheroes");
    this.#actOn(role);
  }
}
