// Scrolling and filling lists; see list.bench.ts.
import { raceInPage } from "../benchPage.ts";

/**
 * A ratio is our time divided by theirs, so filling 100 times as many rows may take 1.2 times as
 * long.
 */
export const run = () =>
  raceInPage("src/engine/components/list.bench.ts", [
    { name: "list: scroll 5,000 rows, to bare PixiJS", ours: "scrollList", theirs: "scrollBare", limit: 1.5 },
    { name: "list: fill with 5,000 rows, to 50", ours: "fillMany", theirs: "fillFew", limit: 1.2 },
  ]);
