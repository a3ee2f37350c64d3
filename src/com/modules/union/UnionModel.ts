import { Model } from "@com/base/Model.ts";
import { sign } from "@com/global/sign.ts";
import { union } from "@com/server/operations/index.ts";
import { inSeconds, secondsUntil } from "@com/utils/time.ts";
import {
  type FamilyApplyValue,
  FamilyCreateRequest,
  type FamilyInfoResponse,
  type FamilyRecommandInfoResponse,
  FamilySearchInfoRequest,
  type FamilySearchInfoResponse,
} from "@generated/proto/com/modules/union/data/vo.ts";

/** Where the player stands with a guild. The last two are also the `type` of the request that leaves that state. */
export const ApplyState = { Unfit: 0, Open: 1, Applied: 2 } as const;

type UnionEvents = {
  unionInfoUpSuccessEvent: [];
  unionSearcInfoUpSuccessEvent: [];
  unionRecommandInfoUpSuccessEvent: [];
  /** The state of an application has changed. */
  UnionUpData: [];
  founded: [];
};

function byLevel<Reply extends { values: FamilyApplyValue[] }>(reply: Reply): Reply {
  reply.values = reply.values.filter((it) => it.family).sort((a, b) => a.family!.level - b.family!.level);
  return reply;
}

/** The lists of guilds, and the wait before a player who has left one may join again. */
export class UnionModel extends Model<UnionEvents> {
  isUnionInfo: FamilyInfoResponse | null = null;
  isSearchInfo: FamilySearchInfoResponse | null = null;
  isRecommandInfo: FamilyRecommandInfoResponse | null = null;
  #coolDownEnd = 0;

  override initialize(): void {
    this.addRequest(union.unionInfoReq, this.#onList);
    this.addRequest(union.unionCreateReq, () => this.dispatchEvent("founded"));
    this.addRequest(union.unionSearcInfohReq, this.#onFound);
    this.addRequest(union.unionRecommandInfohReq, this.#onRecommended);
  }

  /** How long a player who has left a guild must still wait, in seconds. */
  get coolDown(): number {
    return secondsUntil(this.#coolDownEnd);
  }

  doFamilyInfo(): void {
    this.request(union.unionInfoReq);
  }

  doCreate(name: string, icon: number, desc: string, applyType: number, applyNum: number): void {
    this.request(union.unionCreateReq, sign(new FamilyCreateRequest({ name, icon, desc, applyType, applyNum })));
  }

  doFamilySearchInnfo(name: string): void {
    this.request(union.unionSearcInfohReq, new FamilySearchInfoRequest({ name }));
  }

  doFamilyRecommand(): void {
    this.request(union.unionRecommandInfohReq);
  }

  /** Sets the state of a guild in all lists that hold it. */
  isStateFalim(familyId: number, state: number): void {
    for (const list of [this.isUnionInfo, this.isSearchInfo, this.isRecommandInfo]) {
      const row = list?.values.find((it) => it.family?.id === familyId);
      if (row) row.state = state;
    }
    this.dispatchEvent("UnionUpData");
  }

  #onList(reply: FamilyInfoResponse): void {
    this.isUnionInfo = byLevel(reply);
    this.#coolDownEnd = inSeconds(reply.time - 1);
    this.dispatchEvent("unionInfoUpSuccessEvent");
  }

  #onFound(reply: FamilySearchInfoResponse): void {
    if (byLevel(reply).values.length === 0) {
      this.doFamilyRecommand();
      return;
    }
    this.isSearchInfo = reply;
    this.dispatchEvent("unionSearcInfoUpSuccessEvent");
  }

  #onRecommended(reply: FamilyRecommandInfoResponse): void {
    this.isRecommandInfo = byLevel(reply);
    this.dispatchEvent("unionRecommandInfoUpSuccessEvent");
  }
}
