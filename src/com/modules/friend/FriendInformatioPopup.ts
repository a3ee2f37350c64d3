/*
 * Adds three actions to the shared player card: looking at the lineup, sparring and blocking. Each
 * gets the role from the card, and blocking and sparring also close it.
 */
import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { HeroFightSelectPopup } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { PlayerCard } from "@com/modules/controls/profile/PlayerCard.ts";
import { askToBlock } from "./askToBlock.ts";

/** A friend's card. */
export class FriendInformatioPopup extends popup("FriendInformatioPopup", PlayerCard) {
  constructor() {
    super();
    this.offer(this.See, ({ id, nickname }) => openPopup("LineupPreView", id, nickname));
    this.offer(this.Confrontation, ({ id }) => this.#spar(id));
    this.offer(this.Shield, (role) => {
      // The card goes first, so the question doesn't open on top of it. Answering no doesn't bring
      // it back.
      this.close();
      askToBlock(role);
    });
  }

  #spar(playerId: number): void {
    // Nothing is sent or closed until heroes are chosen. Then the card and the contact hub, if
    // there is one, both make way for the battle.
    HeroFightSelectPopup.Show((heroes) => {
      GlobalModel.instance.doPlayerBattle(playerId, BattleHelper.getFightHeroListStr(heroes));
      this.close();
      ModuleManager.getViewByName("Contact")?.onClickClose();
    });
  }
}
