import { BattleType } from "@com/global/areas/battles.ts";
import { PinnacleBattleInfo } from "@generated/proto/com/modules/championGame/data/vo.ts";
import { Winner } from "../../battle/Simulation.ts";
import type { Side } from "../../battle/sides.ts";
import { settleFight, sideOf } from "../../battles.ts";
import { seeded } from "../../chance.ts";
import type { Player } from "../../player.ts";

/** A player with the lineup that the championship holds for them. */
export interface Entrant {
  player: Player;
  side: Side;
}

export const entrantOf = (player: Player): Entrant => ({ player, side: sideOf(player) });
export const strengthOf = ({ side }: Entrant): number => Number(side.user.battleNum);

/** Two entrants who meet for the best of three battles. The result is drawn by their power; battles follow it. */
export class Match {
  readonly sides: readonly [Entrant, Entrant];
  /** The first side's chance to win. */
  readonly chance: number;
  readonly winner: Entrant;
  /** The winner of each battle. */
  readonly #course: Entrant[];
  #battles: PinnacleBattleInfo[] | null = null;

  constructor(first: Entrant, second: Entrant, seed: number) {
    const random = seeded(seed);
    const [a, b] = [first, second].map((it) => (1 + strengthOf(it)) ** 3);
    this.sides = [first, second];
    this.chance = a / (a + b);
    const [winner, loser] = random() < this.chance ? [first, second] : [second, first];
    this.winner = winner;
    this.#course = random() < 1.5 * Math.min(this.chance, 1 - this.chance) ? [winner, loser, winner] : [winner, winner];
  }

  has(player: Player): boolean {
    return this.sides.some((it) => it.player === player);
  }

  /** They are fought when somebody first looks at them. */
  get battles(): PinnacleBattleInfo[] {
    this.#battles ??= this.#course.map(
      (winner, i) =>
        new PinnacleBattleInfo({ fightNo: i + 1, isWin: winner.player.id, battlekey: this.#fight(winner) }),
    );
    return this.#battles;
  }

  /** A fair battle is better to watch, so it is only rigged when that one has the wrong winner. */
  #fight(entrant: Entrant): string {
    const [first, second] = this.sides;
    const winner = entrant === first ? Winner.Attackers : Winner.Defenders;
    const play = (rules = {}) => settleFight(first.player.world, BattleType.Arena, first.side, second.side, rules);
    const fair = play();
    return (fair.win === winner ? fair : play({ winner })).battleKey;
  }
}
