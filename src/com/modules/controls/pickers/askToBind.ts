import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";

/**
 * Wearing or using a piece of equipment binds it. Asks whether one that could still be traded may be taken, but not in a
 * tutorial, which leads to that.
 */
export function askToBind(answered: (mayBind: boolean) => void, no: TextKey = "formation_qxf"): void {
  if (hooks.tutorial.isShown()) answered(true);
  else
    CustomAlert.Show(text("formation_xdwwgh"), {
      title: text("formation_tsyu"),
      ask: true,
      yes: text("formation_equipreplacelabel"),
      no: text(no),
      onClose: answered,
    });
}
