import { fightingFigure, standingFigure, walkingFigure } from "@content/figures/figures.ts";
import { heroLooks } from "@content/pictures/heroes.ts";
import { type Animation, writeAnimations } from "../figures/animations.ts";
import type { Step } from "../step.ts";

function* animations(): Generator<Animation> {
  for (const hero of heroLooks) {
    yield walkingFigure(`${hero.id}`, hero);
    yield standingFigure(`${hero.id + 10000}`, hero);
    yield fightingFigure(`fight_${hero.id + 10000}`, hero);
  }
}

export default {
  name: "figures",
  inputs: [],
  outputs: ["build/content/res/atlas/animation"],
  run: () => writeAnimations("heroes", animations()),
} satisfies Step;
