import { core } from "@com/server/operations/index.ts";
import { type HeroInfo, HeroTeamInfo } from "@generated/proto/com/data/vo/hero.ts";
import { heroPower, heroState } from "../heroes.ts";
import { handle } from "../operations.ts";
import type { Player } from "../player.ts";
import { perPlayer } from "../world.ts";

const SLOTS = 6;
const PARTNERS = 11;
const MAX_HEROES = 200;

/** The teams of a player: who stands in which slot. */
class Formation {
  readonly #player: Player;
  readonly teams: HeroTeamInfo[] = [];
  /** Number of the team that fights, from 1. */
  current = 1;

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

  /** Puts heroes into the first slots of a team, and nobody into the others. */
  setLineup(team: number, heroes: readonly (HeroInfo | null)[]): void {
    const pids = Array.from({ length: SLOTS }, (_, slot) => heroes[slot]?.heroValue?.pid ?? 0).join(",");
    Object.assign(this.teams[team - 1], { upHerosPid: pids, teamPosHerosPid: pids });
    this.update();
  }

  /** Gives every hero the place and state that follow from the teams. */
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
  }
}

export const formation = perPlayer((player) => new Formation(player));

/** Battle power of the team that fights. */
export const powerOf = (player: Player): number =>
  Number(formation(player).teams[formation(player).current - 1].battleNum);

handle(core.doGetHero, ({ own }) => ({ maxNum: MAX_HEROES, heroList: own.heroes.all }));

handle(core.doGetTeam, (player) => {
  const { current, teams } = formation(player);
  return { curTeam: current, maxTeam: teams.length, teams };
});
