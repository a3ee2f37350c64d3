// How areas start fights. The rules are in `battle/`, and `areas/battle.ts` answers what the client asks during one.
import { LINEUP_PLACES } from "@com/data/stores/heroes.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { Battle, type Outcome } from "./battle/Battle.ts";
import { type Consequences, LiveBattle } from "./battle/LiveBattle.ts";
import { type Rules, Winner } from "./battle/Simulation.ts";
import { type Fighter, type Party, sideOf, toSide } from "./battle/sides.ts";
import { eachSecond } from "./clock.ts";
import { refuse } from "./operations.ts";
import type { Player } from "./player.ts";
import { perPlayer, perWorld, type World } from "./world.ts";

export type { Outcome, Tally } from "./battle/Battle.ts";
export { enemySide, type Fighter, type Foe, type Party, sideOf } from "./battle/sides.ts";

/** Older battles can no longer be replayed. */
const KEPT_BATTLES = 2000;

/** In these the player's heroes wait for a choice of skill and target. */
const manualTypes: BattleType[] = [
  BattleType.Catch,
  BattleType.Hangup,
  BattleType.DayTreasure,
  BattleType.Tower,
  BattleType.Handbook,
];

/** What tests fix about a player's fights. */
export interface Rigging {
  /** The winner needs one blow for each enemy, so these fights are also short. */
  outcome?: "win" | "loss";
  seed?: number;
  /** Whether the heroes wait for a choice; by default that depends on the battle's type. */
  manual?: boolean | null;
}

export const fights = perPlayer(() => ({ live: null as LiveBattle | null, rigging: {} as Rigging }));

/** The battles of the world by their keys. */
export const archive = perWorld(() => ({ count: 0, battles: new Map<string, Battle>() }));

/** The player's own heroes that a fight request names as "pid,place", joined by "|". */
export function fightersOf(player: Player, cpid: string | null): Fighter[] {
  const named = (cpid ?? "").split("|").filter(Boolean);
  const fighters = named.map((part) => {
    const [pid, place] = readNumbers(part);
    if (!(place >= 1 && place <= LINEUP_PLACES)) refuse("2_2_1");
    return { hero: player.own.heroes.find(pid) ?? refuse("2_2_1"), place };
  });
  const differ = (key: "hero" | "place") => new Set(fighters.map((it) => it[key])).size === fighters.length;
  if (fighters.length === 0 || !differ("hero") || !differ("place")) refuse("2_2_1");
  return fighters;
}

/** Without a seed a battle's number is its seed, so a world that is played the same way has the same fights. */
function open(world: World, type: BattleType, attackers: Party, defenders: Party, rules: Partial<Rules>): Battle {
  const { battles } = archive(world);
  const number = ++archive(world).count;
  const seed = rules.seed ?? number;
  const sides = [toSide(attackers), toSide(defenders)] as const;
  const endsUnmarked = world.takes("endsUnmarked");
  const battle = new Battle(`${type}_${number}`, type, ...sides, { ...rules, seed, endsUnmarked });
  battles.set(battle.key, battle);
  if (battles.size > KEPT_BATTLES) battles.delete(battles.keys().next().value!);
  return battle;
}

function riggedRules(attacker: Player): Partial<Rules> {
  const { outcome, seed } = fights(attacker).rigging;
  return { seed, winner: outcome && (outcome === "win" ? Winner.Attackers : Winner.Defenders) };
}

/**
 * Starts a fight that the player watches, and returns its key. It reaches the client after the reply to its request:
 *
 *     fight(player, BattleType.Arena, fightersOf(player, request.cpid), rival, {
 *       won: () => player.give(prize),
 *       ended: ({ battleKey, isWin }) => void records.push({ battleKey, isWin }),
 *     });
 */
export function fight(
  player: Player,
  type: BattleType,
  fighters: Fighter[],
  defenders: Party,
  { rounds, timeUp, ...consequences }: Consequences & Pick<Rules, "rounds" | "timeUp"> = {},
): string {
  const state = fights(player);
  const manual = state.rigging.manual ?? manualTypes.includes(type);
  const battle = open(player.world, type, sideOf(player, fighters), defenders, {
    ...riggedRules(player),
    rounds,
    timeUp,
  });
  state.live?.abandon();
  const live = new LiveBattle(player, battle, consequences);
  state.live = live;
  const { world, request } = player;
  const mayBeLate = !world.takes("battlesFirst") || archive(world).count % 2 === 0;
  const isLate = request !== null && world.takes("battlesLate") && mayBeLate;
  player.afterReply(() => live.start(manual, isLate));
  return battle.key;
}

/** One of two players who meet; without `fighters` the current team fights. */
export interface Duellist {
  player: Player;
  fighters?: Fighter[];
}

/** Decides a fight that no request has started, and shows it at once to each of the two who is online. */
export function duel(type: BattleType, attacker: Duellist, defender: Duellist): Outcome {
  const [attack, defence] = [attacker, defender].map(({ player, fighters }) => sideOf(player, fighters));
  const battle = open(attacker.player.world, type, attack, defence, riggedRules(attacker.player));
  battle.simulation.playOut();
  for (const { player } of [attacker, defender].filter((it) => it.player.game)) {
    const state = fights(player);
    state.live?.abandon();
    state.live = new LiveBattle(player, battle, {}, player === attacker.player ? Winner.Attackers : Winner.Defenders);
    state.live.startDuel();
  }
  return battle.outcome;
}

eachSecond((player) => {
  const { live } = fights(player);
  live?.show();
  if (live?.isThinking) live.goOn();
});

/** Decides a fight that nobody watches. It can be replayed by the outcome's key. */
export function settleFight(
  world: World,
  type: BattleType,
  attackers: Party,
  defenders: Party,
  rules: Partial<Rules> = {},
): Outcome {
  const battle = open(world, type, attackers, defenders, rules);
  battle.simulation.playOut();
  return battle.outcome;
}
