import { Model } from "@com/base/Model.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { Post } from "@com/data/guildCodes.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { unionJoin } from "@com/server/operations/index.ts";
import type { ActionResult, RoleValue } from "@generated/proto/com/data/vo.ts";
import * as vo from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import type { Hall } from "../Hall.ts";

/** The `type` of a request about a vice leader. */
export const Appointing = { Appoint: 1, Dismiss: 2 } as const;

/** Refusals which mean that the application is gone. */
const voidApplication = ["30_25_8", "30_25_10"];

type UnionMemberEvents = {
  unionJsonManInfoEvent: [];
  unionMainMemberTransEvent: [];
  unionMainMemberViceEvent: [type: number];
  unionMainMemberRemoveEvent: [];
  unionApplyListInfoEvent: [];
  /** An application was answered, whatever the server made of it. */
  familyApplyConfirmEvent: [hasJoined: boolean];
};

/** Those online first, then by how recently they were. */
export const onlineArr = <Entry extends { online: number }>(list: readonly Entry[]): Entry[] =>
  list.toSorted((a, b) => Math.max(0, a.online) - Math.max(0, b.online));

/** The leader, the vice leaders, then the members; entries without a post are left out. */
export const inMemberOrder = (list: readonly vo.FamilyMemberRoleValue[]): vo.FamilyMemberRoleValue[] =>
  Object.values(Post).flatMap((post) => onlineArr(list.filter((it) => it.role?.familyPlace === post)));

/** The guild's members and applicants. */
export class UnionMemberModel extends Model<UnionMemberEvents> {
  familyManInfo: vo.FamilyMainMemberInfoResponse | null = null;
  familyAppList: vo.FamilyApplyListInfoResponse | null = null;
  readonly #hall: Hall;

  constructor(hall: Hall) {
    super();
    this.#hall = hall;
  }

  override initialize(): void {
    this.addRequest(unionJoin.unionJoinManInfoReq, this.#onMembers);
    this.addRequest(unionJoin.unionMainMemberTransReq, this.#onTransfer);
    this.addRequest(unionJoin.unionMainMemberViceReq, this.#onAppointment);
    this.addRequest(unionJoin.unionMainMemberRemoveReq, this.#onRemoval);
    this.addRequest(unionJoin.unionApplyListInfoReq, this.#onApplications);
    this.addRequest(unionJoin.familyApplyConfirmReq, this.#onDecision, { refused: this.#onDecisionRefused });
  }

  clear(): void {
    this.familyManInfo = null;
    this.familyAppList = null;
  }

  doFamilyManInfo(): void {
    this.request(unionJoin.unionJoinManInfoReq);
  }

  doFamilyMainMemberTrans(characterId: number): void {
    this.request(unionJoin.unionMainMemberTransReq, new vo.FamilyMainMemberTransRequest({ characterId }));
  }

  doFamilyMainMemberVice(characterId: number, type: number): void {
    this.request(unionJoin.unionMainMemberViceReq, new vo.FamilyMainMemberVicePresidentRequest({ characterId, type }));
  }

  duFamilyMainMemberRemove(characterId: number): void {
    this.request(unionJoin.unionMainMemberRemoveReq, new vo.FamilyMainMemberRemoveRequest({ characterId }));
  }

  doFamilyApplyList(): void {
    this.request(unionJoin.unionApplyListInfoReq);
  }

  /** `agree` 1 accepts, 0 refuses. */
  doFamilyApplyConfirm(characterId: number, agree: number): void {
    this.request(unionJoin.familyApplyConfirmReq, new vo.FamilyApplyConfirmRequest({ characterId, agree }));
  }

  #roleOf(id: number): RoleValue | null {
    return this.familyManInfo?.values.find((it) => it.role?.id === id)?.role ?? null;
  }

  /** Keeps the count of vice leaders in step. */
  #setPost(id: number, post: number): void {
    const role = this.#roleOf(id);
    if (!role || !this.familyManInfo) return;
    this.familyManInfo.vpNum += Number(post === Post.Vice) - Number(role.familyPlace === Post.Vice);
    role.familyPlace = post;
  }

  #arrange(): void {
    const list = this.familyManInfo;
    const family = this.#hall.familyMainInfo?.family;
    if (list) list.values = inMemberOrder(list.values);
    if (list && family) family.num = list.num;
  }

  #onMembers(reply: vo.FamilyMainMemberInfoResponse): void {
    this.familyManInfo = reply;
    this.#arrange();
    this.dispatchEvent("unionJsonManInfoEvent");
  }

  #onTransfer(_: ActionResult, { characterId }: vo.FamilyMainMemberTransRequest): void {
    const { userValue } = DataManager;
    const president = { presidentId: characterId, presidentName: this.#roleOf(characterId)?.nickname ?? "" };
    Object.assign(this.#hall.familyMainInfo?.family ?? {}, president);
    this.#setPost(characterId, Post.Leader);
    this.#setPost(userValue.id, Post.Member);
    userValue.family_place = Post.Member;
    GlobalModel.instance.followGuild();
    this.dispatchEvent("unionMainMemberTransEvent");
  }

  #onAppointment(_: ActionResult, { characterId, type }: vo.FamilyMainMemberVicePresidentRequest): void {
    this.#setPost(characterId, type === Appointing.Appoint ? Post.Vice : Post.Member);
    this.#arrange();
    this.dispatchEvent("unionMainMemberViceEvent", type);
  }

  #onRemoval(_: ActionResult, { characterId }: vo.FamilyMainMemberRemoveRequest): void {
    if (this.familyManInfo && this.#roleOf(characterId)) this.familyManInfo.num--;
    this.#setPost(characterId, 0);
    this.#arrange();
    this.dispatchEvent("unionMainMemberRemoveEvent");
  }

  #onApplications(reply: vo.FamilyApplyListInfoResponse): void {
    reply.values = onlineArr(reply.values.filter((it) => it.role));
    this.familyAppList = reply;
    GlobalModel.instance.redChange(RedSlot.GuildApplicants, Number(reply.values.length > 0));
    this.dispatchEvent("unionApplyListInfoEvent");
  }

  #onDecision(_: ActionResult, { characterId, agree }: vo.FamilyApplyConfirmRequest): void {
    this.#dropApplication(characterId);
    this.dispatchEvent("familyApplyConfirmEvent", agree === 1);
  }

  #onDecisionRefused({ characterId }: vo.FamilyApplyConfirmRequest, result: ActionResult | null): void {
    if (voidApplication.includes(result?.msg ?? "")) this.#dropApplication(characterId);
    if (result) this.dispatchEvent("familyApplyConfirmEvent", false);
  }

  #dropApplication(id: number): void {
    const list = this.familyAppList;
    if (!list) return;
    list.values = list.values.filter((it) => it.role?.id !== id);
    if (list.values.length === 0) GlobalModel.instance.redChange(RedSlot.GuildApplicants, 0);
  }
}
