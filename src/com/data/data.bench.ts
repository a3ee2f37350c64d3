// The player's data: costs may grow at most linearly with the tables or the bag.

import { FormationRedAlert } from "@com/global/FormationRedAlert.ts";
import { sumOf } from "@com/utils/lists.ts";
import { allTables } from "@content/tables/index.ts";
import { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import { HeroInfo, HeroTeamInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import type { Figure } from "@tools/bench/figure.ts";
import { DataManager } from "./DataManager.ts";
import type { JsonData } from "./stores/tables.ts";

const ROUNDS = 60;

/** How many times as long one piece takes among many as among few. They take turns, and the fastest runs count. */
function growth(few: { pieces: number; run(): void }, many: { pieces: number; run(): void }): number {
  const best = [few, many].map(() => Number.POSITIVE_INFINITY);
  for (let round = 0; round < ROUNDS; round++) {
    for (const [i, { pieces, run }] of [few, many].entries()) {
      const start = performance.now();
      run();
      best[i] = Math.min(best[i]!, (performance.now() - start) / pieces);
    }
  }
  return best[1]! / best[0]!;
}

/** Reads the files of all tables, with one row in so many, and asks for every row by its key. */
function loading(oneIn: number) {
  const files = Object.entries(allTables()).map(([name, rows]) => {
    const chosen = Object.entries(rows).filter((_, i) => i % oneIn === 0);
    return { name, text: JSON.stringify(Object.fromEntries(chosen)), keys: chosen.map(([key]) => key) };
  });
  return {
    pieces: sumOf(files.map((it) => it.keys.length)),
    run() {
      DataManager.parseJson(files.map(({ name, text }) => ({ name, path: "", data: JSON.parse(text) }) as JsonData));
      for (const { name, keys } of files) {
        for (const key of keys) DataManager.getJsonItem(name as "JsonHero", key);
        DataManager.getRows(name as "JsonHero");
      }
    },
  };
}

/** Computes the red dots of a full lineup for a bag of the given size. */
function redDots(pieces: number) {
  const idsOf = (name: "JsonItemArm" | "JsonFuShi" | "JsonZhenQi"): number[] =>
    DataManager.getRows(name).map((it) => it.id);
  const [arms, stones, halos] = [idsOf("JsonItemArm"), idsOf("JsonFuShi"), idsOf("JsonZhenQi")];
  const quarter = Array.from({ length: pieces / 4 }, (_, i) => i + 1);
  // The first six of each belong to the heroes of the lineup.
  const heroPid = (pid: number): number => (pid <= 6 ? pid : 0);
  const owned = {
    Heros: quarter.map((pid) => {
      const value = { pid, id: 10001, level: 20, quality: 3, qualifications: 2, basevalue: "50,50,50,50,50,50" };
      return new HeroInfo({ state: pid <= 6 ? 2 : 8, heroValue: new HeroValue(value) });
    }),
    Equips: quarter.map((pid) => {
      return new EquipValue({ pid, equipId: arms[pid % arms.length], level: 1, isBind: 1, heroPid: heroPid(pid) });
    }),
    Stone: quarter.map(
      (pid) => new StoneValue({ pid, stoneId: stones[pid % stones.length], level: 1, heroPid: heroPid(pid) }),
    ),
    HaloTeams: quarter.map((pid) => new GenuineValue({ pid, genuineId: halos[pid % halos.length], level: 1 })),
    Directs: [],
    FoodItems: [],
  };
  return {
    pieces,
    run() {
      Object.assign(DataManager, owned);
      FormationRedAlert.instance.upHeroList();
    },
  };
}

export async function run(): Promise<Figure[]> {
  const tables = growth(loading(10), loading(1));
  const lineup = new HeroTeamInfo({ pid: 1, team: 1, upHerosPid: "1,2,3,4,5,6", teamPosHerosPid: "1,2,3,4,5,6" });
  DataManager.HeroTeams = [{ teamInfo: lineup, selected: true }];
  DataManager.heroTeamData = { curTeam: 1, maxTeam: 1 };
  Object.assign(DataManager.userValue, { level: 60, silver: 1e6, hero_soul: 1e6 });
  return [
    { name: "tables: a row of all, to one in ten", value: tables, limit: 1.5 },
    { name: "red dots: a thing of 500, to one of 52", value: growth(redDots(52), redDots(500)), limit: 0.45 },
  ];
}
