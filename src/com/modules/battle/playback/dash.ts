import type { Point } from "@com/modules/controls/battle/motions.ts";
import { MOVE_TIME } from "../BattleConst.ts";
import type { Fighter } from "./Fighter.ts";
import type { Scene } from "./Scene.ts";

/** Takes a fighter's body so far from its place, lets it act there, and brings it back. */
export async function dash({ pace }: Scene, { body }: Fighter, way: Point, act: () => Promise<void>): Promise<void> {
  const { rest, scale } = body;
  const goTo = (goal: Point): Promise<void> => pace.until((done) => body.move(goal, pace.scaled(MOVE_TIME), done));
  body.buffDisplay(false);
  await goTo({ x: rest.x + way.x / scale, y: rest.y + way.y / scale });
  try {
    await act();
  } finally {
    await goTo(rest);
    body.buffDisplay(true);
  }
}
