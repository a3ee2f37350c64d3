import { fightingFigure, standingFigure, walkingFigure } from "../../content/figures/figures.ts";
import { looks } from "../../content/figures/people.ts";
import { writeAnimations } from "../figures/animations.ts";
import type { Step } from "../step.ts";

function* figures() {
  for (const [model, look] of looks) {
    yield walkingFigure(`${model}`, look);
    yield standingFigure(`${model + 10000}`, look);
    yield fightingFigure(`fight_${model + 10000}`, look);
  }
}

export default {
  name: "figures",
  inputs: ["content/figures", "content/tables/heroes.ts", "tools/figures", "tools/steps/figures.ts"],
  outputs: ["build/content/res/atlas/animation"],
  run: async () => {
    await writeAnimations("figures", figures());
  },
} satisfies Step;
