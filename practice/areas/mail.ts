import { mail } from "@com/server/operations/index.ts";
import type { MailValue } from "@generated/proto/com/modules/mail/data/vo.ts";
import { mailbox } from "../mails.ts";
import { handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";

const CLAIMED = 2;
const hasGoods = (it: MailValue): boolean => it.state === 1;

function claim(player: Player, mails: MailValue[]) {
  if (mails.length === 0) refuse("21_2_1");
  for (const it of mails) it.state = CLAIMED;
  return { values: player.give(mails.map((it) => it.info).join("|")) };
}

handle(mail.mail, (player) => ({ values: mailbox(player) }));

handle(mail.mailreward, (player, { pid }) =>
  claim(
    player,
    mailbox(player).filter((it) => it.pid === pid && hasGoods(it)),
  ),
);

handle(mail.mailallreward, (player) => claim(player, mailbox(player).filter(hasGoods)));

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
