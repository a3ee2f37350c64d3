import { mkdirSync, writeFileSync } from "node:fs";
import { giftScenes } from "@content/effects/gift.ts";
import { allEffects } from "@content/effects/index.ts";
import { fightingFigure, middleOfStandingFigure, standingFigure, walkingFigure } from "@content/figures/figures.ts";
import { heroLooks } from "@content/pictures/heroes.ts";
import { type Animation, writeAnimations } from "../figures/animations.ts";
import { effectAnimation, effectFrames, twoDigits } from "../figures/effects.ts";
import { contentOut, type Step } from "../step.ts";

/** By animation id; screens put the middle of this size where they want the animation. */
const sizes: Record<string, { width: number; height: number }> = {};

function* animations(): Generator<Animation> {
  for (const hero of heroLooks) {
    yield walkingFigure(`${hero.id}`, hero);
    yield standingFigure(`${hero.id + 10000}`, hero);
    yield fightingFigure(`fight_${hero.id + 10000}`, hero);
    sizes[hero.id + 10000] = middleOfStandingFigure;
  }
  for (const [id, picture] of Object.entries(allEffects)) {
    yield effectAnimation(id, picture);
    sizes[id] = { width: picture.width, height: picture.height };
  }
  const gift = "50040";
  const frames = Object.entries(giftScenes).map(([scene, picture]) =>
    effectFrames(picture, (frame) => `${gift}_${scene}_${twoDigits(frame)}`),
  );
  yield effectAnimation(gift, giftScenes[1], Object.assign({}, ...frames));
}

export default {
  name: "figures",
  inputs: [
    "content/effects",
    "content/figures",
    "content/pictures/heroes.ts",
    "content/pictures/icons.ts",
    "content/tables/effects.ts",
    "content/tables/heroes.ts",
    "tools/figures",
    "tools/steps/figures.ts",
  ],
  outputs: ["build/content/res/atlas/animation", "build/content/json/cn_bt/JsonAnimSize.json"],
  async run() {
    await writeAnimations("figures", animations());
    mkdirSync(contentOut("json/cn_bt"), { recursive: true });
    writeFileSync(contentOut("json/cn_bt/JsonAnimSize.json"), JSON.stringify(sizes));
  },
} satisfies Step;
