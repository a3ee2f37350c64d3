import { text } from "@com/component/helper/StringHelper.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";

/** Goes on when the player has agreed to use up special things, which he may not have seen. */
export function askAboutSpecial(agreed: () => void): void {
  CustomAlert.Show(text("picker_special"), {
    title: text("formation_tsyu"),
    ask: true,
    yes: text("formationhero_qd"),
    no: text("formationhero_qx"),
    needsPause: true,
    onClose: (yes) => yes && agreed(),
  });
}
