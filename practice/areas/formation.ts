import { LINEUP_PLACES } from "@com/data/stores/heroes.ts";
import { readNumbers, sumOf } from "@com/utils/lists.ts";
import { type HeroInfo, HeroTeamInfo } from "@generated/proto/com/data/vo/hero.ts";
import { heroPower, heroState } from "../heroes.ts";
import { newId } from "../ids.ts";
import type { Player } from "../player.ts";
import { row } from "../tables.ts";
import { perPlayer } from "../world.ts";

const PARTNERS = 11;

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
      pid: newId(),
      team,
      teamName: "",
      upHerosPid: nobody(LINEUP_PLACES),
      teamPosHerosPid: nobody(LINEUP_PLACES),
      partnersPid: nobody(PARTNERS),
      partnerHeros: nobody(PARTNERS),
      battleNum: 0n,
    });
    this.teams.push(info);
    return info;
  }

  /** The heroes of a team by slot, without the empty ones. */
  lineup(team = this.current): HeroInfo[] {
    const pids = readNumbers(this.teams[team - 1].upHerosPid);
    return pids.flatMap((pid) => this.#player.own.heroes.find(pid) ?? []);
  }

  /** Puts heroes into the first slots of a team and empties the others. */
  setLineup(team: number, heroes: readonly (HeroInfo | null)[]): void {
    const pids = Array.from({ length: LINEUP_PLACES }, (_, slot) => heroes[slot]?.heroValue?.pid ?? 0).join(",");
    Object.assign(this.teams[team - 1], { upHerosPid: pids, teamPosHerosPid: pids });
    this.update();
  }

  /** Updates every hero's position and state from the teams. */
  update(): void {
    const pidsOf = (texts: (string | null)[]) => new Set(texts.flatMap(readNumbers));
    const fighting = pidsOf(this.teams.map((it) => it.upHerosPid));
    const helping = pidsOf(this.teams.map((it) => it.partnersPid));
    const { upHerosPid, teamPosHerosPid } = this.teams[this.current - 1];
    const placeIn = (pids: string | null, pid: number) => readNumbers(pids).indexOf(pid) + 1;
    for (const hero of this.#player.own.heroes.all) {
      const { pid } = hero.heroValue!;
      hero.state = fighting.has(pid) ? heroState.lineup : helping.has(pid) ? heroState.partner : heroState.free;
      hero.upPos = placeIn(upHerosPid, pid);
      hero.teamPos = placeIn(teamPosHerosPid, pid);
    }
    for (const info of this.teams) {
      const power = sumOf(this.lineup(info.team).map((it) => heroPower(it.heroValue!)));
      info.battleNum = BigInt(power);
    }
    this.#player.record.battleNum = this.teams[this.current - 1].battleNum;
  }

  /** Puts a hero into a slot. The one replaced gives up its battle position, and the hero takes the first free one. */
  place(pid: number, slot: number): void {
    const team = this.teams[this.current - 1];
    const slots = readNumbers(team.upHerosPid);
    const places = readNumbers(team.teamPosHerosPid);
    const before = slots[slot - 1];
    slots[slot - 1] = pid;
    places[places.findIndex((it) => it === 0 || it === before)] = pid;
    const partners = readNumbers(team.partnersPid).map((it) => (it === pid ? 0 : it));
    Object.assign(team, {
      upHerosPid: slots.join(","),
      teamPosHerosPid: places.map((it) => (it === before ? 0 : it)).join(","),
    });
    this.#seat(partners);
  }

  /** Moves a hero to a battle position, swapping with its occupant. */
  move(pid: number, place: number, number: number): void {
    const team = this.teams[number - 1];
    const places = readNumbers(team.teamPosHerosPid);
    places[places.indexOf(pid)] = places[place - 1];
    places[place - 1] = pid;
    team.teamPosHerosPid = places.join(",");
    this.update();
  }

  support(pid: number, slot: number): void {
    const team = this.teams[this.current - 1];
    const partners = readNumbers(team.partnersPid).map((it) => (it === pid ? 0 : it));
    partners[slot - 1] = pid;
    this.#seat(partners);
  }

  /** What a hero gains from its complete bonds. Partners count for them like those who fight. */
  bondsOf(hero: HeroInfo): string[] {
    const { upHerosPid, partnerHeros } = this.teams[this.current - 1];
    if (!readNumbers(upHerosPid).includes(hero.heroValue!.pid)) return [];
    const ids = [...this.lineup().map((it) => it.heroValue!.id), ...readNumbers(partnerHeros)];
    // An evolved hero is still the same person.
    const present = ids.map((id) => row("JsonHero", id)?.union_realid);
    return readNumbers(row("JsonHero", hero.heroValue!.id)!.union_id_group)
      .flatMap((id) => row("JsonHeroUnion", id) ?? [])
      .filter((bond) => bond.group_heros_id.split("|").every((it) => present.includes(readNumbers(it)[1])))
      .map((bond) => bond.attribute_type);
  }

  #seat(partners: readonly number[]): void {
    const team = this.teams[this.current - 1];
    const kinds = partners.map((it) => this.#player.own.heroes.find(it)?.heroValue?.id ?? 0);
    Object.assign(team, { partnersPid: partners.join(","), partnerHeros: kinds.join(",") });
    this.update();
  }

  /** The state of each partner slot: 1 open, -1 closed. Those without a VIP level also open by level. */
  partnerSlots(): number[] {
    return Array.from({ length: PARTNERS }, (_, i) => {
      const { open_level, vip_limit } = row("JsonHeroPartner", i + 1)!;
      return this.bought.has(i + 1) || (vip_limit === 0 && this.#player.record.level >= open_level) ? 1 : -1;
    });
  }
}

export const formation = perPlayer((player) => new Formation(player));

/** Battle power of the team that fights. */
export const powerOf = (player: Player): number =>
  Number(formation(player).teams[formation(player).current - 1].battleNum);
