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

/** What a player has left unclaimed of one kind. */
interface Left {
  what: string;
  template: number;
  counts: Map<string, number>;
}

/** Each counts what starts over when the present day ends. */
const claims: ((player: Player) => Left)[] = [];

/** Mails all players, also those who are away, what they have left unclaimed when it starts over, every so many days. */
export function mailUnclaimed(
  what: string,
  tiersOf: (player: Player) => readonly Tier[],
  { days = 1, template = ACTIVITY } = {},
): void {
  claims.push((player) => {
    const { world } = player;
    const isOver = (world.daysSince(world.startedAt) + 1) % days === 0;
    const ready = isOver ? tiersOf(player).filter(isReady) : [];
    const counts = new Map<string, number>();
    for (const { bid, id, num } of ready.flatMap((it) => goodsOf(it.rewards ?? ""))) {
      counts.set(`${bid},${id}`, (counts.get(`${bid},${id}`) ?? 0) + num);
    }
    return { what, template, counts };
  });
}

/** Mails what is left, but for what was left before. */
function mailLeft(player: Player, { what, template, counts }: Left, before?: Left): void {
  const goods = [...counts].flatMap(([thing, num]) => {
    const more = num - (before?.counts.get(thing) ?? 0);
    return more > 0 ? `${thing},${more}` : [];
  });
  if (goods.length > 0) sendMail(player, template, `这是您未领取的${what}。`, goods.join("|"));
}

whenDayEnds((world) => {
  for (const player of world.players.values()) for (const count of claims) mailLeft(player, count(player));
});

/** Does something as of an earlier time. What that earns for a day that is over comes by mail. */
export function asOf<Result>(player: Player, time: number, action: () => Result): Result {
  const { world } = player;
  const count = () => world.endsSince(time).flatMap((end) => world.at(end, () => claims.map((it) => it(player))));
  const before = count();
  const result = world.at(time, action);
  for (const [i, left] of count().entries()) mailLeft(player, left, before[i]);
  return result;
}

function deliver(player: Player, template: number, text: string, type: number, info: string): void {
  const { name } = row("JsonMail", template)!;
  const content = { pid: newId(), id: template, title: name, text, info };
  const mail = { ...content, type, state: type === mailType.goods ? 1 : 0, time: player.world.seconds };
  mailbox(player).unshift(new MailValue(mail));
  player.push(core.pushMail, new PushMailResponse({ values: [new pushed.MailValue(mail)] }));
}
