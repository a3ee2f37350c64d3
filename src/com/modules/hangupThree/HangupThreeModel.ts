import { Model } from "@com/base/Model.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { sign } from "@com/global/sign.ts";
import { LoadBar1 } from "@com/modules/controls/loading/LoadBar1.ts";
import { hangup } from "@com/server/operations/adventures.ts";
import { Logger } from "@com/utils/Logger.ts";
import { ticker } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { HangupFloorFightRequest } from "@generated/proto/com/modules/battle/data/vo.ts";
import {
  GetHangupRewardRequest,
  type GetHangupRewardResponse,
  HangupFloorGiftRequest,
  type HangupFloorGiftResponse,
  HangupFloorInfoRequest,
  type HangupFloorInfoResponse,
  HangupFloorMopupRequest,
  type HangupFloorMopupResponse,
  HangupFloorStarRequest,
  type HangupFloorStarResponse,
  type HangupInfoResponse,
  HangupPassRewardRequest,
  type HangupPassRewardResponse,
  type HangupValue,
  type PushHangupReward,
} from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import type { HangupThreeEvents } from "./HangupThreeEvents.ts";

/** The floor with number 0; the id of every other one is this plus its number. */
export const FIRST_FLOOR = 661000;
/** All screens fight at this difficulty. */
const NORMAL = 1;

/** The idle campaign: the floor on which the heroes idle, the one to fight next, and everything that floors give. */
export class HangupThreeModel extends Model<HangupThreeEvents> {
  /** The floor where the heroes idle; null until the server's reply. */
  hangupValue: HangupValue | null = null;
  /** The floor to fight next, or the one just won while its gift waits. */
  curFloorValue: HangupFloorInfoResponse | null = null;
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
    this.addRequest(hangup.getHangupInfo, this.getHangupInfoCallback);
    this.addRequest(hangup.getHangupFloorInfo, this.getHangupFloorInfoCallback, {
      refused: () => this.dispatchEvent("getHangupFloorInfoFailEvent"),
    });
    this.addRequest(hangup.hangupFloorFight, this.hangupFloorFightCallback, {
      refused: () => this.dispatchEvent("hangupFloorFightFailEvent"),
    });
    this.addRequest(hangup.getHangupFloorMopup, this.hangupFloorMopupCallback);
    this.addRequest(hangup.getHangupFloorGift, this.hangupFloorGiftCallback, { refused: this.#giftRefused });
    this.addRequest(hangup.getHangupFloorStar, this.hangupFloorStarCallback);
    this.addRequest(hangup.getHangupReward, this.hangupRewardCallback);
    this.addRequest(hangup.getHangupClearReq, this.hangupClearCallback);
    this.addService(hangup.pushHangupReward, this.pushHangupRewardCallback);
  }

  /** How many floors there are. */
  get fooltTopNum(): number {
    return Math.max(0, DataManager.getRows("JsonHangup").length - 1);
  }

  /** The player's current floor; the floor record is newer than the idle record. */
  get floor(): number | null {
    return this.curFloorValue?.floor ?? this.hangupValue?.gid ?? null;
  }

  doGetHangupInfo(): void {
    this.request(hangup.getHangupInfo);
  }
  getHangupInfoCallback({ hangupValue }: HangupInfoResponse): void {
    this.hangupValue = hangupValue;
    if (hangupValue) {
      Logger.log(`当前关数：${hangupValue.gid}`);
      if (!this.curFloorValue) this.doGetHangupFloorInfo(hangupValue.gid);
    }
    this.dispatchEvent("getHangupInfoEvent");
  }

  doGetHangupFloorInfo(floor: number, difficulty = NORMAL): void {
    this.request(hangup.getHangupFloorInfo, new HangupFloorInfoRequest({ floor, difficulty }));
  }
  getHangupFloorInfoCallback(reply: HangupFloorInfoResponse): void {
    this.curFloorValue = reply;
    this.dispatchEvent("getHangupFloorInfoEvent");
    // The heroes have moved on as well, and earn more there.
    if (this.hangupValue && this.hangupValue.gid !== reply.floor) this.doGetHangupInfo();
  }

  /** Fights a floor with the heroes of a lineup text ("pid,place", joined by "|"). The battle follows. */
  doHangupFloorFight(floor: number, difficulty: number, heroStr: string): void {
    const request = new HangupFloorFightRequest({ floor, difficulty, cpid: heroStr });
    this.request(hangup.hangupFloorFight, sign(request));
  }
  hangupFloorFightCallback(_: unknown, request: HangupFloorFightRequest): void {
    GlobalModel.instance.awaitBattle([BattleType.Hangup], request, (isWin) => this.onBattleFinish(isWin, request));
  }
  /** A won floor leads to the next one, unless the result screen has asked for that already. */
  onBattleFinish(isWin: boolean | null, { floor, difficulty }: HangupFloorFightRequest): void {
    if (!isWin || !DataManager.getJsonItem("JsonHangup", floor)) return;
    if (this.curFloorValue?.floor !== floor + 1) this.doGetHangupFloorInfo(floor + 1, difficulty);
  }

  /** Mops up: collects the yield of a passed floor again. */
  doHangupFloorMopup(floor: number, difficulty = NORMAL): void {
    this.request(hangup.getHangupFloorMopup, new HangupFloorMopupRequest({ floor, difficulty }));
  }
  hangupFloorMopupCallback({ values }: HangupFloorMopupResponse): void {
    if (this.curFloorValue) this.curFloorValue.cnum--;
    hooks.rewards(values, text("hangup_fastmopuplabel"), text("hangup_lqkssdcg"));
    this.dispatchEvent("getHangupFloorMopupEvent");
  }

  /** Claims the gift of a passed floor by its number; for the floor just won this also leads to the next one. */
  doHangupFloorGift(star: number): void {
    LoadBar1.instance.Show();
    this.request(hangup.getHangupFloorGift, new HangupFloorGiftRequest({ star }));
  }
  hangupFloorGiftCallback({ floor, values }: HangupFloorGiftResponse, { star }: HangupFloorGiftRequest): void {
    LoadBar1.instance.Hide();
    this.doGetHangupFloorInfo(floor);
    this.passSortState(star);
    // Only the list tells whether another gift keeps the red dot lit.
    if (!this.hangupPassReward && DataManager.userValue.ext_icon[RedSlot.PassReward]) this.doHangupClear(1);
    this.dispatchEvent("getHangupFloorGiftEvent", values);
  }
  #giftRefused(): void {
    LoadBar1.instance.Hide();
    this.dispatchEvent("getHangupFloorGiftFailEvent");
  }

  /** Claims the reward of a number of stars; `isUp` 1 pays for the better one. */
  doHangupFloorStar(star: number, isUp: 0 | 1): void {
    this.request(hangup.getHangupFloorStar, new HangupFloorStarRequest({ star, isUp }));
  }
  hangupFloorStarCallback({ values }: HangupFloorStarResponse, { star }: HangupFloorStarRequest): void {
    if (this.curFloorValue) this.curFloorValue.starCollect = star;
    hooks.rewards(values, text("hangup_collectstarlabel"), text("hangup_getstarrewardtipslabel"));
    this.dispatchEvent("getHangupFloorStarEvent");
  }

  /** Claims what the team earned while the player was away: 1 as it is, 2 doubled, 3 five times. */
  doHangupReward(getType: 1 | 2 | 3): void {
    this.request(hangup.getHangupReward, new GetHangupRewardRequest({ getType }));
  }
  hangupRewardCallback({ values }: GetHangupRewardResponse): void {
    // It is claimed, so the home screen must not offer it again.
    DataManager.userValue.gj = null;
    hooks.rewards(values, text("hangup_lubo"), text("hangup_offlinelabel"));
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
    return Math.floor((ticker.now - this.#lookedAt) / 1000);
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

  /** Sets what an activity's icon shows; -1 ends the activity. */
  extIconRad(slot: number, value = -1): void {
    DataManager.userValue.ext_icon[slot] = value;
    this.dispatchEvent("extIconAccEvent");
  }

  /** A battle was left. */
  iscloseHandler(): void {
    this.dispatchEvent("leaveBattleEvent");
  }
}
