import { StringHelper, type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { serverTime } from "@com/utils/time.ts";
import type { Node } from "@engine";
import { ActivityScreenUI } from "@generated/ui/puList/ActivityScreenUI.ts";
import type { Activity } from "../ActivityId.ts";
import type { Rewards } from "../PuListEvents.ts";
import type { PuListModel } from "../PuListModel.ts";

export const openRecharge = (): void => void openPopup("RechargePopup");

/** Height of the description, which scrolls if it is longer than two lines: the body below needs its room. */
const MOST_DESCRIPTION = 66;

/** Whether the player has so much gold; if not, they are told. */
export const hasGold = (price: number): boolean => UseItemAlert.CheckShow(UseItemAlert.GOLD, price);

export const goldPrice = (amount: number): string => `${UseItemAlert.GOLD},${amount}`;

/**
 * The base of the activities' screens: the banner with the time, the description, and a body that appears with the
 * activity's record. A screen lives as long as its tab is selected.
 */
export abstract class ActivityScreen<State extends object = object> extends ActivityScreenUI {
  declare readonly model: PuListModel;
  readonly activity: Activity;
  /** The picture of `sprites/Place` behind it. */
  readonly place: string = "treasury";
  /** Rewards that wait for the end of an animation. */
  #pending: Rewards = [];
  /** The record whose time is being counted: a redraw after a claim must not start it again. */
  #timed: object | null = null;
  #showSeconds: ((seconds: number) => void) | null = null;
  readonly #countdown = new Countdown(
    this,
    (seconds) => this.#showSeconds?.(seconds),
    () => this.#onTimeUp(),
  );

  constructor(model: PuListModel, activity: Activity) {
    super();
    this.model = model;
    this.activity = activity;
    this.listen(this, "display", () => (this.Banner.skin = this.banner));
    this.watch(GlobalModel.instance, "outdated", this.commitData);
  }

  /** Asks the server for the record. */
  abstract override commitData(): void;

  protected abstract get record(): State | null;

  protected abstract draw(record: State): void;

  protected get banner(): string {
    return GameConfig.getSpritePath("Banner", `activity${this.activity.activityId}`);
  }

  protected get rewardTitle(): string {
    return text("puList_hqjl");
  }

  protected get rewardText(): string {
    return text("puList_jl");
  }

  initInData(): void {
    const { record } = this;
    if (!record) return;
    this.Waiting.visible = false;
    this.Body.visible = true;
    this.draw(record);
  }

  /** A claim or purchase was accepted; the model has applied it to the record. */
  rewReturn(values: Rewards, _request: Activity): void {
    this.initInData();
    RewardPopup.Show(values, this.rewardTitle, this.rewardText);
  }

  /** Ends the screen. Rewards that an animation still holds back are shown at once. */
  clear(): void {
    this.releaseRewards();
    this.removeSelf().destroyLater();
  }

  /** Fills the body with a list or a scene. */
  protected body<T extends Node>(content: T, top = 0): T {
    return this.Body.addChild(content).anchorTo({ left: 0, right: 0, top, bottom: 0 });
  }

  /** Until the player has seen what the last payment brought, a quick second tap must not pay again. */
  protected get holdsRewards(): boolean {
    return this.#pending.length > 0;
  }

  protected holdRewards(values: Rewards): void {
    this.#pending = [...this.#pending, ...values];
  }

  protected releaseRewards(): void {
    RewardPopup.Show(this.#pending, this.rewardTitle, this.rewardText);
    this.#pending = [];
  }

  protected describe(description: string | null): void {
    this.Desc.text = description;
    this.DescPlate.visible = Boolean(description);
    this.DescPlate.height = Math.min(MOST_DESCRIPTION, this.Desc.height + 12);
    this.DescBox.refresh();
    this.Body.top = this.DescPlate.y + (description ? this.DescPlate.height + 4 : 0);
  }

  protected showTime(time: string): void {
    this.Time.text = time;
    this.TimePlate.visible = time !== "";
    this.TimePlate.width = this.Time.width + 32;
  }

  /** Shows the dates between which the activity runs. */
  protected showPeriod(record: { startTime: number; endTime: number }): void {
    const [start, end] = [record.startTime, record.endTime].map((it) => StringHelper.formatTime5(it));
    this.showTime(`${text("puList_z", start).trimEnd()} ${end}`);
    this.#count(record, record.endTime - serverTime(), null);
  }

  /** Counts down from the seconds that were left when the record arrived. */
  protected countDown(record: object, seconds: number, key: TextKey = "puList_hdsysj"): void {
    this.#count(record, seconds, (left) => {
      this.showTime(left > 0 ? text(key, StringHelper.formatTime2(left)) : text("puList_hdyjs"));
    });
  }

  #count(record: object, seconds: number, show: ((seconds: number) => void) | null): void {
    if (record === this.#timed) return;
    this.#timed = record;
    this.#showSeconds = show;
    this.#countdown.stop();
    if (seconds > 0) this.#countdown.start(seconds);
    else show?.(0);
  }

  /** The server knows whether the activity is gone, or has begun another day. */
  #onTimeUp(): void {
    this.model.consciousRed();
    this.commitData();
  }
}
