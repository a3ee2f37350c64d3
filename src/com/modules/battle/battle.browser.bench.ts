// A fight of six against six at the highest speed: its work in a frame, and whether fights leave anything behind.
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { type Node, stage } from "@engine";
import { GameDriver } from "@test/GameDriver.ts";
import { allMemory, costOf, type Figure, MB } from "@test/measure.ts";
import type { WebGLRenderer } from "pixi.js";
import { battleView, playOut, record, replay } from "./replays.fixture.ts";

const FRAME = 1000 / 60;

const count = (node: Node): number => node.children.reduce((sum, it) => sum + count(it), 1);

export async function run(): Promise<Figure[]> {
  const game = new GameDriver();
  await game.enter({ veteran: true });
  // Its answers would come too late by this clock.
  GlobalModel.instance.stopHeartbeat();
  const view = battleView();
  view.model.timeStep = 3;
  const { battleKey } = await record(game, BattleType.Arena, 0, 1);

  /** Measures on the result screen, where everything that the fight has used is still held. */
  async function fight(frame: number, draw: boolean) {
    await replay(game, battleKey);
    let frames = 0;
    const cost = await costOf(async () => (frames = await playOut(frame, draw)));
    stage.drawFrame();
    const textures = (stage.renderer as WebGLRenderer).texture.managedTextures.filter(Boolean).length;
    const size = { nodes: count(stage), textures, memory: draw ? await allMemory() : 0 };
    view.model.dispatchEvent("ExitBattleEvent");
    return { ...size, work: cost / frames };
  }

  await fight(100, true);
  const { work } = await fight(FRAME, true);
  const third = await fight(100, true);
  for (let i = 4; i < 100; i++) await fight(500, i % 10 === 0);
  const last = await fight(100, true);
  return [
    { name: "battle: script time of a whole frame", value: work, limit: 4, unit: "ms" },
    { name: "battle: memory gained in 100 fights", value: (last.memory - third.memory) / MB, limit: 8, unit: "MB" },
    { name: "battle: nodes after 100 fights, to the third", value: last.nodes / third.nodes, limit: 1.02 },
    { name: "battle: textures after 100 fights, to the third", value: last.textures / third.textures, limit: 1.1 },
  ];
}
