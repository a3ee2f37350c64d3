import { core } from "@com/server/operations/index.ts";
import { anyOf } from "@com/utils/lists.ts";
import { gold, silver } from "@content/tables/rows.ts";
import { PushMarqueeInfo } from "@generated/proto/com/data/vo/player.ts";
import { PushDropRedInfo } from "@generated/proto/com/data/vo/red.ts";
import { eachMinutes } from "../clock.ts";
import { neighbours } from "../neighbours.ts";
import { handle, refuse } from "../operations.ts";
import { goodsOf } from "../player.ts";
import { table } from "../tables.ts";
import { perPlayer } from "../world.ts";

// Periodic broadcasts: marquee lines, and red envelopes from simulated players.

const anyLine = (): string => {
  const { name } = anyOf(Object.values(table("JsonMarquee")));
  // The table omits the "#" before a colour.
  return name.replace(/,([0-9A-F]{6})(?=\||$)/g, ",#$1");
};

handle(core.doMarquee, () => ({ content: anyLine() }));

eachMinutes(3, (player) => {
  player.push(core.pushMarquee, new PushMarqueeInfo({ content: anyLine(), serverId: player.serverId }));
});

const envelopes = perPlayer(() => new Map<number, string>());
let lastEnvelope = 0;

eachMinutes(5, (player) => {
  const goods = anyOf([gold(5), gold(10), silver(5000), silver(10000)]);
  envelopes(player).set(++lastEnvelope, goods);
  const { id: characterId } = anyOf(neighbours(player.world));
  const drop = { characterId, redId: lastEnvelope, values: goodsOf(goods) };
  player.push(core.pushDropRed, new PushDropRedInfo(drop));
});

handle(core.doGetPushRedRew, (player, { redId }) => {
  const goods = envelopes(player).get(redId) ?? refuse("hangup_gjlylq");
  envelopes(player).delete(redId);
  player.give(goods);
});
