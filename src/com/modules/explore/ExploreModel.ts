import { Model } from "@com/base/Model.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { explore } from "@com/server/operations/adventures.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import {
  ExploreBuyRequest,
  type ExploreInfoResponse,
  ExploreStartRequest,
  ExploreUseItemRequest,
} from "@generated/proto/com/modules/explore/data/vo.ts";

type ExploreEvents = {
  exploreUpSuccessEvent: [];
  explorebuttonUpSuccessEvent: [rewards: readonly ResourceValue[]];
  buyexploreUpSuccessEvent: [];
  usecardUpSuccessEvent: [];
};

/** The attempts held, the time until the next one, and the levy cards on sale. */
export class ExploreModel extends Model<ExploreEvents> {
  /** Null while the screen is closed. */
  initializationData: ExploreInfoResponse | null = null;

  override initialize(): void {
    const options = { busy: false };
    this.addRequest(
      explore.explore,
      (info) => {
        this.off(this.#lightRedDot);
        this.initializationData = info;
        this.#takeAttempts(info);
        this.dispatchEvent("exploreUpSuccessEvent");
      },
      options,
    );
    this.addRequest(
      explore.explorebutton,
      (reply) => {
        this.#takeAttempts(reply);
        this.dispatchEvent("explorebuttonUpSuccessEvent", reply.values);
      },
      options,
    );
    this.addRequest(
      explore.buyexplore,
      ({ buyNum, buyGold }) => {
        if (this.initializationData) Object.assign(this.initializationData, { buyNum, buyGold });
        this.dispatchEvent("buyexploreUpSuccessEvent");
      },
      options,
    );
    this.addRequest(
      explore.usecard,
      (reply) => {
        this.#takeAttempts(reply);
        this.dispatchEvent("usecardUpSuccessEvent");
      },
      options,
    );
  }

  doExplore(): void {
    this.request(explore.explore);
  }

  /** 0 spends one attempt, 1 all of them. */
  doExploreButton(isOne: 0 | 1): void {
    this.request(explore.explorebutton, new ExploreStartRequest({ isOne }));
  }

  doBuyExplore(num: number): void {
    this.request(explore.buyexplore, new ExploreBuyRequest({ num }));
  }

  doUsecard(num: number): void {
    this.request(explore.usecard, new ExploreUseItemRequest({ num }));
  }

  /** Drops the state. */
  leave(secondsToNext: number): void {
    this.initializationData = null;
    this.#remind(secondsToNext);
  }

  /** The red dot lights when the next attempt is due, if one is on its way. */
  #remind(secondsToNext: number): void {
    if (secondsToNext > 0) this.after(secondsToNext * 1000, this.#lightRedDot);
  }

  #lightRedDot(): void {
    GlobalModel.instance.redChange(RedSlot.Explore, Math.max(1, DataManager.userValue.ext_icon[RedSlot.Explore] ?? 0));
  }

  #takeAttempts({ cnum, ctime }: { cnum: number; ctime: number }): void {
    GlobalModel.instance.redChange(RedSlot.Explore, cnum);
    if (this.initializationData) Object.assign(this.initializationData, { cnum, ctime });
    else this.#remind(ctime);
  }
}
