import { Model } from "@com/base/Model.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { sign } from "@com/global/sign.ts";
import { LoadBar1 } from "@com/modules/controls/loading/LoadBar1.ts";
import { trialTower } from "@com/server/operations/adventures.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import {
  TowerBuyRequest,
  type TowerBuyResponse,
  TowerFightRequest,
  TowerFinishDropRequest,
  type TowerFinishDropResponse,
  type TowerInfoResponse,
  type TowerMopupResponse,
} from "@generated/proto/com/modules/trialTower/data/vo.ts";
import { FloorState, GiftState, LAST_CONTINUED_FLOOR, milestones } from "./TowerInfoConst.ts";

type TrialTowerEvents = {
  trialTowerUpSuccessEvent: [];
  /** A fight was won. */
  challengeUpSuccessEvent: [];
  /** A reset was used. */
  resetTowerUpSuccessEvent: [];
  sweepingUpSuccessEvent: [rewards: readonly ResourceValue[]];
  /** A reset was bought. */
  resetUpSuccessEvent: [];
  rewardUpSuccessEvent: [rewards: readonly ResourceValue[]];
};

/** The events after which the tower has another state. */
const changes = [
  "trialTowerUpSuccessEvent",
  "challengeUpSuccessEvent",
  "resetTowerUpSuccessEvent",
  "sweepingUpSuccessEvent",
  "resetUpSuccessEvent",
  "rewardUpSuccessEvent",
] as const;

const hideOverlay = (): void => LoadBar1.instance.Hide();

/** The tower's floors and counters as the server last sent them, kept up to date here after each action. */
export class TrialTowerModel extends Model<TrialTowerEvents> {
  /** Null while the screen is closed. Its floors are sorted from the top down. */
  TrialTowerArr: TowerInfoResponse | null = null;
  /** The `GiftState` of each floor. */
  readonly displayReward = new Map<number, number>();
  /** The floor of the last challenge. */
  floor = 0;
  #lineup = "";
  #highestFloor = LAST_CONTINUED_FLOOR;

  override initialize(): void {
    this.addRequest(trialTower.trialTower, (info) => {
      this.#take(info);
      this.dispatchEvent("trialTowerUpSuccessEvent");
    });
    this.addRequest(trialTower.challenge, (_, request) => this.#awaitFight(request));
    this.addRequest(trialTower.resetTower, (info) => {
      this.displayReward.clear();
      this.#take(info);
      this.dispatchEvent("resetTowerUpSuccessEvent");
    });
    this.addRequest(trialTower.sweeping, this.#swept, {
      busy: false,
      refused: () => {
        hideOverlay();
        // The floors were swept already, or the answer was lost.
        if (this.TrialTowerArr) this.doTrialTower();
      },
    });
    this.addRequest(trialTower.reset, this.#bought);
    this.addRequest(trialTower.reward, this.#claimed, { refused: hideOverlay });
    this.listen(this, changes, () => {
      if (this.TrialTowerArr) GlobalModel.instance.redChange(RedSlot.Tower, Number(this.canReset || this.hasReward));
    });
  }

  /** Whether a floor lies above that of the last challenge. */
  get hasNextFloor(): boolean {
    return this.floor < Math.min(this.#highestFloor, LAST_CONTINUED_FLOOR);
  }

  /** Whether one of the listed rewards can be claimed. */
  get hasReward(): boolean {
    return milestones().some((it) => this.displayReward.get(it.tower_floor) === GiftState.Ready);
  }

  /** Whether the floors can be climbed, and bring their rewards, once more for nothing. */
  get canReset(): boolean {
    const info = this.TrialTowerArr;
    return info !== null && info.resetNum > 0 && info.curFloor > 0;
  }

  /** Whether floors that were won before lie ahead. */
  get canSweep(): boolean {
    const info = this.TrialTowerArr;
    return info !== null && info.curFloor < info.topFloor;
  }

  doTrialTower(): void {
    this.request(trialTower.trialTower);
  }

  /** `cpid` is the lineup, as `BattleHelper.getFightHeroListStr` writes it. */
  doChallenge(floor: number, cpid: string): void {
    this.floor = floor;
    this.#lineup = cpid;
    this.request(trialTower.challenge, sign(new TowerFightRequest({ floor, cpid })));
  }

  /** Fights on with the same heroes: one floor up, or once more on the same one. */
  isBattle(next: boolean): void {
    if (!next) this.doChallenge(this.floor, this.#lineup);
    else if (this.hasNextFloor) this.doChallenge(this.floor + 1, this.#lineup);
  }

  /** Uses a reset. */
  doResetTower(): void {
    this.request(trialTower.resetTower);
  }

  /** Buys resets. */
  doReset(buyNum: number): void {
    this.request(trialTower.reset, new TowerBuyRequest({ buyNum }));
  }

  doSweeping(): void {
    if (this.request(trialTower.sweeping)) LoadBar1.instance.Show();
  }

  /** Claims a floor's reward; 0 claims all that are ready. */
  doReward(floor: number): void {
    if (this.request(trialTower.reward, new TowerFinishDropRequest({ floor }))) LoadBar1.instance.Show();
  }

  empty(): void {
    this.TrialTowerArr = null;
    this.displayReward.clear();
  }

  #take(info: TowerInfoResponse): void {
    this.TrialTowerArr = info;
    info.towers.sort((a, b) => b.floorId - a.floorId);
    this.#highestFloor = info.towers[0]?.floorId ?? 0;
    for (const { floorId, gift } of info.towers) this.#raiseGift(floorId, gift);
  }

  #raiseGift(floor: number, state: number): void {
    this.displayReward.set(floor, Math.max(this.displayReward.get(floor) ?? GiftState.None, state));
  }

  #awaitFight(request: TowerFightRequest): void {
    GlobalModel.instance.awaitBattle([BattleType.Tower], request, (isWin) => {
      const info = this.TrialTowerArr;
      if (!info) return;
      // Only the server knows how a battle that broke off has ended.
      if (isWin === null) this.doTrialTower();
      if (!isWin) return;
      this.#clearUpTo(info, request.floor);
      info.topFloor = Math.max(info.topFloor, request.floor);
      this.#raiseGift(request.floor, GiftState.Ready);
      this.dispatchEvent("challengeUpSuccessEvent");
    });
  }

  #clearUpTo(info: TowerInfoResponse, floor: number): void {
    info.curFloor = floor;
    for (const entry of info.towers) {
      if (entry.floorId <= floor) entry.state = FloorState.Cleared;
      else if (entry.floorId === floor + 1) entry.state = FloorState.Open;
    }
  }

  #swept({ curFloor, values }: TowerMopupResponse): void {
    hideOverlay();
    if (this.TrialTowerArr) this.#clearUpTo(this.TrialTowerArr, curFloor);
    this.dispatchEvent("sweepingUpSuccessEvent", values);
  }

  #bought({ resetNum, buyNum, buyGold }: TowerBuyResponse): void {
    if (this.TrialTowerArr) Object.assign(this.TrialTowerArr, { resetNum, buyNum, buyGold });
    this.dispatchEvent("resetUpSuccessEvent");
  }

  #claimed({ values }: TowerFinishDropResponse, request: TowerFinishDropRequest): void {
    hideOverlay();
    for (const [floor, state] of this.displayReward) {
      const isMeant = request.floor === 0 ? state === GiftState.Ready : floor === request.floor;
      if (isMeant) this.displayReward.set(floor, GiftState.Claimed);
    }
    this.dispatchEvent("rewardUpSuccessEvent", values);
  }
}
