import { RedSlot } from "@com/data/RedSlot.ts";
import { login, mail } from "@com/server/operations/index.ts";
import type { Init } from "@com/server/wire/index.ts";
import type { MailValue } from "@generated/proto/com/modules/mail/data/vo.ts";
import { eachSecond } from "../clock.ts";
import { mailbox, mailType, parcels, sendMail } from "../mails.ts";
import { handle, refuse, whenAccepted } from "../operations.ts";
import { goodsOf, type Player } from "../player.ts";
import { perPlayer } from "../world.ts";

const CLAIMED = 2;
const hasGoods = (it: MailValue): boolean => it.state === 1;

const withheld = perPlayer(() => ({ text: null as string | null }));

/** For tests: sends a notice, with other `fields` than the usual. */
export function deliver(player: Player, text: string, goods = "", fields: Init<MailValue> = {}): void {
  sendMail(player, 1, text, goods);
  Object.assign(mailbox(player)[0]!, fields);
}

/** For tests: claiming all passes over the mail with this text, as a server does when a bag is full. */
export function withhold(player: Player, text: string | null): void {
  withheld(player).text = text;
}

function claim(player: Player, mails: MailValue[]) {
  if (mails.length === 0) refuse("21_2_1");
  for (const it of mails) {
    it.state = CLAIMED;
    const handOver = parcels.get(it);
    if (handOver) handOver();
    else player.give(it.info ?? "");
  }
  return { values: mails.flatMap((it) => goodsOf(it.info ?? "")) };
}

handle(mail.mail, (player) => ({ values: mailbox(player) }));

handle(mail.mailreward, (player, { pid }) =>
  claim(
    player,
    mailbox(player).filter((it) => it.pid === pid && hasGoods(it)),
  ),
);

handle(mail.mailallreward, (player) =>
  claim(
    player,
    mailbox(player).filter((it) => hasGoods(it) && it.text !== withheld(player).text),
  ),
);

handle(mail.maildelete, (player, { pid }) => {
  const mails = mailbox(player);
  const index = mails.findIndex((it) => it.pid === pid);
  if (index >= 0) mails.splice(index, 1);
});

handle(mail.mailalldelete, (player) => {
  // Mails with unclaimed goods are kept.
  const left = mailbox(player).filter(hasGoods);
  mailbox(player).splice(0, Infinity, ...left);
});

// The push of a mail lights the dot, and is not repeated. The record replaces the client's dots at every entry.
function keepDot(player: Player): void {
  const isWaiting = mailbox(player).some((it) => it.type === mailType.goods && hasGoods(it));
  player.record.extIcon[RedSlot.Mail] = isWaiting ? 1 : 0;
}
whenAccepted(login.enterGame, keepDot);
eachSecond(keepDot);
