import { core, formation as lineup } from "@com/server/operations/index.ts";
import { gold } from "@content/tables/rows.ts";
import { type HeroInfo, HeroTeamInfo } from "@generated/proto/com/data/vo/hero.ts";
import { heroPower, heroState } from "../heroes.ts";
import { handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { numbers, row } from "../tables.ts";
import { perPlayer } from "../world.ts";

const SLOTS = 6;
const PARTNERS = 11;
const MOST_TEAMS = 8;

/** Player level from which a slot of the lineup, or a place in battle, is open. */
const openLevel = (place: number): number => Math.max(0, (place - 2) * 10);

/** A player's teams: which hero is in which slot. */
class Formation {
  readonly #player: Player;
  readonly teams: HeroTeamInfo[] = [];
  /** Number of the team that fights, from 1. */
  current = 1;
  /** Partner slots that were bought. */
  readonly bought = new Set<number>();

  constructor(player: Player) {
    this.#player = player;
    this.addTeam();
  }

  addTeam(): HeroTeamInfo {
    const team = this.teams.length + 1;
    const nobody = (slots: number) => new Array(slots).fill(0).join(",");
    const info = new HeroTeamInfo({
      pid: team,
      team,
      teamName: "",
      upHerosPid: nobody(SLOTS),
      teamPosHerosPid: nobody(SLOTS),
      partnersPid: nobody(PARTNERS),
      partnerHeros: nobody(PARTNERS),
      battleNum: 0n,
    });
    this.teams.push(info);
    return info;
  }

  /** The heroes of a team by slot, without the empty ones. */
  lineup(team = this.current): HeroInfo[] {
    const pids = this.teams[team - 1].upHerosPid!.split(",").map(Number);
    return pids.flatMap((pid) => this.#player.own.heroes.find(pid) ?? []);
  }

  /** Puts heroes into the first slots of a team and empties the others. */
  setLineup(team: number, heroes: readonly (HeroInfo | null)[]): void {
    const pids = Array.from({ length: SLOTS }, (_, slot) => heroes[slot]?.heroValue?.pid ?? 0).join(",");
    Object.assign(this.teams[team - 1], { upHerosPid: pids, teamPosHerosPid: pids });
    this.update();
  }

  /** Updates every hero's position and state from the teams. */
  update(): void {
    const pidsOf = (texts: (string | null)[]) => new Set(texts.flatMap((it) => it!.split(",").map(Number)));
    const fighting = pidsOf(this.teams.map((it) => it.upHerosPid));
    const helping = pidsOf(this.teams.map((it) => it.partnersPid));
    const { upHerosPid, teamPosHerosPid } = this.teams[this.current - 1];
    const placeIn = (pids: string | null, pid: number) => pids!.split(",").map(Number).indexOf(pid) + 1;
    for (const hero of this.#player.own.heroes.all) {
      const { pid } = hero.heroValue!;
      hero.state = fighting.has(pid) ? heroState.lineup : helping.has(pid) ? heroState.partner : heroState.free;
      hero.upPos = placeIn(upHerosPid, pid);
      hero.teamPos = placeIn(teamPosHerosPid, pid);
    }
    for (const info of this.teams) {
      const power = this.lineup(info.team).reduce((sum, it) => sum + heroPower(it.heroValue!), 0);
      info.battleNum = BigInt(power);
    }
    this.#player.record.battleNum = this.teams[this.current - 1].battleNum;
  }

  /**
   * Puts a hero into a slot. The hero takes the battle position of the one replaced, or else the first free position.
   */
  place(pid: number, slot: number): void {
    const team = this.teams[this.current - 1];
    const slots = numbers(team.upHerosPid);
    const places = numbers(team.teamPosHerosPid);
    const before = slots[slot - 1];
    slots[slot - 1] = pid;
    places[places.indexOf(before || 0)] = pid;
    const partners = numbers(team.partnersPid).map((it) => (it === pid ? 0 : it));
    Object.assign(team, {
      upHerosPid: slots.join(","),
      teamPosHerosPid: places.join(","),
      partnersPid: partners.join(","),
    });
    this.update();
  }

  /** Moves a hero to a battle position, swapping with its occupant. */
  move(pid: number, place: number, number: number): void {
    const team = this.teams[number - 1];
    const places = numbers(team.teamPosHerosPid);
    places[places.indexOf(pid)] = places[place - 1];
    places[place - 1] = pid;
    team.teamPosHerosPid = places.join(",");
    this.update();
  }

  support(pid: number, slot: number): void {
    const team = this.teams[this.current - 1];
    const partners = numbers(team.partnersPid).map((it) => (it === pid ? 0 : it));
    partners[slot - 1] = pid;
    const kinds = partners.map((it) => this.#player.own.heroes.find(it)?.heroValue?.id ?? 0);
    Object.assign(team, { partnersPid: partners.join(","), partnerHeros: kinds.join(",") });
    this.update();
  }

  /** The state of each partner slot: 1 open, 0 can be bought, -1 locked. */
  partnerSlots(): number[] {
    const { level, vipLv } = this.#player.record;
    const states: number[] = [];
    for (let slot = 1; slot <= PARTNERS; slot++) {
      const { open_level, vip_limit, last_openid, buy_gold } = row("JsonHeroPartner", slot)!;
      const isReady = level >= open_level && vipLv >= vip_limit && (last_openid === 0 || states[last_openid - 1] === 1);
      states.push(isReady ? Number(buy_gold === 0 || this.bought.has(slot)) : -1);
    }
    return states;
  }
}

export const formation = perPlayer((player) => new Formation(player));

/** Battle power of the team that fights. */
export const powerOf = (player: Player): number =>
  Number(formation(player).teams[formation(player).current - 1].battleNum);

handle(core.doGetTeam, (player) => {
  const { current, teams } = formation(player);
  return { curTeam: current, maxTeam: teams.length, teams };
});

handle(lineup.heroUp, (player, { pid, pos }) => {
  const hero = player.own.heroes.find(pid) ?? refuse("2_2_1");
  if (pos < 1 || pos > SLOTS || player.record.level < openLevel(pos)) refuse("2_2_2");
  if (formation(player).lineup().includes(hero)) refuse("2_2_3");
  formation(player).place(pid, pos);
  return { pid, state: hero.state, upPos: hero.upPos, battleNum: player.record.battleNum };
});

handle(lineup.heroTeamChange, (player, { team }) => {
  const teams = formation(player);
  if (!teams.teams[team - 1]) refuse("2_12_1");
  teams.current = team;
  teams.update();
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
  const [kind, id, count] = numbers(row("JsonConsumeItem", 7004)!.info);
  player.pay(`${kind},${id},${count * (team - 2)}`);
  return { teamInfo: teams.addTeam() };
});

handle(lineup.heroTeamPos, (player, { pid, pos, team }) => {
  const stands = numbers(formation(player).teams[team - 1]?.teamPosHerosPid).includes(pid);
  if (!stands || pos < 1 || pos > SLOTS || player.record.level < openLevel(pos)) refuse("2_2_2");
  formation(player).move(pid, pos, team);
});

handle(core.doGetAssist, (player, { pid, pos }) => {
  const hero = player.own.heroes.find(pid) ?? refuse("2_2_1");
  const teams = formation(player);
  if (teams.partnerSlots()[pos - 1] !== 1) refuse("51_3_1");
  if (teams.lineup().includes(hero)) refuse("2_2_3");
  teams.support(pid, pos);
  return { pid, state: hero.state, battleNum: player.record.battleNum };
});

handle(core.doGetAssistUnlock, (player, { pos }) => {
  const teams = formation(player);
  if (teams.partnerSlots()[pos - 1] !== 0) refuse("51_3_1");
  player.pay(gold(row("JsonHeroPartner", pos)!.buy_gold));
  teams.bought.add(pos);
});

handle(core.doGetAssistUpdate, (player) => ({ states: formation(player).partnerSlots() }));
