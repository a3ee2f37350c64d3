import type { GameDriver } from "./GameDriver.ts";
import type { TestShell } from "./shell.ts";

/**
 * One more client in a frame of its own, for stories in which the game is opened again. All frames share the practice
 * server and the local storage. Each loads all code anew; where another player only has to act, `game.join` is cheaper.
 */
export async function openDevice(shell?: TestShell): Promise<GameDriver & { close(): void }> {
  const frame = document.createElement("iframe");
  frame.style.cssText = "position:fixed;inset:0;width:640px;height:1136px;border:0";
  document.body.append(frame);
  const inside = frame.contentWindow as unknown as typeof globalThis;
  shell?.install(inside);
  // A written page has its writer's address, by which the practice server is chosen.
  inside.document.write(`<!doctype html><body style="margin:0">`);
  inside.document.close();
  const bundle = (await inside.eval(`import("/bundled/tests.js")`)) as typeof import("./files.ts");
  const code = await bundle.loadDriver();
  return Object.assign(new code.GameDriver(), { close: () => frame.remove() });
}
