import { Model } from "@com/base/Model.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { sign } from "@com/global/sign.ts";
import { handbook } from "@com/server/operations/heroes.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { HandbookFightRequest, HandbookRewardRequest } from "@generated/proto/com/modules/handbook/data/vo.ts";
import { Collection } from "./Collection.ts";

type HandbookEvents = {
  getHandbookSuccessEvent: [];
  getHandbookRewardSuccessEvent: [rewards: readonly ResourceValue[]];
  getHandbookChallengeSuccessEvent: [];
};

/** The two collections of the handbook. */
export class HandbookModel extends Model<HandbookEvents> {
  readonly heroes = new Collection(ResourceType.HeroBid);
  readonly equips = new Collection(ResourceType.EquipBid);

  override initialize(): void {
    this.addRequest(handbook.getHandbookChallenge, (_, request) => this.#awaitFight(request), { busy: false });
    this.addRequest(
      handbook.getHandbook,
      (reply) => {
        this.heroes.collected = reply.heros;
        this.equips.collected = reply.equips;
        this.#takeThresholds(reply);
        this.dispatchEvent("getHandbookSuccessEvent");
      },
      { busy: false },
    );
    this.addRequest(
      handbook.getHandbookReward,
      (reply) => {
        this.#takeThresholds(reply);
        this.dispatchEvent("getHandbookRewardSuccessEvent", reply.values);
        // The gift may itself be a new piece.
        this.doGetHandbook();
      },
      { busy: false },
    );
  }

  doGetHandbook(): void {
    this.request(handbook.getHandbook);
  }

  doGetHandbookReward(bid: number): void {
    this.request(handbook.getHandbookReward, new HandbookRewardRequest({ bid }));
  }

  doHandbookChallenge(idStr: string, cpid: string): void {
    this.request(handbook.getHandbookChallenge, sign(new HandbookFightRequest({ idStr, cpid })));
  }

  #awaitFight(request: HandbookFightRequest): void {
    GlobalModel.instance.awaitBattle([BattleType.Handbook], request, (isWin) => {
      if (isWin) this.dispatchEvent("getHandbookChallengeSuccessEvent");
    });
  }

  #takeThresholds({ heroRate, equipRate }: { heroRate: number; equipRate: number }): void {
    this.heroes.threshold = heroRate;
    this.equips.threshold = equipRate;
    const isLit = this.heroes.isClaimable || this.equips.isClaimable;
    GlobalModel.instance.redChange(RedSlot.Handbook, Number(isLit));
  }
}
