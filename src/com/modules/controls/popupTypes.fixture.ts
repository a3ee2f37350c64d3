import { hidePopup, openPopup } from "./popups.ts";

/** Never called: the compiler must refuse each line. */
export function mistakes(): void {
  // @ts-expect-error: no such popup
  void openPopup("ExplainPopop", "common_falseworld");
  // @ts-expect-error: no such popup
  hidePopup("ExplainPopop");
  // @ts-expect-error: an argument of another type
  void openPopup("HangupThreeFightPopup", "hard");
  // @ts-expect-error: an argument is missing
  void openPopup("HangupThreeFightPopup");
  // @ts-expect-error: one argument too many
  void openPopup("RestraintPopup", 1);
  // @ts-expect-error: an object for a number
  void openPopup("DialoguePopup", { floor: true });
}
