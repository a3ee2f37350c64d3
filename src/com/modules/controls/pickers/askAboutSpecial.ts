import { text } from "@com/component/helper/StringHelper.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";

/** Goes on when the player has agreed to use up special things, which he may not have seen. */
export function askAboutSpecial(agreed: () => void): void {
  CustomAlert.Show(text("picker_special"), {
    title: text("formation_tsyu"),
    ask: true,
    yes: text("formationhero_qd"),
    no: text("formationhero_qx"),
    // It can't be had back, so a quick finger has to rest first, as before gold is taken.
    takesGold: true,
    onClose: (yes) => yes && agreed(),
  });
}
