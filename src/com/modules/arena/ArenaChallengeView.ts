import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { HeroFightSelectPopup } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { bodyOf } from "@com/modules/controls/people/PlayerHead.ts";
import { offerTickets, ticket } from "@com/modules/controls/ranks/tickets.ts";
import { MINUTE_MS } from "@com/utils/durations.ts";
import { noteChange } from "@engine";
import type { ArenaValue } from "@generated/proto/com/modules/arena/data/vo.ts";
import { ArenaChallengeViewUI } from "@generated/ui/arena/ArenaChallengeViewUI.ts";
import { ArenaAllChallengePopup } from "./ArenaAllChallengePopup.ts";
import { EntryState } from "./ArenaConst.ts";
import { ArenaListItemRender } from "./ArenaListItemRender.ts";
import type { ArenaModel } from "./ArenaModel.ts";
import { ArenaRecordPopup } from "./ArenaRecordPopup.ts";
import { ArenaRewardPopup } from "./ArenaRewardPopup.ts";

/** The player's standing, the ladder, and the attempts that are left. */
export class ArenaChallengeView extends ArenaChallengeViewUI {
  declare readonly model: ArenaModel;
  readonly ladder = this.ArenaList.of(ArenaListItemRender, {
    setUp: (cell) => {
      cell.onTap(cell.ChallengeButton, () => this.#challenge(cell.Data));
      cell.onTap(cell.AllChallengeButton, () => this.#sweep(cell.Data));
    },
    render: (cell) => cell.draw(this.model),
  });
  /** The player's rank when the ladder was last scrolled to it; -1 before. */
  #shownRank = -1;
  readonly #settlement = new Countdown(
    this,
    (seconds) => {
      const time = StringHelper.formatTime2(seconds);
      this.SettlementTime.text = seconds > 0 ? text("arena_nextsettlementtime", time) : text("arena_insettlement");
    },
    // Nothing tells when the next season begins.
    () => this.after(MINUTE_MS, this.#ask),
  );

  override initialize(): void {
    this.Ticket.show(ticket);
    this.listen(this, "display", () => (this.#shownRank = -1));
    this.onTap(this.AddNumTimes, this.#buyTickets);
    this.onTap(this.RankReward, () => ArenaRewardPopup.Show());
    this.onTap(this.Record, () => ArenaRecordPopup.Show());
    // The model counts them by itself until the next reply.
    const counted = ["getChallengeEvent", "getArenaAllChallengeEvent", "getArenaBuyNumEvent"] as const;
    this.listen(this.model, counted, this.#showAttempts);
    this.listen(GlobalModel.instance, "belongingsChanged", this.#showAttempts);
  }

  override commitData(): void {
    const { rank, points, rewards, nextTime, list } = this.model.arenaInfo;
    this.Body.skin = bodyOf(DataManager.userValue.fashionId);
    this.MyRank.text = text("arena_myrank") + (rank > 0 ? rank : text("rank_none"));
    this.Score.text = text("arena_score") + points;
    this.RewardList.show(rewards);
    this.#settlement.start(nextTime);
    // The list of an earlier visit, or from before a fight, may have been shown until now.
    noteChange(this.ArenaList);
    this.ladder.array = list;
    this.#showAttempts();
    if (rank === this.#shownRank) return;
    this.#shownRank = rank;
    const own = list.findIndex((it) => it.state === EntryState.Own);
    if (own >= 0) this.ladder.scrollTo(own);
    ControlsHelper.startListAnimation(this.ladder, 1);
  }

  #ask(): void {
    this.model.doGetArena();
  }

  /** Tickets are shown once the free attempts are used up. */
  #showAttempts(): void {
    const { arenaInfo, tickets, attempts } = this.model;
    const isFree = arenaInfo.rmFreeNum > 0;
    this.Remaining.text = text(isFree ? "arena_freeremainingnumber" : "arena_remainingnumber");
    this.RemainingNumber.text = isFree ? arenaInfo.rmFreeNum : tickets;
    this.RemainingNumber.color = attempts > 0 ? ColorHelper.GreenString : ColorHelper.RedString;
    this.ladder.refresh();
  }

  #challenge(entry: ArenaValue): void {
    if (!this.#hasAttempt()) return;
    HeroFightSelectPopup.Show((heroes) => this.model.doChallenge(entry, BattleHelper.getFightHeroListStr(heroes)));
  }

  #sweep(entry: ArenaValue): void {
    if (this.#hasAttempt()) ArenaAllChallengePopup.Show(entry);
  }

  /** Tells the player when there is none. */
  #hasAttempt(): boolean {
    if (this.model.attempts > 0) return true;
    LabelAlert.Show(text("arena_insufficientfrequency"));
    return false;
  }

  #buyTickets(): void {
    offerTickets((count) => this.model.doGetArenaBuyNum(count), this.model.arenaInfo.rmBuyNum);
  }
}
