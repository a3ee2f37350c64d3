import { LINEUP_PLACES, placeOpenLevel } from "@com/data/stores/heroes.ts";
import { core, formation as lineup } from "@com/server/operations/index.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { gold } from "@content/tables/rows.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { heroState } from "../heroes.ts";
import { handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { refresh } from "../strength.ts";
import { row } from "../tables.ts";
import { formation } from "./formation.ts";

const MOST_TEAMS = 8;

/** Changes the current team. Its heroes, old and new, gain or lose bonds by that. */
function regroup(player: Player, change: () => unknown): void {
  const before = formation(player).lineup();
  change();
  refresh(player, ...before, ...formation(player).lineup());
}

/** The current team as the server sees it, for tests. */
export function currentTeam(player: Player) {
  const { current, teams } = formation(player);
  const { pid, upHerosPid, teamPosHerosPid, partnersPid, battleNum } = teams[current - 1];
  return { team: current, pid, upHerosPid, teamPosHerosPid, partnersPid, power: Number(battleNum) };
}

handle(core.doGetTeam, (player) => {
  const { current, teams } = formation(player);
  return { curTeam: current, maxTeam: teams.length, teams };
});

/** No screen shows the gear of a hero off the lineup, so the successor takes it, or else it returns to the bag. */
function handOver(player: Player, from: HeroInfo, to: HeroInfo): void {
  const { equips, halos, stones } = player.own;
  const heir = to.heroValue!.pid;
  for (const things of [equips.all, halos.all, stones.all] as { heroPid: number }[][]) {
    const isFree = things.every((it) => it.heroPid !== heir);
    for (const thing of things) if (thing.heroPid === from.heroValue!.pid) thing.heroPid = isFree ? heir : 0;
  }
}

handle(lineup.heroUp, (player, { pid, pos }) => {
  const hero = player.own.heroes.find(pid) ?? refuse("2_2_1");
  if (pos < 1 || pos > LINEUP_PLACES || player.record.level < placeOpenLevel(pos)) refuse("2_2_2");
  if (formation(player).lineup().includes(hero)) refuse("2_2_3");
  const replaced = formation(player)
    .lineup()
    .find((it) => it.upPos === pos);
  regroup(player, () => {
    formation(player).place(pid, pos);
    if (replaced && replaced.state !== heroState.lineup) handOver(player, replaced, hero);
  });
  return { pid, state: hero.state, upPos: hero.upPos, battleNum: player.record.battleNum };
});

handle(lineup.heroTeamChange, (player, { team }) => {
  const teams = formation(player);
  if (!teams.teams[team - 1]) refuse("2_12_1");
  regroup(player, () => (teams.current = team));
  return { heroList: teams.lineup() };
});

handle(lineup.heroTeamName, (player, { team, name }) => {
  const info = formation(player).teams[team - 1] ?? refuse("2_12_1");
  info.teamName = name;
});

handle(lineup.heroTeamUnlock, (player, { team }) => {
  const teams = formation(player);
  if (team !== teams.teams.length + 1 || team > MOST_TEAMS) refuse("2_12_1");
  // The price grows with the teams; the second is free.
  const [kind, id, count] = readNumbers(row("JsonConsumeItem", 7004)!.info);
  player.pay(`${kind},${id},${count * (team - 2)}`);
  return { teamInfo: teams.addTeam() };
});

handle(lineup.heroTeamPos, (player, { pid, pos, team }) => {
  const stands = readNumbers(formation(player).teams[team - 1]?.teamPosHerosPid).includes(pid);
  if (!stands || pos < 1 || pos > LINEUP_PLACES || player.record.level < placeOpenLevel(pos)) refuse("2_2_2");
  formation(player).move(pid, pos, team);
});

handle(core.doGetAssist, (player, { pid, pos }) => {
  const hero = player.own.heroes.find(pid) ?? refuse("2_2_1");
  const teams = formation(player);
  if (teams.partnerSlots()[pos - 1] !== 1) refuse("51_3_1");
  if (teams.lineup().includes(hero)) refuse("2_2_3");
  regroup(player, () => teams.support(pid, pos));
  return { pid, state: hero.state, battleNum: player.record.battleNum };
});

handle(core.doGetAssistUnlock, (player, { pos }) => {
  const teams = formation(player);
  const { vip_limit, last_openid, buy_gold } = row("JsonHeroPartner", pos) ?? refuse("51_3_1");
  // By number; the first slot follows none.
  const states = [1, ...teams.partnerSlots()];
  const isNext = states[last_openid || pos - 1] === 1;
  if (states[pos] === 1 || !isNext || player.record.vipLv < vip_limit) refuse("51_3_1");
  player.pay(gold(buy_gold));
  teams.bought.add(pos);
});

handle(core.doGetAssistUpdate, (player) => ({ states: formation(player).partnerSlots() }));
