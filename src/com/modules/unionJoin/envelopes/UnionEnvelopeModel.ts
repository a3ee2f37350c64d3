import { Model } from "@com/base/Model.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { sign } from "@com/global/sign.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { ActionResultCheck } from "@com/server/ActionResultCheck.ts";
import { unionJoin } from "@com/server/operations/index.ts";
import { DAY_SECONDS } from "@com/utils/durations.ts";
import { inSeconds, secondsUntil } from "@com/utils/time.ts";
import { storage } from "@engine";
import type { ActionResult, ResourceValue } from "@generated/proto/com/data/vo.ts";
import * as vo from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import type { Hall } from "../Hall.ts";

/** An envelope as the player sees it, in the order of the list. */
export const EnvelopeState = { Open: 1, Grabbed: 2, Empty: 3, Expired: 0 } as const;

const ALREADY_SENT = "30_19_2";

/** An envelope that is paid for and not known to be sent. */
interface PaidEnvelope {
  request: vo.FamilyRedGiftRequest;
  /** The server has refused it, and it is not sent again before this moment. */
  refusedUntil: number | null;
}

/** Characters of two servers may have the same id. */
function storageKey(): string {
  const server = ModuleManager.getModelByName("Login")?.channelData.serverId;
  return `paid_envelopes_${server}_${DataManager.userValue.id}`;
}

/** The number and the kind of each envelope that was paid for in an earlier run of the game. */
function readStored(): [redPid: number, params: number][] {
  try {
    const envelopes: unknown = JSON.parse(storage.get(storageKey()) ?? "[]");
    return Array.isArray(envelopes) ? envelopes.filter((it) => Array.isArray(it) && it.every(Number.isInteger)) : [];
  } catch {
    return [];
  }
}

type UnionEnvelopeEvents = {
  /** Another envelope is paid for, or one of those is sent or refused. */
  paidChanged: [];
  /** An envelope was sent, with the sender's reward. */
  familyRedGiftEvent: [rewards: ResourceValue[]];
  unionRobRedGiftInfoEvent: [];
  unionRobRedGiftEvent: [share: ResourceValue[]];
  unionRobRedContentEvent: [redPid: number];
  rankingArrived: [];
};

/** The guild's red envelopes: sending those that are paid for, grabbing, and who has sent or got how much. */
export class UnionEnvelopeModel extends Model<UnionEnvelopeEvents> {
  familyRedInfo: vo.FamilyRobRedGiftInfoResponse | null = null;
  familyRobRedContent: vo.FamilyRobRedGiftContentResponse | null = null;
  familyRedGiftRankInfo: vo.FamilyRedGiftRankInfoResponse | null = null;
  readonly #hall: Hall;
  /** What is changed here is stored by `#keep`. */
  #paid: PaidEnvelope[] = [];
  /** Those that are still to be tried now, one after the other: several may be equal. */
  #due: vo.FamilyRedGiftRequest[] = [];
  #sending: vo.FamilyRedGiftRequest | null = null;

  constructor(hall: Hall) {
    super();
    this.#hall = hall;
  }

  override initialize(): void {
    this.addRequest(unionJoin.familyRedGiftReq, this.#onSent, { quiet: true, refused: this.#onSendRefused });
    this.addRequest(unionJoin.unionRobRedGiftInfoReq, this.#onList);
    this.addRequest(unionJoin.unionRobRedGiftReq, this.#onGrabbed, { refused: this.#onGrabRefused });
    this.addRequest(unionJoin.unionRobRedContentReq, this.#onContent);
    this.addRequest(unionJoin.familyRedGiftRankInfo, this.#onRanking);
    this.listen(GlobalModel.instance, "reconnected", this.sendPaid);
    for (const [redPid, params] of readStored()) this.#add(redPid, params);
  }

  /** Paid envelopes are kept. */
  clear(): void {
    this.familyRedInfo = null;
    this.familyRobRedContent = null;
    this.familyRedGiftRankInfo = null;
  }

  /** The best share of the detail, once all shares are taken; otherwise -1. */
  get familyRedNum(): number {
    const detail = this.familyRobRedContent;
    return detail && detail.cnum === detail.redNum ? Math.max(-1, ...detail.values.map((it) => it.gold)) : -1;
  }

  /** What is left of today's envelopes of a kind. One that is paid for and on its way takes a place, too. */
  sendsLeft(kind: number): number {
    const left = this.#hall.familyMainInfo?.redValues.find((it) => it.id === kind)?.cnum ?? 0;
    const due = this.#paid.filter(({ request, refusedUntil }) => request.redType === kind && refusedUntil === null);
    return Math.max(0, left - due.length);
  }

  /** Sends the envelope that a payment was for. The server may tell its number several times, and knows which are sent. */
  onPaid({ gold: redPid, params }: { gold: number; params: number }): void {
    if (!this.#paid.some(({ request }) => request.redPid === redPid)) {
      this.#add(redPid, params);
      this.#keep();
    }
    this.sendPaid();
  }

  /** Sends what is paid for and not sent yet. A player without a guild keeps it for the next one. */
  sendPaid(): void {
    const due = this.#paid.filter(({ refusedUntil }) => refusedUntil === null || secondsUntil(refusedUntil) === 0);
    this.#due = due.map((it) => it.request).filter((it) => it !== this.#sending);
    this.#sendNext();
  }

  doFamilyRedInfo(): void {
    this.request(unionJoin.unionRobRedGiftInfoReq);
  }

  doFamilyRobRedGift(redPid: number): void {
    this.request(unionJoin.unionRobRedGiftReq, sign(new vo.FamilyRobRedGiftRequest({ redPid })));
  }

  doFamilyRobRedContent(redPid: number): void {
    this.request(unionJoin.unionRobRedContentReq, new vo.FamilyRobRedGiftContentRequest({ redPid }));
  }

  doFamilyRedGiftRankInfo(): void {
    this.request(unionJoin.familyRedGiftRankInfo);
  }

  #add(redPid: number, params: number): void {
    const kind = DataManager.getRows("JsonFamilyRed").find((it) => it.red_index === params);
    if (!kind) return;
    const redContent = kind.red_message;
    const request = new vo.FamilyRedGiftRequest({ redPid, redNum: 1, redContent, redType: kind.id, redCharge: params });
    this.#paid.push({ request: sign(request), refusedUntil: null });
  }

  #drop(request: vo.FamilyRedGiftRequest): void {
    this.#paid = this.#paid.filter((it) => it.request !== request);
    this.#keep();
  }

  /** The player may close the game before there is a guild to send them to. */
  #keep(): void {
    const envelopes = this.#paid.map(({ request }) => [request.redPid, request.redCharge]);
    storage.set(storageKey(), JSON.stringify(envelopes));
    this.dispatchEvent("paidChanged");
  }

  #sendNext(): void {
    if (this.#sending || DataManager.userValue.family_id === 0) return;
    this.#sending = this.#due.shift() ?? null;
    if (this.#sending) this.request(unionJoin.familyRedGiftReq, this.#sending);
  }

  #onSent({ values }: vo.FamilyRedGiftResponse, request: vo.FamilyRedGiftRequest): void {
    const allowance = this.#hall.familyMainInfo?.redValues.find((it) => it.id === request.redType);
    if (allowance) allowance.cnum = Math.max(0, allowance.cnum - 1);
    this.#drop(request);
    this.dispatchEvent("familyRedGiftEvent", values);
    this.#sending = null;
    this.#sendNext();
  }

  /**
   * What got no answer is sent again after the reconnection, and is done if the server has it already. What the server
   * refuses is kept, since it is paid for, and tried once a day.
   */
  #onSendRefused(request: vo.FamilyRedGiftRequest, result: ActionResult | null): void {
    this.#sending = null;
    const envelope = this.#paid.find((it) => it.request === request);
    if (!envelope) return;
    if (!result) return;
    ActionResultCheck.ShowMsg(result.msg);
    if (result.msg === ALREADY_SENT) this.#drop(request);
    else {
      envelope.refusedUntil = inSeconds(DAY_SECONDS);
      this.dispatchEvent("paidChanged");
    }
    this.#sendNext();
  }

  #onList(reply: vo.FamilyRobRedGiftInfoResponse): void {
    this.familyRedInfo = reply;
    this.#arrange();
    const isLit = reply.values.some((it) => it.state === EnvelopeState.Open);
    GlobalModel.instance.redChange(RedSlot.GuildRedEnvelopes, Number(isLit));
    this.dispatchEvent("unionRobRedGiftInfoEvent");
  }

  #onGrabbed({ values }: vo.FamilyRobRedGiftResponse, { redPid }: vo.FamilyRobRedGiftRequest): void {
    const envelope = this.familyRedInfo?.values.find((it) => it.redPid === redPid);
    if (envelope) envelope.state = EnvelopeState.Grabbed;
    this.#arrange();
    this.dispatchEvent("unionRobRedGiftEvent", values);
    // Others may have come meanwhile.
    this.doFamilyRedInfo();
  }

  /** Others were faster, so the list is out of date. */
  #onGrabRefused({ redPid }: vo.FamilyRobRedGiftRequest, result: ActionResult | null): void {
    if (!result || DataManager.userValue.family_id === 0) return;
    this.doFamilyRobRedContent(redPid);
    this.doFamilyRedInfo();
  }

  #onContent(reply: vo.FamilyRobRedGiftContentResponse, { redPid }: vo.FamilyRobRedGiftContentRequest): void {
    this.familyRobRedContent = reply;
    this.dispatchEvent("unionRobRedContentEvent", redPid);
  }

  #onRanking(reply: vo.FamilyRedGiftRankInfoResponse): void {
    this.familyRedGiftRankInfo = reply;
    this.dispatchEvent("rankingArrived");
  }

  #arrange(): void {
    const list = this.familyRedInfo;
    if (!list) return;
    list.values = Object.values(EnvelopeState).flatMap((state) => list.values.filter((it) => it.state === state));
  }
}
