import { Model } from "@com/base/Model.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { sign } from "@com/global/sign.ts";
import { boss } from "@com/server/operations/adventures.ts";
import {
  BossAttackRequest,
  type BossHurtPushResponse,
  type BossInfoResponse,
  BossInspireRequest,
  type BossRankValue,
} from "@generated/proto/com/modules/boss/data/vo.ts";

type BossEvents = {
  /** `bossInfo` is new. */
  BossInfoSuccessEvent: [];
  BossInsprieSuccessEvent: [];
  BossFightSuccessEvent: [];
  BossFightResuSuccessEvent: [];
  /** `ranking` is new. */
  BossRankSuccessEvent: [];
  /** Somebody has hit him; `bossInfo` has the health that is left. */
  PushBossHurtEvent: [blow: BossHurtPushResponse];
};

/** The boss, the player's part in the fight against him, and the ranking by damage. */
export class BossModel extends Model<BossEvents> {
  /** Null until the first reply. Its times count from that reply. */
  bossInfo: BossInfoResponse | null = null;
  ranking: readonly BossRankValue[] = [];

  override initialize(): void {
    this.addRequest(boss.getBossInfo, (info) => {
      this.bossInfo = info;
      // The server lights it when he comes, until the player has looked at him.
      GlobalModel.instance.redChange(RedSlot.WorldBoss, 0);
      this.dispatchEvent("BossInfoSuccessEvent");
    });
    this.addRequest(boss.bossInspireProc, () => this.dispatchEvent("BossInsprieSuccessEvent"));
    this.addRequest(boss.bossFight, (_, request) =>
      // What it has brought is told once the player has seen it.
      GlobalModel.instance.awaitBattle([BattleType.Boss], request, () => this.dispatchEvent("BossFightSuccessEvent")),
    );
    this.addRequest(boss.bossRank, this.#ranked);
    this.addRequest(boss.bossFightResu, () => this.dispatchEvent("BossFightResuSuccessEvent"));
    this.addService(boss.bossHurtPush, this.#hurt);
  }

  get isOpen(): boolean {
    return this.bossInfo?.open === 1;
  }

  /** The player's row of the ranking, if they have one. */
  get ownRank(): BossRankValue | undefined {
    return this.ranking.find((it) => it.role?.id === DataManager.userValue.id);
  }

  doBossInfo(): void {
    this.request(boss.getBossInfo);
  }

  doBossInspirePorc(type: number): void {
    this.request(boss.bossInspireProc, new BossInspireRequest({ type }));
  }

  /** `cpid` is the lineup, as `BattleHelper.getFightHeroListStr` writes it. */
  doBossFight(bossHeroId: number, cpid: string): void {
    this.request(boss.bossFight, sign(new BossAttackRequest({ cpid }), bossHeroId));
  }

  doBossRank(): void {
    this.request(boss.bossRank);
  }

  /** Ends the wait after an attack, for gold. */
  doBossFightResu(): void {
    this.request(boss.bossFightResu);
  }

  #ranked({ values }: { values: readonly BossRankValue[] }): void {
    this.ranking = values;
    this.dispatchEvent("BossRankSuccessEvent");
  }

  #hurt(blow: BossHurtPushResponse): void {
    if (this.bossInfo) this.bossInfo.bossHp = Math.max(0, this.bossInfo.bossHp - blow.hurt);
    this.dispatchEvent("PushBossHurtEvent", blow);
  }
}
