import { core } from "@com/server/operations/index.ts";
import { anyOf } from "@com/utils/lists.ts";
import { gold, silver } from "@content/tables/rows.ts";
import { PushMarqueeInfo } from "@generated/proto/com/data/vo/player.ts";
import { PushDropRedInfo } from "@generated/proto/com/data/vo/red.ts";
import { eachMinutes } from "../clock.ts";
import { newId } from "../ids.ts";
import { neighbours } from "../neighbours.ts";
import { expects, handle, refuse } from "../operations.ts";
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

const envelopes = perPlayer(() => new Map<number, { characterId: number; goods: string }>());

eachMinutes(5, (player) => {
  const goods = anyOf([gold(5), gold(10), silver(5000), silver(10000)]);
  const redId = newId();
  const { id: characterId } = anyOf(neighbours(player.world));
  envelopes(player).set(redId, { characterId, goods });
  const drop = { characterId, redId, values: goodsOf(goods) };
  player.push(core.pushDropRed, new PushDropRedInfo(drop));
});

handle(core.doGetPushRedRew, (player, request) => {
  const { redId } = request;
  const { characterId, goods } = envelopes(player).get(redId) ?? refuse("hangup_gjlylq");
  expects(request, { characterId });
  envelopes(player).delete(redId);
  player.give(goods);
});
