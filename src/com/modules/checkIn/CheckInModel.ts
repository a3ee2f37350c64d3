import { Model } from "@com/base/Model.ts";
import { priceIn } from "@com/component/helper/prices.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { checkIn } from "@com/server/operations/welfare.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import {
  SignChargeGetRequest,
  type SignChargeGetResponse,
  type SignChargeInfoResponse,
  SignNormalGetRequest,
  type SignNormalGetResponse,
  type SignNormalInfoResponse,
} from "@generated/proto/com/modules/checkIn/data/vo.ts";

export const DayState = { ToCome: 0, Today: 1, Missed: 2, Signed: 3 } as const;

/** What a request signs. */
export const Patch = { Today: 0, OneMissed: 1, AllMissed: 2 } as const;
export type Patch = (typeof Patch)[keyof typeof Patch];

/** The row of `JsonConsumeItem` with the gold for one missed day. */
const MAKE_UP_PRICE = 7003;

type CheckInEvents = {
  /** The days are there, or the deluxe track, which follows them. */
  loaded: [];
  /** A day or the deluxe reward was claimed. */
  claimed: [];
};

/** The days of the cycle and the deluxe track. There is no calendar here: the server's states say which day it is. */
export class CheckInModel extends Model<CheckInEvents> {
  signData: SignNormalInfoResponse | null = null;
  signCharge: SignChargeInfoResponse | null = null;

  override initialize(): void {
    this.addRequest(checkIn.checkIn, this.checkInCallback);
    this.addRequest(checkIn.signCharge, this.signChargeCallback);
    this.addRequest(checkIn.signNorma, this.signNormaCallback, { refused: () => hooks.tutorial.hide() });
    this.addRequest(checkIn.signChargeGet, this.signChargeGetCallback);
  }

  /** Asks for the days, and then for the deluxe track. */
  doCheckIn(): void {
    this.request(checkIn.checkIn);
  }
  checkInCallback(reply: SignNormalInfoResponse): void {
    reply.values.sort((a, b) => a.id - b.id);
    this.signData = reply;
    this.dispatchEvent("loaded");
    this.doSignCharge();
  }

  doSignCharge(): void {
    this.request(checkIn.signCharge);
  }
  signChargeCallback(reply: SignChargeInfoResponse): void {
    this.signCharge = reply;
    this.#updateRedDot();
    if (this.signData) this.dispatchEvent("loaded");
  }

  doSignNorma(day: number, isPatch: Patch): void {
    this.request(checkIn.signNorma, new SignNormalGetRequest({ day, isPatch }));
  }
  signNormaCallback({ values }: SignNormalGetResponse, { day, isPatch }: SignNormalGetRequest): void {
    const info = this.signData;
    if (info) {
      const signed = isPatch === Patch.AllMissed ? this.#missed : info.values.filter((it) => it.id === day);
      for (const it of signed) it.state = DayState.Signed;
      if (isPatch !== Patch.Today) info.passcheckFreeNum = Math.max(0, info.passcheckFreeNum - signed.length);
    }
    this.#claimed(values);
  }

  doSignChargeGet(day: number): void {
    this.request(checkIn.signChargeGet, new SignChargeGetRequest({ day }));
  }
  signChargeGetCallback({ values }: SignChargeGetResponse): void {
    if (this.signCharge?.value) this.signCharge.value.state = ClaimState.Claimed;
    this.#claimed(values);
  }

  /** The gold for making up one or all missed days, after the free ones. */
  costOf(patch: Patch): number {
    const days = patch === Patch.AllMissed ? this.#missed.length : 1;
    return Math.max(0, days - (this.signData?.passcheckFreeNum ?? 0)) * (priceIn(MAKE_UP_PRICE)?.num ?? 0);
  }

  clean(): void {
    this.signData = null;
    this.signCharge = null;
  }

  get #missed() {
    return this.signData?.values.filter((it) => it.state === DayState.Missed) ?? [];
  }

  #claimed(rewards: ResourceValue[]): void {
    hooks.rewards(rewards, text("checkin_ljcg"), text("checkin_jl"));
    this.#updateRedDot();
    this.dispatchEvent("claimed");
  }

  #updateRedDot(): void {
    if (!this.signData || !this.signCharge) return;
    const isLit =
      (GameConfig.isPay && this.signCharge.value?.state === ClaimState.Ready) ||
      this.signData.values.some((it) => it.state === DayState.Today);
    GlobalModel.instance.redChange(RedSlot.CheckIn, Number(isLit));
  }
}
