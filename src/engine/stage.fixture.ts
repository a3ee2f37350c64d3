import { stage } from "./stage.ts";
import { ticker } from "./ticker.ts";

/** A stage that only `ticker.step` and `stage.render` move, with few pixels: everything is drawn, but nobody looks. */
export async function startSmallStage(): Promise<void> {
  await stage.start({ width: 640, height: 1136, host: document.body });
  ticker.manual = true;
  ticker.draw = null;
  stage.renderer!.resize(640, 1136, 0.1);
  stage.canvas!.style.display = "none";
}
