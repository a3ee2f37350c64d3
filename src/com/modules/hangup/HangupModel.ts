import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { HomeModel } from "@com/modules/controls/home/HomeModel.ts";
import { SocketConnection } from "@com/server/SocketConnection.ts";
import type { HangupFloorFightRequest } from "@generated/proto/com/modules/battle/data/vo.ts";
import type { HangupInfoResponse } from "@generated/proto/com/modules/hangupThree/data/vo.ts";

/** Milliseconds from one idle record to the next, and so from one staged fight to the next. */
const IDLE_PERIOD = 15_000;

/** The idle campaign of the older home, which asks for the idle record again and again. */
export class HangupModel extends HomeModel {
  override getHangupInfoCallback(reply: HangupInfoResponse): void {
    this.startHangupTimer();
    super.getHangupInfoCallback(reply);
  }

  /** Every record starts the period anew. */
  startHangupTimer(): void {
    this.every(IDLE_PERIOD, this.#idle);
  }

  /** After a boss the floor stays the current one, until its gift is claimed. */
  override onBattleFinish(isWin: boolean | null, request: HangupFloorFightRequest): void {
    const { floor, difficulty } = request;
    if (!DataManager.getJsonItem("JsonHangup", floor)?.isboss) super.onBattleFinish(isWin, request);
    else if (isWin && !this.#showsWon(floor)) this.doGetHangupFloorInfo(floor, difficulty);
  }

  /** The record from before the fight names the floor too, but would offer the fight again in place of the gift. */
  #showsWon(floor: number): boolean {
    return this.curFloorValue?.floor === floor && this.curFloorValue.ispass !== 0;
  }

  #idle(): void {
    if (SocketConnection.instance.isConnected && !GlobalModel.instance.isBattle) this.doGetHangupInfo();
  }
}
