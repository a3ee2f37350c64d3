import { BattleType } from "@com/global/areas/battles.ts";
import { core } from "@com/server/operations/index.ts";
import { GetDistance, parseLatLng } from "@com/utils/Mathf.ts";
import { silver } from "@content/tables/rows.ts";
import { SiegeInfo } from "@generated/proto/com/data/vo/town.ts";
import { type Fighter, fightersOf, settleFight, sideOf } from "../battles.ts";
import { eachSecond } from "../clock.ts";
import { sendMail, sendReport } from "../mails.ts";
import { playerById, roleOf } from "../neighbours.ts";
import { expects, handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { vipOf } from "../tables.ts";
import { perDay, perPlayer } from "../world.ts";
import { dropOf, placeOf, type Thing, townOf } from "../worldMap.ts";

// The simulated players' towns. A siege takes time, and its report and its loot arrive by mail.

const SIEGE_TIME = 600;
const METRES_FOR_ONE_SILVER = 10;
const SIEGE_MAIL = 13;
/** A siege request returns it as it was told. */
const IS_PRESENT = 1;

interface Siege {
  town: Thing;
  fighters: Fighter[];
  endsAt: number;
}

const sieges = perPlayer((): Siege[] => []);
const today = perDay(() => ({ begun: 0 }));

/** How many sieges are left today, and how many are in progress. */
export function siegesOf(player: Player) {
  const { siege_num } = vipOf(player);
  return { remainSiegeNum: Math.max(0, siege_num - today(player).begun), fightingNum: sieges(player).length };
}

/** It follows the player's steps, as the client shows it. */
function costOf(player: Player, { value }: Thing): number {
  const distance = GetDistance(placeOf(player), parseLatLng(value.latlng)!);
  return Math.ceil(Math.ceil(distance) / METRES_FOR_ONE_SILVER);
}

/**
 * The cost that was told with a town's report, by its owner and type. A siege request returns it, also when the next day
 * has moved the town.
 */
const told = perPlayer(() => new Map<string, number>());
const siegeOf = (player: Player, town: Thing): Siege | undefined => sieges(player).find((it) => it.town === town);

handle(core.doTownInfo, (player, { pid, type }) => {
  const town = townOf(player, pid, type);
  const owner = playerById(player.world, pid);
  const endsAt = siegeOf(player, town)?.endsAt ?? 0;
  const remainTime = player.world.secondsUntil(endsAt);
  const damage = costOf(player, town);
  told(player).set(`${pid}_${type}`, damage);
  return {
    cityBattleNum: owner.record.battleNum,
    distance: town.distance,
    siegeInfo: new SiegeInfo({
      siegeTime: SIEGE_TIME,
      isPresent: IS_PRESENT,
      damage,
      remainTime,
      isWar: remainTime ? 1 : 0,
      ...siegesOf(player),
    }),
    role: roleOf(owner),
  };
});

handle(core.doTwonSiege, (player, request) => {
  const { pid, type, cpid } = request;
  const town = townOf(player, pid, type);
  expects(request, { isPresent: IS_PRESENT, siegeTime: SIEGE_TIME, damage: told(player).get(`${pid}_${type}`) ?? 0 });
  const { remainSiegeNum, fightingNum } = siegesOf(player);
  if (siegeOf(player, town)) refuse("common_nzzgdgcc");
  if (remainSiegeNum === 0) refuse("common_gcljsx");
  if (fightingNum >= vipOf(player).same_siege_num) refuse("common_ydzdgccs");
  const fighters = fightersOf(player, cpid);
  player.pay(silver(costOf(player, town)));
  today(player).begun++;
  sieges(player).push({ town, fighters, endsAt: player.world.now + SIEGE_TIME * 1000 });
});

eachSecond((player) => {
  const ended = sieges(player).filter((it) => it.endsAt <= player.world.now);
  for (const siege of ended) {
    const { town, fighters } = siege;
    sieges(player).splice(sieges(player).indexOf(siege), 1);
    const owner = playerById(player.world, town.value.pid);
    const { isWin, battleKey } = settleFight(player.world, BattleType.City, sideOf(player, fighters), owner);
    const { name } = town.value;
    sendReport(player, SIEGE_MAIL, isWin ? `我军攻下${name}城。` : `${name}城防坚固，我军无功而返。`, battleKey);
    if (isWin) sendMail(player, SIEGE_MAIL, `我军在${name}城缴获如下。`, dropOf(player, town));
  }
});
