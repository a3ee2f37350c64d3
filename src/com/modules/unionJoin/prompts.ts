import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { type AlertOptions, CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { Node } from "@engine";

export const tell = (key: TextKey): void => void LabelAlert.Show(text(key));

/** Asks before an action. The question goes with its page, which closes when the player loses the guild or a post. */
export function confirm(page: Node, question: string, action: () => void, options: AlertOptions = {}): void {
  const words = { title: text("union_scts"), yes: text("union_scrqd"), no: text("union_scrqx"), ...options };
  const alert = CustomAlert.Show(question, { ...words, ask: true, onClose: (yes) => yes && action() });
  page.listenOnce(page, "undisplay", () => alert?.close());
}

export function showLineup(id: number | undefined, name: string | null | undefined): void {
  if (id) void openPopup("LineupPreView", id, name ?? "");
}
