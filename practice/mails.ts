import { core } from "@com/server/operations/index.ts";
import * as pushed from "@generated/proto/com/data/vo/mail.ts";
import { PushMailResponse } from "@generated/proto/com/data/vo/push.ts";
import { MailValue } from "@generated/proto/com/modules/mail/data/vo.ts";
import { newId } from "./ids.ts";
import type { Player } from "./player.ts";
import { row } from "./tables.ts";
import { perPlayer } from "./world.ts";

/** Kinds of mails: those with goods are claimed. */
export const mailType = { text: 0, goods: 1, report: 2 } as const;

/** The newest first. */
export const mailbox = perPlayer((): MailValue[] => []);

/** How goods are handed over of which the text of their mail doesn't tell all. */
export const parcels = new WeakMap<MailValue, () => void>();

/** Sends a mail from one of the templates, optionally with goods, and notifies the player. */
export function sendMail(player: Player, template: number, text: string, goods = ""): void {
  deliver(player, template, text, goods ? mailType.goods : mailType.text, goods);
}

/** Sends a mail that replays a battle. */
export function sendReport(player: Player, template: number, text: string, battleKey: string): void {
  deliver(player, template, text, mailType.report, battleKey);
}

function deliver(player: Player, template: number, text: string, type: number, info: string): void {
  const { name } = row("JsonMail", template)!;
  const content = { pid: newId(), id: template, title: name, text, info };
  const mail = { ...content, type, state: type === mailType.goods ? 1 : 0, time: player.world.seconds };
  mailbox(player).unshift(new MailValue(mail));
  player.push(core.pushMail, new PushMailResponse({ values: [new pushed.MailValue(mail)] }));
}
