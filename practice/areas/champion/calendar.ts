// The championship's time: a phase a minute, counted from the first visit, so that a visitor sees a season from its start.
import { core } from "@com/server/operations/index.ts";
import { MINUTE_MS } from "@com/utils/durations.ts";
import { PushPinnacleSettInfo } from "@generated/proto/com/data/vo/champion.ts";
import { inWorldEach } from "../../clock.ts";
import { sendMail } from "../../mails.ts";
import { refuse } from "../../operations.ts";
import type { Player } from "../../player.ts";
import { hasOpened, row } from "../../tables.ts";
import { perPlayer, perWorld, type World } from "../../world.ts";
import { phases, Season } from "./Season.ts";

const OPENING = 83;
const MAIL = 9;
const PHASE = MINUTE_MS;
/** The last row of `JsonPinnacleReward`, for all below the best 64. */
const CONSOLATION = 8;

const calendar = perWorld(() => ({
  /** When the first season begins; 0 until somebody has come. */
  begins: 0,
  /** Phases that have begun since then. */
  passed: 0,
  /** Tests go no further than this many phases, however slowly they run. */
  limit: Number.POSITIVE_INFINITY,
  season: null as Season | null,
  /** Who joins the next season: those who have come too late for the running one. */
  waiting: new Set<Player>(),
}));

export const career = perPlayer(() => ({ bestRank: 0 }));

/** The running season, which the player joins if there is still time, or else the next one; null before the first. */
export function seasonFor(player: Player): Season | null {
  if (!hasOpened(player, OPENING)) refuse("41_1_1");
  const state = calendar(player.world);
  state.begins ||= player.world.now + PHASE;
  catchUp(player.world);
  if (!state.season?.enter(player)) state.waiting.add(player);
  return state.season;
}

export function secondsLeftInPhase(world: World): number {
  const { begins, passed } = calendar(world);
  return Math.max(1, Math.ceil((begins + passed * PHASE - world.now) / 1000));
}

/** In seconds since 1970. */
export function seasonEnd(world: World): number {
  const { begins, season } = calendar(world);
  return Math.floor((begins + ((season?.number ?? 1) * phases.length - 1) * PHASE) / 1000);
}

/** For tests: goes on to the beginning of a later phase, and stays in it. */
export function skipPhases(player: Player, count = 1): void {
  seasonFor(player);
  const state = calendar(player.world);
  state.limit = state.passed + count;
  state.begins = player.world.now - (state.limit - 1) * PHASE;
  catchUp(player.world);
}

function catchUp(world: World): void {
  const state = calendar(world);
  if (!state.begins) return;
  const due = Math.min(state.limit, Math.floor((world.now - state.begins) / PHASE) + 1);
  while (state.passed < due) {
    const index = state.passed % phases.length;
    if (index === 0) {
      // Whole seasons that have gone by unseen are not played.
      state.passed += Math.floor((due - 1 - state.passed) / phases.length) * phases.length;
      state.season = new Season(world, state.passed / phases.length + 1);
      for (const player of state.waiting) state.season.enter(player);
      state.waiting.clear();
    }
    state.season!.phase = phases[index];
    state.passed++;
    if (index === phases.length - 1) for (const player of state.season!.members) settle(state.season!, player);
  }
}

function settle(season: Season, player: Player): void {
  const rank = season.ranking().indexOf(player) + 1;
  const matches = season.matchesOf(player);
  const winNum = matches.filter((it) => it.winner.player === player).length;
  const { rewards_item } = row("JsonPinnacleReward", Math.min(CONSOLATION, Math.ceil(Math.log2(rank)) + 1))!;
  career(player).bestRank = Math.min(career(player).bestRank || rank, rank);
  sendMail(player, MAIL, `您在第${season.number}赛季冠军赛中获得第${rank}名。`, rewards_item);
  player.push(core.pushPinnacleSett, new PushPinnacleSettInfo({ rank, matchNum: matches.length, winNum }));
}

inWorldEach(0, catchUp);
