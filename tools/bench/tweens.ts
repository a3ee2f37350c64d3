// Moving 2,000 nodes at once; see tween.bench.ts.
import { raceInPage } from "../benchPage.ts";

export const run = () =>
  raceInPage("src/engine/tween.bench.ts", [
    { name: "tweens: move 2,000, to a tween library", ours: "runOurs", theirs: "runTheirs", limit: 1 },
  ]);
