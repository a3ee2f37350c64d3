import { GameConfig } from "@com/config/GameConfig.ts";
import type { Button, Owner } from "@engine";

/** A small button of a row. */
export interface RowAction {
  label: string;
  /** By default blue. */
  color?: "blue" | "green" | "red" | "brown";
  disabled?: boolean;
  onTap(): void;
}

/** Fills a small button, or hides it where the row has no such action. */
export function showAction(row: Owner, button: Button, action: RowAction | undefined): void {
  button.visible = Boolean(action);
  if (!action) return;
  button.skin = GameConfig.getImagePath("Common", `btn_${action.color ?? "blue"}_small`);
  button.label = action.label;
  button.disabled = action.disabled ?? false;
  row.onTap(button, () => action.onTap());
}
