// What the championship's audience does: bets on one match a round, and the barrage.
import { championGame } from "@com/server/operations/index.ts";
import {
  GuessInfo,
  PinnacleBarrageInfo,
  PinnacleGuessInfo,
} from "@generated/proto/com/modules/championGame/data/vo.ts";
import { handle, refuse } from "../../operations.ts";
import type { Player } from "../../player.ts";
import { perPlayer, perWorld } from "../../world.ts";
import { seasonFor, secondsLeftInPhase } from "./calendar.ts";
import type { Match } from "./Match.ts";
import { phases, type Season } from "./Season.ts";
import { detailOf } from "./tournament.ts";

const FIRST_COINS = 1000;
/** What the simulated audience stakes on a match. */
const POOL = 200_000;
const KEPT_LINES = 30;

interface Guess {
  season: Season;
  round: number;
  match: Match;
  /** The side bet on, 0 or 1, and the stake; 0 without a bet. */
  side: number;
  stake: number;
  isPaid?: boolean;
}

const purse = perPlayer(() => ({ coins: FIRST_COINS, bets: [] as Guess[] }));
const barrage = perWorld(() => [
  "好一场龙争虎斗！",
  "我押左边，稳了",
  "这阵容也太强了吧",
  "冠军必出自本服",
  "以弱胜强，在此一战",
]);

const isClosed = ({ season, round }: Guess): boolean => round < season.phase.decided;

/** The audience backs the favourite, but less clearly than it deserves. */
const shareOf = ({ chance }: Match, side: number): number => 0.2 + 0.6 * (side === 0 ? chance : 1 - chance);
const oddsOf = (match: Match, side: number): string => (0.95 / shareOf(match, side)).toFixed(2);

/** Pays the bets that have been won, and returns the match on offer. */
function currentGuess(player: Player): Guess | null {
  const season = seasonFor(player);
  const own = purse(player);
  for (const bet of own.bets.filter((it) => isClosed(it) && !it.isPaid)) {
    const { match, side, stake } = bet;
    bet.isPaid = true;
    if (match.winner === match.sides[side]) own.coins += Math.floor(stake * Number(oddsOf(match, side)));
  }
  const round = season?.phase.round;
  if (!season || round === undefined) return null;
  const match = season.featured(round);
  return own.bets.find((it) => it.match === match) ?? { season, round, match, side: 0, stake: 0 };
}

function infoOf(player: Player, guess: Guess): GuessInfo {
  const { match, round, side, stake } = guess;
  const { curStage, smallStage } = phases.find((it) => it.round === round)!;
  const [atkInfo, defInfo] = match.sides.map((it, i) => {
    const allBetNum = Math.round(POOL * shareOf(match, i)) + (i === side ? stake : 0);
    return new PinnacleGuessInfo({ ...detailOf(it), allBetNum, odds: oddsOf(match, i) });
  });
  return new GuessInfo({
    ...{ curStage, smallStage, atkInfo, defInfo },
    remainTime: isClosed(guess) ? 0 : secondsLeftInPhase(player.world),
    betPlayer: stake > 0 ? match.sides[side].player.id : 0,
    betNum: stake,
    winId: isClosed(guess) ? match.winner.player.id : 0,
  });
}

/** For tests: the side, 1 or 2, that will win the match on offer. */
export function winningSide(player: Player): number {
  const { match } = currentGuess(player)!;
  return match.sides.indexOf(match.winner) + 1;
}

handle(championGame.FullChampionshipMeetHeroUpReq, (player) => {
  const guess = currentGuess(player);
  const guessInfo = guess && infoOf(player, guess);
  if (guessInfo && isClosed(guess)) guessInfo.pinnacleBattleInfo = guess.match.battles;
  return { guessCurrency: purse(player).coins, guessInfo };
});

handle(championGame.GetGuessRecordReq, (player) => {
  currentGuess(player);
  return { guessInfo: purse(player).bets.map((it) => infoOf(player, it)) };
});

handle(championGame.PinnacleBettingReq, (player, { playerId, betNum }) => {
  const guess = currentGuess(player);
  const side = guess?.match.sides.findIndex((it) => it.player.id === playerId) ?? -1;
  if (!guess || isClosed(guess) || side < 0) refuse("champion_betclosed");
  if (guess.stake > 0) refuse("champion_hasbet");
  if (betNum < 1 || betNum > purse(player).coins) refuse("41_7_1");
  purse(player).coins -= betNum;
  purse(player).bets.unshift({ ...guess, side, stake: betNum });
});

handle(championGame.PinnacleGetBarrageReq, ({ world }) => ({
  content: barrage(world).map((content) => new PinnacleBarrageInfo({ content })),
}));

handle(championGame.PinnacleGetBarrageGet, ({ world }, { content }) => {
  if (!content || content.length > 50) refuse("请输入1~50字");
  barrage(world).unshift(content);
  barrage(world).splice(KEPT_LINES);
});
