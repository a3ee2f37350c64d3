// Building and showing a screen of 100 nodes; see scenes.bench.ts.
import { raceInPage } from "../benchPage.ts";

export const run = () =>
  raceInPage("src/engine/scene/scenes.bench.ts", [
    { name: "scene: show 100 nodes, to bare PixiJS", ours: "showScene", theirs: "showBare", limit: 2 },
  ]);
