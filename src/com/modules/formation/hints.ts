import { DataManager } from "@com/data/DataManager.ts";
import { HeroState } from "@com/data/stores/heroes.ts";
import { equipRow, stoneRow } from "@com/data/thingRows.ts";

const NEEDED = 5;

/** Whether five of these qualities, none above `best`, are the same. */
function hasFiveAlike(qualities: readonly (number | undefined)[], best: number): boolean {
  const counts = new Map<number, number>();
  for (const it of qualities) if (it !== undefined && it <= best) counts.set(it, (counts.get(it) ?? 0) + 1);
  return [...counts.values()].some((count) => count >= NEEDED);
}

/** Whether enough untouched spare equipment, heroes or rune stones of one quality have piled up for a synthesis. */
export function canSynthesize(): boolean {
  const equips = DataManager.getEquipListWithHeroPid(0)
    .filter((it) => it.level === 1 && it.refineLevel === 0)
    .map((it) => equipRow(it)?.quality);
  const heroes = (DataManager.Heros ?? [])
    .filter((it) => it.state === HeroState.Free && it.intimacyLevel === 0)
    .map(({ heroValue: it }) => (it?.level === 1 && it.reliveLevel === 0 ? it.quality : undefined));
  const stones = DataManager.getStoneHeroPid(0)
    .filter((it) => it.level === 1)
    .map((it) => stoneRow(it)?.quality);
  return hasFiveAlike(equips, 5) || hasFiveAlike(heroes, 3) || hasFiveAlike(stones, 5);
}
