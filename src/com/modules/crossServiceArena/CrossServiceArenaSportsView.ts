import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { HeroFightSelectPopup } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { offerTickets, ticket, ticketsHeld } from "@com/modules/controls/ranks/tickets.ts";
import { RewardDisplayPopup } from "@com/modules/controls/rewards/RewardDisplayPopup.ts";
import { MINUTE_MS } from "@com/utils/durations.ts";
import type { CrossArenaValue, DailyBox } from "@generated/proto/com/modules/crossServiceArena/data/vo.ts";
import { CrossServiceArenaSportsViewUI } from "@generated/ui/crossServiceArena/CrossServiceArenaSportsViewUI.ts";
import type { CrossServiceArenaModel } from "./CrossServiceArenaModel.ts";
import { rankRewards } from "./rankRewards.ts";

/** The day's challenges that each chest takes. */
const CHEST_NEEDS = [1, 3, 5];
/** Seconds between two refreshes. */
const REFRESH_LOCK = 3;

/** The challenge board: the player's standing, three opponents, the daily chests and the fights that are left. */
export class CrossServiceArenaSportsView extends CrossServiceArenaSportsViewUI {
  declare readonly model: CrossServiceArenaModel;
  readonly #opponents = [this.Opponent1, this.Opponent2, this.Opponent3];
  readonly #refreshLock = new Countdown(this, (seconds) => {
    this.Refresh.label = text("crossservicearena_refresh") + (seconds > 0 ? `(${seconds})` : "");
    this.Refresh.disabled = seconds > 0;
  });

  override initialize(): void {
    const { model } = this;
    this.Ticket.show(ticket);
    for (const card of this.#opponents) this.onTap(card.Challenge, () => card.Data && this.#challenge(card.Data));
    this.onTap(this.Refresh, this.#refresh);
    this.onTap(this.Add, () => offerTickets((count) => model.doGetCrossServiceArenaBuy(count)));
    this.watch(GlobalModel.instance, "outdated", this.#ask);
    this.watch(
      model,
      [
        "getCrossServiceArenaSuccessEvent",
        "getCrossServiceArenaChallengeSuccessEvent",
        "getCrossServiceArenaBoxRewardSuccessEvent",
      ],
      this.commitData,
    );
    this.listen(GlobalModel.instance, "belongingsChanged", this.#showFightsLeft);
  }

  override commitData(): void {
    const info = this.model.crossServiceInfo;
    for (const [i, card] of this.#opponents.entries()) card.Data = info?.fightList[i];
    this.Standing.visible = this.Daily.visible = Boolean(info);
    if (!info) return;
    // Nothing tells when it opens again.
    if (!info.openState) this.after(MINUTE_MS, this.#ask);
    const { ownRank } = this.model;
    this.MyRank.text = text("crossservicearena_myrank") + (ownRank > 0 ? ownRank : text("rank_none"));
    this.MyAccumulate.text = text("crossservicearena_myaccumulate") + (info.mineInfo?.points ?? 0);
    this.RewardList.show(rankRewards(ownRank));
    this.#showChests(info.boxPro, info.dailyBox);
    this.#showFightsLeft();
  }

  #ask(): void {
    this.model.doGetCrossServiceArena();
  }

  #showChests(challenges: number, boxes: readonly DailyBox[]): void {
    const chests = boxes.slice(0, CHEST_NEEDS.length).map((box, i) => ({
      need: CHEST_NEEDS[i],
      state: challenges >= CHEST_NEEDS[i] ? box.boxState : ClaimState.NotYet,
      onTap: () => this.#openChest(box, CHEST_NEEDS[i]),
    }));
    this.Chests.show(text("crossservicearena_daytreasure"), challenges, chests);
    this.Chests.Points.text = `${challenges}/${CHEST_NEEDS.at(-1)}`;
  }

  #openChest({ boxId, boxState }: DailyBox, need: number): void {
    RewardDisplayPopup.Show({
      title: text("crossservicearena_daytreasure"),
      text: text("crossservicearena_chestneed", need),
      rewards: DataManager.getJsonItem("JsonCrossArenaDailyBox", boxId)?.reward ?? null,
      state: boxState,
      ready: text("crossservicearena_receive"),
      notYet: text("crossservicearena_notachieved"),
      claimed: text("crossservicearena_received"),
      onClose: (claim) => claim && this.model.doGetCrossServiceArenaBoxReward(boxId),
    });
  }

  /** Tickets are shown once the free fights are used up. */
  #showFightsLeft(): void {
    const free = this.model.crossServiceInfo?.fightNumFree ?? 0;
    const count = free || ticketsHeld();
    this.GoodsNumName.text = text(free > 0 ? "crossservicearena_surplusfree" : "crossservicearena_surplus");
    this.GoodsNum.text = count;
    this.GoodsNum.color = count > 0 ? ColorHelper.GreenString : ColorHelper.RedString;
  }

  #challenge(opponent: CrossArenaValue): void {
    if (!this.#isOpen()) return;
    if (!this.model.crossServiceInfo?.fightNumFree && ticketsHeld() < 1) LabelAlert.Show(text("挑战券不足"));
    else HeroFightSelectPopup.Show((it) => this.model.doChallenge(opponent, BattleHelper.getFightHeroListStr(it)));
  }

  #refresh(): void {
    if (!this.#isOpen()) return;
    this.model.doGetCrossServiceArenaRefersh();
    this.#refreshLock.start(REFRESH_LOCK);
  }

  /** Tells the player when it is closed. */
  #isOpen(): boolean {
    const info = this.model.crossServiceInfo;
    if (info?.openState === 0) LabelAlert.Show(text("crossservicearena_nottime"));
    return Boolean(info?.openState);
  }
}
