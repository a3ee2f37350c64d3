import { Model } from "@com/base/Model.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { sign } from "@com/global/sign.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { LoadBar1 } from "@com/modules/controls/loading/LoadBar1.ts";
import { hangup } from "@com/server/operations/adventures.ts";
import { Logger } from "@com/utils/Logger.ts";
import type { ActionResult } from "@generated/proto/com/data/vo.ts";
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
  type HangupValue,
} from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import type { HangupLeaveValue } from "@generated/proto/com/modules/login/data/vo.ts";
import type { HomeEvents } from "./HomeEvents.ts";

/** The floor with number 0; the id of every other one is this plus its number. */
export const FIRST_FLOOR = 661000;
/** All screens fight at this difficulty. */
export const NORMAL = 1;

/** The idle campaign: the floor on which the heroes idle, the one to fight next, and everything that floors give. */
export class HomeModel extends Model<HomeEvents> {
  /** The floor where the heroes idle; null until the server's reply. */
  hangupValue: HangupValue | null = null;
  /** The floor to fight next, or the one just won while its gift waits. */
  curFloorValue: HangupFloorInfoResponse | null = null;
  /** The player may stand elsewhere than on the floor of that record. */
  #isFloorUncertain = false;
  /** The income of an absence that was claimed last. */
  #claimed: HangupLeaveValue | null = null;

  override initialize(): void {
    this.addRequest(hangup.getHangupInfo, this.getHangupInfoCallback, { kind: "list", busy: false });
    this.addRequest(hangup.getHangupFloorInfo, this.getHangupFloorInfoCallback, {
      kind: "list",
      refused: () => this.dispatchEvent("getHangupFloorInfoFailEvent"),
    });
    this.addRequest(hangup.hangupFloorFight, this.hangupFloorFightCallback, {
      refused: () => {
        this.dispatchEvent("hangupFloorFightFailEvent");
        this.askForFloor();
      },
    });
    // Its cards don't ask by themselves.
    const refused = (): void => this.askForFloor();
    this.addRequest(hangup.getHangupFloorMopup, this.hangupFloorMopupCallback, { refused });
    this.addRequest(hangup.getHangupFloorGift, this.hangupFloorGiftCallback, { refused: this.#giftRefused });
    this.addRequest(hangup.getHangupFloorStar, this.hangupFloorStarCallback, { refused });
    this.addRequest(hangup.getHangupReward, this.hangupRewardCallback, { refused: this.#rewardRefused });
  }

  /** The player's current floor; the floor record is newer than the idle record. */
  get floor(): number | null {
    return this.curFloorValue?.floor ?? this.hangupValue?.gid ?? null;
  }

  /** Asks where the player stands, and then about that floor: a server may describe any floor that it is asked about. */
  askForFloor(): void {
    this.#isFloorUncertain = true;
    this.doGetHangupInfo();
  }

  doGetHangupInfo(): void {
    this.request(hangup.getHangupInfo);
  }
  getHangupInfoCallback({ hangupValue }: HangupInfoResponse): void {
    this.hangupValue = hangupValue;
    if (hangupValue) {
      Logger.log(`当前关数：${hangupValue.gid}`);
      if (!this.curFloorValue || this.#isFloorUncertain) this.doGetHangupFloorInfo(hangupValue.gid);
      this.#isFloorUncertain = false;
    }
    this.dispatchEvent("getHangupInfoEvent");
  }

  doGetHangupFloorInfo(floor: number, difficulty = NORMAL): void {
    this.request(hangup.getHangupFloorInfo, new HangupFloorInfoRequest({ floor, difficulty }));
  }
  getHangupFloorInfoCallback(reply: HangupFloorInfoResponse, request: HangupFloorInfoRequest): void {
    // The reply need not repeat the floor.
    reply.floor ||= request.floor;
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
    if (floor) this.doGetHangupFloorInfo(floor);
    else this.askForFloor();
    this.giftClaimed(star);
    this.dispatchEvent("getHangupFloorGiftEvent", values);
  }
  /** For a home that lists the gifts. */
  protected giftClaimed(_star: number): void {}
  #giftRefused(): void {
    LoadBar1.instance.Hide();
    this.dispatchEvent("getHangupFloorGiftFailEvent");
    this.askForFloor();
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
    const { userValue } = DataManager;
    this.#claimed = userValue.gj;
    // The home screen offers what stands there.
    userValue.gj = null;
    this.request(hangup.getHangupReward, new GetHangupRewardRequest({ getType }));
  }
  hangupRewardCallback({ values }: GetHangupRewardResponse): void {
    hooks.rewards(values, text("hangup_lubo"), text("hangup_offlinelabel"));
  }
  /** Perhaps the bag is full: the player gets to another screen before it is offered again. */
  #rewardRefused(_: GetHangupRewardRequest, result: ActionResult | null): void {
    // Without an answer only the next sign-in tells whether it is still to be had.
    if (result) this.listenOnce(ModuleManager.windows, "changed", () => (DataManager.userValue.gj ??= this.#claimed));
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
