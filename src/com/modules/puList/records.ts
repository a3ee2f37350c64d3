// What the activities' records have in common, and the rules of those that are more than a list of tiers.
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import type * as vo from "@generated/proto/com/modules/puList/data/vo.ts";
import { WheelAction } from "./ActivityId.ts";

/**
 * What an activity shows on its tab and its home icon. A finished one loses the icon. Once the player has looked at what is
 * only for sale, nothing marks it for the rest of the day.
 */
export const Mark = { Finished: -1, None: 0, Lit: 1, ForSale: 2 } as const;
export type Mark = (typeof Mark)[keyof typeof Mark];

interface HasState {
  state: number;
}

export const isReady = ({ state }: HasState): boolean => state === ClaimState.Ready;
export const isClaimed = ({ state }: HasState): boolean => state === ClaimState.Claimed;

export const litIf = (condition: boolean): Mark => (condition ? Mark.Lit : Mark.None);

export const markOf = (tiers: readonly HasState[]): Mark =>
  tiers.every(isClaimed) ? Mark.Finished : litIf(tiers.some(isReady));

export const sortBy = <Key extends string>(list: Record<Key, number>[], key: Key): void =>
  void list.sort((a, b) => a[key] - b[key]);

/** Orders tiers by a key, then what can be claimed first and what is claimed last. Returns their mark. */
export function arrange<Key extends string>(tiers: (HasState & Record<Key, number>)[], key: Key): Mark {
  sortBy<Key>(tiers, key);
  GlobalModel.instance.stateSort(tiers);
  return markOf(tiers);
}

/** Marks the tier with this key as claimed. */
export function pulState<Key extends string>(tiers: (HasState & Record<Key, number>)[], key: Key, value: number): void {
  const tier = tiers.find((it) => it[key] === value);
  if (tier) tier.state = ClaimState.Claimed;
}

export function gainMark({ vip, gold, goldMax }: vo.AccGainInfoResponse): Mark {
  if (DataManager.userValue.vip < vip) return Mark.None;
  return goldMax === 0 ? Mark.Finished : litIf(gold > 0);
}

/** Open gifts by rising level, then the claimed ones by falling level. */
export function arrangeLevelGifts({ values }: vo.AccLevelGiftInfoResponse): Mark {
  const place = (gift: vo.AccLevelGiftValue): number => (isClaimed(gift) ? -gift.level : gift.level);
  values.sort((a, b) => Number(isClaimed(a)) - Number(isClaimed(b)) || place(a) - place(b));
  if (values.every(isClaimed)) return Mark.Finished;
  return litIf(values.some((it) => isReady(it) && it.level <= DataManager.userValue.level));
}

/** With the day's gift comes another one for gold. */
export function continuousMark(record: vo.AccContinuRechargeInfoResponse): Mark {
  const { curPayNum, dayPayNum, curDay, values, buyValues } = record;
  if (curPayNum < dayPayNum) return Mark.None;
  if (values.some((it) => it.day === curDay && !isClaimed(it))) return Mark.Lit;
  return buyValues.some((it) => it.day === curDay && isReady(it)) ? Mark.ForSale : Mark.None;
}

export const cornucopiaMark = ({ cnum, buyGold, getGold }: vo.AccCornucopiaInfoResponse): Mark =>
  litIf(cnum > 0 && getGold > 0 && DataManager.userValue.gold >= buyGold);

/** The field that holds the state of each `Card`. */
export const cardStates = ["mcardState", "gcardState", "wcardState"] as const;

export const monthState = (record: vo.AccMonthCardResponse): Mark =>
  litIf(cardStates.some((field) => record[field] === ClaimState.Ready));

export function applySign(record: vo.AccSignInfoResponse, { day, isPro }: vo.AccSignGetRequest): void {
  pulState(isPro ? record.proValues : record.values, "day", day);
  if (!isPro && record.signDay < 7) record.signDay++;
}

export function applyTeam({ values }: vo.AccRecomTeamInfoResponse, { id, heroId }: vo.AccRecomTeamGetRequest): void {
  if (heroId === 0) pulState(values, "id", id);
  else pulState(values.find((it) => it.id === id)?.heros ?? [], "heroId", heroId);
}

/** A package that is sold out goes to the end. */
export function numLess({ values }: vo.AccExcessGiftInfoResponse, { id }: vo.AccExcessGiftBuyRequest): void {
  const bought = values.find((it) => it.id === id);
  if (!bought || --bought.buyNum > 0) return;
  bought.state = ClaimState.Claimed;
  values.push(...values.splice(values.indexOf(bought), 1));
}

/** The next claim of a tier takes another payment. */
export function accOneNum({ values }: vo.AccOneChargeInfoResponse, { charge }: vo.AccOneChargeGetRequest): void {
  const tier = values.find((it) => it.charge === charge);
  if (tier) tier.state = --tier.num > 0 ? ClaimState.NotYet : ClaimState.Claimed;
}

/** The spins of one cycle, which `fixNum` counts down. */
const WHEEL_CYCLE = 21;

export function accLucky(record: vo.AccLuckyTableInfoResponse, { type, num }: vo.AccLuckyTableGetRequest): void {
  if (type !== WheelAction.Spin) {
    pulState(record.proValues, "id", num);
    return;
  }
  record.num += num;
  record.fixNum -= num;
  if (record.fixNum <= 0) record.fixNum += WHEEL_CYCLE;
  for (const it of record.proValues) if (!isClaimed(it) && it.pro <= record.num) it.state = ClaimState.Ready;
}

export function applyInvitation(
  { values }: vo.AccRecommandInfoResponse,
  { id }: vo.AccRecommandGetRequest,
  { hasNum }: vo.AccRecommandGetResponse,
): void {
  for (const tier of values.filter((it) => it.id === id)) {
    if (tier.getNum > 0 && --tier.getNum === 0) tier.state = ClaimState.Claimed;
    tier.hasNum = hasNum;
  }
}
