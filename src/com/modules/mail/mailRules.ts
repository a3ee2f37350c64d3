import { readRewards } from "@com/component/helper/rewardString.ts";
import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { freeSpace } from "@com/data/bagSpace.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { DAY_MS } from "@com/utils/durations.ts";
import { serverTime } from "@com/utils/time.ts";
import type { MailValue } from "@generated/proto/com/modules/mail/data/vo.ts";

/** `QuietGoods` are claimed like `Goods`, but light no red dot. The `info` of a `Report` is the key of a battle. */
export const MailKind = { Text: 0, Goods: 1, Report: 2, QuietGoods: 3 } as const;

const DAYS_KEPT = 7;

export const carriesGoods = ({ type }: MailValue): boolean => type === MailKind.Goods || type === MailKind.QuietGoods;
export const isClaimable = (mail: MailValue): boolean => carriesGoods(mail) && mail.state === ClaimState.Ready;
export const isClaimed = (mail: MailValue): boolean => carriesGoods(mail) && mail.state === ClaimState.Claimed;
export const lightsRedDot = (mail: MailValue): boolean => mail.type === MailKind.Goods && isClaimable(mail);

/** What can be claimed first and what is claimed last; within each group the newest first. */
export function inDisplayOrder(mails: readonly MailValue[]): MailValue[] {
  const group = (mail: MailValue): number => (isClaimable(mail) ? 0 : isClaimed(mail) ? 2 : 1);
  return [...mails].sort((a, b) => group(a) - group(b) || b.time - a.time);
}

/** How long a mail sent at `time` (in seconds) is still kept; empty once it is overdue. */
export function expiryText(time: number, now = 1000 * serverTime()): string {
  const elapsed = (now - time * 1000) / DAY_MS;
  const left = DAYS_KEPT - elapsed;
  if (left < 0) return "";
  // The device's clock may be behind the server's.
  if (left >= 1) return text("mail_remainingday", DAYS_KEPT - Math.floor(Math.max(0, elapsed)));
  const hours = Math.floor(left * 24);
  return hours < 1 ? text("mail_expire") : text("mail_remaininghour", hours);
}

const fullBagNotices = [
  [ResourceType.EquipBid, "mail_equipbaglimit"],
  [ResourceType.HeroBid, "mail_herobaglimit"],
  [ResourceType.GenuineEnergyBid, "mail_halobaglimit"],
  [ResourceType.StoneBid, "mail_stonebaglimit"],
] as const;

/** What to say about the first bag that has no room for these attachments. An entry takes one place, whatever its amount. */
export function fullBagNotice(attachments: string | null): TextKey | null {
  const entries = readRewards(attachments);
  const full = fullBagNotices.find(
    ([bid]) => entries.filter((it) => it.bid === bid).length > Math.max(0, freeSpace(bid)),
  );
  return full?.[1] ?? null;
}
