import { text } from "@com/component/helper/StringHelper.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { gearOf } from "@com/modules/controls/synthesis/materials.ts";
import { Logger } from "@com/utils/Logger.ts";

// What is checked before any of the three requests.

/** If not, the player is told. Nothing is sold at an unknown price. */
export function canPay(currency: string, price: number | undefined, times = 1): boolean {
  if (price !== undefined) return UseItemAlert.CheckShow(currency, price * times);
  Logger.log("The tables have no price for this synthesis or recast.");
  LabelAlert.Show(text("synthesis_DataError"));
  return false;
}

/** Goes on at once, or when the player has agreed to give up heroes that still wear something. */
export function askAboutGear(heroPids: readonly number[], agreed: () => void, needsPause = false): void {
  if (gearOf(heroPids).length === 0) {
    agreed();
    return;
  }
  CustomAlert.Show(text("synthesis_zbydx"), {
    title: text("formationhero_ts"),
    ask: true,
    yes: text("formationhero_qd"),
    no: text("formationhero_qx"),
    warning: text("synthesis_hchddxfh"),
    needsPause,
    onClose: (yes) => yes && agreed(),
  });
}
