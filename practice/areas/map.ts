import { ResourceType } from "@com/data/ResourceType.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { core } from "@com/server/operations/index.ts";
import { type Enemy, floorEnemies } from "@content/tables/growth.ts";
import { silver } from "@content/tables/rows.ts";
import type { MapFightRequest } from "@generated/proto/com/data/vo/map.ts";
import { fight, fightersOf } from "../battles.ts";
import { happens } from "../chance.ts";
import { expects, handle, refuse } from "../operations.ts";
import { goodsOf, type Player } from "../player.ts";
import { row } from "../tables.ts";
import { perPlayer } from "../world.ts";
import { dropOf, moveTo, placeOf, removeThing, type Thing, thingOf, thingsOn } from "../worldMap.ts";
import { floorOf } from "./campaign.ts";
import { isCatching } from "./guides.ts";
import { siegesOf } from "./towns.ts";

/** Kinds of map objects: the thousands of their type. The second kind of each pair is handled like the first. */
const WILD = [1, 4];
const BANDITS = [2, 5];
const EVENT = 3;
const BOSS = 6;

handle(core.doGetGeolocation, (player, { lat, lng, adcode, addesc }) => {
  const place = placeOf(player);
  const [north, east] = [Number(lat), Number(lng)];
  // If the device sends no position, the last one is used.
  if (lat && lng && Math.abs(north) <= 90 && Math.abs(east) <= 180) {
    // A browser knows no place names.
    moveTo(player, { lat: north, lng: east, adcode: adcode ?? "", addesc: addesc || "无名乡野" });
  }
  return { ...place, lat: String(place.lat), lng: String(place.lng) };
});

handle(core.doMapNearInfo, (player, { reqtype }) => ({
  ...siegesOf(player),
  events: thingsOn(player, reqtype).map((it) => it.value),
}));

// Nothing changes by itself.
handle(core.doUpdateMapThings, (_, request) => expects(request, { reqtype: 2 }));

handle(core.doCatchFightMonster, (player, request) => {
  const thing = thingOf(player, request, ...WILD);
  const fighters = fightersOf(player, request.cpid);
  if (fighters.length !== 1 || thing.value.desc === "catch") refuse("55_4_1");
  const level = Math.max(1, Math.floor(player.record.level * (0.4 + 0.08 * thing.value.level)));
  const enemy = { heroId: thing.value.otherId, level, relive: 0, star: 1 };
  fight(player, BattleType.Catch, fighters, [enemy], {
    won: () => {
      thing.value.desc = "catch";
      return player.give(dropOf(player, thing));
    },
  });
});

function fightTeam(player: Player, type: BattleType, { cpid }: MapFightRequest, thing: Thing, enemies: Enemy[]): void {
  fight(player, type, fightersOf(player, cpid), enemies, {
    won: () => {
      removeThing(player, thing);
      return player.give(dropOf(player, thing));
    },
  });
}

/** Bandits of the lowest grade are as strong as the campaign's middle floor. */
handle(core.doNpcFight, (player, request) => {
  const thing = thingOf(player, request, ...BANDITS);
  const floor = Math.floor(floorOf(player) * (0.4 + 0.08 * thing.value.level));
  fightTeam(player, BattleType.MapNpc, request, thing, floorEnemies(floor));
});

handle(core.doBossFight, (player, request) => {
  const thing = thingOf(player, request, BOSS);
  const [leader, ...guards] = floorEnemies(floorOf(player) + 5);
  fightTeam(player, BattleType.MapBoss, request, thing, [{ ...leader, heroId: thing.value.otherId }, ...guards]);
});

/** Chance in percent that an item of this quality catches a hero; lower for rarer heroes. */
const chances: Record<number, number> = { 3: 40, 4: 60, 5: 80, 6: 100 };

const rigged = perPlayer(() => ({ succeeds: null as boolean | null }));

/** For tests: fixes whether gifts win heroes over. */
export function rigCatch(player: Player, succeeds: boolean): void {
  rigged(player).succeeds = succeeds;
}

handle(core.doCatchMonster, (player, request) => {
  const { itemId } = request;
  const thing = thingOf(player, request, ...WILD);
  const gift = row("JsonItemCatch", itemId);
  if (!gift || thing.value.desc !== "catch") refuse("55_8_1");
  // Whoever is led through his first capture may go on without stock.
  if (player.countOf(17, itemId) > 0 || !isCatching(player)) player.pay(`17,${itemId},1`);
  const succeeds = rigged(player).succeeds ?? happens(chances[gift.quality] - 5 * (thing.value.level - 1));
  if (!succeeds) return { flag: 2 };
  removeThing(player, thing);
  player.give(`7,${thing.value.otherId},1`);
  return { flag: 1 };
});

/** The dialogue of a map event; some events cost the player silver. */
const stories: Record<number, [text: string, loses?: true]> = {
  3001: ["草丛之中，宝匣半掩。"],
  3002: ["隐士以薄礼相赠，含笑而去。"],
  3003: ["流民感念主公恩德，献上仅有之物。"],
  3004: ["山贼突起，抢走了些许银币！", true],
  3005: ["残碑之下，似有前人所藏。"],
};

handle(core.doCheckMapEvent, (player, request) => {
  const thing = thingOf(player, request, EVENT);
  const [desc, loses] = stories[thing.value.type];
  removeThing(player, thing);
  const told = { name: thing.value.name, desc };
  if (!loses) return { ...told, type: 1, values: player.give(dropOf(player, thing)) };
  const loss = silver(Math.min(1000, player.countOf(ResourceType.ResourceBid, ResourceType.SilverID)));
  player.pay(loss);
  return { ...told, type: 2, values: goodsOf(loss) };
});
