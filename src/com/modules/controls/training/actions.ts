import { GameConfig } from "@com/config/GameConfig.ts";
import type { Button } from "@engine";

/** Of a view's two trainings, the one that the player came for has the golden button. */
export function markMain(button: Button, isMain: boolean, size: "" | "_big" = ""): void {
  button.skin = GameConfig.getImagePath("Common", `btn_${isMain ? "gold" : "white"}${size}`);
}
