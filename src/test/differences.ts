import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { showsDot } from "@com/data/redDots.ts";
import { isSeen } from "@com/data/seenOffers.ts";
import type { PlayerValue } from "@generated/proto/com/modules/login/data/vo.ts";
import type { belongings } from "@practice/areas/setup.ts";

type Belongings = ReturnType<typeof belongings>;

/** The numbers to compare: their names in the client's record and in the server's. */
const numbers = {
  level: "level",
  exp: "exp",
  silver: "silver",
  gold: "gold",
  prestige: "prestige",
  medal: "medal",
  hero_soul: "heroSoul",
  catch_soul: "catchSoul",
  duel_soul: "duelSoul",
  business_currency: "businessCurrency",
} as const;

const counts = (things: readonly { pid: number; num: number }[] | null): Record<number, number> =>
  Object.fromEntries((things ?? []).map((it) => [it.pid, it.num]));

export const held = (): Belongings => ({
  heroes: counts((DataManager.Heros ?? []).map((it) => ({ pid: it.heroValue!.pid, num: 1 }))),
  equips: counts(DataManager.Equips),
  directs: counts(DataManager.Directs),
  halos: counts(DataManager.HaloTeams),
  stones: counts(DataManager.Stone),
  fragments: counts(DataManager.FragmentItems),
  catchItems: counts(DataManager.CatchItems),
  foods: counts(DataManager.FoodItems),
});

/** One line for each thing or currency of which the client has another amount than the server. */
export function differences(owned: Belongings, record: PlayerValue): string[] {
  const amounts: [what: string, client: number, server: number][] = Object.entries(numbers).map(([own, theirs]) => [
    own,
    DataManager.userValue[own as keyof typeof numbers],
    Number(record[theirs]),
  ]);
  for (const [kind, client] of Object.entries(held())) {
    const server = owned[kind as keyof Belongings];
    for (const pid of Object.keys({ ...client, ...server }).map(Number)) {
      amounts.push([`${kind} ${pid}`, client[pid] ?? 0, server[pid] ?? 0]);
    }
  }
  return amounts
    .filter(([, client, server]) => client !== server)
    .map(([what, client, server]) => `Of ${what} the client has ${client}, the server ${server}.`);
}

/** Whether a slot stands for a category of activities, and the player has looked at all that is marked there. */
const isSeenCategory = (slot: RedSlot): boolean =>
  (slot === RedSlot.RechargeActivities || slot === RedSlot.WelfareActivities) &&
  !DataManager.PuList?.some((it) => it.red === 1);

/**
 * One line for each red dot that the client would not have after a new login, or would have then. No server hears that the
 * player has looked at an offer.
 */
export function dotDifferences({ extIcon }: PlayerValue): string[] {
  return Object.entries(RedSlot).flatMap(([name, slot]) => {
    const isDue = extIcon[slot]! > 0 && !isSeen(slot) && !isSeenCategory(slot);
    return showsDot(slot) === isDue ? [] : `The dot ${name} is ${isDue ? "out" : "lit"}.`;
  });
}
