import { Controller } from "@com/base/Controller.ts";
import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GuildNotice } from "@com/data/guildCodes.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import type { PushFamilyApplyResponse } from "@generated/proto/com/data/vo/push.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { Acting } from "./boss/UnionBossModel.ts";
import { tell } from "./prompts.ts";
import { Donating, type UnionJoinModel } from "./UnionJoinModel.ts";
import type { UnionJoinView } from "./UnionJoinView.ts";

const reward = (values: ResourceValue[], title: TextKey, words: TextKey = "union_scrgxnhdyxjl"): void =>
  RewardPopup.Show(values, text(title), text(words));

/** Tells what the player's actions have brought, also after their page has closed, and follows the membership. */
export class UnionJoinController extends Controller<UnionJoinView, UnionJoinModel> {
  override initialize(): void {
    const { view, model } = this;
    const { members, boss, envelopes } = model;
    view.watch(GlobalModel.instance, "outdated", () => model.doFamilyMainInfo());
    view.listen(GlobalModel.instance, "unionPushEvent", (push) => this.#onNotice(push));
    view.listen(model, ["unionJoinExitEvent", "unionJoinDissEvent", "mainInfoRefused"], () => this.#leave());
    view.listen(members, "unionMainMemberTransEvent", () => this.#followPost());

    this.listen(model, "unionMainRecruitEvent", () => tell("union_scrxgcg"));
    this.listen(model, "unionMainRecruitSendEvent", () => tell("union_zxzmcg"));
    this.listen(model, "unionDonateEvent", (value, rewards) => {
      if (value === Donating.Give) tell("union_zxgxcg");
      reward(rewards, "union_scrgxjl");
    });
    this.listen(members, "familyApplyConfirmEvent", (hasJoined) => {
      if (hasJoined) tell("union_zxwsytygwjjr");
      if (view.onStage) members.doFamilyManInfo();
    });
    this.listen(boss, "familyCopyMopupEvent", ({ values }) => reward(values, "union_scrsdjl"));
    this.listen(boss, "familyCopyBuyEvent", () => tell("union_scgmcg"));
    this.listen(boss, "familyCopyActiEvent", (type) =>
      tell(type === Acting.Boost ? "union_scjhcg" : "union_scryxqtcyfs"),
    );
    this.listen(envelopes, "familyRedGiftEvent", (values) => reward(values, "union_scrfhb", "union_scrgxnhdjl"));
    this.listen(envelopes, "unionRobRedGiftEvent", (values) => reward(values, "union_scrhbjl"));
  }

  #onNotice({ type }: PushFamilyApplyResponse): void {
    if (type === GuildNotice.Removed || type === GuildNotice.Dissolved) this.#leave();
    if (type === GuildNotice.NewPost || type === GuildNotice.MadeLeader) this.#followPost();
  }

  /** The player holds another post, and so may others. */
  #followPost(): void {
    this.view.followPost();
    this.model.doFamilyMainInfo();
  }

  /** Leads a player who has no guild any more to the list of guilds. */
  #leave(): void {
    const global = GlobalModel.instance;
    if (DataManager.userValue.family_id > 0) return;
    // A window that opened now would cover the battle.
    if (global.isBattle) this.view.listenOnce(global, "battleFinish", () => this.#leave());
    else void ModuleManager.openByClass("Union", { toggle: false });
  }
}
