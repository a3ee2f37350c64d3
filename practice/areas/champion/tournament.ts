// The championship as its screens ask for it: standings, brackets, the player's schedule, likes and the lineup.
import { championGame } from "@com/server/operations/index.ts";
import { medals } from "@content/tables/rows.ts";
import {
  FightHeroInfo,
  PinnacleInfo,
  PinnacleMainRankInfo,
  PinnacleScheduleInfo,
  PromotionPlayerInfo,
  ScheduleDetail,
  ShowSessionInfo,
} from "@generated/proto/com/modules/championGame/data/vo.ts";
import { playerById } from "../../neighbours.ts";
import { expects, handle, refuse } from "../../operations.ts";
import type { Player } from "../../player.ts";
import { perDay, perPlayer } from "../../world.ts";
import { career, seasonEnd, seasonFor } from "./calendar.ts";
import type { Entrant } from "./Match.ts";
import { DIVISION, ENTRANTS, type Season } from "./Season.ts";

const LISTED = 64;
/** The only schedule that can be asked for. */
const OWN_MATCHES = 1;
/** By the number of players who enter a bracket: its stage, its first round, its rounds and its groups in a division. */
const brackets: Record<number, [stage: number, first: number, rounds: number, groups: number]> = {
  1024: [2, 0, 2, 4],
  256: [2, 2, 2, 1],
  64: [3, 4, 3, 8],
  8: [3, 7, 3, 1],
};

const fame = perPlayer((player) => ({ likes: player.world.players.has(player.id) ? 0 : player.id % 70 }));
const likedToday = perDay(() => new Set<Player>());

function personOf({ record, serverId }: Player) {
  const { id: characterId, nickname, fashionId, battleNum } = record;
  return { characterId, nickname, fashionId, battleNum, serverId };
}

/** A side of a match with its heroes. */
export function detailOf({ player, side }: Entrant) {
  const heroinfo = side.fighters.map(({ hero, place: posId }) => {
    const { id: heroId, level: herolevel, reliveLevel, qualifications } = hero.heroValue!;
    return new FightHeroInfo({ heroId, herolevel, reliveLevel, qualifications, posId });
  });
  return { ...personOf(player), battleNum: side.user.battleNum, heroinfo };
}

function infoOf(player: Player, viewer: Player, ranking: readonly Player[]): PinnacleInfo {
  const { level, familyName } = player.record;
  return new PinnacleInfo({
    ...personOf(player),
    level,
    familyName,
    rank: ranking.indexOf(player) + 1,
    rankTop: career(player).bestRank,
    isWors: likedToday(viewer).has(player) ? 1 : 0,
    worsNum: fame(player).likes,
  });
}

const topEight = (season: Season | null, division: number): PinnacleMainRankInfo[] =>
  (season?.ranking() ?? [])
    .filter((it) => season?.divisionOf(it) === division)
    .slice(0, 8)
    .map((it, i) => new PinnacleMainRankInfo({ ...personOf(it), rank: i + 1 }));

function checkDivision(division: number): void {
  if (division < 1 || division > ENTRANTS / DIVISION) refuse("41_2_1");
}

handle(championGame.FullChampionshipInfoReq, (player) => {
  const season = seasonFor(player);
  const curDivision = season?.divisionOf(player) || 1;
  return {
    seasonNum: season?.number ?? 1,
    seasonOverTime: seasonEnd(player.world),
    curStage: season?.phase.curStage ?? 0,
    smallStage: season?.phase.smallStage ?? 0,
    curDivision,
    showInfo: topEight(season, curDivision),
    mineInfo: infoOf(player, player, season?.ranking() ?? []),
  };
});

handle(championGame.FullChampionshipBaseReq, (player, { divisionId }) => {
  checkDivision(divisionId);
  return { showInfo: topEight(seasonFor(player), divisionId) };
});

handle(championGame.FullChampionshipDetailReq, (player, request) => {
  expects(request, { type: OWN_MATCHES });
  return {
    scheduleInfo: (seasonFor(player)?.matchesOf(player) ?? []).map(({ sides, winner, battles }) => {
      const [playerOne, playerTow] = sides.map((it) => new ScheduleDetail(detailOf(it)));
      const side = sides.indexOf(winner) + 1;
      return new PinnacleScheduleInfo({ playerOne, playerTow, winner: side, pinnacleBattleInfo: battles });
    }),
  };
});

handle(championGame.getPromotionInfoReq, (player, { curStage, ranking, divisionId, groupId }) => {
  const [stage, first, rounds, groups] = brackets[ranking] ?? refuse("41_2_1");
  checkDivision(divisionId);
  if (stage !== curStage || groupId < 1 || groupId > groups) refuse("41_2_1");
  const season = seasonFor(player);
  const group = (stage === 2 ? (divisionId - 1) * groups : 0) + groupId - 1;
  const sessionInfo = [4, 2, 1].slice(0, rounds).flatMap((count, step) =>
    (season?.round(first + step) ?? []).slice(group * count, (group + 1) * count).map(({ sides, winner }, i) => {
      const [atkInfo, defInfo] = sides.map((it) => new PromotionPlayerInfo(personOf(it.player)));
      const winId = first + step < season!.phase.decided ? winner.player.id : 0;
      return new ShowSessionInfo({ sessionNo: 9 - 2 * count + i, winId, atkInfo, defInfo });
    }),
  );
  return { sessionInfo };
});

handle(championGame.PinnacleRrenkReq, (player) => {
  const ranking = seasonFor(player)?.ranking() ?? [];
  const rankInfo = ranking.slice(0, LISTED).map((it) => infoOf(it, player, ranking));
  return { mineInfo: infoOf(player, player, ranking), rankInfo };
});

handle(championGame.PinnacleRrenkDzReq, (player, { playerId }) => {
  const ranking = seasonFor(player)?.ranking() ?? [];
  const liked = playerById(player.world, playerId);
  if (liked !== player && !ranking.slice(0, LISTED).includes(liked)) refuse("41_9_1");
  if (likedToday(player).has(liked)) refuse("已经点赞过了");
  likedToday(player).add(liked);
  fame(liked).likes++;
  return { values: player.give(medals(5)) };
});

handle(championGame.PinnacleUpLineReq, (player) => {
  const season = seasonFor(player);
  if (season?.phase.round !== undefined) refuse("champion_restonly");
  if (season?.divisionOf(player)) season.refreshLineup(player);
  return { mineInfo: infoOf(player, player, season?.ranking() ?? []) };
});
