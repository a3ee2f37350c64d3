import { text } from "@com/component/helper/StringHelper.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";

/** Wearing binds a piece, so the player chooses whether those that could still be traded may be worn, too. */
export function askToBind(wear: (mayBind: boolean) => void): void {
  CustomAlert.Show(text("formation_xdwwgh"), {
    title: text("formation_tsyu"),
    ask: true,
    yes: text("formation_equipreplacelabel"),
    no: text("formation_qxf"),
    onClose: wear,
  });
}
