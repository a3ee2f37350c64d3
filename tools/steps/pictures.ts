import { buildPictures } from "../pictures/build.ts";
import type { Step } from "../step.ts";

export default {
  name: "pictures",
  inputs: ["content/pictures", "content/tables", "tools/pictures", "tools/steps/pictures.ts"],
  outputs: ["build/content/res/atlas/images/Common.atlas"],
  run: buildPictures,
} satisfies Step;
