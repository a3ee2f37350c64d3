// For tests of popups in the browser: the client's tables, layers and widgets, without a server.

import { LayerManager } from "@com/manager/LayerManager.ts";
import type { Node } from "@engine";
import { startStage } from "../../../engine/components/finger.fixture.ts";
import { boot } from "../../../gallery/boot.ts";
import { startGame } from "../../../gallery/game.ts";

export async function startWidgets(): Promise<void> {
  await startStage();
  await boot();
  await startGame();
}

/** The newest popup of a class. */
export const shown = <T extends Node>(type: { prototype: T }): T | undefined =>
  LayerManager.modal!.children.findLast((it): it is T => it instanceof (type as unknown as new () => T));
