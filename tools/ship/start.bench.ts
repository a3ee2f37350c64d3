// The built game on a 4G line, from the first request to the login screen and on to the home screen.
import { type Figure, median } from "../bench/figure.ts";
import { BuiltGame, type Visit, weightOf } from "./BuiltGame.ts";

export async function run(): Promise<Figure[]> {
  const game = await BuiltGame.start();
  try {
    const devtools = await game.page.context().newCDPSession(game.page);
    const [first, later]: [Visit[], Visit[]] = [[], []];
    for (let i = 0; i < 3; i++) {
      await devtools.send("Network.clearBrowserCache");
      first.push(await game.visit());
      later.push(await game.visit());
    }
    await game.enter();
    const time = (visits: Visit[]) => ({ value: median(visits.map((it) => it.seconds)), unit: "s" });
    return [
      ...weightOf(first[0]!),
      { name: "start: first visit", ...time(first), limit: 3.5 },
      { name: "start: later visit", ...time(later), limit: 1.3 },
      await game.picturesAtHome(),
    ];
  } finally {
    await game.close();
  }
}
