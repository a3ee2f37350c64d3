import { mkdirSync, writeFileSync } from "node:fs";
import { giftScenes } from "@content/effects/gift.ts";
import { allEffects } from "@content/effects/index.ts";
import { middleOfStandingFigure } from "@content/figures/figures.ts";
import { heroLooks } from "@content/pictures/heroes.ts";
import { type Animation, writeAnimations } from "../figures/animations.ts";
import { effectAnimation, effectFrames, twoDigits } from "../figures/effects.ts";
import { contentOut, type Step } from "../step.ts";

function* animations(): Generator<Animation> {
  for (const [id, picture] of Object.entries(allEffects)) yield effectAnimation(id, picture);
  const gift = "50040";
  const frames = Object.entries(giftScenes).map(([scene, picture]) =>
    effectFrames(picture, (frame) => `${gift}_${scene}_${twoDigits(frame)}`),
  );
  yield effectAnimation(gift, giftScenes[1], Object.assign({}, ...frames));
}

/** By animation id, also of heroes; screens put the middle of this size where they want the animation. */
const sizes = Object.fromEntries([
  ...heroLooks.map(({ id }) => [id + 10000, middleOfStandingFigure]),
  ...Object.entries(allEffects).map(([id, { width, height }]) => [id, { width, height }]),
]);

export default {
  name: "effects",
  inputs: [],
  outputs: ["build/content/res/atlas/animation/50040.atlas", "build/content/json/cn_bt/JsonAnimSize.json"],
  async run() {
    await writeAnimations("effects", animations());
    mkdirSync(contentOut("json/cn_bt"), { recursive: true });
    writeFileSync(contentOut("json/cn_bt/JsonAnimSize.json"), JSON.stringify(sizes));
  },
} satisfies Step;
