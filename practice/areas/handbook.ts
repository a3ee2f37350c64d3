/*
 * Keeps, per player, the ids of heroes and equipment seen in their possession, and gives out each
 * kind's gifts one after another as that collection grows. Nothing is recorded at the moment of
 * acquiring: the red dot, the listing and the claim each merge in what is owned now before they
 * count. The challenge only starts a fight and leaves the collection alone.
 */
import { RedSlot } from "@com/data/RedSlot.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { handbook } from "@com/server/operations/index.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { fight, fightersOf } from "../battles.ts";
import { handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { followRedDots } from "../redDots.ts";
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

/**
 * Ids without a handbook row stay in the set, but count towards no gift and appear in no reply.
 */
const listed = (ids: Set<number>): number[] => [...ids].filter((id) => row("JsonHandbook", id));

/**
 * The number of claims doubles as the index of the next gift: after two claims it is entry 2, the
 * third of its kind. Past the last one this is undefined.
 */
const dueGift = (bid: number, { claimed }: { claimed: number }) =>
  Object.values(table("JsonHandbookGift")).filter((it) => it.major_type === bid)[claimed];

/**
 * A rate of 0 tells that no gift of that kind is left.
 */
function thresholdsOf(player: Player) {
  const { heroes, equips } = collections(player);
  return { heroRate: dueGift(HeroBid, heroes)?.need_num ?? 0, equipRate: dueGift(EquipBid, equips)?.need_num ?? 0 };
}

/** The gift that has been earned and not yet claimed, if any. */
function earnedGift(bid: number, kind: ReturnType<typeof collection>) {
  const due = dueGift(bid, kind);
  return due && listed(kind.ids).length >= due.need_num ? due : undefined;
}

followRedDots((player) => {
  const { heroes, equips } = collect(player);
  return [[RedSlot.Handbook, (earnedGift(HeroBid, heroes) ?? earnedGift(EquipBid, equips)) ? 1 : 0]];
});

handle(handbook.getHandbook, (player) => {
  const { heroes, equips } = collect(player);
  return { ...thresholdsOf(player), heros: listed(heroes.ids), equips: listed(equips.ids) };
});

handle(handbook.getHandbookReward, (player, { bid }) => {
  const kind = collect(player)[bid === HeroBid ? "heroes" : "equips"];
  const due = earnedGift(bid, kind) ?? refuse("handbook_notavailable");
  // Must precede the reply, whose thresholds then name the following gift.
  kind.claimed++;
  return { values: player.give(due.gift), ...thresholdsOf(player) };
});

handle(handbook.getHandbookChallenge, (player, { idStr, cpid }) => {
  const ids = readNumbers(idStr);
  // An empty list needs its own check, since `every` accepts it.
  if (ids.length === 0 || ids.length > 6 || !ids.every((id) => row("JsonHero", id))) refuse("2_2_1");
  const foes = ids.map((heroId, i) => ({ heroId, level: player.record.level, relive: 0, star: 1, place: i + 1 }));
  fight(player, BattleType.Handbook, fightersOf(player, cpid), foes);
});
