import { Model } from "@com/base/Model.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { conditionLevel } from "@com/data/openings.ts";
import { isWithheld } from "@com/data/payments.ts";
import { carnivalSlots, RedSlot } from "@com/data/RedSlot.ts";
import { showsDot } from "@com/data/redDots.ts";
import { isSeen, noteSeen } from "@com/data/seenOffers.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import type { ActivityValue } from "@generated/proto/com/data/vo/pulist.ts";
import { type Activity, ActivityId, hasScreen, isSame } from "./ActivityId.ts";
import type { PuListEvents } from "./PuListEvents.ts";
import { Mark, markOf } from "./records.ts";

/** The `type` of an activity. Those of any other can only be opened by name. */
export const Category = { Recharge: 1, Welfare: 2 } as const;

const categorySlots: Record<number, RedSlot> = {
  [Category.Recharge]: RedSlot.RechargeActivities,
  [Category.Welfare]: RedSlot.WelfareActivities,
};

/** The rows of `JsonOpenConditions` from whose level an activity gets a tab. */
const conditions: Record<number, number> = {
  [ActivityId.Gain]: 51,
  [ActivityId.LevelGift]: 2,
  [ActivityId.FirstRecharge]: 72,
  [ActivityId.LuckyWheel]: 70,
  [ActivityId.PrivilegePackage]: 14,
  [ActivityId.MonthCard]: 23,
  [ActivityId.PaidGrowthPlan]: 4,
  [ActivityId.GrowthPlan]: 4,
};

/** The activities that have an icon on the home screen. Both growth plans stand behind one icon. */
const iconSlots: Record<number, RedSlot> = {
  [ActivityId.PrivilegePackage]: RedSlot.VipGift,
  [ActivityId.MonthCard]: RedSlot.MonthCard,
  [ActivityId.GrowthPlan]: RedSlot.GrowthPlan,
  [ActivityId.PaidGrowthPlan]: RedSlot.GrowthPlan,
  [ActivityId.LevelGift]: RedSlot.LevelGift,
  [ActivityId.FirstRecharge]: RedSlot.FirstRecharge,
  [ActivityId.Gain]: RedSlot.OneGain,
  [ActivityId.LuckyWheel]: RedSlot.LuckyWheel,
};

/** The carnival of the first week, which has a screen of its own. */
const CARNIVAL = 1062;

export const keyOf = ({ activityId, pid }: Activity): string => `${activityId}/${pid}`;

/** Its name among the offers that were looked at. */
const offerOf = (it: Activity): string | number => iconSlots[it.activityId] ?? keyOf(it);

/** Which activities have a tab, which one is selected, and the red dots of tabs and home icons. */
export class ActivityTabsModel extends Model<PuListEvents> {
  category: number = Category.Welfare;
  /** The tabs of the category. They are the entries of `DataManager.PuList` themselves. */
  activityOrRecharges: readonly ActivityValue[] = [];
  /** The selected activity, which may have no tab yet; null when the category has none, or when `isMissing`. */
  current: ActivityValue | null = null;
  /** An activity was asked for that isn't running, or not for this player. No other takes its place. */
  isMissing = false;
  /** Activities with nothing left to give. */
  readonly #finished = new Set<string>();

  override initialize(): void {
    this.listen(GlobalModel.instance, "pulistTemporary", this.#onList);
    this.listen(GlobalModel.instance, "playerLevelUp", this.checkHasActivity);
    this.listen(GlobalModel.instance, "TypeRedDisplay", this.#onDots);
    this.listen(GlobalModel.instance, ["pricesOutdated", "monthlyBuyCard"], this.consciousRed);
  }

  get deafultId(): number {
    return this.current?.activityId ?? 0;
  }

  get pid(): number {
    return this.current?.pid ?? 0;
  }

  /** The position of the selected tab; -1 while the activity has none. */
  get sott(): number {
    return this.current ? this.activityOrRecharges.indexOf(this.current) : 0;
  }

  /** Selects the first recharge activity (0), the first welfare activity (1), or the activity with this id. */
  deafultIdAndPid(id: number, pid?: number): void {
    const isCategory = id === 0 || id === 1;
    this.current = this.#running.find((it) => it.activityId === id && (pid === undefined || it.pid === pid)) ?? null;
    this.isMissing = !isCategory && !this.current;
    if (isCategory) this.category = id === 0 ? Category.Recharge : Category.Welfare;
    else if (this.current) this.category = this.current.type;
    this.checkHasActivity();
  }

  /** Lists the tabs anew. The selected activity stays selected while it runs. */
  checkHasActivity(): void {
    const tabs = this.#listed.filter((it) => it.type === this.category).sort((a, b) => a.order - b.order);
    this.activityOrRecharges = tabs;
    const first = this.isMissing ? null : (tabs[0] ?? null);
    this.current = this.#running.find((it) => isSame(it, this.current)) ?? first;
    this.dispatchEvent("tabsChanged");
  }

  /** Whether the player's level brings the activity's tab. */
  isPulistModelSx(activityId: number): boolean {
    const condition = conditions[activityId];
    return condition === undefined || (conditionLevel(condition) ?? 0) <= DataManager.userValue.level;
  }

  /** Sets the red dot of an activity's tab; those of its category and its home icon follow. */
  pulistRedState(activity: Activity, mark: Mark): void {
    const entry = DataManager.PuList?.find((it) => isSame(it, activity));
    if (!entry) return;
    if (mark === Mark.ForSale) noteSeen(offerOf(entry));
    const wasLit = entry.red === 1;
    entry.red = Number(mark === Mark.Lit);
    if (mark === Mark.Finished) this.#finished.add(keyOf(entry));
    else this.#finished.delete(keyOf(entry));
    this.headIocn(entry.activityId);
    this.accTypeOneTow(entry.type);
    // Another tab may have got something to claim while this one already lit the category.
    if (wasLit && !this.#hasLitTab(entry.type)) this.consciousRed();
    this.dispatchEvent("tabsChanged");
  }

  /** The same for other features, which name the activity by its id: by the entries' states unless a mark is given. */
  deleteHangUpViewData<Key extends string>(
    entries: readonly Record<Key, number>[],
    key: Key,
    mark: number = markOf(entries.map((it) => ({ state: it[key] }))),
    activityId = this.deafultId,
  ): void {
    const activity = this.find(activityId);
    if (activity) this.pulistRedState(activity, mark as Mark);
  }

  /** Asks for the list again: only the server knows which tabs a payment or a purchase has lit. */
  consciousRed(): void {
    GlobalModel.instance.doGetPuList();
  }

  /** The selected activity if it is of this kind, else the first or last running one of the kind. */
  protected find(activityId: number, which: "find" | "findLast" = "find"): ActivityValue | null {
    if (this.deafultId === activityId) return this.current;
    return this.#running[which]((it) => it.activityId === activityId) ?? null;
  }

  /** Updates the home icon of a kind: it goes when all activities behind it are finished. */
  private headIocn(activityId: number): void {
    const slot = iconSlots[activityId];
    if (slot === undefined) return;
    const behind = this.#running.filter((it) => iconSlots[it.activityId] === slot);
    const isFinished = behind.every((it) => this.#finished.has(keyOf(it)));
    GlobalModel.instance.redChange(slot, isFinished ? Mark.Finished : Number(behind.some((it) => it.red === 1)));
  }

  /** Updates the red dot of a category, unless the server has removed its button. */
  private accTypeOneTow(category: number): void {
    const slot = categorySlots[category];
    if (slot === undefined || (DataManager.userValue.ext_icon[slot] ?? Mark.Finished) === Mark.Finished) return;
    GlobalModel.instance.redChange(slot, Number(this.#hasLitTab(category)));
  }

  #hasLitTab(category: number): boolean {
    return this.#listed.some((it) => it.type === category && it.red === 1);
  }

  /**
   * The server lights a category without naming the tab, and the next mark would put that dot out again. Only the client's
   * own changes name a slot.
   */
  #onDots(slot?: number): void {
    if (slot !== undefined || !DataManager.PuList) return;
    const isUnexplained = (it: number) => showsDot(categorySlots[it]!) && !this.#hasLitTab(it);
    if (Object.values(Category).some(isUnexplained)) this.consciousRed();
  }

  get #running(): ActivityValue[] {
    return (DataManager.PuList ?? []).filter(
      ({ ctime, activityId }) => ctime > 0 && hasScreen(activityId) && !isWithheld("PuList", activityId),
    );
  }

  get #listed(): ActivityValue[] {
    return this.#running.filter((it) => this.isPulistModelSx(it.activityId));
  }

  #onList(): void {
    const before = this.current;
    for (const it of DataManager.PuList ?? []) if (isSeen(offerOf(it))) it.red = 0;
    this.checkHasActivity();
    if (before && !isSame(before, this.current)) this.dispatchEvent("activityEnded");
    for (const category of Object.values(Category)) this.accTypeOneTow(category);
    // What the carnival's red dots stand for ends with it, also while the player is at home.
    const carnival = DataManager.PuList?.findLast((it) => it.activityId === CARNIVAL);
    if (carnival && carnival.ctime <= 0) {
      for (const slot of carnivalSlots) GlobalModel.instance.redChange(slot, Mark.Finished);
    }
    // Icons are only lit here: the server's own slots may know more than its list.
    for (const { activityId } of this.#listed.filter((it) => it.red === 1)) this.headIocn(activityId);
  }
}
