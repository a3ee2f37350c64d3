// Runs in a page of the game, for `tools/bench/home.ts`: the home screen with its idle battle, in fast motion.

import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { type Node, stage, storage, ticker } from "@engine";
import type { WebGLRenderer } from "pixi.js";

const FRAME = 1000 / 60;

const pause = (ms: number) => new Promise((done) => setTimeout(done, ms));

async function found<T>(look: () => T | null | undefined | false): Promise<T> {
  for (;;) {
    const it = look();
    if (it) return it;
    await pause(50);
  }
}

/** Brings a new player to the home screen, where from then on the clock runs only on demand. */
export async function enter(): Promise<void> {
  const login = await found(() => ModuleManager.getViewByName("Login"));
  await found(() => login.onStage);
  storage.set("udid", crypto.randomUUID());
  login.dispatchEvent("Start_Game_Event");
  const creation = await found(() => ModuleManager.getViewByName("CreateCharacter"));
  creation.dispatchEvent("Create_Character_Event", { nickname: "快进", sex: 1, role: 1 });
  const home = await found(() => ModuleManager.getViewByName("HangupThree"));
  await found(() => home.model.curFloorValue);
  // Its answers would come too late by this clock.
  GlobalModel.instance.stopHeartbeat();
  ticker.manual = true;
  // Drawing pixels without a graphics card takes long, and tells nothing here.
  stage.renderer!.resize(8, 8);
}

/** Lets frames pass without drawing them. */
export async function work(frames: number): Promise<void> {
  const { draw } = ticker;
  ticker.draw = null;
  for (let i = 0; i < frames; i++) {
    ticker.step(FRAME);
    // What is being loaded gets its turn.
    if (i % 300 === 0) await pause(0);
  }
  ticker.draw = draw;
}

const size = (node: Node): number => node.children.reduce((sum, it) => sum + size(it), 1);

/** Lets time pass, with a picture every five seconds; tells the most nodes and textures that there were. */
export async function play(seconds: number): Promise<{ nodes: number; textures: number }> {
  const { texture } = stage.renderer as WebGLRenderer;
  const most = { nodes: 0, textures: 0 };
  for (let second = 0; second < seconds; second += 5) {
    await work(300);
    stage.render();
    most.nodes = Math.max(most.nodes, size(stage));
    most.textures = Math.max(most.textures, texture.managedTextures.length);
  }
  return most;
}
