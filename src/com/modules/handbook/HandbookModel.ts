import { Model } from "@com/base/Model.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { handbook } from "@com/server/operations/heroes.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { HandbookRewardRequest } from "@generated/proto/com/modules/handbook/data/vo.ts";
import { Collection } from "./Collection.ts";

type HandbookEvents = {
  getHandbookSuccessEvent: [];
  getHandbookRewardSuccessEvent: [rewards: readonly ResourceValue[]];
};

/** The two collections of the handbook. */
export class HandbookModel extends Model<HandbookEvents> {
  readonly heroes = new Collection(ResourceType.HeroBid);
  readonly equips = new Collection(ResourceType.EquipBid);

  override initialize(): void {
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

  #takeThresholds({ heroRate, equipRate }: { heroRate: number; equipRate: number }): void {
    this.heroes.threshold = heroRate;
    this.equips.threshold = equipRate;
  }
}
