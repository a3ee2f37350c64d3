import { DataManager } from "@com/data/DataManager.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { Stock } from "./formation/Stock.ts";
import { canTrain, developTrainings, isEquipStreng, isTrainingOpen, Training } from "./formation/trainingRules.ts";

/** What can be done for a hero of the lineup. */
export interface FormationHeroRed {
  /** Pid of the hero. */
  heroID: number;
  /** By `Training`. */
  type: boolean[];
  /** Whether a worn piece of equipment can be strengthened or refined. */
  isjl: boolean;
  /** Whether a page of the develop popup has something to do. */
  heroBool: boolean;
}

function judge(hero: HeroInfo, stock: Stock): FormationHeroRed {
  const heroID = hero.heroValue?.pid ?? 0;
  const type = Object.values(Training).map((it) => canTrain(it, hero, stock));
  const isjl = stock.equipsOf(heroID).some((it) => isEquipStreng(it, stock));
  // The popup's page for the character opens with that for growth.
  const canWash = type[Training.Cha]! && isTrainingOpen(Training.Grown);
  return { heroID, type, isjl, heroBool: canWash || developTrainings.some((it) => type[it]) };
}

const isMarked = ({ type, isjl }: FormationHeroRed): boolean => isjl || type.includes(true);

/**
 * Keeps the red dots of the lineup's heroes. All are worked out anew after each change of what they depend on, also while
 * the lineup is closed (`areas/lineups.ts`). The rules stand in `formation/trainingRules.ts`.
 */
export class FormationRedAlert {
  static readonly instance = new FormationRedAlert();

  formationHeroRed: readonly FormationHeroRed[] = [];
  /** Called when dots may have changed. */
  changed: () => void = () => {};

  upHeroList(): void {
    const stock = new Stock();
    this.formationHeroRed = DataManager.getUpHeros().flatMap((it) => (it ? judge(it, stock) : []));
    this.changed();
  }

  /** Whether something can be done for any hero of the lineup. */
  get isLit(): boolean {
    return this.formationHeroRed.some(isMarked);
  }

  isHeroRed(pid: number): boolean {
    return this.#has(pid, isMarked);
  }

  isDevelopRed(pid: number): boolean {
    return this.#has(pid, (it) => it.heroBool);
  }

  isHeroJlBool(pid: number): boolean {
    return this.#has(pid, (it) => it.isjl);
  }

  isButtonRed(pid: number, type: Training): boolean {
    return this.#has(pid, (it) => it.type[type]!);
  }

  /** Heroes outside the lineup have no dots. */
  #has(pid: number, mark: (it: FormationHeroRed) => boolean): boolean {
    return pid > 0 && this.formationHeroRed.some((it) => it.heroID === pid && mark(it));
  }
}
