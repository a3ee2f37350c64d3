import { Model } from "@com/base/Model.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { sign } from "@com/global/sign.ts";
import { mine } from "@com/server/operations/adventures.ts";
import { inSeconds, secondsSince, secondsUntil } from "@com/utils/time.ts";
import { ticker } from "@engine";
import type { MailValue } from "@generated/proto/com/data/vo/mail.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import {
  OreHoleAddRequest,
  type OreHoleAddResponse,
  OreHoleDropRequest,
  OreHoleFightRequest,
  OreHoleInfoRequest,
  OreHoleInfoResponse,
  type OreHolePageInfoValue,
  OreHolePosInfoRequest,
  OreHoleRankRequest,
  type OreHoleRankValue,
  type OreHoleUserInfoValue,
} from "@generated/proto/com/modules/mine/data/vo.ts";
import { CardType, isSamePosition, type Position, SILVER_TIME } from "./MineConst.ts";
import { holeAfter, type Rates, ratesOf } from "./production.ts";

type MineEvents = {
  /** `mine` is new. */
  getMineSuccessEvent: [];
  /** `pageValue` has arrived. */
  getSeeMineSuccessEvent: [];
  seeMineFailed: [];
  getOccupyMineSuccessEvent: [];
  /** Also after a battle that broke off: only the next page tells who holds the hole then. */
  getOccupyMineLossEvent: [];
  /** An action on a hole was refused, so what the player sees may be out of date. */
  holeRefused: [];
  getRetreatMineSuccessEvent: [yields: readonly ResourceValue[]];
  getBuyMineOccupyTimesSuccessEvent: [];
  getSeeMineMailSuccessEvent: [];
  getPromotePublicPraiseSuccessEvent: [];
  getMineGainOrProtectSuccessEvent: [cardType: number];
  getMineRankSuccessEvent: [request: OreHoleRankRequest, ranks: readonly OreHoleRankValue[]];
};

const keyOf = (regionId: number, pageId: number, pagePos: number): string => `${regionId}_${pageId}_${pagePos}`;

/** The page of holes on the screen, the hole that is looked at, and the player's own standing. */
export class MineModel extends Model<MineEvents> {
  /** The page that was asked for last, and the player's counters. Blank until the first reply. */
  mine = new OreHoleInfoResponse();
  mails: readonly MailValue[] = [];
  readonly #rows = new Map(DataManager.getRows("JsonOreholeCreate").map((it) => [keyOf(it.r_id, it.page, it.pos), it]));
  #wantedPage = new OreHoleInfoRequest();
  #wantedHole: Position | null = null;
  /** The hole as it was at a time of the ticker. */
  #seen: { hole: OreHolePageInfoValue; at: number; rates: Rates | null } | null = null;
  #bonusEnd = 0;

  override initialize(): void {
    // A fight for a hole goes on while the page is asked for again and again: a lost answer must not end it.
    const busy = false;
    const refused = () => this.dispatchEvent("holeRefused");
    this.addRequest(mine.getMine, this.#pageArrived, { busy, kind: "list" });
    this.addRequest(mine.getSeeMine, ({ pageValue }, request) => this.#holeArrived(request, pageValue), {
      busy,
      refused: (request) => this.#holeArrived(request, null),
    });
    this.addRequest(mine.getOccupyMine, (_, request) => this.#occupying(request), {
      busy,
      refused: () => {
        hooks.tutorial.hide();
        refused();
      },
    });
    this.addRequest(mine.getRetreatMine, ({ values }) => this.dispatchEvent("getRetreatMineSuccessEvent", values), {
      busy,
      refused,
    });
    this.addRequest(
      mine.getBuyMineOccupyTimes,
      ({ fightNum, buyNum, buyGold }) => {
        Object.assign(this.mine, { fightNum, buyNum, buyGold });
        this.dispatchEvent("getBuyMineOccupyTimesSuccessEvent");
      },
      { busy },
    );
    this.addRequest(
      mine.getSeeMineMail,
      ({ mails }) => {
        this.mails = mails;
        this.dispatchEvent("getSeeMineMailSuccessEvent");
      },
      { busy },
    );
    this.addRequest(
      mine.getMinePromotePublicPraise,
      ({ focuNum }) => {
        this.mine.focuNum = focuNum;
        this.dispatchEvent("getPromotePublicPraiseSuccessEvent");
      },
      { busy },
    );
    this.addRequest(mine.getMineGainOrProtect, this.#cardUsed, { busy, refused });
    this.addRequest(
      mine.getMineRank,
      ({ ranks }, request) => this.dispatchEvent("getMineRankSuccessEvent", request, ranks),
      { busy },
    );
  }

  /** Where the player's own hole is; null without one. */
  get ownInfo(): OreHoleUserInfoValue | null {
    return this.mine.ownInfo?.regionId ? this.mine.ownInfo : null;
  }
  /** Whether the player's hole has brought all the silver that it can, so that they do better to leave it. */
  get isFull(): boolean {
    return (this.ownInfo?.hasTime ?? 0) >= SILVER_TIME;
  }

  /** The hole that is looked at, as it is by now; null until its own reply has arrived. */
  get pageValue(): OreHolePageInfoValue | null {
    if (!this.#seen) return null;
    const { hole, at, rates } = this.#seen;
    // When the bonus of another player ends is not told.
    const bonusTime = this.isOwn(hole) ? Math.max(0, (this.#bonusEnd - at) / 1000) : Number.POSITIVE_INFINITY;
    const seconds = secondsSince(at);
    return holeAfter(hole, rates, seconds, bonusTime);
  }

  /** What the hole that is looked at produces; null while that is unknown. */
  get rates(): Rates | null {
    return this.#seen?.rates ?? ratesOf(this.#wantedHole ? this.rowOf(this.#wantedHole) : undefined, null);
  }

  /** Seconds left of the bonus on the player's own hole. */
  get gainTime(): number {
    return secondsUntil(this.#bonusEnd);
  }

  isOwn({ roleValue }: OreHolePageInfoValue): boolean {
    return roleValue?.id === DataManager.userValue.id;
  }

  /** The hole's row of `JsonOreholeCreate`. */
  rowOf({ regionId, pageId, pagePos }: Position) {
    return this.#rows.get(keyOf(regionId, pageId, pagePos));
  }

  /** Replies for pages that were asked for earlier are dropped. */
  doGetMine(regionId: number, pageId: number): void {
    this.#wantedPage = new OreHoleInfoRequest({ regionId, pageId });
    this.request(mine.getMine, this.#wantedPage);
  }

  /** Asks for the latest page once more, also when its screen has closed: the red dot depends on it. */
  renew(): void {
    this.request(mine.getMine, this.#wantedPage);
  }

  /** Forgets the hole that was looked at until now, so that nothing is done to it by mistake. */
  doGetSeeMine({ regionId, pageId, pagePos }: Position): void {
    this.#seen = null;
    this.#wantedHole = { regionId, pageId, pagePos };
    this.request(mine.getSeeMine, new OreHolePosInfoRequest(this.#wantedHole));
  }

  /** The request names the holder that the player saw, so the server refuses it if the hole has changed hands. */
  doGetOccupyMine({ regionId, pageId, pagePos, roleValue }: OreHolePageInfoValue, teamPid: number, cpid = ""): void {
    const request = new OreHoleFightRequest({ regionId, pageId, pagePos, pid: roleValue?.id ?? 0, cpid, teamPid });
    this.request(mine.getOccupyMine, sign(request));
  }

  doGetRetreatMine({ regionId, pageId, pagePos }: Position): void {
    this.request(mine.getRetreatMine, new OreHoleDropRequest({ regionId, pageId, pagePos }));
  }

  doGetBuyOccupyTimes(): void {
    this.request(mine.getBuyMineOccupyTimes);
  }

  doGetSeeMineMail(): void {
    this.request(mine.getSeeMineMail);
  }

  doGetPromotePublicPraise(): void {
    this.request(mine.getMinePromotePublicPraise);
  }

  /** `itemId` is the grade of a gain card, 1 to 3; 0 for a protection card. */
  doGetGainOrProtect(type: number, itemId: number): void {
    this.request(mine.getMineGainOrProtect, new OreHoleAddRequest({ type, itemId }));
  }

  doGetMineRank(type: number, regionId: number): void {
    this.request(mine.getMineRank, new OreHoleRankRequest({ type, regionId }));
  }

  #pageArrived(reply: OreHoleInfoResponse, { regionId, pageId }: OreHoleInfoRequest): void {
    if (regionId !== this.#wantedPage.regionId || pageId !== this.#wantedPage.pageId) return;
    this.mine = reply;
    // An end that has passed stays where it was: the counters still need it.
    const end = inSeconds(reply.addNumTime);
    this.#bonusEnd = reply.addNumTime > 0 ? end : Math.min(end, this.#bonusEnd);
    GlobalModel.instance.redChange(RedSlot.Mine, this.ownInfo && !this.isFull ? 0 : 1);
    this.dispatchEvent("getMineSuccessEvent");
    advanceTutorialAt(TutorialStep.MineLoadInfo);
  }

  #holeArrived(position: Position, hole: OreHolePageInfoValue | null | undefined): void {
    if (!isSamePosition(position, this.#wantedHole)) return;
    this.#seen = hole ? { hole, at: ticker.now, rates: ratesOf(this.rowOf(position), hole) } : null;
    this.dispatchEvent(hole ? "getSeeMineSuccessEvent" : "seeMineFailed");
  }

  #occupying(request: OreHoleFightRequest): void {
    if (request.pid === 0) this.dispatchEvent("getOccupyMineSuccessEvent");
    else {
      GlobalModel.instance.awaitBattle([BattleType.OreHole], request, (isWin) =>
        this.dispatchEvent(isWin ? "getOccupyMineSuccessEvent" : "getOccupyMineLossEvent"),
      );
    }
    advanceTutorialAt(TutorialStep.MineChallenge);
  }

  /** A card serves the player's own hole, whichever is looked at when the reply comes. */
  #cardUsed({ addNum, addNumTime, protectTime }: OreHoleAddResponse, { type }: OreHoleAddRequest): void {
    const hole = this.pageValue;
    const isGain = type === CardType.Gain;
    if (isGain) {
      Object.assign(this.mine, { addNum, addNumTime });
      this.#bonusEnd = inSeconds(addNumTime);
    }
    if (hole && this.isOwn(hole)) {
      Object.assign(hole, isGain ? { addNum } : { pretactNum: protectTime });
      this.#seen = { hole, at: ticker.now, rates: this.rates };
    }
    this.dispatchEvent("getMineGainOrProtectSuccessEvent", type);
  }
}
