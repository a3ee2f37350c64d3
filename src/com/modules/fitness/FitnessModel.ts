import { Model } from "@com/base/Model.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { nextTraining } from "@com/data/training.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { fitness } from "@com/server/operations/heroes.ts";
import type { FitnessResponse } from "@generated/proto/com/modules/fitness/data/vo.ts";

type FitnessEvents = {
  fitnessUpSuccessEvent: [];
  fitnessUpgradeUpSuccessEvent: [];
  fitnessUpgradeFailed: [];
};

/** The training level, the stars and the bonuses, as the server last told them. */
export class FitnessModel extends Model<FitnessEvents> {
  fitnessData: FitnessResponse | null = null;

  override initialize(): void {
    this.addRequest(fitness.fitness, (reply) => {
      this.#take(reply);
      this.dispatchEvent("fitnessUpSuccessEvent");
    });
    this.addRequest(fitness.fitnessUpgrade, this.#trained, {
      refused: () => this.dispatchEvent("fitnessUpgradeFailed"),
    });
  }

  doFitness(): void {
    this.request(fitness.fitness);
  }

  doFitnessUpgrade(): void {
    this.request(fitness.fitnessUpgrade);
  }

  clean(): void {
    this.fitnessData = null;
  }

  /** The red dot's price goes by the player's record. */
  #take(reply: FitnessResponse): void {
    this.fitnessData = reply;
    DataManager.userValue.fate_lv = reply.level;
    const next = nextTraining();
    GlobalModel.instance.redChange(RedSlot.Fitness, Number(next !== null && reply.star >= next.star_cost));
  }

  #trained(reply: FitnessResponse): void {
    this.#take(reply);
    this.dispatchEvent("fitnessUpgradeUpSuccessEvent");
    ModuleManager.getViewByName("Formation")?.fitnessData();
  }
}
