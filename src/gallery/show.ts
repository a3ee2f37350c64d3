import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { type Node, sceneRegistry, stage } from "@engine";
import { startGame } from "./game.ts";

const views = import.meta.glob<Record<string, new () => Node>>("../generated/ui/**/*UI.ts");

/** All scenes, by their folders and name: "controls/alerts/Alert". */
export const sceneNames = Object.keys(views).map((it) => it.slice("../generated/ui/".length, -"UI.ts".length));

/** Shows a scene as it is written, without the code of its view. */
export async function showScene(name: string): Promise<void> {
  const code = await views[`../generated/ui/${name}UI.ts`]?.();
  const [SceneView] = Object.values(code ?? {});
  if (!SceneView) throw new Error(`There is no scene ${name}.`);
  // Its widgets read tables and texts.
  await startGame();
  sceneRegistry.showsSamples = true;
  stage.addChild(new SceneView()).anchorTo({ centerX: 0, centerY: 0 });
  sceneRegistry.showsSamples = false;
}

/** Makes the stage free for the next entry or scene. */
export function clearStage(): void {
  CustomPopUpManager.removeAllPopup();
  for (const child of [...stage.children]) {
    if (child.name.endsWith("Layer")) child.removeChildren();
    else child.destroy();
  }
}
