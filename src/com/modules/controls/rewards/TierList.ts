import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import type { Rewards } from "@com/modules/controls/items/RewardIcons.ts";
import { RowList } from "@com/modules/controls/lists/RowList.ts";
import { TierRowUI } from "@generated/ui/controls/rewards/TierRowUI.ts";

/** A tier of a ladder, or a task. */
export interface Tier {
  title: string;
  rewards: Rewards;
  /** A `ClaimState`. */
  state: number;
  progress?: readonly [have: number, need: number];
  onClaim(): void;
  /** While the tier is not reached, a button leads to where it is earned; without this there is a grey one. */
  onGo?(): void;
  /** A tap while there is nothing to claim: on the grey button, or on the stamp. */
  onIdle?(state: number): void;
  /** Other words for the button before the tier is reached, and when it is ready. */
  notYet?: string;
  ready?: string;
}

export class TierRow extends TierRowUI<Tier> {
  constructor() {
    super();
    this.Claim.Stamp.touch = "area";
    this.onTap([this.Claim.Button, this.Claim.Stamp], this.#claim);
    this.onTap(this.BtnGo, () => this.Data.onGo?.());
  }

  override commitData(): void {
    const { title, rewards, state, progress, onGo, onIdle, notYet, ready } = this.Data;
    this.Frame.skin = GameConfig.getImagePath("Common", state === ClaimState.Ready ? "row_select" : "row");
    this.Title.text = title;
    this.Rewards.show(rewards);
    this.BtnGo.visible = Boolean(onGo) && state === ClaimState.NotYet;
    this.BtnGo.label = notYet ?? text("tier_go");
    this.Claim.visible = !this.BtnGo.visible;
    this.Claim.notYet = notYet ?? text("puList_wdc");
    this.Claim.ready = ready ?? text("puList_lq");
    this.Claim.answers = Boolean(onIdle);
    this.Claim.state = state;
    this.Progress.visible = Boolean(progress) && state !== ClaimState.Claimed;
    if (!progress) return;
    const [have, need] = progress;
    this.Progress.value = need > 0 ? Math.min(1, have / need) : 1;
    this.ProgressText.text = progress.map((it) => StringHelper.formatNumber7(it)).join("/");
  }

  #claim(): void {
    if (this.Data.state === ClaimState.Ready) this.Data.onClaim();
    else this.Data.onIdle?.(this.Data.state);
  }
}

/** A ladder of tiers to claim, in the order given. */
export class TierList extends RowList<Tier> {
  constructor() {
    super(TierRow);
  }
}
