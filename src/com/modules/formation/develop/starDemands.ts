import { numberedText, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { MaterialRace } from "@com/modules/controls/pickers/heroFilters.ts";
import type { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import type { Demand } from "./parts/MaterialSlot.ts";

const MOST_DEMANDS = 4;
/** Stands for the hero's own copies in a request, where other heroes go by their stars. */
const OWN_MARK = 1;

export interface StarDemand {
  demand: Demand;
  mark: number;
  description: string;
  /** Said once a choice has been cleared. */
  reminder: string;
  /** Said when too few are chosen. */
  shortage: string;
}

/** The heroes that the next star takes: the hero's own copies first, then others by rising stars. */
export function starDemands(hero: HeroValue): StarDemand[] {
  const step = DataManager.getJsonItem("JsonHeroUpStar", hero.qualifications);
  const kind = DataManager.getJsonItem("JsonHero", hero.id);
  if (!step || !kind || step.next_star <= 0) return [];
  const demands: StarDemand[] = [];
  const add = (eq: number, num: number, race: number, description: string, shortage: string): void => {
    const isOwn = race === MaterialRace.SameHero;
    const demand = { eq, num, from: hero.qualifications, race, heroId: hero.id, developedPid: hero.pid };
    const reminder = isOwn ? text("formation_btjxwuj", eq, num) : description;
    if (num > 0) demands.push({ demand, mark: isOwn ? OWN_MARK : eq, description, reminder, shortage });
  };

  const { own_star, own_num } = step;
  const own = [own_star, kind.name, own_num];
  add(own_star, own_num, MaterialRace.SameHero, text("formation_ryjxyx", ...own), text("formation_ryyxbz", ...own));
  for (let stars = 3; stars <= 12; stars++) {
    const num = Number(Reflect.get(step, `cost${stars}`) ?? 0);
    if (stars >= 4 && stars <= 6) {
      const kin = [numberedText("formation_race", kind.race_new), stars, num];
      add(stars, num, kind.race_new, text("formation_rygjyx", ...kin), text("formation_rygjwujbz", ...kin));
    } else {
      add(stars, num, MaterialRace.Any, text("formation_ryjxwj", stars, num), text("formation_ryjxwujbz", stars, num));
    }
  }
  return demands.slice(0, MOST_DEMANDS);
}
