import { figureId } from "@com/component/Figure.ts";
import { AnimationHelper } from "@com/component/helper/AnimationHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { FrameAnimation, frameSets } from "@engine";
import type { BattleHeroValue } from "@generated/proto/com/modules/battle/data/vo.ts";

const lengths = { stand: 8, move: 8, attack: 8, cast: 8, hit: 3, dead: 5 };
export type FigureAction = keyof typeof lengths;

/** The look after which a hero's figure, head and portrait are named; 0 for an unknown hero. */
export const lookOf = (hero: BattleHeroValue): number =>
  hero.fashionId || (DataManager.getJsonItem("JsonHero", hero.heroId)?.model_id ?? 0);

/** The name of the atlas that holds a hero's fighting figure. */
export const fightAtlasOf = (look: number): string => `fight_${figureId(look)}`;

/** A hero's figure in a fight, with its feet at x and y. */
export class FightFigure extends FrameAnimation {
  #atlas = "";
  #direction = 1;
  #action: FigureAction = "stand";

  constructor() {
    super();
    this.anchorX = 0.5;
    this.anchorY = 0.865;
  }

  /** Direction 1 looks to the right, 2 to the left. */
  show(hero: BattleHeroValue, direction: number): void {
    const look = lookOf(hero);
    this.#atlas = look > 0 ? fightAtlasOf(look) : "";
    this.#direction = direction;
    this.revive();
  }

  /** Standing and running go on, the fallen stay down, and after all else the figure stands again. */
  act(action: FigureAction): void {
    if (this.#action === "dead" || !this.#atlas) return;
    this.#action = action;
    const motion = `${action}${this.#direction}`;
    const name = `${this.#atlas}_${motion}`;
    if (!frameSets.get(name)) {
      frameSets.define(name, AnimationHelper.getAnimationUrlsAttack(this.#atlas, motion, lengths[action]));
    }
    this.listenOnce(this as FrameAnimation, "complete", this.#stand);
    this.play(0, action === "stand" || action === "move", name);
  }

  revive(): void {
    this.#action = "stand";
    this.#stand();
  }

  #stand(): void {
    this.act("stand");
  }
}
