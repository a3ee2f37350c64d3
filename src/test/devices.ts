import type { GameDriver } from "./GameDriver.ts";

/**
 * One more client in a frame of its own, for stories in which the game is opened again. All frames share the practice
 * server and the local storage. Each loads all code anew; where another player only has to act, `game.join` is cheaper.
 */
export async function openDevice(): Promise<GameDriver & { close(): void }> {
  const frame = document.createElement("iframe");
  frame.style.cssText = "position:fixed;inset:0;width:640px;height:1136px;border:0";
  document.body.append(frame);
  const inside = frame.contentWindow as unknown as typeof globalThis;
  // A written page has its writer's address, by which the practice server is chosen. The test runner rewrites every
  // dynamic import into a call of its own.
  inside.document.write(`<!doctype html><body style="margin:0">
    <script>__vitest_browser_runner__ = parent.__vitest_browser_runner__</script>`);
  inside.document.close();
  await inside.eval(`import("/src/test/pixels.ts")`);
  const code = (await inside.eval(`import("/src/test/GameDriver.ts")`)) as { GameDriver: typeof GameDriver };
  return Object.assign(new code.GameDriver(), { close: () => frame.remove() });
}
