import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { showsDot } from "@com/data/redDots.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { HomeModel } from "@com/modules/controls/home/HomeModel.ts";
import { hangup } from "@com/server/operations/adventures.ts";
import { secondsSince } from "@com/utils/time.ts";
import { ticker } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import {
  HangupPassRewardRequest,
  type HangupPassRewardResponse,
  type PushHangupReward,
} from "@generated/proto/com/modules/hangupThree/data/vo.ts";

/** The idle campaign with the list of floor gifts and the box of recent income. */
export class HangupThreeModel extends HomeModel {
  /** Rewards for passed floors, of the tab asked for last. */
  hangupPassReward: HangupPassRewardResponse | null = null;
  /** That tab, from 1; 0 before the first one. */
  fooltType = 0;
  /** What the idle team has earned in the last minute, as a reward string. */
  rewStr = "";
  /** The same since the player last looked into the box, and when that was. */
  #earned: ResourceValue[] = [];
  #lookedAt = ticker.now;

  override initialize(): void {
    super.initialize();
    this.addRequest(hangup.getHangupClearReq, this.hangupClearCallback);
    this.addService(hangup.pushHangupReward, this.pushHangupRewardCallback);
  }

  /** How many floors there are. */
  get fooltTopNum(): number {
    return Math.max(0, DataManager.getRows("JsonHangup").length - 1);
  }

  protected override giftClaimed(star: number): void {
    this.passSortState(star);
    // Only the list tells whether another gift keeps the red dot lit.
    if (!this.hangupPassReward && showsDot(RedSlot.PassReward)) this.doHangupClear(1);
  }

  /** Asks for the rewards for passed floors, by tab from 1. */
  doHangupClear(type: number): void {
    this.fooltType = type;
    this.request(hangup.getHangupClearReq, new HangupPassRewardRequest({ type: BigInt(type) }));
  }
  hangupClearCallback(reply: HangupPassRewardResponse): void {
    this.hangupPassReward = reply;
    this.passSortState();
    this.dispatchEvent("getHangupClearEvent");
  }

  /** Notes that the gift of floor `star` was claimed, puts claimed ones last, and sets the red dots that follow. */
  passSortState(star = -1): void {
    const list = this.hangupPassReward;
    if (!list) return;
    for (const it of list.values) if (it.id === star) it.state = ClaimState.Claimed;
    const claimed = list.values.filter((it) => it.state === ClaimState.Claimed).reverse();
    list.values = [...list.values.filter((it) => it.state !== ClaimState.Claimed), ...claimed];
    const claimable = list.values.some((it) => it.state === ClaimState.Ready);
    const tab = this.fooltType - 1;
    if (tab in list.reds) list.reds[tab] = claimable ? 1 : 0;
    GlobalModel.instance.redChange(RedSlot.PassReward, list.reds.some((red) => red > 0) ? 1 : 0);
  }

  pushHangupRewardCallback({ rewards }: PushHangupReward): void {
    this.rewStr = rewards ?? "";
    this.#earned = ResourceHelper.rewardOverlay([
      ...this.#earned,
      ...(ResourceHelper.itemStrToValue(this.rewStr) ?? []),
    ]);
  }

  get secondsOfEarning(): number {
    return secondsSince(this.#lookedAt);
  }

  /** Whether there is something to look at. */
  get hasEarned(): boolean {
    return this.#earned.length > 0;
  }
  /** What the team has earned since this was asked last. */
  takeEarnings(): ResourceValue[] {
    const earned = this.#earned;
    this.#earned = [];
    this.#lookedAt = ticker.now;
    return earned;
  }

  /** The idle battle shows a share of the income; the amounts that the player owns come from the server. */
  gotoRew(value: ResourceValue): void {
    this.dispatchEvent("AddGoldHangup", value);
  }
}
