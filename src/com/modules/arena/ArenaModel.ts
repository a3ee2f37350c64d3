import { Model } from "@com/base/Model.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { sign } from "@com/global/sign.ts";
import { ticket, ticketsHeld } from "@com/modules/controls/ranks/tickets.ts";
import { arena } from "@com/server/operations/contests.ts";
import type { ActionResult, ResourceValue } from "@generated/proto/com/data/vo.ts";
import {
  ArenaBuyRequest,
  type ArenaBuyResponse,
  ArenaFightRequest,
  ArenaInfoResponse,
  ArenaMopupRequest,
  type ArenaMopupResponse,
  type ArenaRecord,
  type ArenaValue,
} from "@generated/proto/com/modules/arena/data/vo.ts";

type ArenaEvents = {
  /** `arenaInfo` is new. */
  getArenaEvent: [];
  /** A fight is over, however it ended. */
  getChallengeEvent: [];
  /** A challenge or a sweep was refused because the ladder has changed. */
  rankingChanged: [];
  getArenaAllChallengeEvent: [rewards: readonly ResourceValue[]];
  getArenaBuyNumEvent: [tickets: readonly ResourceValue[]];
  getArenaRecordEvent: [records: readonly ArenaRecord[]];
};

/** The player's place on the ladder, the entries around it, and the attempts that are left. */
export class ArenaModel extends Model<ArenaEvents> {
  /** Blank until the first reply. Between replies its counters are lowered here. */
  arenaInfo = new ArenaInfoResponse();

  override initialize(): void {
    this.addRequest(arena.arena, (info) => {
      this.arenaInfo = info;
      GlobalModel.instance.redChange(RedSlot.Arena, Number(this.attempts > 0));
      this.dispatchEvent("getArenaEvent");
    });
    const refused = (_: unknown, result?: ActionResult | null) =>
      Number(result?.coldTime) > 0 && this.dispatchEvent("rankingChanged");
    this.addRequest(arena.challenge, (_, request) => this.#awaitFight(request), { refused });
    this.addRequest(arena.arenaAllChallenge, this.#swept, { refused });
    this.addRequest(arena.arenaBuyNum, this.#bought);
    this.addRequest(arena.arenaRecord, ({ record }) => this.dispatchEvent("getArenaRecordEvent", record));
  }

  /** Whether the server has told the arena's state yet. */
  get isKnown(): boolean {
    return Boolean(this.arenaInfo.actionResult);
  }

  get tickets(): number {
    return ticketsHeld();
  }

  /** Free attempts and tickets together. */
  get attempts(): number {
    return this.arenaInfo.rmFreeNum + this.tickets;
  }

  doGetArena(): void {
    this.request(arena.arena);
  }

  /** `cpid` is the lineup, as `BattleHelper.getFightHeroListStr` writes it. */
  doChallenge({ arenaId: id, rank, type }: ArenaValue, cpid: string): void {
    this.request(arena.challenge, sign(new ArenaFightRequest({ id, rank, type, cpid, mineRank: this.arenaInfo.rank })));
  }

  /** Sweeps an entry `num` times. */
  doGetArenaAllChallenge({ arenaId: id, rank }: ArenaValue, num: number): void {
    this.request(arena.arenaAllChallenge, new ArenaMopupRequest({ id, rank, num, mineRank: this.arenaInfo.rank }));
  }

  doGetArenaBuyNum(buyNum: number): void {
    this.request(arena.arenaBuyNum, new ArenaBuyRequest({ buyNum, itemId: ticket.id }));
  }

  doGetArenaRecord(): void {
    this.request(arena.arenaRecord);
  }

  #awaitFight(request: ArenaFightRequest): void {
    GlobalModel.instance.awaitBattle([BattleType.Arena], request, (isWin) => {
      // Only the server knows what a battle that broke off has cost.
      if (isWin !== null) this.#useAttempts(1);
      this.dispatchEvent("getChallengeEvent");
    });
  }

  #swept({ values }: ArenaMopupResponse, { num }: ArenaMopupRequest): void {
    this.#useAttempts(num);
    this.dispatchEvent("getArenaAllChallengeEvent", values);
  }

  #bought({ values }: ArenaBuyResponse, { buyNum }: ArenaBuyRequest): void {
    this.arenaInfo.rmBuyNum -= buyNum;
    this.dispatchEvent("getArenaBuyNumEvent", values);
  }

  /** What exceeds the free attempts is paid in tickets, which the server takes from the bag. */
  #useAttempts(count: number): void {
    this.arenaInfo.rmFreeNum = Math.max(0, this.arenaInfo.rmFreeNum - count);
  }
}
