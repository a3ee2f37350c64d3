import { GameConfig } from "@com/config/GameConfig.ts";
import type { Button } from "@engine";

/** Types of the lineup's commands for what heroes wear. */
export const PUT_ON = 1;
export const TAKE_OFF = 2;

/** Of a view's two trainings, the one that the player came for has the golden button. */
export function markMain(button: Button, isMain: boolean, size: "" | "_big" = ""): void {
  button.skin = GameConfig.getImagePath("Common", `btn_${isMain ? "gold" : "white"}${size}`);
}
