import { Model } from "@com/base/Model.ts";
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
      this.fitnessData = reply;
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

  #trained(reply: FitnessResponse): void {
    this.fitnessData = reply;
    this.dispatchEvent("fitnessUpgradeUpSuccessEvent");
    ModuleManager.getViewByName("Formation")?.fitnessData();
  }
}
