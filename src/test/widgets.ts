import { LayerManager } from "@com/manager/LayerManager.ts";
import type { Node } from "@engine";
import { boot } from "../gallery/boot.ts";
import { startGame } from "../gallery/game.ts";
import { game } from "./game.ts";
import type { NodeClass } from "./targets.ts";

/** For tests of a widget or a popup alone: stage, tables and layers, without a server. The driver works on them too. */
export async function startWidgets(): Promise<void> {
  await boot();
  await startGame();
  await game.answered();
}

/** The newest popup of a class, also one that is still fading in or out. */
export const shown = <T extends Node>(type: NodeClass<T>): T | undefined =>
  LayerManager.modal!.children.findLast((it): it is T => it instanceof (type as unknown as new () => T));
