import { ResourceType } from "@com/data/ResourceType.ts";
import { handbook } from "@com/server/operations/index.ts";
import { eachSecond } from "../clock.ts";
import { handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { row, table } from "../tables.ts";
import { perPlayer } from "../world.ts";

const { HeroBid, EquipBid } = ResourceType;
const collection = () => ({ ids: new Set<number>(), claimed: 0 });
const collections = perPlayer(() => ({ heroes: collection(), equips: collection() }));

/** What a player has once owned stays collected. */
function collect(player: Player) {
  const { heroes, equips } = collections(player);
  for (const { heroValue } of player.own.heroes.all) heroes.ids.add(heroValue!.id);
  for (const { equipId } of player.own.equips.all) equips.ids.add(equipId);
  return { heroes, equips };
}

const listed = (ids: Set<number>): number[] => [...ids].filter((id) => row("JsonHandbook", id));

const dueGift = (bid: number, { claimed }: { claimed: number }) =>
  Object.values(table("JsonHandbookGift")).filter((it) => it.major_type === bid)[claimed];

function thresholdsOf(player: Player) {
  const { heroes, equips } = collections(player);
  return { heroRate: dueGift(HeroBid, heroes)?.need_num ?? 0, equipRate: dueGift(EquipBid, equips)?.need_num ?? 0 };
}

eachSecond((player) => void collect(player));

handle(handbook.getHandbook, (player) => {
  const { heroes, equips } = collect(player);
  return { ...thresholdsOf(player), heros: listed(heroes.ids), equips: listed(equips.ids) };
});

handle(handbook.getHandbookReward, (player, { bid }) => {
  const kind = collect(player)[bid === HeroBid ? "heroes" : "equips"];
  const due = dueGift(bid, kind);
  if (!due || listed(kind.ids).length < due.need_num) refuse("handbook_notavailable");
  kind.claimed++;
  return { values: player.give(due.gift), ...thresholdsOf(player) };
});
