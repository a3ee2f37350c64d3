// The player's teams, and how accepted requests change them.

import { priceIn } from "@com/component/helper/prices.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { HeroState, LINEUP_PLACES } from "@com/data/stores/heroes.ts";
import { MOST_TEAMS } from "@com/global/areas/lineups.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { HeroTeamInfo } from "@generated/proto/com/data/vo/hero.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";

/** The row of `JsonConsumeItem` with the unit price of a team. */
const TEAM_PRICE = 7004;

/** A list of a team with one entry for each slot, 0 where it is empty. */
export const slotsOf = (list: string | null | undefined): number[] => {
  const pids = readNumbers(list);
  return Array.from({ length: LINEUP_PLACES }, (_, i) => pids[i] ?? 0);
};

export const teamName = (info: HeroTeamInfo): string => info.teamName || text("formation_arraylabel") + info.team;

/** The second team is free, which gives null; each later one costs a unit more than the one before. */
export function unlockPrice(team: number): ResourceValue | null {
  const unit = priceIn(TEAM_PRICE);
  const num = (team - 2) * (unit?.num ?? 0);
  return unit && num > 0 ? new ResourceValue({ bid: unit.bid, id: unit.id, num }) : null;
}

/** Puts a hero into a slot (from 1) of the current team, and frees the one who stood there. */
export function setUpHero(pos: number, pid: number): void {
  const team = DataManager.getCurHeroTeam()?.teamInfo;
  if (!team) return;
  const slots = slotsOf(team.upHerosPid);
  const replacedPid = slots[pos - 1] ?? 0;
  const replaced = DataManager.getHeroByPid(replacedPid);
  if (replaced) {
    if (DataManager.getTeamsByHeroPid(replacedPid).length <= 1) {
      replaced.state = DataManager.getXhbByHeroPid(replacedPid) ? HeroState.Partner : HeroState.Free;
    }
    Object.assign(replaced, { upPos: 0, teamPos: 0 });
  }
  const hero = DataManager.getHeroByPid(pid);
  if (hero) hero.state = HeroState.Lineup;
  slots[pos - 1] = pid;
  team.upHerosPid = slots.join(",");
  team.teamPosHerosPid = positionsFor(slots, slotsOf(team.teamPosHerosPid)).join(",");
  DataManager.initUpHeros();
}

/** Heroes who left give up their battle positions, and newcomers take the first free ones. */
function positionsFor(slots: readonly number[], before: readonly number[]): number[] {
  const positions = before.map((pid) => (slots.includes(pid) ? pid : 0));
  for (const pid of slots) {
    const free = positions.indexOf(0);
    if (pid > 0 && free >= 0 && !positions.includes(pid)) positions[free] = pid;
  }
  return positions;
}

/** Moves a hero to a battle position (from 1); whoever stood there takes the one that it left. */
export function moveHero(pid: number, pos: number, team: number): void {
  const info = DataManager.getHeroTeamByTeam(team)?.teamInfo;
  const positions = slotsOf(info?.teamPosHerosPid);
  const from = positions.indexOf(pid);
  if (!info || from < 0) return;
  positions[from] = positions[pos - 1] ?? 0;
  positions[pos - 1] = pid;
  info.teamPosHerosPid = positions.join(",");
  DataManager.initUpHeros();
}

export function selectTeam(team: number): void {
  if (DataManager.heroTeamData) DataManager.heroTeamData.curTeam = team;
  for (const it of DataManager.HeroTeams) it.selected = it.teamInfo.team === team;
  DataManager.initUpHeros();
}

/** Stores a team that was just unlocked, and offers the next one. */
export function addTeam(teamInfo: HeroTeamInfo): void {
  const { team } = teamInfo;
  const entry = DataManager.getHeroTeamByTeam(team);
  if (entry) entry.teamInfo = teamInfo;
  if (DataManager.heroTeamData) DataManager.heroTeamData.maxTeam = Math.max(DataManager.heroTeamData.maxTeam, team);
  if (team < MOST_TEAMS && !DataManager.getHeroTeamByTeam(team + 1)) {
    DataManager.HeroTeams.push({ teamInfo: new HeroTeamInfo({ team: team + 1, pid: 0 }), selected: false });
  }
}
