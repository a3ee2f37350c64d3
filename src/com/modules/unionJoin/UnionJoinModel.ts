import { Model } from "@com/base/Model.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { showsDot } from "@com/data/redDots.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { sign } from "@com/global/sign.ts";
import { unionJoin } from "@com/server/operations/index.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import * as vo from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import { UnionBossModel } from "./boss/UnionBossModel.ts";
import { marksDonation } from "./donation/rules.ts";
import { UnionEnvelopeModel } from "./envelopes/UnionEnvelopeModel.ts";
import { UnionMemberModel } from "./members/UnionMemberModel.ts";
import { UnionLevelData } from "./UnionLevelData.ts";

/** The `value` of a donation request. */
export const Donating = { Give: 1, OpenChest: 2 } as const;

type Conditions = { applyType: number; applyNum: number };

type UnionJoinEvents = {
  unionJsonMaionInfoEvent: [];
  mainInfoRefused: [];
  unionJsonRankInfoEvent: [];
  unionLogEvent: [];
  familyMainDescEvent: [];
  unionMainRecruitEvent: [];
  unionMainRecruitSendEvent: [];
  unionJoinExitEvent: [];
  unionJoinDissEvent: [];
  unionDonateEvent: [value: number, rewards: ResourceValue[]];
};

/** The player's guild: its record, ranking, log, recruiting and donations, and the models of its larger parts. */
export class UnionJoinModel extends Model<UnionJoinEvents> {
  familyMainInfo: vo.FamilyMainInfoResponse | null = null;
  familyRankInfo: vo.FamilyRankInfoResponse | null = null;
  familyLog: vo.FamilyLogResponse | null = null;
  readonly members: UnionMemberModel = new UnionMemberModel(this);
  readonly boss: UnionBossModel = new UnionBossModel(this);
  readonly envelopes: UnionEnvelopeModel = new UnionEnvelopeModel(this);

  override initialize(): void {
    this.addRequest(unionJoin.unionJoinMaionInfoReq, this.#onMainInfo, {
      refused: (_, result) => result && this.dispatchEvent("mainInfoRefused"),
    });
    this.addRequest(unionJoin.unionJoinRankInfoReq, this.#onRanking);
    this.addRequest(unionJoin.unionLogReq, this.#onLog);
    this.addRequest(unionJoin.familyMainDescReq, this.#onAnnouncement);
    this.addRequest(unionJoin.unionMainRecruitReq, this.#onConditions);
    this.addRequest(unionJoin.unionMainRecruitSendReq, this.#onRecruiting);
    this.addRequest(unionJoin.unionJoinExitReq, () => this.#onLeft("unionJoinExitEvent"));
    this.addRequest(unionJoin.unionJoinDissReq, () => this.#onLeft("unionJoinDissEvent"));
    this.addRequest(unionJoin.unionDonateReq, this.#onDonation);
    this.listen(GlobalModel.instance, "guildChanged", this.clear);
    this.listen(GlobalModel.instance, "playerSilver", this.#followSilver);
    for (const part of [this.members, this.boss, this.envelopes]) part.initialize();
  }

  override destroy(): void {
    for (const part of [this.members, this.boss, this.envelopes]) part.destroy();
    super.destroy();
  }

  /** For another guild. Until then all is kept, since answers may come when the hall has closed. */
  clear(): void {
    this.familyMainInfo = null;
    this.familyRankInfo = null;
    this.familyLog = null;
    for (const part of [this.members, this.boss, this.envelopes]) part.clear();
  }

  doFamilyMainInfo(): void {
    this.request(unionJoin.unionJoinMaionInfoReq);
  }

  doFamilyRankInfo(): void {
    this.request(unionJoin.unionJoinRankInfoReq);
  }

  doFamilyLog(): void {
    this.request(unionJoin.unionLogReq);
  }

  doFamilyMainDesc(desc: string): void {
    this.request(unionJoin.familyMainDescReq, new vo.FamilyMainDescRequest({ desc }));
  }

  doFamilyMainRecruit(applyType: number, applyNum: number): void {
    this.request(unionJoin.unionMainRecruitReq, new vo.FamilyMainRecruitRequest({ applyType, applyNum }));
  }

  doFamilyMainRecruitSend(applyType: number, applyNum: number): void {
    this.request(unionJoin.unionMainRecruitSendReq, new vo.FamilyMainRecruitSendRequest({ applyType, applyNum }));
  }

  doFamilyExit(): void {
    this.request(unionJoin.unionJoinExitReq, sign(new vo.FamilyExitRequest({ pid: DataManager.userValue.family_id })));
  }

  doFamilyDiss(): void {
    this.request(unionJoin.unionJoinDissReq, sign(new vo.FamilyDissRequest({ pid: DataManager.userValue.family_id })));
  }

  /** `type` is the tier or the chest. */
  doFamilyDonate(familyId: number, value: number, type: number, num = 0): void {
    this.request(unionJoin.unionDonateReq, sign(new vo.FamilyDonateRequest({ familyId, value, type, num })));
  }

  #onMainInfo(reply: vo.FamilyMainInfoResponse): void {
    const { family, actionResult } = reply;
    if (!family) return;
    const family_place = Number(actionResult?.orders ?? 0);
    Object.assign(DataManager.userValue, { family_id: family.id, family_name: family.name, family_place });
    GlobalModel.instance.followGuild();
    this.familyMainInfo = reply;
    this.#markDonation();
    this.envelopes.sendPaid();
    this.dispatchEvent("unionJsonMaionInfoEvent");
  }

  #onRanking(reply: vo.FamilyRankInfoResponse): void {
    this.familyRankInfo = reply;
    this.dispatchEvent("unionJsonRankInfoEvent");
  }

  /** The latest comes first. */
  #onLog(reply: vo.FamilyLogResponse): void {
    reply.values.sort((a, b) => b.day - a.day);
    for (const { logs } of reply.values) logs.sort((a, b) => b.logTime - a.logTime || b.id - a.id);
    this.familyLog = reply;
    this.dispatchEvent("unionLogEvent");
  }

  #onAnnouncement(_: unknown, { desc }: vo.FamilyMainDescRequest): void {
    if (this.familyMainInfo?.family) this.familyMainInfo.family.desc = desc;
    this.dispatchEvent("familyMainDescEvent");
  }

  #onConditions(_: unknown, { applyType, applyNum }: Conditions): void {
    Object.assign(this.familyMainInfo?.family ?? {}, { applyType, applyNum });
    this.dispatchEvent("unionMainRecruitEvent");
  }

  #onRecruiting(_: unknown, { applyType, applyNum }: Conditions): void {
    Object.assign(this.familyMainInfo?.family ?? {}, { applyType, applyNum });
    if (this.familyMainInfo) this.familyMainInfo.rscnum++;
    DataManager.userValue.useFirst(FirstFlag.Recruiting);
    this.dispatchEvent("unionMainRecruitSendEvent");
  }

  #onLeft(event: "unionJoinExitEvent" | "unionJoinDissEvent"): void {
    DataManager.userValue.family_id = 0;
    GlobalModel.instance.followGuild();
    this.dispatchEvent(event);
  }

  #onDonation({ actionResult, values }: vo.FamilyDonateResponse, { value, type }: vo.FamilyDonateRequest): void {
    const info = this.familyMainInfo;
    if (value === Donating.Give) {
      if (info) {
        info.isDonate = 1;
        info.exp += Number(actionResult?.silver ?? 0);
        info.donateNum += Number(actionResult?.orders ?? 0);
        this.isUnionLevle();
      }
    } else {
      for (const chest of info?.donateValues ?? []) if (chest.type === type) chest.state = 1;
    }
    this.#markDonation();
    this.dispatchEvent("unionDonateEvent", value, values);
  }

  #markDonation(): void {
    const { familyMainInfo: info } = this;
    if (info) GlobalModel.instance.redChange(RedSlot.GuildDonation, Number(marksDonation(info)));
  }

  /** Before the dot changes, the server is asked: others may have filled a chest meanwhile. */
  #followSilver(): void {
    const { familyMainInfo: info } = this;
    if (info && marksDonation(info) !== showsDot(RedSlot.GuildDonation)) this.doFamilyMainInfo();
  }

  /** Raises the level as far as the experience reaches. */
  isUnionLevle(): void {
    const info = this.familyMainInfo;
    const top = UnionLevelData.unionLevelNum();
    while (info?.family && info.expMax <= info.exp && info.family.level < top) {
      const next = DataManager.getJsonItem("JsonGuildLevelup", info.family.level + 1);
      if (!next) return;
      info.family.level++;
      info.expMax = next.exp_max;
    }
  }
}
