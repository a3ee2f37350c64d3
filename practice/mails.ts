import { ClaimState } from "@com/data/ClaimState.ts";
import { core } from "@com/server/operations/index.ts";
import * as pushed from "@generated/proto/com/data/vo/mail.ts";
import { PushMailResponse } from "@generated/proto/com/data/vo/push.ts";
import { MailValue } from "@generated/proto/com/modules/mail/data/vo.ts";
import { newId } from "./ids.ts";
import { goodsOf, type Player } from "./player.ts";
import { row } from "./tables.ts";
import { perPlayer, whenDayEnds } from "./world.ts";

/** Kinds of mails: those with goods are claimed. */
export const mailType = { text: 0, goods: 1, report: 2 } as const;

/** The template of activities. */
const ACTIVITY = 10;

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

/** A step that can be claimed once it is reached. */
export interface Tier {
  state: number;
  /** Omitted where claiming has a price, or is what earns it: that isn't mailed. */
  rewards?: string | null;
}

export const isReady = ({ state }: Tier): boolean => state === ClaimState.Ready;

/** Mails all players, also those who are away, what they have left unclaimed when it starts over, every so many days. */
export function mailUnclaimed(
  what: string,
  tiersOf: (player: Player) => readonly Tier[],
  { days = 1, template = ACTIVITY } = {},
): void {
  whenDayEnds((world) => {
    if ((world.daysSince(world.startedAt) + 1) % days > 0) return;
    for (const player of world.players.values()) {
      const counts = new Map<string, number>();
      const ready = tiersOf(player).filter(isReady);
      for (const { bid, id, num } of ready.flatMap((it) => goodsOf(it.rewards ?? ""))) {
        counts.set(`${bid},${id}`, (counts.get(`${bid},${id}`) ?? 0) + num);
      }
      const goods = [...counts].map((it) => it.join()).join("|");
      if (goods) sendMail(player, template, `这是您未领取的${what}。`, goods);
    }
  });
}

function deliver(player: Player, template: number, text: string, type: number, info: string): void {
  const { name } = row("JsonMail", template)!;
  const content = { pid: newId(), id: template, title: name, text, info };
  const mail = { ...content, type, state: type === mailType.goods ? 1 : 0, time: player.world.seconds };
  mailbox(player).unshift(new MailValue(mail));
  player.push(core.pushMail, new PushMailResponse({ values: [new pushed.MailValue(mail)] }));
}
