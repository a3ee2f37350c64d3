import type { BattleType } from "@com/global/areas/battles.ts";
import { battle } from "@com/server/operations/index.ts";
import { type Enemy, teamPower } from "@content/tables/growth.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { BattleHeroValue, BattleInfoResponse } from "@generated/proto/com/modules/battle/data/vo.ts";
import { heroPower } from "./heroes.ts";
import { refuse } from "./operations.ts";
import type { Player } from "./player.ts";
import { row } from "./tables.ts";

export interface Fighter {
  hero: HeroInfo;
  /** 1 to 6 */
  place: number;
}

/** The player's own heroes that a fight request names as "pid,place", joined by "|". */
export function fightersOf(player: Player, cpid: string | null): Fighter[] {
  const named = (cpid ?? "").split("|").filter(Boolean);
  const fighters = named.map((part) => {
    const [pid, place] = part.split(",").map(Number);
    return { hero: player.own.heroes.find(pid) ?? refuse("2_2_1"), place };
  });
  const twice = new Set(fighters.map(({ hero }) => hero)).size < fighters.length;
  if (fighters.length === 0 || twice) refuse("2_2_1");
  return fighters;
}

let battles = 0;

/**
 * Runs a fight, which the stronger team wins. The battle reaches the client after the reply to its request; `won` gives
 * the rewards and returns them.
 */
export function fight(
  player: Player,
  battleType: BattleType,
  fighters: Fighter[],
  enemies: Enemy[],
  won: () => BattleInfoResponse["rewards"],
): void {
  const power = fighters.reduce((sum, { hero }) => sum + heroPower(hero.heroValue!), 0);
  const isWin = power >= teamPower(enemies);
  player.afterReply(() => {
    const atkHeros = fighters.map(({ hero, place }) => {
      const { id, level, reliveLevel, qualifications, quality, fashionId, hp } = hero.heroValue!;
      const looks = { heroId: id, level, reliveLevel, qualifications, quality, fashionId };
      const side = { serverId: player.serverId, characterId: player.id, upPos: place };
      return new BattleHeroValue({ ...side, ...looks, maxHp: hp, remainHp: isWin ? hp : 0n });
    });
    const defHeros = enemies.map(({ heroId, level, relive, star }, i) => {
      const quality = row("JsonHero", heroId)!.hero_quality;
      const looks = { heroId, level, reliveLevel: relive, qualifications: star, quality };
      return new BattleHeroValue({ serverId: 0, characterId: 0, upPos: i + 1, ...looks });
    });
    player.push(
      battle.pushEnterBattle,
      new BattleInfoResponse({
        battleKey: `${battleType}_${player.id}_${++battles}`,
        battleType,
        isNpc: true,
        win: isWin ? 1 : 2,
        atkHeros,
        defHeros,
        rewards: isWin ? won() : [],
      }),
    );
  });
}
