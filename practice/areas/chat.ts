import { chat, core } from "@com/server/operations/index.ts";
import { MINUTE_MS } from "@com/utils/durations.ts";
import { anyOf } from "@com/utils/lists.ts";
import { chatRecord, content, PushMessageValue } from "@generated/proto/com/data/vo/chat.ts";
import { eachSecond, inWorldEach } from "../clock.ts";
import { guilds } from "../guilds.ts";
import { neighbours, playerById, roleOf } from "../neighbours.ts";
import { expects, handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { perPlayer, perWorld } from "../world.ts";
import { hasBlocked } from "./friends.ts";

const Channel = { World: 1, Private: 2, Guild: 5 } as const;
const TEXT = 1;
const LONGEST = 100;
const PAUSE = 2000;
const KEPT = 30;

interface Line {
  speaker: Player;
  text: string;
  time: number;
  /** 0 = the world channel. */
  guild: number;
}

const smallTalk = [
  "有人一起打世界首领吗？",
  "第一次抽到赵云，开心！",
  "试炼塔第三十层怎么过？",
  "军团招人，每天捐献就行。",
  "集市上的蜀锦又涨价了。",
  "求好友，互送友情点！",
  "竞技场谁又把我打下来了？",
  "今天的宝藏大家都打了吗？",
];

/** The latest messages, seeded with some from the simulated players. */
const history = perWorld((world): Line[] => {
  const ago = (minutes: number) => world.now - minutes * MINUTE_MS;
  const speakers = neighbours(world);
  return [
    ...smallTalk.slice(0, 4).map((text, i) => ({ speaker: speakers[i * 7], text, time: ago(50 - 10 * i), guild: 0 })),
    ...guilds(world).map(({ id, members }) => {
      return { speaker: members[0], text: "各位同袍，今日别忘了捐献。", time: ago(30), guild: id };
    }),
  ];
});

/** Sends a message to everybody, or to the members of a guild. */
function say(speaker: Player, text: string, guild = 0): void {
  const { world } = speaker;
  const lines = history(world);
  lines.push({ speaker, text, time: world.now, guild });
  lines.splice(0, lines.length - KEPT);
  const channel = guild ? Channel.Guild : Channel.World;
  const line = new PushMessageValue({ message: text, sign: "", type: TEXT, channel, ownPlayer: roleOf(speaker) });
  for (const player of world.players.values()) {
    const hears = (guild === 0 || player.record.familyId === guild) && !hasBlocked(player, speaker);
    if (hears) player.push(core.pushMessage, line);
  }
}

const historyOf = (player: Player, guild: number): chatRecord[] =>
  history(player.world)
    .filter((it) => it.guild === guild && !hasBlocked(player, it.speaker))
    .map(({ speaker, text, time }) => {
      const cont = new content({ text, sendTime: Math.floor(time / 1000) });
      return new chatRecord({ cont, role: roleOf(speaker) });
    });

handle(core.doGetChatRecord, (player, request) => {
  expects(request, { channel: Channel.World });
  return { record: historyOf(player, 0) };
});
handle(core.doGetChatRecordFamily, (player, { familyId }) => {
  if (familyId !== player.record.familyId) refuse("30_7_1");
  return { record: familyId ? historyOf(player, familyId) : [] };
});

const last = perPlayer(() => ({ time: 0 }));

handle(chat.getChat, (player, request) => {
  const { message, type, channel, targetPlayerId } = request;
  const { world, record } = player;
  if (channel !== Channel.Private)
    expects(request, { targetPlayerId: channel === Channel.Guild ? record.familyId : 0 });
  if (world.now < last(player).time + PAUSE) refuse("27_1_5");
  const isTooLong = message.length > LONGEST && !world.takes("longTexts");
  if (!message || isTooLong || type !== TEXT) refuse("27_1_1");
  last(player).time = world.now;
  if (channel === Channel.World) return say(player, message);
  if (channel === Channel.Guild) return record.familyId ? say(player, message, record.familyId) : refuse("30_2_2");
  const other = playerById(world, targetPlayerId);
  const people = { ownPlayer: roleOf(player), targetPlayer: roleOf(other) };
  const line = new PushMessageValue({ message, sign: "", type, channel, ...people });
  player.push(core.pushMessage, line);
  if (hasBlocked(other, player)) return;
  unheard(other).push(line);
  if (other.game) deliver(other);
});

/** Private lines, which wait for who is away. */
const unheard = perPlayer((): PushMessageValue[] => []);

function deliver(player: Player): void {
  for (const line of unheard(player).splice(0)) player.push(core.pushMessage, line);
}
eachSecond(deliver);

inWorldEach(2, (world) => {
  say(anyOf(neighbours(world)), anyOf(smallTalk));
});
