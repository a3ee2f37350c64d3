import { fightingFigure, standingFigure, walkingFigure } from "../../content/figures/figures.ts";
import { lookOf } from "../../content/figures/look.ts";
import { heroLooks } from "../../content/pictures/heroes.ts";
import { writeAnimations } from "../figures/animations.ts";
import type { Step } from "../step.ts";

function* figures() {
  for (const hero of heroLooks) {
    const look = lookOf(hero);
    yield walkingFigure(`${hero.id}`, look);
    yield standingFigure(`${hero.id + 10000}`, look);
    yield fightingFigure(`fight_${hero.id + 10000}`, look);
  }
}

export default {
  name: "figures",
  inputs: [
    "content/figures",
    "content/pictures/heroes.ts",
    "content/tables/heroes.ts",
    "tools/figures",
    "tools/steps/figures.ts",
  ],
  outputs: ["build/content/res/atlas/animation"],
  run: async () => {
    await writeAnimations("figures", figures());
  },
} satisfies Step;
