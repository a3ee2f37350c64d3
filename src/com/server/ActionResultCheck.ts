import { hooks } from "@com/config/hooks.ts";
import { ActionResult } from "@generated/proto/com/data/vo.ts";
import type { TextKey } from "@generated/texts.ts";
import { connectionState } from "./ConnectionState.ts";
import type { HttpReply } from "./Http.ts";
import { openRequests } from "./OpenRequests.ts";

/** The result of a web service's JSON reply. */
interface WebResult {
  result?: unknown;
  msg?: string;
  message?: string;
}

const text = (key: TextKey): string => hooks.language(key) ?? key;

/** Message codes that open a dialog in place of a notice. */
const dialogs: Record<string, () => void> = {
  "9_99902": () => hooks.shortage("gold"),
  "9_99903": () => hooks.shortage("heroSoul"),
  // The server no longer knows this connection.
  "1_2": () => connectionState.askForReload(),
};

/** Checks whether the server accepted a request. A refusal is told to what waits, and its reason to the player. */
export class ActionResultCheck {
  static Check(result: ActionResult | WebResult | null | undefined, showSuccess = false, showFail = true): boolean {
    const succeeded = Boolean(result?.result);
    const code = result instanceof ActionResult ? result.msg : (result?.msg ?? result?.message);
    if (!succeeded) openRequests.dispatchEvent("failed");
    if (succeeded ? showSuccess : showFail) ActionResultCheck.ShowMsg(code ?? "");
    return succeeded;
  }

  /** The same for a web reply, which may also be a network failure. */
  static CheckHttp<Reply extends WebResult>(reply: HttpReply<Reply>): reply is Reply {
    if (typeof reply === "object") return ActionResultCheck.Check(reply);
    hooks.notice(text("common_badnetreenter"));
    return false;
  }

  static ShowMsg(code: string): void {
    const dialog = dialogs[code];
    if (dialog) dialog();
    else if (code !== "") hooks.notice(ActionResultCheck.PrintMsg(code));
  }

  /** The text of a code. "27_1_9_30#5" is the text "27_1_9" with 30 and 5 in it. */
  static PrintMsg(code: string): string {
    const parts = code.split("_");
    if (parts.length < 4) return hooks.language(code) ?? code;
    const text = hooks.language(parts.slice(0, 3).join("_"));
    const values = parts[3].split("#");
    return text?.replace(/\{(\d+)\}/g, (place, index) => values[index] ?? place) ?? code;
  }
}
