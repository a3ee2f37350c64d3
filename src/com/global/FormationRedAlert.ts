import { DataManager } from "@com/data/DataManager.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { Stock } from "./formation/Stock.ts";
import {
  canTrain,
  developTrainings,
  isEquipStreng,
  isStoneStreng,
  stoneclNum,
  Training,
} from "./formation/trainingRules.ts";

/** What can be improved about the hero in one slot of the lineup. */
export interface FormationHeroRed {
  /** Pid of the hero; 0 = the slot is empty. */
  heroID: number;
  /** Whether one of the trainings of the develop popup can be done. */
  heroBool: boolean;
  /** Whether a worn piece of equipment can be strengthened or refined. */
  isjl: boolean;
  /** By `Training`. */
  type: boolean[];
}

const trainings = Object.values(Training);
const blank = (): FormationHeroRed => ({ heroID: 0, heroBool: false, isjl: false, type: trainings.map(() => false) });

/** Keeps the red dots of the lineup: which of its heroes can be made stronger right now, and how. */
export class FormationRedAlert {
  static readonly instance = new FormationRedAlert();

  readonly formationHeroRed: readonly FormationHeroRed[] = Array.from({ length: 6 }, blank);
  /** Called when dots may have changed. */
  changed: () => void = () => {};
  #stock = new Stock();
  /** A hero soul amount that proved too low for a hero's next level when the server named the price. */
  readonly #tooLittle = new Map<number, number>();

  /** The best free piece of equipment for each slot. */
  get EquipTopArr(): readonly (EquipValue | null)[] {
    return this.#stock.bestEquips;
  }

  /** The best free rune stone for each slot. */
  get StoneTopArr(): readonly (StoneValue | null)[] {
    return this.#stock.bestStones;
  }

  /** Recomputes the red dots of the whole lineup. */
  upHeroList(): void {
    this.#stock = new Stock();
    const heroes = DataManager.getUpHeros();
    for (const [slot, red] of this.formationHeroRed.entries()) {
      const hero = heroes.find((it) => it?.upPos === slot + 1);
      Object.assign(red, blank(), { heroID: hero?.heroValue?.pid ?? 0 });
      if (hero) for (const training of trainings) red.type[training] = this.#canTrain(training, hero);
    }
    this.isXdwRed();
    this.#update();
  }

  /**
   * Recomputes one training's red dot: for the whole lineup, or with `forBool` false for one hero. With `fuzhi` the
   * result is already known and passed as `fbool`.
   */
  eliminateRed(type: Training, heroData: HeroInfo | null, fuzhi = false, fbool = false, forBool = true): void {
    this.#stock = new Stock();
    const pid = heroData?.heroValue?.pid ?? 0;
    if (fuzhi && !fbool && type === Training.Level) this.#tooLittle.set(pid, DataManager.userValue.hero_soul);
    for (const red of this.formationHeroRed) {
      if (red.heroID <= 0 || (!forBool && red.heroID !== pid)) continue;
      const hero = forBool ? DataManager.getHeroByPid(red.heroID) : heroData;
      red.type[type] = fuzhi ? fbool : hero !== null && this.#canTrain(type, hero);
    }
    this.#update();
  }

  isButtonRed(pid: number, type: Training): boolean {
    return this.#find(pid)?.type[type] ?? false;
  }

  isHeroJlBool(pid: number): boolean {
    return this.#find(pid)?.isjl ?? false;
  }

  /** Recomputes the red dots of the lineup's worn equipment. */
  isXdwRed(): void {
    for (const red of this.formationHeroRed) {
      const worn = red.heroID > 0 ? this.#stock.equipsOf(red.heroID) : [];
      red.isjl = worn.some((it) => isEquipStreng(it, this.#stock));
    }
  }

  isEquipStreng(equip: EquipValue): boolean {
    return isEquipStreng(equip, this.#stock);
  }

  isStoneStreng(stone: StoneValue): boolean {
    return isStoneStreng(stone, this.#stock);
  }

  /** Rune dust for a stone's next level; 0 = there is none. */
  stoneclNum(quality: number, level: number): number {
    return stoneclNum(quality, level);
  }

  #find(pid: number): FormationHeroRed | undefined {
    return pid > 0 ? this.formationHeroRed.find((it) => it.heroID === pid) : undefined;
  }

  #canTrain(training: Training, hero: HeroInfo): boolean {
    const short = training === Training.Level && this.#tooLittle.get(hero.heroValue?.pid ?? 0);
    if (typeof short === "number" && DataManager.userValue.hero_soul <= short) return false;
    return canTrain(training, hero, this.#stock);
  }

  #update(): void {
    for (const red of this.formationHeroRed) red.heroBool = developTrainings.some((it) => red.type[it]);
    this.changed();
  }
}
